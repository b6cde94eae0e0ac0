#include "FullTown.h"
#include "PlayTest.h"
#include "beacons/GoldBeacon.h"
#include "contract/TownCommands.h"

// Whatever is sold to make the shop serve more people must do so.
class WorthTest : public PlayTest {
protected:
    struct Takings {
        int customers = 0;
        int gold = 0;
    };
    Takings Count() const {
        const auto customers = User().GetUserProgressRecord(UserProgressRecordType::CheckoutCompleteCount);
        int gold = 0;
        for (const SaleType place : {SaleType::CashCounter, SaleType::TrainingCenter})
            gold += World().GetGoldBeacon(place)->StoredGold();
        return {static_cast<int>(customers), gold};
    }
    // The miner stands about; ore comes as from a good digger.
    void PlayOn(int minutes) {
        for (int i = 0; i < minutes * 2; ++i) {
            Request<EnqueueMineOreCommand>(OreType::Gold, 15, 1.0f);
            Play(30);
        }
    }
    // What three minutes bring, once all have got used to what is new.
    Takings Earn() {
        PlayOn(1);
        const Takings before = Count();
        PlayOn(3);
        const Takings now = Count();
        return {now.customers - before.customers, now.gold - before.gold};
    }
};

TEST_F(WorthTest, WhatIsBoughtForTheShopIsFeltAndMakesNobodyPoorer) {
    OwnEverything(User());
    for (const int weapon : {1, 2, 3})
        while (User().GetWeaponUpgradeStep(weapon) < 29) User().AddWeaponUpgradeStep(weapon);
    for (int dummy = 3; dummy <= 8; ++dummy)
        User().SetPlace(static_cast<PlaceType>(static_cast<int>(PlaceType::TrainingDummy_01) + dummy - 1), 0);
    Quit();
    Start();
    PlayOn(3);
    const Takings poor = Earn();

    for (const int dummy : {3, 4, 5}) Request<BuildTrainingDummyCommand>(dummy, 1.0f);
    const Takings withDummies = Earn();
    EXPECT_GT(withDummies.customers, poor.customers * 1.15f) << "three more dummies";

    for (const PlaceType repairer :
         {PlaceType::Worker_Repairer_01, PlaceType::Worker_Repairer_02, PlaceType::Worker_Repairer_03})
        for (int lesson = 0; lesson < 2; ++lesson) Request<UpgradeWorkerCommand>(repairer);
    const Takings withLessons = Earn();
    EXPECT_GT(withLessons.customers, withDummies.customers * 1.15f) << "two lessons for each repairer";

    const Takings settled = Earn();  // what had piled up is sold
    for (const PlaceType shelf : {PlaceType::DisplayStand_Sword_01, PlaceType::DisplayStand_Sword_02})
        for (int level = 0; level < 6; ++level) Request<UpgradeFacilityCommand>(shelf);
    EXPECT_GT(Earn().gold, settled.gold * 0.8f) << "larger stands for swords";
}
