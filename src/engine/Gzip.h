#pragma once
#include <optional>
#include <string>

std::string Compress(std::string_view bytes);

// Nothing if it is damaged, or would grow beyond `limit`: a few bytes can claim to be gigabytes.
std::optional<std::string> Decompress(std::string_view compressed, std::size_t limit);
