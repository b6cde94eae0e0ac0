#pragma once
#include <map>
#include <string>

// What becomes of the colours of a model that is made of this: "copper" shall be "gold".
struct Material {
    std::map<std::string, std::string> colours;
    std::string line;  // or the colour of the line around it
};
