#pragma once
#include <stdlib.h>

#include <filesystem>

// An empty folder of a test's own, gone with it.
struct TempFolder {
    TempFolder() {
        std::string name = std::filesystem::temp_directory_path() / "mine-and-forge-XXXXXX";
        path = mkdtemp(name.data());
    }
    TempFolder(const TempFolder&) = delete;
    ~TempFolder() { std::filesystem::remove_all(path); }

    std::filesystem::path path;
};
