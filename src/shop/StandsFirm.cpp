#include <array>

#include "engine/Fields.h"
#include "engine/physics/Physics.h"

// Who waits stands as firmly as a table, and the miner walks round him. On his way he lets the miner through, and also
// as long as the miner is where he stands: so he pushes nobody and locks nobody in.
class StandsFirm final : public Component {
public:
    void Authored(Fields&) override {}
    void OnCreate() override { body = &Object().Need<Collider>(); }
    void OnEnable() override { body->SetEnabled(false); }
    void OnPhysicsStep(float seconds) override {
        constexpr float pause = 0.2f;  // s, longer than from one picture to the next
        const Vector3 place = Object().WorldPosition();
        standsFor = std::exchange(lastPlace, place) == place ? standsFor + seconds : 0;
        const bool isFirm = standsFor > pause && (body->IsEnabled() || !IsMinerAt(place));
        if (isFirm != body->IsEnabled()) body->SetEnabled(isFirm);
    }

private:
    bool IsMinerAt(Vector3 place) const {
        const auto& physics = Service<Physics>();
        std::array<Collider*, 1> found;
        const Shape space = Shape::Ball(place + body->Settings().centre, body->Settings().radius);
        return physics.Find(space, physics.layers.Mask({"Player"}), found) > 0;
    }

    Collider* body = nullptr;
    Vector3 lastPlace;
    float standsFor = 0;  // s
};

static const Registered<StandsFirm> registeredStandsFirm;
