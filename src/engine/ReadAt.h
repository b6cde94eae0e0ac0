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

// Reads part after part, also when one is wrong. In the end it throws one error that names them all, each in a line.
class ReadEach {
public:
    void operator()(const auto& read) {
        try {
            read();
        } catch (const std::exception& error) {
            faults += (faults.empty() ? "" : "\n") + std::string(error.what());
        }
    }
    void End() const {
        if (!faults.empty()) throw std::runtime_error(faults);
    }

private:
    std::string faults;
};
