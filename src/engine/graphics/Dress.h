#pragma once
#include <map>
#include <string>

// What things wear that stand in one place of the world, so that one knows the place by any of them.
struct Dress {
    std::string name;  // "Silver": there, "CaveGate" looks like the model "CaveGate_Silver", if there is one
    std::map<std::string, std::string> colours;  // "caveWall" is "iceWall"
    std::map<std::string, int> numbers;          // {"room", 3}: of the parts "room1", "room2"... only "room3" shows
};
