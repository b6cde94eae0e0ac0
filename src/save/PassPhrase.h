#pragma once
#include <filesystem>
#include <string>

// What locks this player's files: made by chance at the first start, and kept in files that only he may read. Without
// it, all that he has reached would be lost. So it stands there three times, in two files: neither a damaged byte nor a
// damaged file costs anything.
class PassPhrase {
public:
    explicit PassPhrase(std::filesystem::path file);  // throws if the disk fails to read: a new one would lock him out

    const std::string& Text() const { return text; }

    // Writes it wherever it is missing. What stood there and can't be used is put aside.
    void Keep() const;

private:
    const std::filesystem::path file, copy;
    std::string text;
};
