/*
 * Follows a training dummy through damage, repair, upgrades and a new game. The fixture answers
 * its questions about health with maxHp, which a test may change on the way, and Watch ticks it
 * sixty times a second. Two kinds of helper meet it: a Repairer, who is linked by hand and does
 * the work, and a Miner, whom the dummy has to find by his collider.
 */
#include "ShopTest.h"
#include "contract/IPlayerActor.h"
#include "contract/IRepairer.h"
#include "contract/TownEvents.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/PlaceType.h"
#include "engine/physics/Collider.h"
#include "shop/TrainingDummy.h"

class TrainingDummyTest : public ShopTest {
protected:
    struct Repairer final : IRepairer {
        explicit Repairer(float seconds) : seconds(seconds) {}
        void Interaction(TrainingDummy&) override {}
        // Leaves as soon as the work is done. The dummy keeps no link then, so a Repairer may be a
        // local variable of a test.
        void RepairFinished(TrainingDummy& dummy) override { dummy.Unlink(*this); }
        float RepairTime() const override { return seconds; }
        float seconds;
    };
    // His hands are full: he only says so.
    struct Miner final : Component, IPlayerActor, IRepairer {
        SceneObject& Transform() const override { return Object(); }
        bool HasCarriedObject() const override { return true; }
        bool HasCarriedProduct() const override { return false; }
        bool IsMineMode() const override { return false; }
        bool CanInteract() const override { return true; }
        void SetBlockBubble(bool show) override { isSaying = show; }
        void SetBlockBubble(bool, const std::string&, const std::vector<TextValue>&) override {}
        void Interaction(TrainingDummy&) override {
            ++calls;
            // He only starts to speak here; it takes a SetBlockBubble(false) from outside to
            // silence him, which is what the tests look for.
            isSaying = true;
        }
        void RepairFinished(TrainingDummy&) override {}
        float RepairTime() const override { return 1; }
        int calls = 0;
        bool isSaying = false;
    };

    TrainingDummyTest() { Start(); }
    // Also called after CleanUp, to begin a new game with the same object.
    void Start() {
        dummy.Initialize(*this, PlaceType::TrainingDummy_01);
        dummy.ApplyState(1);
    }

    int GetFacilityUpgradeValue(PlaceType, FacilityUpgradeType) override { return maxHp; }
    bool IsFacilityUpgradeUnlocked(ContentsUnlockType) override { return true; }

    TrainingDummy& dummy = Create<TrainingDummy>("Furniture/TrainingDummy");
    int maxHp = 250;
};

TEST_F(TrainingDummyTest, BreaksOnceAndIsMendedFasterByTwo) {
    dummy.TakeDamage(0);
    dummy.TakeDamage(249);
    EXPECT_EQ(dummy.Hp(), 1);
    // Only one point is left, and the health must stop at 0 however large the blow is. The next
    // blow hits a broken dummy and must not call for repair a second time.
    dummy.TakeDamage(std::numeric_limits<int>::max());
    dummy.TakeDamage(1);
    EXPECT_EQ(dummy.Hp(), 0);
    EXPECT_EQ(CountOf(TrainingDummyEvent(TrainingDummyEventType::RepairRequired)), 1);

    maxHp = 400;
    dummy.ApplyUpgradeState();
    EXPECT_TRUE(dummy.IsBroken()) << "an upgrade mends nothing";
    Repairer one(4), other(6);
    dummy.TrySetup(one);
    dummy.TrySetup(other);
    // Repairers of 4 s and 6 s need 1 / (1/4 + 1/6) = 2.4 s together, which lies between the two
    // watches, at 2.35 s and 2.45 s. The health then rises to the upgraded 400, not to the old
    // 250.
    Watch(dummy, 2.35f);
    EXPECT_TRUE(dummy.IsBroken());
    Watch(dummy, 0.1f);
    EXPECT_EQ(dummy.Hp(), 400);
    EXPECT_FALSE(dummy.HasRepairer());
    EXPECT_EQ(CountOf(TrainingDummyEvent(TrainingDummyEventType::RepairCompleted)), 1);
}

TEST_F(TrainingDummyTest, InTheNextGameTheMinerBesideItFindsItsButtonAgain) {
    for (int game = 0; game < 2; ++game) {
        Watch(dummy, 0.5f);
        EXPECT_TRUE(dummy.IsFacilityUpgradeButtonVisible());
        EXPECT_EQ(dummy.Object().Need<UpgradeView>().Panel().opacity, 1) << "game " << game;
        // The arrival is told once in each game, so CleanUp has to forget that the miner was
        // already there.
        EXPECT_EQ(CountOf(FacilityEvent(FacilityEventType::ArriveOnTrainingDummy)), game + 1);
        dummy.CleanUp();
        Start();
    }
}

TEST_F(TrainingDummyTest, ItsButtonGoesWithTheLastUpgrade) {
    Watch(dummy, 0.5f);
    EXPECT_TRUE(dummy.IsFacilityUpgradeButtonVisible());
    for (int i = 0; i < 100; ++i)
        user.AddFacilityUpgradeLevel(PlaceType::TrainingDummy_01, FacilityUpgradeType::TrainingDummyHealth);
    // Nothing tells the dummy of the levels bought, so its own ticks must find out. A shelf in the
    // same case keeps its button.
    Watch(dummy, 0.1f);
    EXPECT_FALSE(dummy.IsFacilityUpgradeButtonVisible());
}

TEST_F(TrainingDummyTest, CallsTheMinerOnceWhenHeComesOrWhenItBreaksBesideHim) {
    SceneObject& object = scene.Root().AddChild("Miner");
    Miner& miner = object.Add<Miner>();
    Collider::AddTo(object, {.layer = "Player", .radius = 0.35f});
    Watch(dummy, 0.2f);
    EXPECT_EQ(miner.calls, 0) << "it is whole";
    for (int time = 1; time <= 2; ++time) {
        dummy.TakeDamage(maxHp);
        Watch(dummy, 0.2f);
        // Twelve ticks have passed since it broke, but he is called only once for each time it
        // breaks.
        EXPECT_EQ(miner.calls, time);
        Repairer other(0.1f);
        dummy.TrySetup(other);
        Watch(dummy, 0.2f);
        EXPECT_FALSE(dummy.IsBroken() || miner.isSaying);
    }

    dummy.TakeDamage(maxHp);
    Watch(dummy, 0.2f);
    object.SetPosition({3, 0, 0});
    Watch(dummy, 0.2f);
    EXPECT_FALSE(miner.isSaying);
    object.SetPosition({});
    Watch(dummy, 0.2f);
    // Two calls came from the loop, the third when it broke again beside him, and the fourth when
    // he came back to it still broken.
    EXPECT_EQ(miner.calls, 4);
}
