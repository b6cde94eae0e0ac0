#pragma once
#include <string>
#include <vector>

// Ore, rocks, weapons, tools and customers, each made once.
std::vector<std::string> FindGoodsFaults();
