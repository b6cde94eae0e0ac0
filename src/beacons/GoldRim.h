#pragma once
#include "engine/Component.h"
#include "engine/physics/TouchListener.h"

// The ground around a heap of gold, on which whoever passes takes it along.
class GoldRim final : public Component, public TouchListener {
public:
    void OnTouchEnter(Collider& other) override;
};
