#pragma once
#include <string>
#include <vector>

// All that does not fit together under content/, in plain lines that name file and place. Everything is loaded as the
// game does it, so what this accepts will load.
std::vector<std::string> FindContentFaults();
