/*
 * Follows gold from a sale to the player: it is stored in the beacon, shown as coins that land on
 * a pile, and handed over when a miner's collider touches it. The fixture takes the beacon from a
 * real cash counter and keeps the miner far off until a test moves him. The stored amount changes
 * at once while the coins take time, so the tests play short stretches and check both.
 */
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
        // The beacon finds the miner, but it is the miner who asks for the gold. The other
        // interactions are empty because only this one is tested.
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
    // He starts 50 units away, so nothing is collected until a test places him on the beacon.
    SceneObject& man = scene.Root().AddChild("Miner", {50, 0, 0});
};

TEST_F(GoldBeaconTest, BelongsToTheMinerAsSoonAsHeStandsOnIt) {
    const int before = user.GetGold();
    gold.AddGold(30);
    Play(0.2f);
    gold.AddGold(20);  // while coins of the first sale are still on their way
    // Both sales count in full although their coins have not all landed: the stored amount does
    // not wait for the animation.
    EXPECT_EQ(gold.StoredGold(), 50);
    EXPECT_EQ(user.GetGold(), before);

    man.SetPosition(gold.Object().WorldPosition());
    Play(0.1f);
    EXPECT_EQ(user.GetGold(), before + 50);
    EXPECT_EQ(gold.StoredGold(), 0);
    Play(2);
    EXPECT_EQ(user.GetGold(), before + 50);
    // One event for the whole 50, not one of 30 and another of 20.
    EXPECT_EQ(CountOf(GlobalEvent(GlobalEventType::TakeCoin, 50)), 1);

    gold.AddGold(7);
    Play(2);
    EXPECT_EQ(gold.StoredGold(), 7) << "he has to come again";
}

TEST_F(GoldBeaconTest, CoinsLandOnThePileOneByOneUntilItIsFull) {
    const auto& config = *resources.Load<GoldBeaconConfig>("Data/GoldBeaconConfig.asset");
    const auto& pile = gold.Object().Need<GoldBeaconChunkRenderer>();
    const int perCoin = config.goldPerVoxel;
    // One gold short of five full coins, yet five are expected below: a part of a coin shows as a
    // whole one. With 10 gold to a coin, 49 gold would show 5.
    gold.AddGold(5 * perCoin - 1);
    Play(0.2f);
    EXPECT_EQ(pile.VisibleVoxelCount(), 0);
    Play(0.4f);
    EXPECT_GT(pile.VisibleVoxelCount(), 0);
    EXPECT_LT(pile.VisibleVoxelCount(), 5);
    Play(1);
    EXPECT_EQ(pile.VisibleVoxelCount(), 5);

    gold.AddGold(perCoin, false);
    // No frame is played in between, so passing false skips the flight.
    EXPECT_EQ(pile.VisibleVoxelCount(), 6) << "at once";

    gold.AddGold(1'000'000);
    Play(5);
    EXPECT_EQ(pile.VisibleVoxelCount(), config.VoxelCapacity());
    // The pile stops at its capacity, and the coins that flew in have all gone back to their pool.
    EXPECT_EQ(templates.CountBorrowed("Object/Gold"), 0);

    man.SetPosition(gold.Object().WorldPosition());
    Play(0.1f);
    EXPECT_EQ(pile.VisibleVoxelCount(), 0);
    // The pile vanishes at once, and flying coins stand in for it, at most representativeCoinLimit
    // of them however large it was.
    EXPECT_EQ(templates.CountBorrowed("Object/Gold"), std::min(config.VoxelCapacity(), config.representativeCoinLimit));
    Play(1.2f);
    EXPECT_EQ(templates.CountBorrowed("Object/Gold"), 0);
}
