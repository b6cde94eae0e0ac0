#pragma once
#include <filesystem>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>

// What the player, or a program, asks of the game on the command line.
struct Options {
    static constexpr const char* help =
        "Mine & Forge\n"
        "\n"
        "  --headless          play without a display; nobody steers\n"
        "  --seconds N         play so long, then quit as a player would;\n"
        "                      without a display, time runs as fast as it can\n"
        "  --picture FILE.png  play without a display, and write down what is seen last\n"
        "  --size WxH          of the window or the picture, in pixels, like 540x960\n"
        "  --data DIR          where saves and settings live\n"
        "  --seed N            the same number, the same luck\n"
        "  --measure FILE.json write down how well the game runs here in --seconds N:\n"
        "                      pictures a second, drops, memory\n"
        "  --developer         with all that developers need to try things out\n"
        "  --help              this text\n";

    // Something that can't be done, in words for whoever typed it.
    struct Refused : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    // Checks all that can be checked before anything is written. Paths come back absolute.
    static Options Read(std::span<const char* const> words);

    bool isHelpWanted = false;
    bool isHeadless = false;
    std::optional<double> seconds;
    std::filesystem::path picture;  // empty: none
    std::filesystem::path measure;  // the same
    bool isSizeAsked = false;
    int width = 540;
    int height = 960;
    std::filesystem::path data;
    std::optional<std::uint32_t> seed;
    bool isDeveloper = false;
};
