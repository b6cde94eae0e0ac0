#pragma once
#include "ingame/DeveloperAccess.h"

// Everything that a developer run adds to the game.
class DeveloperTools final : public DeveloperGuest {
public:
    explicit DeveloperTools(const DeveloperAccess& game);
    void Tick() override;

private:
    DeveloperAccess game;
};
