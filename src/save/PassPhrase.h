#pragma once
#include <filesystem>
#include <string>

// What locks this player's files: made by chance at the first start, and kept in the folder of his data, for him alone to
// read. With it, all that he has reached would be lost. So it is written three times, and one damaged copy costs nothing.
std::string PassPhraseIn(const std::filesystem::path& data);
