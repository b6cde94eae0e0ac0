#pragma once
#include "engine/Ref.h"
#include "engine/Task.h"

class Label;

// Lets the letters of a text appear one after the other, in game time. None can be seen before the next frame.
Task<> TypeOut(Ref<Label> text, float secondsPerLetter);
