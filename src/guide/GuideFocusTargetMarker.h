#pragma once
#include "engine/Fields.h"

// Names something in the world, so that the guide can lead there.
class GuideFocusTargetMarker final : public Component {
public:
    void Authored(Fields& field) override { field("targetKey", targetKey, Required); }

    std::string targetKey;
};

// Names a widget for it. Rows of upgrades have the names of their enumerations: "MoveSpeed", "Worker_Cashier".
class GuideFocusUiTargetMarker final : public Component {
public:
    void Authored(Fields& field) override;

    std::string targetKey;
    // Before a button with a price, it points at the edge: two prices fill the button, and another row lies below.
    Vector2 uiPointerOffset{-204, 6};  // of the finger, from its middle
    float uiPointerAngle = -90;        // degrees by which the finger turns left; at 0 it points up
};
