#pragma once
#include <optional>
#include <string>

#include "engine/EnumNames.h"
#include "engine/Vector2.h"

NAMED_ENUM(GuideFocusArrowMode, Both = 0, PathOnly = 1, NavigationOnly = 2);

// Leads the player to whatever has a marker with this key.
struct GuideFocusRequest {
    std::string targetKey;
    float maxFocusTime = 0;  // s; 0: as the guide's settings say

    // To something in the world
    GuideFocusArrowMode arrowMode = GuideFocusArrowMode::Both;
    float navigationArrowOffsetY = 0;  // m

    // To a widget
    std::optional<Vector2> uiPointerOffset = {};  // instead of the marker's
};
