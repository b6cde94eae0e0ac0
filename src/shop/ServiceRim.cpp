#include <utility>

#include "beacons/Rim.h"
#include "contract/IBeaconInteractor.h"

// Around a shelf, gold or a big buyer. Only the miner is served there.
class ServiceRim final : public Rim {
public:
    void Authored(Fields& field) override { field("givesWay", givesWay); }

    void OnTouchEnter(Collider& other) override {
        if (!IsMiner(other)) return;
        isServed = false;
        OnTouchStay(other);
    }
    void OnTouchStay(Collider& other) override {
        if (!IsMiner(other) || (givesWay && StandsInAZone(other))) return;
        const bool isNew = !std::exchange(isServed, true);
        for (const auto& component : Object().Parent()->Components()) {
            if (auto* place = dynamic_cast<StayListener*>(component.get()); place && !isNew) place->OnTouchStay(other);
            if (auto* place = dynamic_cast<TouchListener*>(component.get()); place && isNew) place->OnTouchEnter(other);
        }
    }

private:
    static bool IsMiner(const Collider& visitor) { return visitor.Object().FindInParents<IBeaconInteractor>(); }
    bool StandsInAZone(const Collider& visitor) const {
        return TouchesZone(visitor, [](const Collider* zone) { return !zone->Object().Find<ServiceRim>(); });
    }

    bool givesWay = true;  // to all other places; gold needn't: nobody minds to get it on his way
    bool isServed = false;
};

static const Registered<ServiceRim> registeredServiceRim;
