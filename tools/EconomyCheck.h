#pragma once
#include <string>
#include <vector>

// Names numbers of the journey that are fine each for itself, but not together: more to pay than there is, a text that
// promises something else.
std::vector<std::string> FindEconomyFaults();
