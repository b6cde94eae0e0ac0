#pragma once
#include "engine/Component.h"
#include "engine/graphics/Light.h"

// The light of day over the town.
class MainLight final : public Component {
public:
    void Authored(Fields& field) override;

    Light ShineFrom(Vector3 turn);

private:
    Vector3 sun, fromAbove, fromBelow;  // red, green and blue; they add up, so they may exceed 1
};
