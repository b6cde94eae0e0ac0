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

TEST_F(OreGift, IsThereWholeAfterARestart) {
    const int before = Stored();
    Give(5, 10);
    Play(1);
    Quit();
    Start();
    EXPECT_EQ(Stored(), before + 5);
}
