#pragma once
#include <stdlib.h>
#include <unistd.h>

#include <filesystem>

// An empty folder of a test's own, gone with it. It lies in memory if it can: tests flush many files.
struct TempFolder {
    TempFolder() {
        const bool hasMemory = access("/dev/shm", W_OK) == 0;
        std::string name = (hasMemory ? std::filesystem::path("/dev/shm") : std::filesystem::temp_directory_path()) /
                           "mine-and-forge-XXXXXX";
        path = mkdtemp(name.data());
    }
    TempFolder(const TempFolder&) = delete;
    ~TempFolder() { std::filesystem::remove_all(path); }

    std::filesystem::path path;
};
