/*
 * Strikes barrels and plays time forward to show that the last blow starts a fuse, and that the
 * blast lights a barrel nearby but not one far off.
 */
#include "data/names/MineToolType.h"
#include "data/names/RockDestructionCause.h"
#include "mine/BombBarrel.h"
#include "mine/MineTest.h"

// Two barrels, 3 m apart, and one far away. Each takes three blows.
class BombBarrelTest : public MineTest {
protected:
    BombBarrel& Place(float x) {
        auto& barrel = *resources.Get<BombBarrel>(ResourceKey::BOMBBARREL_BOMBBARREL, Vector3{x, 0, -200});
        barrel.Initialize(*this, 3);
        gone.push_back(barrel.OnDead.Subscribe([this, x](BombBarrel& spent) {
            exploded.push_back(x);
            spent.CleanUp();
            resources.Release(&spent);
        }));
        return barrel;
    }
    void Strike(BombBarrel& barrel) {
        // The damage is 0, so it is the number of blows that counts here.
        barrel.TakeDamage(
            0, {MineAttackerType::Player, scene.Root(), MineToolType::Pickaxe, RockDestructionCause::Unknown});
    }

    // These two must stand before the barrels: members are initialised in this order, and Place()
    // already adds to the list of subscriptions.
    std::vector<Subscription> gone;
    std::vector<float> exploded;
    BombBarrel& first = Place(0);
    BombBarrel& second = Place(3);
    BombBarrel& far = Place(20);
};

TEST_F(BombBarrelTest, TheLastBlowLightsItAndTheBlastLightsTheNext) {
    Strike(first);
    Strike(first);
    Play(4);
    EXPECT_TRUE(exploded.empty());
    EXPECT_TRUE(first.CanBeMined());

    Strike(first);
    EXPECT_FALSE(first.CanBeMined());
    Play(2.9f);
    EXPECT_TRUE(exploded.empty()) << "it burns for 3 s";
    Play(0.2f);
    EXPECT_EQ(exploded, std::vector{0.0f});
    EXPECT_FALSE(second.CanBeMined()) << "it burns as well, though nobody has struck it";
    // The blast at about 3 s lit the second barrel, so it goes off at about 6 s. The clock stands
    // at 3.1 s here and at 6.1 s after this.
    Play(3);
    EXPECT_EQ(exploded, (std::vector{0.0f, 3.0f}));
    EXPECT_TRUE(far.CanBeMined());
}
