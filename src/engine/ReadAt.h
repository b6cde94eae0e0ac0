#pragma once
#include <filesystem>
#include <stdexcept>

// Whatever goes wrong in `read` is told with its place: a file, a line, or something in it. Places nest.
template <class Read> decltype(auto) ReadAt(const std::string& place, Read read) {
    try {
        return read();
    } catch (const std::exception& error) {
        throw std::runtime_error(place + ": " + error.what());
    }
}
