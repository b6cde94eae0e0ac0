#pragma once
#include <filesystem>
#include <string>

// What locks this player's files: made by chance at the first start, and kept in a file that only he may read. Without
// it, all that he has reached would be lost. So it stands there three times, and a damaged byte costs nothing.
std::string PassPhraseIn(const std::filesystem::path& file);
