#pragma once
#include "engine/Fields.h"

// Names something in the world, so that the guide can lead there.
class GuideFocusTargetMarker final : public Component {
public:
    void Authored(Fields& field) override;

    std::string targetKey;
    Vector3 arrowOffset;  // from where the miner shall stand to what he sees there, in the marker's own directions
};

// Names a widget for it. Rows of upgrades have the names of their enumerations: "MoveSpeed", "Worker_Cashier".
class GuideFocusUiTargetMarker final : public Component {
public:
    void Authored(Fields& field) override;

    std::string targetKey;
    Vector2 uiPointerOffset{36, -118};  // of the finger, from its middle
};
