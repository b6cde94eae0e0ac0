#pragma once
#include <filesystem>
#include <functional>
#include <string>

// Where the game is saved, and who hears of it.
struct SaveSetup {
    std::filesystem::path folder;  // of the saved files alone; their lock and key lie beside it. Empty: nothing is kept
    std::function<void(const std::string& message)> log;
    std::function<void(const std::filesystem::path& aside, const std::string& reason)>
        setAside{};  // hears where each save is kept that can't be used, and why
};
