#include "TestGame.h"
#include "beacons/UnlockBeaconBase.h"
#include "engine/physics/Collider.h"
#include "ingame/contract/GuidanceEvents.h"
#include "ingame/contract/IBeaconInteractor.h"
#include "ingame/contract/TradeEvents.h"
#include "save/UserCacheService.h"

class UnlockBeaconTest : public TestGame {
protected:
    // Pays whatever he stands on.
    struct Miner final : Component, IBeaconInteractor {
        bool TryConsumeCarriedOre(OreType type) override {
            if (type != OreType::Silver || silver == 0) return false;
            --silver;
            return true;
        }
        SceneObject& Transform() const override { return Object(); }
        void Interaction(UnlockBeaconBase& pad) override { pad.BeginTrade(*this); }
        void EndInteraction(UnlockBeaconBase& pad) override { pad.EndTrade(*this); }
        void Interaction(GoldBeacon&) override {}
        void Interaction(TeleportBeacon&) override {}
        int silver = 0;
    };

    UnlockBeaconTest() {
        pad.Initialize(*this);
        user.TrySpendGold(user.GetGold());
        Collider::AddTo(man, {.layer = "Player", .radius = 0.35f});
    }
    void Arm(UnlockPaymentType type, int amount, int level = 0) {
        pad.SetTarget(UnlockBeacon::CraftStandAxe, {type, amount}, level);
    }
    void StandOnIt(bool stands) { man.SetPosition(stands ? Vector3{} : Vector3{5, 0, 0}); }
    int Completed() { return CountOf(UnlockBeaconEvent(UnlockBeacon::CraftStandAxe)); }

    UserCacheService& user = scene.services.Get<UserCacheService>();
    UnlockBeaconBase& pad = Create<UnlockBeaconBase>("Beacon/UnlockGoldBeacon");
    SceneObject& man = scene.Root().AddChild("Miner", {5, 0, 0});
    Miner& miner = man.Add<Miner>();
};

TEST_F(UnlockBeaconTest, TakesThePriceInASecondAndIsGone) {
    Arm(UnlockPaymentType::Gold, 100);
    user.AddGold(1000);
    StandOnIt(true);
    Play(0.55f);
    EXPECT_GT(user.GetGold(), 900);
    EXPECT_LT(user.GetGold(), 1000);
    EXPECT_EQ(Completed(), 0);
    Play(0.7f);
    EXPECT_EQ(user.GetGold(), 900);
    EXPECT_EQ(Completed(), 1);
    EXPECT_FALSE(pad.Object().IsActive());
}

TEST_F(UnlockBeaconTest, WhatIsPaidStaysPaid) {
    Arm(UnlockPaymentType::Gold, 100);
    user.AddGold(35);
    StandOnIt(true);
    Play(2);
    EXPECT_EQ(user.GetGold(), 0);
    EXPECT_EQ(pad.RemainingAmount(), 65);
    StandOnIt(false);
    Play(0.1f);
    Arm(UnlockPaymentType::Gold, 100);  // as after a restart
    EXPECT_EQ(pad.RemainingAmount(), 65);
    user.AddGold(50);
    StandOnIt(true);
    Play(2);
    const FieldRewardOfferTriggerEvent help(FieldRewardOfferTriggerType::UnlockGoldBeaconInsufficient);
    EXPECT_EQ(CountOf(help), 1);
    Arm(UnlockPaymentType::Gold, 80);  // has become cheaper: all of it once more
    EXPECT_EQ(pad.RemainingAmount(), 80);
}

TEST_F(UnlockBeaconTest, AFreeOneFillsWhileSomebodyStandsOnIt) {
    Arm(UnlockPaymentType::Gold, 0);
    StandOnIt(true);
    Play(0.6f);
    StandOnIt(false);
    Play(0.2f);
    StandOnIt(true);
    Play(0.8f);
    EXPECT_EQ(Completed(), 0);
    Play(0.4f);
    EXPECT_EQ(Completed(), 1);
}

TEST_F(UnlockBeaconTest, TakesOreOneByOneAndNoOther) {
    Arm(UnlockPaymentType::SilverOre, 7);
    miner.silver = 5;
    StandOnIt(true);
    Play(2);
    EXPECT_EQ(miner.silver, 0);
    EXPECT_EQ(pad.RemainingAmount(), 2);
    miner.silver = 5;
    Play(1);
    EXPECT_EQ(miner.silver, 3);
    EXPECT_EQ(Completed(), 1);
}

TEST_F(UnlockBeaconTest, WaitsForALevel) {
    Arm(UnlockPaymentType::Gold, 10, 2);
    user.AddGold(100);
    StandOnIt(true);
    Play(2);
    EXPECT_EQ(user.GetGold(), 100);
    user.AddExp(1'000'000);
    Play(2);
    EXPECT_EQ(Completed(), 1);
}
