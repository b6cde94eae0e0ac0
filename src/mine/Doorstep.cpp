#include "contract/IPlayerActor.h"
#include "engine/Fields.h"
#include "engine/physics/Collider.h"
#include "mine/TeleportBeacon.h"

// The ground before a mine's door. Whoever carries something is refused here already: under the lintel, nobody would
// see him and his load. Whoever is pulled along the rock glides past, and not into the door; whoever walks in or looks
// in finds it open.
class Doorstep final : public Component, public StayListener {
public:
    void Authored(Fields& field) override {
        field("beacon", beacon, Required);
        field("threshold", threshold, Required);
    }

    void OnTouchEnter(Collider& other) override {
        const auto* miner = other.Object().FindInParents<IPlayerActor>();
        if (!miner) return;
        if (miner->HasCarriedObject()) return beacon->OnTouchEnter(other);
        firstDepth = DepthOf(other);
        firstMoment = Time().now;
        const bool comesOut = firstDepth < 0;
        if (!comesOut) LetPass(true);
    }
    void OnTouchStay(Collider& other) override {
        constexpr float inwards = 30;     // degrees
        constexpr float oneStep = 0.15f;  // m
        constexpr double patience = 1;    // s; by then he would be past it
        if (!isPassing || !other.Object().FindInParents<IPlayerActor>()) return;
        const bool walksIn = DepthOf(other) < firstDepth - oneStep;
        const bool hasStayed = Time().now - firstMoment > patience;
        LetPass(!walksIn && !hasStayed && !Gait::LooksIn(Object(), other.Object(), inwards));
    }
    void OnTouchExit(Collider& other) override {
        if (other.Object().FindInParents<IPlayerActor>()) LetPass(false);
        beacon->OnTouchExit(other);
    }

private:
    float DepthOf(const Collider& visitor) const {
        return Object().World().OwnPoint(visitor.Object().WorldPosition()).z;
    }
    void LetPass(bool isHePassing) {
        isPassing = isHePassing;
        threshold->SetActive(isPassing);
    }

    Ref<TeleportBeacon> beacon;
    Ref<SceneObject> threshold;  // closes the door level with the rock
    float firstDepth = 0;        // where he came
    double firstMoment = 0;
    bool isPassing = false;
};

static const Registered<Doorstep> registeredDoorstep;
