#pragma once
#include <filesystem>
#include <string>
#include <vector>

// What does not fit together in the tables, the mines and the prices of pads: rows that are missing, levels with a gap,
// texts that nobody wrote.
std::vector<std::string> FindDesignFaults(const std::filesystem::path& folder);
