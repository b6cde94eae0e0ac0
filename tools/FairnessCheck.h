#pragma once
#include <string>
#include <vector>

// Names what can be played, but cheats the player: he pays for nothing, gets something else than he was promised, or
// comes to a price that he can't pay.
std::vector<std::string> FindUnfairness();
