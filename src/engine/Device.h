#pragma once
#include <string>

// The machine that the game runs on, as far as the game may know it.
struct Device {
    static Device This();

    int memory = 0;          // MB
    int graphicsMemory = 0;  // MB; 0: unknown
    int processors = 1;
    std::string name;       // that people gave it
    std::string model;      // that its maker gave it
    std::string system;     // "Debian GNU/Linux 12 (bookworm)"
    std::string processor;  // "... CPU @ 3.00GHz"
    std::string language;   // of its owner: "en", "ko"; Chinese is written in two ways, so "zh_CN", "zh_TW"
    std::string id;         // the same as long as the system is installed; tells nothing else about it
};
