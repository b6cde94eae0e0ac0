/*
 * Moves an object after its parent, in world space, once a frame. While the parent moves, his
 * positions form a trail and the donkey is set on it some way behind him; when he stands, the
 * trail is dropped and it walks straight to the place beside him. Both ways change only place and
 * direction, which OnLateFrame then writes to the object.
 */
#include "shop/LedDonkey.h"

#include "engine/Facing.h"

static const Registered<LedDonkey> registeredLedDonkey;

static constexpr float halfLength = 0.4f;  // m, from its middle to its hooves
static constexpr float footprint = 0.1f;   // m, from one point of the trail to the next

void LedDonkey::Authored(Fields& field) {
    field("leash", leash, MoreThan(0));
    field("speed", speed, MoreThan(0));
    field("turnSpeed", turnSpeed, MoreThan(0));
}

// Must be read before the first SetWorld moves the object away from where its template has it.
void LedDonkey::OnCreate() { besideHim = Object().Position(); }
void LedDonkey::OnEnable() { isNew = true; }

void LedDonkey::OnLateFrame(float seconds) {
    if (seconds == 0) return;
    const Placement& master = Object().Parent()->World();
    constexpr float jump = 1;  // m, further than he walks in a frame
    // After such a leap the old trail would lead across the gap, so it is put beside him at once.
    // lastSeen is then his position, and this frame counts as standing.
    if (std::exchange(isNew, false) || (lastSeen - master.at).Length() > jump) {
        place = master.Point(besideHim);
        direction = master.forward;
        trail.clear();
        lastSeen = master.at;
    }
    const Vector3 before = place;
    if (std::exchange(lastSeen, master.at) == master.at) {
        ComeToHisSide(master.at, seconds);
    } else {
        Follow(master.at, seconds);
    }
    isWalking = place != before;
    Placement own = Placement::Turned({0, LookAngle_OnlyYAxis(direction), 0});
    own.at = place;
    Object().SetWorld(own);
}

void LedDonkey::ComeToHisSide(Vector3 his, float seconds) {
    constexpr float elbowRoom = 0.95f;  // m, between both while it walks round him
    trail.clear();
    const Placement& master = Object().Parent()->World();
    const Vector3 way = master.Point(besideHim) - place;
    if (way.Length() <= speed * seconds) {
        place = master.Point(besideHim);
        return TurnTo(master.forward, seconds);
    }
    const Vector3 next = place + Normalized(way) * (speed * seconds);
    const Vector3 away = next - his;
    TurnTo(way, seconds);
    // A step that would end 0.5 m from him is pushed straight outwards to 0.95 m, so it goes round
    // him.
    place = away.Length() < elbowRoom ? his + Normalized(away) * elbowRoom : next;
}

void LedDonkey::Follow(Vector3 his, float seconds) {
    if (trail.empty()) {
        // The oldest point lies half a body behind it, so the hind end has a place on the trail
        // from the start.
        trail = {place - direction * halfLength, place, his};
        behind = (his - place).Length();
    } else {
        behind += (his - trail.back()).Length();
        if ((his - trail[trail.size() - 2]).Length() < footprint) {
            trail.back() = his;
        } else {
            trail.push_back(his);
        }
        if (trail.size() * footprint > 3 * leash) trail.erase(trail.begin());
    }
    if (behind <= leash) return;
    // It catches up but never comes nearer than the leash: from 1.7 m behind, 0.04 m of walking
    // leaves 1.66 m.
    behind = std::max(leash, behind - speed * seconds);
    place = OnTrail(behind);
    TurnTo(OnTrail(behind - halfLength) - OnTrail(behind + halfLength), seconds);
}

Vector3 LedDonkey::OnTrail(float behindHim) const {
    // Goes from his newest point back: with points 0.1 m apart, 0.25 m passes two steps and ends
    // halfway along the third.
    for (std::size_t i = trail.size() - 1; i > 0; --i) {
        const Vector3 step = trail[i - 1] - trail[i];
        const float length = step.Length();
        if (length >= behindHim) return trail[i] + step * (behindHim / std::max(length, 1e-6f));
        behindHim -= length;
    }
    return trail.front();
}

void LedDonkey::TurnTo(Vector3 wanted, float seconds) {
    const float yaw = LookAngle_OnlyYAxis(direction);
    // The remainder takes the shorter way round: from 350 to 10 degrees it is 20, not -340.
    const float turn = std::remainder(LookAngle_OnlyYAxis(wanted) - yaw, 360.0f);
    const float angle = Radians(yaw + std::clamp(turn, -turnSpeed * seconds, turnSpeed * seconds));
    direction = {std::sin(angle), 0, std::cos(angle)};
}
