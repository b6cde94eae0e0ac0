#pragma once
#include <filesystem>

// Brings all tables of a design into the wanted form, whichever they have now; so a run that was broken off can simply
// be done again.
void EncryptSheets(const std::filesystem::path& design, bool isWanted);
