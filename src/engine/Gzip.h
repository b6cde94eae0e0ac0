#pragma once
#include <optional>
#include <string>

// What stands around the compressed bytes: gzip's own head and a check sum, or nothing.
enum class Framing { Gzip, None };

std::string Compress(std::string_view bytes, Framing framing = Framing::Gzip);

// Nothing if it is damaged, or would grow beyond `limit`: a few bytes can claim to be gigabytes.
std::optional<std::string> Decompress(std::string_view compressed, std::size_t limit, Framing framing = Framing::Gzip);
