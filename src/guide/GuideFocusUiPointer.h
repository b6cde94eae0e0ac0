#pragma once
#include <optional>

#include "engine/Fields.h"
#include "engine/Tasks.h"

// A widget that the guide can point at by name.
class GuideFocusUiTargetMarker final : public Component {
public:
    void Authored(Fields& field) override;

    // Of the button that buys this upgrade, see UpgradeSlot::ID, in whatever menu is open.
    static std::string KeyOfUpgrade(int id) { return "Upgrade/" + std::to_string(id); }

    std::string targetKey;
    Vector2 uiPointerOffset{36, -118};  // of the finger, from its middle
};

struct GuideFocusRequest {
    std::string targetKey;
    float maxFocusTime = 7;                       // s
    std::optional<Vector2> uiPointerOffset = {};  // instead of the marker's
};

// A finger that hangs on a widget for a while, and taps. Unlike the tutorial's hand, it keeps the player from nothing.
class GuideFocusUiPointer {
public:
    explicit GuideFocusUiPointer(Scene& scene) : scene(scene) {}
    ~GuideFocusUiPointer() { ClearTarget(); }

    void Focus(const GuideFocusRequest& request);  // as soon as the widget can be seen
    void ClearTarget() { pointing.Stop(); }

private:
    Scene& scene;
    Running pointing;
};
