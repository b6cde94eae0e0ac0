#include "TestGame.h"
#include "beacons/GoldBeacon.h"
#include "beacons/GoldBeaconChunkRenderer.h"
#include "contract/IBeaconInteractor.h"
#include "contract/TradeEvents.h"
#include "engine/physics/Collider.h"
#include "save/UserCacheService.h"
#include "shop/CashCounter.h"

class GoldBeaconTest : public TestGame {
protected:
    struct Miner final : Component, IBeaconInteractor {
        bool TryConsumeCarriedOre(OreType) override { return false; }
        SceneObject& Transform() const override { return Object(); }
        void Interaction(UnlockBeaconBase&) override {}
        void EndInteraction(UnlockBeaconBase&) override {}
        void Interaction(GoldBeacon& gold) override { gold.GiveGold(*this); }
        void Interaction(TeleportBeacon&) override {}
    };

    GoldBeaconTest() {
        gold.Initialize(*this);
        man.Add<Miner>();
        Collider::AddTo(man, {.layer = "Player", .radius = 0.35f});
    }

    UserCacheService& user = scene.services.Get<UserCacheService>();
    GoldBeacon& gold = Create<CashCounter>("Furniture/CashCounter").Gold();
    SceneObject& man = scene.Root().AddChild("Miner", {50, 0, 0});
};

TEST_F(GoldBeaconTest, BelongsToTheMinerAsSoonAsHeStandsOnIt) {
    const int before = user.GetGold();
    gold.AddGold(30);
    Play(0.2f);
    gold.AddGold(20);  // while coins of the first sale are still on their way
    EXPECT_EQ(gold.StoredGold(), 50);
    EXPECT_EQ(user.GetGold(), before);

    man.SetPosition(gold.Object().WorldPosition());
    Play(0.1f);
    EXPECT_EQ(user.GetGold(), before + 50);
    EXPECT_EQ(gold.StoredGold(), 0);
    Play(2);
    EXPECT_EQ(user.GetGold(), before + 50);
    EXPECT_EQ(CountOf(GlobalEvent(GlobalEventType::TakeCoin, 50)), 1);
}

// As soon as his ring touches the dashes, or his hat the coins: the picture is seen from behind him.
TEST_F(GoldBeaconTest, BelongsAlsoToWhoeverStandsJustBeforeIt) {
    const auto isTaken = [&](Vector3 place) {
        man.SetPosition({50, 0, 0});
        gold.AddGold(30);
        Play(0.2f);
        man.SetPosition(gold.Object().World().Point(place));
        Play(0.2f);
        return gold.StoredGold() == 0;
    };
    for (const Vector3 farthest : {Vector3{1.6f, 0, 0}, {-1.6f, 0, 0}, {0, 0, 1.6f}, {0, 0, -2}}) {
        EXPECT_TRUE(isTaken(farthest)) << farthest.x << " " << farthest.z;
        EXPECT_FALSE(isTaken(farthest * 1.1f)) << farthest.x << " " << farthest.z;
    }
}

TEST_F(GoldBeaconTest, TheHigherThePileTheMoreGoldLiesThereFromTheFirstSwordToTheLastHammer) {
    const auto& config = *resources.Load<GoldBeaconConfig>("Data/GoldBeaconConfig.asset");
    int before = 0;
    for (const int sum : {10, 30, 100, 300, 1'000, 3'000, 10'000, 30'000, 100'000}) {
        EXPECT_GT(config.VisibleVoxels(sum), before + 3) << sum;
        before = config.VisibleVoxels(sum);
    }
    EXPECT_EQ(config.VisibleVoxels(1'000'000), config.VoxelCapacity());

    GoldBeaconConfig even;  // each coin is worth the same
    EXPECT_EQ(even.VisibleVoxels(1), 1);
    EXPECT_EQ(even.VisibleVoxels(125), 63);
    EXPECT_EQ(even.VisibleVoxels(127), 63);
}

TEST_F(GoldBeaconTest, CoinsLandOnThePileOneByOneUntilItIsFull) {
    const auto& config = *resources.Load<GoldBeaconConfig>("Data/GoldBeaconConfig.asset");
    const auto& pile = gold.Object().Need<GoldBeaconChunkRenderer>();
    const int perCoin = config.goldPerVoxel;
    gold.AddGold(5 * perCoin - 1);
    Play(0.2f);
    EXPECT_EQ(pile.VisibleVoxelCount(), 0);
    Play(0.4f);
    EXPECT_GT(pile.VisibleVoxelCount(), 0);
    EXPECT_LT(pile.VisibleVoxelCount(), 5);
    Play(1);
    EXPECT_EQ(pile.VisibleVoxelCount(), 5);

    gold.AddGold(perCoin, false);
    EXPECT_EQ(pile.VisibleVoxelCount(), 6) << "at once";

    gold.AddGold(1'000'000);
    Play(5);
    EXPECT_EQ(pile.VisibleVoxelCount(), config.VoxelCapacity());
    EXPECT_EQ(templates.CountBorrowed("Object/Gold"), 0);

    man.SetPosition(gold.Object().WorldPosition());
    Play(0.1f);
    EXPECT_EQ(pile.VisibleVoxelCount(), 0);
    EXPECT_EQ(templates.CountBorrowed("Object/Gold"), std::min(config.VoxelCapacity(), config.representativeCoinLimit));
    Play(1.2f);
    EXPECT_EQ(templates.CountBorrowed("Object/Gold"), 0);
}
