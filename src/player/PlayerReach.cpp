#include "player/PlayerReach.h"

#include <algorithm>

#include "beacons/GoldBeacon.h"
#include "engine/physics/Physics.h"
#include "shop/StayZone.h"
#include "shop/TrainingDummy.h"
#include "shop/TrashCan.h"

static constexpr float reach = 1;  // m

static bool TakesOrGives(const SceneObject& place) { return place.Find<IObjectHolder>() && !place.Find<TrashCan>(); }
static bool IsWork(const SceneObject& place) {
    const auto* dummy = place.Find<TrainingDummy>();
    return dummy ? dummy->IsBroken() : place.Find<StayZone>() != nullptr;
}

template <class Tell> static void TellListeners(const Collider& place, Tell tell) {
    for (const auto& component : place.Object().Components())
        if (auto* listener = dynamic_cast<StayListener*>(component.get())) tell(*listener);
}

PlayerReach::PlayerReach(SceneObject& miner, const Physics& physics)
    : miner(miner), physics(physics), zones(physics.layers.Mask({"Zone"})) {}

// First what he carries goes or comes, because whoever works needs free hands.
PlayerReach::Places PlayerReach::FindPlaces() const {
    std::array<Collider*, 16> found;
    const Vector3 middle = miner.World().at + miner.World().forward * (reach / 2) + Vector3{0, reach / 2, 0};
    const std::size_t count = physics.Find(Shape::Ball(middle, reach / 2), zones, found);
    Places places;
    auto next = places.begin();
    for (const auto isMeant : {TakesOrGives, IsWork})
        for (std::size_t i = 0; i < count && next != places.end(); ++i)
            if (isMeant(found[i]->Object())) *next++ = *found[i];
    return places;
}

void PlayerReach::Visit(Collider& place) {
    const bool isNew = std::ranges::count(visited, Ref(place)) == 0;
    if (isNew) *std::ranges::find(visited, Ref<Collider>()) = place;
    const auto tell = isNew ? &StayListener::OnTouchEnter : &StayListener::OnTouchStay;
    TellListeners(place, [&](StayListener& listener) { (listener.*tell)(miner.Need<Collider>()); });
}

void PlayerReach::LeaveAllBut(const Places& near) {
    for (Ref<Collider>& place : visited) {
        if (!place || std::ranges::count(near, place) > 0) continue;
        Collider& left = *std::exchange(place, {});
        Collider& body = miner.Need<Collider>();
        if (left.Space().Overlaps(body.Space())) continue;
        TellListeners(left, [&](StayListener& listener) { listener.OnTouchExit(body); });
    }
}
