#pragma once
#include <functional>

// Whoever logs out takes the display away while the game still runs, and with it the program would end at once. This is
// called first, on whichever thread misses the display.
void WhenDisplayIsLost(std::function<void()> action);
