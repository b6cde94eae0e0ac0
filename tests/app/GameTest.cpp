#include "app/Game.h"

#include <gtest/gtest.h>

#include "TempFolder.h"

TEST(GameTest, WhatThePlayerOwnsIsThereAtTheNextStart) {
    const TempFolder folder;
    const GameSetup setup = {.data = folder.path / "new"};
    int gold = 0;
    {
        Game game(setup);
        game.bootstrap->userCache.AddGold(70);
        game.bootstrap->localCache.SetMusicEnabled(false);
        gold = game.bootstrap->userCache.GetGold();
        game.Quit();
    }
    Game game(setup);
    EXPECT_GE(gold, 70);
    EXPECT_EQ(game.bootstrap->userCache.GetGold(), gold);
    EXPECT_EQ(game.bootstrap->sound.MusicVolume(), 0);
    EXPECT_EQ(game.bootstrap->sound.SoundEffectVolume(), 1);
}
