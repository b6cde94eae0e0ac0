#pragma once
#include <algorithm>

#include "app/Game.h"
#include "data/DesignData.h"
#include "data/SheetDataContainer.h"

// What checks of numbers and texts share: a game that has read them, and what they find.
class GameCheck {
protected:
    explicit GameCheck(const GameSetup& setup = {}) : game(setup) {}
    GameCheck(const GameCheck&) = delete;

    void Need(bool isFine, const std::string& fault) {
        if (!isFine && !std::ranges::count(faults, fault)) faults.push_back(fault);
    }

    Game game;
    ResourceService& resources = game.bootstrap->resources;
    const DesignData& design = resources;
    const SheetDataContainer& sheets = design.Sheets();
    std::vector<std::string> faults;
};
