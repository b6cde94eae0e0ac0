#pragma once
#include "ingame/DeveloperAccess.h"

// Shows tools of the kit at work that no place in the game is better off with. They leave by themselves, if they have
// no button for that.
class KitSamples {
public:
    KitSamples(const DeveloperAccess& game) : parts(game.parts) {}

    void ShowList() const;
    void ThrowCoins(int amount) const;  // from the middle of the screen into the purse, which stays as it is
    void FlyCoin() const;               // between named points of the town
    void ShowPictures() const;
    void ShowPurse() const;  // a second one: now it counts up, and that of the player jumps. Goes at the next call
    void ShowDots() const;
    void ShowOres() const;  // each shape of each ore, in rows beside the miner
    void ShowFollower() const;
    void ShowFrames() const;  // pictures a second, in the corner, until it is called again

private:
    InGameParts parts;
};
