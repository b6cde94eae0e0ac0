#pragma once
#include "engine/Tasks.h"
#include "guide/GuideFocusRequest.h"

class Scene;

// A finger that hangs on a widget for a while, and taps. Unlike the tutorial's hand, it keeps the player from nothing.
// It comes as soon as the widget can be seen, and again wherever that comes back, but never beside the tutorial's hand.
// Its time passes only while it is seen.
struct GuideFocusUiPointer {
    static Task<> PointAt(Scene* scene, GuideFocusRequest request);
};
