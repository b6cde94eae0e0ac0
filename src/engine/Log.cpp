/*
 * Makes a line fit to leave the game: control characters are replaced, and the home folder is
 * shortened.
 */
#include "engine/Log.h"

#include <cstdlib>

std::string ForTerminal(std::string line) {
    const auto isControl = [](unsigned char letter) {
        return (letter < ' ' && letter != '\n' && letter != '\t') || letter == 127;
    };
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (isControl(line[i])) line[i] = '?';
        // The same once more, as some terminals know them: U+0080 to U+009F.
        const bool isWide = line[i] == '\xC2' && i + 1 < line.size() && static_cast<unsigned char>(line[i + 1]) < 0xA0;
        // Both bytes go at once: C2 9B becomes a single question mark.
        if (isWide) line.replace(i, 2, "?");
    }
    return line;
}

std::string WithoutHome(std::string line) {
    const char* home = std::getenv("HOME");
    const std::string folder = home ? home : "";
    // An empty folder would be found everywhere, and "/" would turn each slash into ~.
    if (folder.size() < 2) return line;
    for (std::size_t at = 0; (at = line.find(folder, at)) != line.npos; ++at) line.replace(at, folder.size(), "~");
    return line;
}
