/*
 * Works out the angle from the whole time passed instead of adding up steps. It stays within one
 * turn: 90 degrees a second for 5 s is 450, so 90. A negative speed gives negative angles.
 */
#include "uikit/IdleMover.h"

// Turns for ever.
class UISimpleRotation final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override { return {.turn = std::fmod(rotationSpeed * seconds, 360.0f)}; }

    float rotationSpeed = 0;  // degrees a second, to the left
};

static const Registered<UISimpleRotation> registeredUISimpleRotation;

void UISimpleRotation::Authored(Fields& field) {
    field("_rotationSpeed", rotationSpeed, Required);
    field("useUnscaledTime", useUnscaledTime);
}
