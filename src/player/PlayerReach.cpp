/*
 * Chooses the zones around the miner that matter to him and tells their listeners of his visits.
 * FindPlaces ranks them in a list of fixed size, whose free slots stay empty. Visit sends enter
 * and stay calls and notes the place in visited; LeaveAllBut clears the places that are no longer
 * near and sends the exit calls. The questions about dynamite and buttons rest on the same ranked
 * list.
 */
#include "player/PlayerReach.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "beacons/GoldBeacon.h"
#include "engine/Scene.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Board.h"
#include "engine/ui/Button.h"
#include "engine/ui/Ui.h"
#include "mine/DynamiteBox.h"
#include "mine/OreContainer.h"
#include "shop/CraftOutputStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/StayZone.h"
#include "shop/TrainingDummy.h"
#include "shop/TrashCan.h"

// The first component found decides, so a gold beacon without gold or a box without a stick does
// not count. The bin is left out because FindPlaces adds it by a rule of its own.
static bool TakesOrGives(const SceneObject& place) {
    if (const auto* gold = place.Find<GoldBeacon>()) return gold->StoredGold() > 0;
    if (const auto* box = place.Find<DynamiteBox>()) return box->HasStick();
    return place.Find<IObjectHolder>() && !place.Find<TrashCan>();
}
static bool IsTable(const SceneObject& place) { return place.Find<OreStand>() || place.Find<CraftOutputStand>(); }
// Ore tables lie beside the mines' doors, where he needs free hands.
static bool ServesFromBehind(const SceneObject& table) {
    const auto* ores = table.Find<OreStand>();
    return table.Find<CraftOutputStand>() || (ores && ores->CountForBigBuyer() > 0);
}
// A dynamite box is in here but not in ServesFromBehind, so it counts when it lies ahead and not
// when it is merely around him.
static bool FillsHands(const SceneObject& place) { return IsTable(place) || place.Find<DynamiteBox>(); }
static bool IsWork(const SceneObject& place) {
    // On a place with a dummy, the dummy alone decides: while it is whole there is no work, even
    // if there is a stay zone too.
    const auto* dummy = place.Find<TrainingDummy>();
    return dummy ? dummy->IsBroken() : place.Find<StayZone>() != nullptr;
}

template <class Tell> static void TellListeners(const Collider& place, Tell tell) {
    for (const auto& component : place.Object().Components())
        if (auto* listener = dynamic_cast<TouchListener*>(component.get())) tell(*listener);
}

PlayerReach::PlayerReach(SceneObject& miner, const Physics& physics)
    : miner(miner), physics(physics), zones(physics.layers.Mask({"Zone"})) {}

// First what he carries goes or comes, because whoever works needs free hands. A shelf takes it from two steps away:
// it gives nothing that he might not want. A broken dummy calls him as far. A table only fills his hands once he has
// stayed, and one of ore only if he looks at it or a big buyer waits. The bin comes last, and waits longer than for who
// stands at it: he may only be resting.
PlayerReach::Places PlayerReach::FindPlaces(float standsFor) const {
    constexpr float thought = 0.8f, regret = 2;  // s
    const bool hasStayed = standsFor > thought;
    const Placement& body = miner.World();
    std::array<Collider*, 16> ahead, around, twoStepsAway;
    const auto find = [&](float forwards, float radius, std::span<Collider*> found) {
        const Vector3 middle = body.at + body.forward * forwards + Vector3{0, radius, 0};
        // The middle is raised by the radius, so the ball rests on the height of his position.
        // With 0.5 forwards and a radius of 0.5, it reaches from where he stands to 1 m ahead.
        // Find fills the span up to its size, 16 here, and returns how many it found.
        return found.first(physics.Find(Shape::Ball(middle, radius), zones, found));
    };
    const std::span<Collider*> placesAhead = find(0.5f, 0.5f, ahead);
    const std::span<Collider*> placesAround = find(0, hasStayed ? 1 : 0.75f, around);
    const std::span<Collider*> placesTwoStepsAway = find(0, 1.3f, twoStepsAway);

    Places places;
    auto next = places.begin();
    const auto add = [&](Collider& place) {
        // The balls overlap, so one place can turn up several times. When the list is full, later
        // places are dropped, which makes the order of the loops below the order of importance.
        const bool isNew = std::find(places.begin(), next, Ref(place)) == next;
        if (isNew && next != places.end()) *next++ = place;
    };
    for (Collider* place : placesTwoStepsAway)
        if (place->Object().Find<DisplayStand>()) add(*place);
    // The outer loop runs over the purposes, so a stand behind him still comes before work that
    // lies ahead.
    for (const auto isMeant : {TakesOrGives, IsWork}) {
        for (Collider* place : placesAhead)
            if (isMeant(place->Object()) && (hasStayed || !IsTable(place->Object()))) add(*place);
        // After 0.5 s, an output stand at his side is passed over; after 1 s it is added, and the
        // ball has grown from 0.75 m to 1 m as well.
        for (Collider* place : placesAround)
            if (isMeant(place->Object()) &&
                (!FillsHands(place->Object()) || (hasStayed && ServesFromBehind(place->Object()))))
                add(*place);
    }
    for (Collider* place : placesTwoStepsAway)
        if (hasStayed && place->Object().Find<TrainingDummy>() && IsWork(place->Object())) add(*place);
    for (Collider* place : placesAround)
        if (standsFor > regret && place->Object().Find<TrashCan>()) add(*place);
    return places;
}

template <class Thing> bool PlayerReach::Finds() const {
    return std::ranges::any_of(FindPlaces(),
                               [](const Ref<Collider>& place) { return place && place->Object().Find<Thing>(); });
}

bool PlayerReach::IsBeforeDynamite() const { return Finds<DynamiteBox>(); }

bool PlayerReach::IsBesideButton() const {
    constexpr float beside = 4;  // m
    const Vector3 place = miner.WorldPosition();
    // An ore container within reach counts like a button, and no board has to be searched.
    if (Finds<OreContainer>()) return true;
    bool seesOne = false;
    for (const Board* board : miner.scene.services.Get<Ui>().Boards()) {
        const Vector3 way = board->Object().WorldPosition() - place;
        // Height is ignored: a board 3 m along x and 3 m along z is about 4.24 m away and is
        // skipped, however high it hangs.
        if (std::hypot(way.x, way.z) > beside) continue;
        board->Object().VisitTree([&](SceneObject& part) { seesOne |= part.IsActive() && part.Find<Button>(); });
    }
    return seesOne;
}

bool PlayerReach::IsBeaconAhead(Vector3 direction) const {
    constexpr float aStep = 0.5f;  // m
    // A copy of his collider's shape is moved half a metre, given a direction of length 1; he
    // himself stays where he is.
    Shape body = miner.Need<Collider>().Space();
    body.centre = body.centre + direction * aStep;
    std::array<Collider*, 4> found;
    return std::ranges::any_of(std::span(found).first(physics.Find(body, zones, found)),
                               [](const Collider* zone) { return zone->Object().FindInParents<BeaconBase>(); });
}

void PlayerReach::Visit(Collider& place) {
    const bool isNew = std::ranges::count(visited, Ref(place)) == 0;
    // An empty Ref marks a free slot, and LeaveAllBut makes such slots. The place is noted before
    // its listeners hear of it.
    if (isNew) *std::ranges::find(visited, Ref<Collider>()) = place;
    TellListeners(place, [&](TouchListener& listener) {
        // A new place gets enter and then stay in the same call; after that, each visit brings
        // stay alone.
        if (isNew) listener.OnTouchEnter(miner.Need<Collider>());
        if (auto* stays = dynamic_cast<StayListener*>(&listener)) stays->OnTouchStay(miner.Need<Collider>());
    });
}

void PlayerReach::LeaveAllBut(const Places& near) {
    for (Ref<Collider>& place : visited) {
        if (!place || std::ranges::count(near, place) > 0) continue;
        // The slot is freed before the listeners are told.
        Collider& left = *std::exchange(place, {});
        Collider& body = miner.Need<Collider>();
        // His body still touches the place, so no exit is sent. It has left the list all the same,
        // and a later Visit sends enter again.
        if (left.Space().Overlaps(body.Space())) continue;
        TellListeners(left, [&](TouchListener& listener) { listener.OnTouchExit(body); });
    }
}
