#pragma once
#include "engine/Animate.h"
#include "engine/graphics/Colour.h"

class Visual;

// More of what Animate.h does, for what is not relative to a parent.
Task<> MoveInWorld(SceneObject& object, Vector3 place, float seconds, Ease ease = OutQuad, Clock clock = Clock::Game);

// Until it looks at a place where it is now, by the shortest way.
Task<> LookAt(SceneObject& object, Vector3 place, float seconds, Ease ease = OutQuad, Clock clock = Clock::Game);

// By so many degrees, also more than a whole turn.
Task<> TurnBy(SceneObject& object, Vector3 degrees, float seconds, Ease ease = OutQuad, Clock clock = Clock::Game);

// Until all of it has this colour.
Task<> ColourTo(Visual& thing, Colour colour, float seconds, Ease ease = OutQuad, Clock clock = Clock::Game);
