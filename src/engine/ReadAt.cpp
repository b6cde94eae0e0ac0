/*
 * Reads a file as JSON and drops what it gets.
 */
#include "engine/ReadAt.h"

#include <nlohmann/json.hpp>

#include "engine/Json.h"

void TryJson(const std::filesystem::path& file) { ReadJson(file); }
