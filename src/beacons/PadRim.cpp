#include <algorithm>
#include <array>
#include <optional>

#include "beacons/GoldRim.h"
#include "beacons/UnlockBeaconBase.h"
#include "contract/IPlayerActor.h"
#include "engine/Scene.h"
#include "engine/physics/Physics.h"

// The frame around a pad. Who stands there with half of his body pays, too, unless he digs, turns his back to it or
// also touches another pad. But he may only rest beside it, so here it takes no money that doesn't open it at once, and
// none from whoever is busy with goods. Ore is always paid in parts: no backpack holds all of it. Towards the camera it
// reaches as far as his hat covers the pad; there, whatever else serves him comes first. Whoever stays for a while,
// with nothing to do and gold enough, has come for the nearest one all the same. And a pad that appears under his toes
// waits until he steps onto it.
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
        if (Digs(other) || WouldOnlyLoseMoney() || CameWithGoods(other) ||
            ((LooksAway(other) || IsElsewhere(other)) && !WaitsForIt(other))) {
            pad->OnTouchExit(other);
        } else {
            pad->OnTouchStay(other);
        }
    }
    void OnTouchExit(Collider& other) override {
        hadGoodsAt.reset();
        pad->OnTouchExit(other);
    }

private:
    static bool Digs(const Collider& visitor) {
        const auto* miner = visitor.Object().FindInParents<IPlayerActor>();
        return miner && miner->IsDigging();
    }
    bool WouldOnlyLoseMoney() const { return pad->TakesMoney() && !pad->CanBePaid(); }
    // Once a shelf has taken them all, he still stands there for its sake.
    bool CameWithGoods(const Collider& visitor) {
        const Vector3 place = visitor.Object().WorldPosition();
        const auto* miner = visitor.Object().FindInParents<IPlayerActor>();
        if (miner && !miner->IsMineMode() && miner->HasCarriedObject()) hadGoodsAt = place;
        return hadGoodsAt && (place - *hadGoodsAt).Length() < still;
    }
    bool LooksAway(const Collider& visitor) const {
        const Placement& miner = visitor.Object().World();
        return Dot(miner.forward, Object().WorldPosition() - miner.at) < 0;
    }
    bool WaitsForIt(const Collider& visitor) {
        constexpr double aWhile = 0.8;  // s
        const double now = Object().scene.Time().now;
        const Vector3 place = visitor.Object().WorldPosition();
        const auto* miner = visitor.Object().FindInParents<IPlayerActor>();
        const bool stays = miner && miner->CanInteract() && (place - waitsAt).Length() < still;
        waitsAt = place;
        if (!stays) waitsSince = now;
        return now - waitsSince > aWhile && pad->CanBePaid() && IsNearest(visitor);
    }
    bool IsNearest(const Collider& visitor) const {
        const auto nearness = [&](const UnlockBeaconBase& other) {
            constexpr float farAway = 5;  // m
            const Shape& space = other.Object().Need<Collider>().Space();
            return space.PushOutSideways(visitor.Object().WorldPosition(), farAway).depth;
        };
        return !IsAmongZones(visitor, [&](const Collider& zone) {
            const auto* other = zone.Object().FindInParents<UnlockBeaconBase>();
            return other && other != pad.Get() && nearness(*other) > nearness(*pad);
        });
    }
    bool IsElsewhere(const Collider& visitor) const {
        constexpr float halfOn = -1.58f;  // m from the pad's middle to his feet
        const bool isBelow = Object().World().OwnPoint(visitor.Object().WorldPosition()).z < halfOn;
        return IsAmongZones(visitor, [&](const Collider& zone) {
            const auto* other = zone.Object().FindInParents<UnlockBeaconBase>();
            return other ? other != pad.Get() : isBelow && !zone.Object().Find<GoldRim>();
        });
    }
    bool IsAmongZones(const Collider& visitor, const auto& isMeant) const {
        std::array<Collider*, 8> found;
        const LayerMask zones = Object().Need<Collider>().Layer();
        const std::size_t count = Service<Physics>().Find(visitor.Space(), zones, found);
        return std::any_of(found.begin(), found.begin() + count, [&](const Collider* zone) { return isMeant(*zone); });
    }

    static constexpr float still = 0.01f;  // m, that he may move

    Ref<UnlockBeaconBase> pad;
    double appeared = 0;         // s
    bool wasThereFirst = false;  // whoever stands on it
    std::optional<Vector3> hadGoodsAt;
    Vector3 waitsAt;
    double waitsSince = 0;  // s
};

static const Registered<PadRim> registeredPadRim;
