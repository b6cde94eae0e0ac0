#include "PlayTest.h"
#include "contract/MineCommands.h"
#include "shop/OreStand.h"

class OreGift : public PlayTest {
protected:
    void Give(int count, float duration) { Request<EnqueueMineOreCommand>(OreType::Bronze, count, duration); }
    int Stored() const { return World().GetTargetOreStand(OreType::Bronze)->Count(); }
};

TEST_F(OreGift, ArrivesOneByOneAndNoneIsLost) {
    const int before = Stored();
    Give(5, 2);
    Play(0.5f);
    EXPECT_EQ(Stored(), before + 2);
    Give(3, 0);  // meanwhile
    EXPECT_EQ(Stored(), before + 5);
    Play(2);
    EXPECT_EQ(Stored(), before + 8);
}

// Until the last ore has left his back, who comes home can't walk on.
TEST_F(OreGift, TakesNoLongerOnASlowMachine) {
    Give(60, 0.5f);
    for (int i = 0; i < 7; ++i) game->Frame(0.1f);
    EXPECT_EQ(World().GetTargetOreStand(OreType::Bronze)->Count(), 60);
}

TEST_F(OreGift, IsThereWholeAfterARestart) {
    const int before = Stored();
    Give(5, 10);
    Play(1);
    Quit();
    Start();
    EXPECT_EQ(Stored(), before + 5);
}
