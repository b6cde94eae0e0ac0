#include "beacons/Rim.h"
#include "beacons/UnlockBeaconBase.h"
#include "engine/Scene.h"

// The frame around a pad. Who stands there with half of his body pays, too, unless he also touches another pad. And a
// pad that appears under his toes waits until he steps onto it.
class PadRim final : public Rim {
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
        if (TouchesAnotherPad(other)) {
            pad->OnTouchExit(other);
        } else {
            pad->OnTouchStay(other);
        }
    }
    void OnTouchExit(Collider& other) override { pad->OnTouchExit(other); }

private:
    bool TouchesAnotherPad(const Collider& visitor) const {
        return TouchesZone(visitor, [&](const Collider* zone) {
            const auto* other = zone->Object().FindInParents<UnlockBeaconBase>();
            return other && other != pad.Get();
        });
    }

    Ref<UnlockBeaconBase> pad;
    double appeared = 0;         // s
    bool wasThereFirst = false;  // whoever stands on it
};

static const Registered<PadRim> registeredPadRim;
