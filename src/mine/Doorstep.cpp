#include <algorithm>
#include <cmath>
#include <optional>

#include "contract/IPlayerActor.h"
#include "engine/Fields.h"
#include "engine/physics/Collider.h"
#include "mine/TeleportBeacon.h"

// The ground before a mine's door. Whoever carries something is refused here already: under the lintel, nobody would
// see him and his load. Whoever runs along the rock, or is pulled along it, glides past, and not into the door; whoever
// walks in or looks in finds it open.
class Doorstep final : public Component, public StayListener {
public:
    void Authored(Fields& field) override {
        field("beacon", beacon, Required);
        field("threshold", threshold, Required);
    }

    void OnTouchEnter(Collider& other) override {
        const auto* miner = other.Object().FindInParents<IPlayerActor>();
        if (!miner) return;
        isRefused = miner->HasCarriedObject();
        if (isRefused) return beacon->OnTouchEnter(other);
        const Vector3 place = PlaceOf(other);
        const bool comesOut = place.z < 0;
        if (comesOut) return;
        firstPlace = place;
        threshold->SetActive(true);
    }
    void OnTouchStay(Collider& other) override {
        constexpr float sill = 0.5f;  // m; nearer, he is on his way in
        const auto* miner = other.Object().FindInParents<IPlayerActor>();
        if (!miner) return;
        if (isRefused && !miner->HasCarriedObject()) {  // somebody has taken it from him
            beacon->OnTouchExit(other);
            OnTouchEnter(other);
        }
        if (!firstPlace) return;
        const Vector3 place = PlaceOf(other);
        if (place.z > sill) threshold->SetActive(!MeansToGoIn(place, other.Object()));
    }
    void OnTouchExit(Collider& other) override {
        if (other.Object().FindInParents<IPlayerActor>()) {
            firstPlace.reset();
            threshold->SetActive(false);
        }
        beacon->OnTouchExit(other);
    }

private:
    Vector3 PlaceOf(const Collider& visitor) const {
        return Object().World().OwnPoint(visitor.Object().WorldPosition());
    }

    // He looks straight in, or roughly, and has come nearer faster than he has got on along the rock.
    bool MeansToGoIn(Vector3 place, const SceneObject& visitor) const {
        constexpr float straight = 30, roughly = 57;  // degrees
        constexpr float oneStep = 0.15f;              // m
        constexpr float slant = 0.67f;
        const Vector3 way = place - *firstPlace;
        const bool walksIn = -way.z > std::max(oneStep, std::fabs(way.x) * slant);
        return Gait::LooksIn(Object(), visitor, walksIn ? roughly : straight);
    }

    Ref<TeleportBeacon> beacon;
    Ref<SceneObject> threshold;  // closes the door level with the rock
    bool isRefused = false;
    std::optional<Vector3> firstPlace;  // where somebody with free hands has come, as the door sees it
};

static const Registered<Doorstep> registeredDoorstep;
