#pragma once
#include <string>
#include <vector>

// Names what would not work in the town, once everything in it is built.
std::vector<std::string> FindTownFaults();
