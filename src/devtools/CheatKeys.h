#pragma once
#include <functional>
#include <string>
#include <vector>

#include "ingame/DeveloperAccess.h"

// What a developer does with one key. Letters that end in a text field are not his.
class CheatKeys {
public:
    explicit CheatKeys(const DeveloperAccess& game);
    void Check() const;  // in each frame

private:
    const DeveloperAccess& game;
    std::vector<std::pair<std::string, std::function<void()>>> keys;
};
