#include "save/SaveValue.h"

std::string_view SaveValue::TakeBytes(std::string_view& from, std::size_t size) {
    if (size > from.size()) throw std::runtime_error("it is too short");
    const std::string_view taken = from.substr(0, size);
    from.remove_prefix(size);
    return taken;
}

// Every element takes at least a byte. So a wrong size is noticed before it costs any memory.
std::size_t SaveValue::TakeSize(std::string_view& from) {
    std::uint32_t size = 0;
    Take(from, size);
    if (size > from.size()) throw std::runtime_error("it is too short");
    return size;
}
