#pragma once
#include "engine/Vector3.h"

class SceneObject;

// How somebody moves before a door, whose way in is -z: he may only want to get past it.
class Gait {
public:
    void Begin(const SceneObject& door, const SceneObject& visitor, double now);

    // He hasn't come for a rock, nor only just stopped. To be asked in every step.
    bool HasStopped(const SceneObject& door, const SceneObject& visitor, double now);

    // Within so many degrees.
    static bool LooksIn(const SceneObject& door, const SceneObject& visitor, float within);

private:
    Vector3 lastPlace;         // as the door sees it
    double lastMove = 0;       // s
    bool cameForDoor = false;  // at his last step he looked at it, and not at a rock beside it
};
