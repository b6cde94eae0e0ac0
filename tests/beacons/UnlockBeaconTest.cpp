/*
 * Lets a miner stand on unlock pads and watches what each takes, how fast, and when it reports
 * completion. Payments come from the user cache, or from the miner himself in the case of silver
 * ore, and progress is stored per target, so a new pad for the same target carries on where the
 * last one stopped. The tests arm a pad, fill the wallet, move the miner and then count frame by
 * frame, so the expected steps depend on the frame length of 1/60 second.
 */
#include "TestGame.h"
#include "beacons/UnlockLevelBeacon.h"
#include "contract/GuidanceEvents.h"
#include "contract/IBeaconInteractor.h"
#include "contract/TradeEvents.h"
#include "engine/physics/Collider.h"
#include "save/UserCacheService.h"

class UnlockBeaconTest : public TestGame {
protected:
    // Pays whatever he stands on.
    struct Miner final : Component, IBeaconInteractor {
        // False means that nothing was taken, either because the ore is of another kind or because
        // none is left.
        bool TryConsumeCarriedOre(OreType type) override {
            if (type != OreType::Silver || silver == 0) return false;
            --silver;
            return true;
        }
        SceneObject& Transform() const override { return Object(); }
        void Interaction(UnlockBeaconBase& pad) override { pad.BeginTrade(*this); }
        void EndInteraction(UnlockBeaconBase& pad) override {
            ++left;
            pad.EndTrade(*this);
        }
        void Interaction(GoldBeacon&) override {}
        void Interaction(TeleportBeacon&) override {}
        int silver = 0;
        int left = 0;  // so many times a pad let go of him
    };

    UnlockBeaconTest() {
        // Empties the wallet, so that the amounts in the tests are exactly what they add
        // themselves.
        user.TrySpendGold(user.GetGold());
        Collider::AddTo(man, {.layer = "Player", .radius = 0.35f});
    }

    // A new pad, as after a restart.
    void Arm(UnlockPaymentType type, int amount) {
        Make<UnlockBeaconBase>("Beacon/Unlock" + ToText(type) + "Beacon").SetTarget(target, {type, amount});
    }
    void ArmForLevel(int level, int price) {
        Make<UnlockLevelBeacon>("Beacon/UnlockLevelBeacon").SetTarget(target, level, {UnlockPaymentType::Gold, price});
    }
    template <class Pad> Pad& Make(const std::string& key) {
        // The old pad goes first, so that two pads for the same target do not both charge the
        // miner. On the first call there is none yet.
        if (pad) pad->Object().Destroy();
        Pad& made = Create<Pad>(key);
        made.Initialize(*this);
        pad = made;
        return made;
    }

    void StandOnIt(bool stands) { man.SetPosition(stands ? Vector3{} : Vector3{5, 0, 0}); }
    // Counts over the whole test and not per pad, which is why a second pad brings it to 2.
    int Completed() { return CountOf(UnlockBeaconEvent(target)); }

    // What is paid, step by step, until the wallet holds no less.
    std::vector<int> Steps(float seconds, int (UserCacheService::*wallet)() const) {
        // Frames in which nothing was paid leave no entry, so the list tells amounts and order but
        // not the pauses between them.
        std::vector<int> steps;
        // Rounded, because a product such as 0.3f * 60 need not be a whole number, and cutting it
        // off could lose a frame.
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            const int before = (user.*wallet)();
            Frame(1 / 60.0f);
            if (const int paid = before - (user.*wallet)()) steps.push_back(paid);
        }
        return steps;
    }

    // All pads share this target, which is how a new one finds what was paid to the one before.
    static constexpr UnlockBeacon target = UnlockBeacon::CraftStandAxe;
    UserCacheService& user = scene.services.Get<UserCacheService>();
    Ref<UnlockBeaconBase> pad;
    SceneObject& man = scene.Root().AddChild("Miner", {5, 0, 0});
    // Has to stay below man, since members are initialised in the order of their declaration.
    Miner& miner = man.Add<Miner>();
};

TEST_F(UnlockBeaconTest, TakesThePriceInASecondAndIsGone) {
    Arm(UnlockPaymentType::Gold, 100);
    user.AddGold(1000);
    StandOnIt(true);
    // The steps are uneven but add up to exactly 100, so nothing is lost or overpaid by rounding.
    EXPECT_EQ(Steps(2, &UserCacheService::GetGold), (std::vector{10, 10, 11, 9, 10, 11, 10, 10, 10, 9}));
    EXPECT_EQ(Completed(), 1);
    EXPECT_FALSE(pad->Object().IsActive());

    // This is 2^24 + 1, the first whole number a float cannot hold. Rounded to 16,777,216, the
    // price would leave one gold behind, and the wallet would end at 901 instead of 900.
    constexpr int tooLargeForAFloat = 16'777'217;
    Arm(UnlockPaymentType::Gold, tooLargeForAFloat);
    user.AddGold(tooLargeForAFloat);
    Play(2);
    EXPECT_EQ(Completed(), 2);
    EXPECT_EQ(user.GetGold(), 900);
}

TEST_F(UnlockBeaconTest, WhatIsPaidStaysPaid) {
    Arm(UnlockPaymentType::Gold, 100);
    user.AddGold(35);
    StandOnIt(true);
    // The fourth step takes the last 4 gold, all that is left of 35 after 31.
    EXPECT_EQ(Steps(2, &UserCacheService::GetGold), (std::vector{10, 10, 11, 4}));
    EXPECT_EQ(pad->RemainingAmount(), 65);
    StandOnIt(false);
    Play(0.1f);
    Arm(UnlockPaymentType::Gold, 100);
    EXPECT_EQ(pad->RemainingAmount(), 65);
    user.AddGold(50);
    StandOnIt(true);
    EXPECT_TRUE(Steps(0.3f, &UserCacheService::GetGold).empty()) << "this was paid before";
    // The new pad runs through the same second again but charges only what exceeds the 35 already
    // paid. The first four steps of a full payment make 40, so 5 are due here.
    EXPECT_EQ(Steps(0.2f, &UserCacheService::GetGold), (std::vector{5}));
    Play(1.5f);
    const FieldRewardOfferTriggerEvent help(FieldRewardOfferTriggerType::UnlockGoldBeaconInsufficient);
    // The wallet has run dry twice by now, at 35 paid and again at 85, but help is offered once.
    EXPECT_EQ(CountOf(help), 1);
    Arm(UnlockPaymentType::Gold, 80);  // has become cheaper: all of it once more
    // 85 have been paid, more than the new price, and still that does not count as complete.
    EXPECT_EQ(pad->RemainingAmount(), 80);
}

TEST_F(UnlockBeaconTest, AFreeOneFillsWhileSomebodyStandsOnIt) {
    Arm(UnlockPaymentType::Gold, 0);
    StandOnIt(true);
    Play(0.6f);
    StandOnIt(false);
    Play(0.2f);
    StandOnIt(true);
    Play(0.8f);
    // He has stood there for 0.6 and 0.8 seconds, more than a second in all, so stepping off must
    // have started the time anew. The next 0.4 seconds make 1.2 without a break.
    EXPECT_EQ(Completed(), 0);
    Play(0.4f);
    EXPECT_EQ(Completed(), 1);
}

TEST_F(UnlockBeaconTest, TakesOreOneByOneAndNoOther) {
    Arm(UnlockPaymentType::SilverOre, 7);
    miner.silver = 5;
    StandOnIt(true);
    Play(0.05f);
    EXPECT_EQ(miner.silver, 4) << "the first one goes in at once";
    EXPECT_EQ(templates.CountBorrowed("Ore/OreSilver"), 1) << "nobody sees it fly";
    Play(2);
    EXPECT_EQ(miner.silver, 0);
    EXPECT_EQ(pad->RemainingAmount(), 2);
    miner.silver = 5;
    Play(1);
    // Only the 2 missing ores are taken, and he keeps the other 3.
    EXPECT_EQ(miner.silver, 3);
    EXPECT_EQ(Completed(), 1);

    user.SetUnlockPaymentProgress(target, 7);  // all paid, but the game ended before it could open
    Arm(UnlockPaymentType::SilverOre, 7);
    Play(0.1f);
    EXPECT_EQ(miner.silver, 3);
    EXPECT_EQ(Completed(), 2);
}

TEST_F(UnlockBeaconTest, StarOreFliesOntoItStepByStep) {
    Arm(UnlockPaymentType::SpecialOre, 30);
    user.AddSpecialOre(100);
    StandOnIt(true);
    // These steps make 28 of 30: the time is cut just short of the end, so that some ore is still
    // in flight for the next check.
    EXPECT_EQ(Steps(0.95f, &UserCacheService::GetSpecialOre), (std::vector{3, 3, 3, 3, 3, 3, 4, 3, 3}));
    EXPECT_GT(templates.CountBorrowed("Mineral/Mineral"), 0);
    Play(1);
    EXPECT_EQ(templates.CountBorrowed("Mineral/Mineral"), 0);
    EXPECT_EQ(Completed(), 1);
}

TEST_F(UnlockBeaconTest, WaitsForALevel) {
    ArmForLevel(2, 10);
    user.AddGold(100);
    StandOnIt(true);
    Play(2);
    EXPECT_EQ(user.GetGold(), 100);
    EXPECT_TRUE(Sees("Lv. 2"));
    // He has not moved since he stepped on, so the waiting pad has to notice the new level by
    // itself.
    user.AddExp(1'000'000);
    Play(2);
    EXPECT_EQ(Completed(), 1);

    ArmForLevel(2, 0);
    Play(0.2f);
    // Unlike a free pad without a level, which starts over when he leaves, this one needs him only
    // to set it off.
    StandOnIt(false);
    Play(1);
    EXPECT_EQ(Completed(), 2) << "it goes on without him";
}

TEST_F(UnlockBeaconTest, WhoStandsOnAPadThatIsTakenAwayIsFreeAgain) {
    Arm(UnlockPaymentType::Gold, 100);
    user.AddGold(50);
    StandOnIt(true);
    Play(0.3f);
    const int left = miner.left;
    pad->ApplyState(0);
    // No frame is played in between: the pad itself must let go of him as it is switched off. The
    // count is compared with the one just before, so earlier partings don't matter.
    EXPECT_EQ(miner.left, left + 1);
}
