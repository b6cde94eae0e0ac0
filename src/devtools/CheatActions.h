#pragma once
#include "devtools/CheatCommand.h"
#include "ingame/DeveloperAccess.h"

class GoldBeacon;
class IObjectHolder;

// Changes the running game for whoever works on it or tests it: fills purses and stands, breaks rocks, calls buyers.
// What it does is saved like everything else.
class CheatActions {
public:
    explicit CheatActions(const DeveloperAccess& game) : game(game) {}

    bool CanExecute(const CheatCommand& command) const { return bool(EffectOf(command)); }

    // What is refused takes nothing. But goods that were laid down before a stand refused the next one stay there.
    CheatActionResult Execute(const CheatCommand& command);

private:
    // How much was done; nothing: it was refused after all.
    using Effect = std::function<std::optional<int>()>;
    Effect EffectOf(const CheatCommand& command) const;  // empty: not now

    struct Stand {
        IObjectHolder* holder = nullptr;
        int space = 0;
    };
    Stand StandOf(CheatTarget target) const;
    std::optional<int> Put(const CheatCommand& command, IObjectHolder& stand, int count) const;
    GoldBeacon* GoldOf(CheatTarget target) const;
    int BreakAllDummies() const;
    int MissingExpToNextLevel() const;  // -1: the player has come to the end of all levels

    DeveloperAccess game;
};
