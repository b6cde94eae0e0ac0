#include "contract/IPlayerActor.h"
#include "engine/Fields.h"
#include "engine/physics/Collider.h"
#include "mine/TeleportBeacon.h"

// The ground before a mine's door. Whoever carries something is refused here already: under the lintel, nobody would
// see him and his load.
class Doorstep final : public Component, public TouchListener {
public:
    void Authored(Fields& field) override { field("beacon", beacon, Required); }

    void OnTouchEnter(Collider& other) override {
        const auto* miner = other.Object().FindInParents<IPlayerActor>();
        if (miner && miner->HasCarriedObject()) beacon->OnTouchEnter(other);
    }
    void OnTouchExit(Collider& other) override { beacon->OnTouchExit(other); }

private:
    Ref<TeleportBeacon> beacon;
};

static const Registered<Doorstep> registeredDoorstep;
