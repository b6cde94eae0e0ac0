/*
 * Animates a rock made of separate parts by posing each of them by code. OnCreate looks up where
 * the parts rest and which way they lie from the middle of the cores. After that a group is in one
 * of three conditions: in place, flying while secondsLeft counts down, or gone. BreakOff starts a
 * flight, Fly moves it on in each Tick, and SetGone ends it or puts the group back. The end of the
 * whole rock has its own timer, which raises OnBreakComplete.
 */
#include <algorithm>
#include <array>

#include "engine/Random.h"
#include "engine/Vector3.h"
#include "engine/graphics/Clip.h"
#include "engine/graphics/Visual.h"
#include "goods/RockConfig.h"
#include "goods/RockVisual.h"

// A rock in pieces, for those that somebody works on. With each phase a group of pieces breaks off, the ore in its
// middle spreads as it gets weaker, and in the end all of it flies apart.
class RockVisualDetail final : public RockVisual {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void ApplyState(RockPhase phase, float hpRatio) override;
    void Tick(float deltaTime) override;
    void OnHpChanged(float hpRatio) override;
    void OnDamageStage(RockPhase phase) override;
    void OnDestroyed(const SceneObject& attacker) override;
    void OnDestroyedImmediately() override;

private:
    // The first four fields are set by FindPieces and stay; the others change with each flight.
    // The shift is counted from the resting place, so zero means in place.
    struct Piece {
        std::string part;
        Vector3 rest;       // where it belongs in the rock
        Vector3 restTurn;   // degrees, there
        Vector3 direction;  // away from the middle of the ore; no longer than 1
        Vector3 shift;      // from there
        Vector3 turn;       // degrees
        Vector3 velocity;   // m/s
        Vector3 spin;       // degrees/s
    };
    struct Group {
        std::vector<std::string> parts;
        std::vector<Piece> pieces;
        float secondsLeft = -1;  // while it flies
        bool isGone = false;
    };
    void FindPieces(Group& group, Vector3 middle);
    void BreakOff(Group& group, float force, float upForce, float seconds);
    void Fly(Group& group, float deltaTime);
    void SetGone(Group& group, bool isGone);
    void Pose(const Piece& piece, float size);

    Group cores;
    std::array<Group, 3> parts;  // those that break off when the rock leaves a phase
    float breakTimer = -1;       // s until it is over; less than 0: it does not run
};

static const Registered<RockVisualDetail> registeredRockVisualDetail;

void RockVisualDetail::Authored(Fields& field) {
    field("cores", cores.parts, Required, APart);
    field("parts1", parts[0].parts, Required, APart);
    field("parts2", parts[1].parts, Required, APart);
    field("parts3", parts[2].parts, Required, APart);
}

void RockVisualDetail::OnCreate() {
    RockVisual::OnCreate();
    LookOptions options;
    // The parts are named before the model is shown, because FindPieces and Pose then work on what
    // is shown.
    for (const Group* group : {&cores, &parts[0], &parts[1], &parts[2]})
        options.moving.insert(group->parts.begin(), group->parts.end());
    Shown().Show(Shown().Model(), options);

    // The cores are searched twice. The first pass only finds where they rest, which gives their
    // mean; the second sets their directions from it. Cores at x 0 and 2 have their middle at 1
    // and so point to either side.
    FindPieces(cores, {});
    Vector3 middle;
    for (const Piece& piece : cores.pieces) middle = middle + piece.rest * (1.0f / cores.pieces.size());
    FindPieces(cores, middle);
    for (Group& group : parts) FindPieces(group, middle);
}

void RockVisualDetail::FindPieces(Group& group, Vector3 middle) {
    const Look& look = Shown().Current().GetLook();
    group.pieces.clear();
    for (const std::string& part : group.parts) {
        const auto joint = std::ranges::find(look.joints, part, &Look::Joint::part);
        // A part that the model lacks stops the creation here, so no later pose can name an
        // unknown one.
        if (joint == look.joints.end()) throw std::runtime_error(Object().name + " has no part " + part + ".");
        Vector3 away = joint->base.at - middle;
        // Only the level direction counts, so pieces spread sideways; any upward push comes from
        // BreakOff or OnDestroyed.
        away.y = 0;
        Piece& piece = group.pieces.emplace_back();
        piece.part = part;
        piece.rest = joint->base.at;
        piece.restTurn = joint->rest.turn;
        // A piece right at the middle has no direction to normalize. It gets zero and stays put
        // when the cores spread.
        piece.direction = away.Length() > 0.01f ? Normalized(away) : Vector3{};
    }
}

void RockVisualDetail::ApplyState(RockPhase phase, float hpRatio) {
    breakTimer = -1;
    // A group is gone once its phase has been left: at Damage2, which is 2, groups 0 and 1 are
    // gone and group 2 is whole.
    for (int i = 0; i < 3; ++i) SetGone(parts[i], static_cast<int>(phase) > i);
    SetGone(cores, phase == RockPhase::Destroy);
    // Comes after SetGone, which puts the cores back in place; this spreads them again to fit the
    // ratio.
    OnHpChanged(hpRatio);
}

void RockVisualDetail::SetGone(Group& group, bool isGone) {
    // Ends a flight too, so a group that is put back is not moved by the next Tick.
    group.secondsLeft = -1;
    group.isGone = isGone;
    for (Piece& piece : group.pieces) {
        piece.shift = piece.velocity = piece.spin = {};
        piece.turn = piece.restTurn;
        // Size 0 makes the pieces vanish while they stay part of the model, so they can come back.
        Pose(piece, isGone ? 0 : 1);
    }
}

void RockVisualDetail::OnHpChanged(float hpRatio) {
    RockVisual::OnHpChanged(hpRatio);
    // Cores that fly or are gone are left alone, or a late report would pull them back into the
    // rock.
    if (cores.isGone || cores.secondsLeft >= 0) return;
    for (Piece& piece : cores.pieces) {
        // Set from the resting place and not added up, so repeated calls do no harm. At a ratio of
        // 0.25 the cores are at 75 percent of the greatest distance.
        piece.shift = piece.direction * ((1 - hpRatio) * Config().coreMaxSpreadDistance);
        Pose(piece, 1);
    }
}

// Breaks off the one group that belongs to the phase given. Intact and Destroy do nothing here;
// the last group goes in OnDestroyed.
void RockVisualDetail::OnDamageStage(RockPhase phase) {
    const RockConfig& config = Config();
    if (phase == RockPhase::Damage1)
        BreakOff(parts[0], config.subBreakForce1, config.subBreakUpForce1, config.subDeactiveDelay1);
    if (phase == RockPhase::Damage2)
        BreakOff(parts[1], config.subBreakForce2, config.subBreakUpForce2, config.subDeactiveDelay2);
}

void RockVisualDetail::OnDestroyed(const SceneObject& attacker) {
    const RockConfig& config = Config();
    BreakOff(parts[2], config.subBreakForce3, config.subBreakUpForce3, config.subDeactiveDelay3);
    BreakOff(cores, config.coreBreakForce, 0, config.coreBreakDelay);
    // For a pickaxe the cores fly away from the attacker instead of from their own middle. This
    // replaces the velocity that BreakOff has just set, but the spin stays.
    if (config.coreBreakType == RockBreakType::Pickaxe)
        for (Piece& piece : cores.pieces) {
            // The attacker's place is brought into the rock's own space, since the resting places
            // are given there.
            const Vector3 away = piece.rest - Object().World().OwnPoint(attacker.WorldPosition());
            // The 1 sends the cores upwards and keeps the vector from being zero. As it is
            // normalized, all cores get the same speed.
            piece.velocity = Normalized({away.x, 1, away.z}) * (config.coreBreakForce / config.pieceMass);
        }
    // The same delay as for the cores, so they are gone when the end is reported. The last outer
    // group has a delay of its own and isn't waited for.
    breakTimer = config.coreBreakDelay;
}

void RockVisualDetail::OnDestroyedImmediately() {
    ApplyState(RockPhase::Destroy, 0);
    OnBreakComplete.Raise();
}

void RockVisualDetail::BreakOff(Group& group, float force, float upForce, float seconds) {
    auto& random = Service<Random>();
    group.secondsLeft = seconds;
    for (Piece& piece : group.pieces) {
        const float share = random.Between(0.7f, 1.1f);
        // The shift is not reset, so cores fly off from where their spreading has brought them.
        // The random share makes pieces differ in speed but not in direction.
        piece.velocity = (piece.direction * force + Vector3{0, upForce, 0}) * (share / Config().pieceMass);
        // At 1 m/s along x this is -90 degrees/s about z.
        piece.spin = Vector3{piece.velocity.z, 0, -piece.velocity.x} * 90;  // it rolls the way it flies
    }
}

void RockVisualDetail::Tick(float deltaTime) {
    for (Group& group : parts) Fly(group, deltaTime);
    Fly(cores, deltaTime);
    if (breakTimer < 0) return;
    breakTimer -= deltaTime;
    if (breakTimer > 0) return;
    // Cleared before the event, so that it is raised once and a listener can set the rock up anew
    // without this line undoing it.
    breakTimer = -1;
    OnBreakComplete.Raise();
}

void RockVisualDetail::Fly(Group& group, float deltaTime) {
    if (group.secondsLeft < 0) return;
    group.secondsLeft -= deltaTime;
    if (group.secondsLeft <= 0) return SetGone(group, true);

    constexpr float height = 0.15f;  // m, of a piece's middle when it lies
    for (Piece& piece : group.pieces) {
        piece.velocity.y -= Config().pieceGravity * deltaTime;
        piece.shift = piece.shift + piece.velocity * deltaTime;
        piece.turn = piece.turn + piece.spin * deltaTime;
        // A piece that rests at 0.5 m may sink by 0.35 m. One that rests below 0.15 m gets 0, so
        // it isn't lifted when it lands.
        const float lowest = std::min(0.0f, height - piece.rest.y);
        if (piece.shift.y < lowest && piece.velocity.y < 0) {
            piece.shift.y = lowest;
            // Bounces back with a quarter of its falling speed, so 4 m/s down becomes 1 m/s up,
            // and loses more than half of its sideways speed.
            piece.velocity = {piece.velocity.x * 0.4f, piece.velocity.y * -0.25f, piece.velocity.z * 0.4f};
            piece.spin = piece.spin * 0.4f;
        }
        // Shrinks the piece over the last pieceFading seconds: with 0.5 s of fading and 0.25 s
        // left it has half its size.
        Pose(piece, std::min(1.0f, group.secondsLeft / Config().pieceFading));
    }
}

void RockVisualDetail::Pose(const Piece& piece, float size) {
    Shown().Current().PosePart(piece.part, {piece.turn, piece.shift, {size, size, size}});
}
