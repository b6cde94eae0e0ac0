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
    // It points at the lower left corner of a button with a price: two prices can fill the button, what they buy stands
    // beside it, and another row lies below.
    Vector2 uiPointerOffset{-176, -122};  // of the finger, from its middle
    float uiPointerAngle = -45;           // degrees by which the finger turns left; at 0 it points up
};
