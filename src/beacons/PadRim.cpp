#include <algorithm>
#include <array>
#include <cmath>

#include "beacons/GoldRim.h"
#include "beacons/UnlockBeaconBase.h"
#include "contract/IPlayerActor.h"
#include "engine/Scene.h"
#include "engine/physics/Physics.h"

// The frame around a pad. Who rests there with half of his body on the pad, and nothing to do, has come for it; at once
// if he looks at it, and later if he carries something. A little farther away, he must touch nothing else that serves
// him. But he may only have stopped beside it, so here it takes no money that doesn't open it at once. Ore is always
// paid in parts: no backpack holds all of it. Towards the camera it reaches as far as his hat covers the pad. A pad
// that appears under his toes waits until he steps onto it.
class PadRim final : public Component, public StayListener {
public:
    void Authored(Fields& field) override { field("pad", pad, Required); }
    void OnEnable() override {
        appeared = Object().scene.Time().now;
        wasThereFirst = false;
    }

    void OnTouchEnter(Collider& other) override {
        constexpr float duration = 0.3f;  // s, in which it grows to its size
        wasThereFirst = Object().scene.Time().now < appeared + duration;
        OnTouchStay(other);
    }
    void OnTouchStay(Collider& other) override {
        const bool isOnPad = pad->Object().Find<Collider>()->Space().Overlaps(other.Space());
        if (isOnPad) wasThereFirst = false;
        if (isOnPad || wasThereFirst) return;
        const double rest = RestsFor(other);
        const double thought = restsWith > 0 ? 2 : IsHalfOn(other) && LooksAtIt(other) ? 0 : 0.8;  // s
        const bool onlyLosesMoney = pad->TakesMoney() && !pad->CanBePaid();
        if (rest > thought && !onlyLosesMoney && !IsElsewhere(other)) {
            pad->OnTouchStay(other);
        } else {
            pad->OnTouchExit(other);
        }
    }
    void OnTouchExit(Collider& other) override { pad->OnTouchExit(other); }

private:
    static float Distance(const UnlockBeaconBase& pad, const Collider& visitor) {
        constexpr float farAway = 5;  // m
        const Shape& space = pad.Object().Need<Collider>().Space();
        return farAway - space.PushOutSideways(visitor.Object().WorldPosition(), farAway).depth;
    }
    bool IsHalfOn(const Collider& visitor) const { return Distance(*pad, visitor) < 0.7f; }
    bool LooksAtIt(const Collider& visitor) const {
        const Placement& miner = visitor.Object().World();
        return Dot(miner.forward, Object().WorldPosition() - miner.at) >= 0;
    }
    // In seconds. Whoever digs or trades with somebody stands here for that, also once it is done.
    double RestsFor(const Collider& visitor) {
        constexpr float still = 0.01f;  // m, that he may move
        const double now = Object().scene.Time().now;
        const Vector3 place = visitor.Object().WorldPosition();
        const auto* miner = visitor.Object().FindInParents<IPlayerActor>();
        const int load = Load(miner);
        if ((place - restsAt).Length() > still) {
            restsSince = now;
        } else if (load != restsWith) {
            restsSince = INFINITY;
        }
        if (miner && !miner->CanInteract()) restsSince = std::max(restsSince, now);
        if (miner && miner->IsDigging() && pad->TakesMoney()) restsSince = INFINITY;
        restsAt = place;
        restsWith = load;
        return now - restsSince;
    }
    static int Load(const IPlayerActor* miner) { return miner && !miner->IsMineMode() ? miner->CountCarried() : 0; }
    // Gold serves whoever passes. Of two pads, he has come for the nearer one.
    bool IsElsewhere(const Collider& visitor) const {
        std::array<Collider*, 8> found;
        const LayerMask zones = Object().Need<Collider>().Layer();
        const std::size_t count = Service<Physics>().Find(visitor.Space(), zones, found);
        return std::any_of(found.begin(), found.begin() + count, [&](const Collider* zone) {
            const auto* other = zone->Object().FindInParents<UnlockBeaconBase>();
            if (!other) return !IsHalfOn(visitor) && !zone->Object().Find<GoldRim>();
            return other != pad.Get() && Distance(*other, visitor) <= Distance(*pad, visitor);
        });
    }

    Ref<UnlockBeaconBase> pad;
    double appeared = 0;         // s
    bool wasThereFirst = false;  // whoever stands on it
    Vector3 restsAt;
    double restsSince = 0;  // s
    int restsWith = 0;      // goods in his hands
};

static const Registered<PadRim> registeredPadRim;
