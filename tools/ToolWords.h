#pragma once
#include <algorithm>
#include <string>
#include <vector>

// What a tool was called with.
struct ToolWords {
    ToolWords(int count, char** arguments) : all(arguments + 1, arguments + count) {}

    // Takes an option and its value out.
    std::string Option(const std::string& name, const std::string& otherwise) {
        const auto found = std::ranges::find(all, name);
        if (all.end() - found < 2) return otherwise;
        const std::string value = found[1];
        all.erase(found, found + 2);
        return value;
    }

    std::vector<std::string> all;
};
