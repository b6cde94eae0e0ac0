#include <algorithm>
#include <array>
#include <utility>

#include "contract/IBeaconInteractor.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TouchListener.h"

// The ground around a place that serves the miner: around a shelf, gold or a big buyer. Whoever has come so near means
// it, so it serves him there, too, unless he also stands where he is served already.
class ServiceRim final : public Component, public StayListener {
public:
    void OnCreate() override { zones = Service<Physics>().layers.Mask({"Zone"}); }

    void OnTouchEnter(Collider& other) override {
        if (!IsMiner(other)) return;
        isServed = false;
        OnTouchStay(other);
    }
    void OnTouchStay(Collider& other) override {
        if (!IsMiner(other) || StandsInAZone(other)) return;
        const bool isNew = !std::exchange(isServed, true);
        for (const auto& component : Object().Parent()->Components()) {
            if (auto* place = dynamic_cast<StayListener*>(component.get()); place && !isNew) place->OnTouchStay(other);
            if (auto* place = dynamic_cast<TouchListener*>(component.get()); place && isNew) place->OnTouchEnter(other);
        }
    }

private:
    static bool IsMiner(const Collider& visitor) { return visitor.Object().FindInParents<IBeaconInteractor>(); }
    bool StandsInAZone(const Collider& visitor) const {
        std::array<Collider*, 8> found;
        const std::size_t count = Service<Physics>().Find(visitor.Space(), zones, found);
        return std::any_of(found.begin(), found.begin() + count,
                           [](const Collider* zone) { return !zone->Object().Find<ServiceRim>(); });
    }

    LayerMask zones = 0;
    bool isServed = false;
};

static const Registered<ServiceRim> registeredServiceRim;
