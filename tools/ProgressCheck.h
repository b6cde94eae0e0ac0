#pragma once
#include <string>
#include <vector>

// What comes later must be better: each level of all that can be improved, each cave, each big order. If it is worse,
// or better by far, somebody has slipped.
std::vector<std::string> FindProgressFaults();
