#include <fstream>

#include "Belongings.h"
#include "PlayTest.h"
#include "beacons/GoldBeacon.h"
#include "beacons/UnlockBeaconBase.h"
#include "contract/CameraCommands.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/tables/FieldRewardOfferData.h"
#include "data/tables/RockData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "mine/OreContainer.h"
#include "mine/OreContainerView.h"
#include "mine/TeleportCave.h"
#include "player/CameraFollow.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"
#include "screens/PopupFieldRewardOfferUIPresenter.h"
#include "shop/CashCounter.h"
#include "shop/CraftOutputStand.h"
#include "shop/CustomerEntity.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"

// A miner with a town that keeps him busy. At moments that nobody has chosen, the power fails.
class RestartTest : public PlayTest {
protected:
    static constexpr int purse = 9;  // a gift of gold

    void BuildTown() {
        Request<UnlockMineToolCommand>(MineToolType::Pickaxe);
        Request<UnlockMineCommand>(OreType::Bronze);
        Request<BuildOreContainerCommand>(OreType::Bronze, 1);
        for (const ProductType type : {ProductType::Sword, ProductType::Hammer})  // people want up to three now
            Request<BuildCraftStandCommand>(type);
        Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
        Request<BuildCashCounterCommand>();
        Request<UnlockTrainingCenterCommand>(1);
        Request<BuildTrainingDummyCommand>(1);
        Request<HireLoadWorkerCommand>(1);
        Request<HireDisplayWorkerCommand>(1);
        for (const ContentsUnlockType type : {ContentsUnlockType::ExitMine, ContentsUnlockType::CustomerManager})
            User().SetContentsUnlocked(type, true);
        User().AddGold(200);
        Request<EnqueueMineOreCommand>(OreType::Bronze, 20, 4.0f);
    }

    void DoSomething() {
        const auto visit = [&](PlaceType place, float seconds) {
            if (const SceneObject* object = Phase().GetGuideFocusTarget(place)) GoTo(object->WorldPosition());
            Play(seconds);
        };
        switch (moments.Below(10)) {
            case 0: visit(PlaceType::OreStand_Bronze, 2); return visit(PlaceType::MaterialStand_Sword, 2);
            case 1: return visit(PlaceType::CraftPosition_Sword, 10);
            case 2: visit(PlaceType::OutputStand_Sword, 2); return visit(PlaceType::DisplayStand_Sword_01, 2);
            case 3: return visit(PlaceType::CashCounter_CashierPosition, 10);
            case 4: return visit(PlaceType::GoldBeacon_CashCounter, 1);
            case 5: return visit(PlaceType::TrashCan, 3);
            case 6: return PayPad();
            case 7: return TakeGift();
            default: return Dig();
        }
    }

    void PayPad() {
        for (const auto& [id, pad] : World().Town->UnlockBeacons())
            if (pad && pad->Object().IsActive()) return GoTo(pad->Object().WorldPosition()), Play(0.5f);
    }

    // Gold, sometimes for a film.
    const PopupFieldRewardOfferUIView* OpenGift() {
        const UIService& ui = game->bootstrap->ui;
        if (!Phase().Offers().TrySpawnForCheat(purse)) return nullptr;
        Play(0.5f);
        for (const auto* gift : game->scene.Root().FindInChildren<FieldRewardOfferObject>())
            if (gift->Object().IsActive()) GoTo(gift->Object().WorldPosition());
        if (!PlayUntil(1, [&] { return ui.IsOpen(UIType::PopupFieldRewardOfferUI); })) return nullptr;
        Play(0.5f);
        const auto& popup = ui.Get<UIPresenterBase>(UIType::PopupFieldRewardOfferUI)->Object();
        return &popup.Need<PopupFieldRewardOfferUIView>();
    }

    // Not always he has the patience.
    void TakeGift() {
        const PopupFieldRewardOfferUIView* view = OpenGift();
        if (!view) return;
        Tap(*view->btnConfirm);
        WatchFilm(moments.Below(3) > 0);
        Play(1);
        if (game->bootstrap->ui.IsOpen(UIType::PopupFieldRewardOfferUI)) Tap(*view->btnClose);
    }

    bool EnterMine() {
        const auto isInside = [this] { return IsIn(PlaygroundType::UnGround_Bronze); };
        const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
        GoTo(cave.Out().WorldPosition());
        WalkTo(cave.Beacon().Object().WorldPosition(), 10, isInside);
        if (!PlayUntil(10, isInside)) return false;
        Play(3);
        return true;
    }

    void Dig() {
        if (!EnterMine()) return;
        const MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
        for (int i = 0; i < 4; ++i)
            if (const SceneObject* rock = mine.GetRoom(1)->TryGetNearestMineableRock(Miner())) {
                WalkTo(rock->WorldPosition(), 4);
                Play(3);
            }
        OreContainer& cart = mine.GetOreContainer();
        if (moments.Below(2) == 0) {
            WalkTo(cart.Object().WorldPosition(), 8);
            Play(3);
            if (cart.HasStoredOre()) cart.Object().Need<OreContainerView>().Clicked().Raise();
            Play(2);
        }
        const TeleportCave& exit = *mine.GetTeleportExit(1);
        WalkTo(exit.Out().WorldPosition(), 20);
        const auto isOutside = [this] { return IsIn(PlaygroundType::OnGround); };
        WalkTo(exit.Beacon().Object().WorldPosition(), 10, isOutside);
        ASSERT_TRUE(PlayUntil(10, isOutside));
        Play(3);
    }

    void AfterFrame() override {
        if (!isPowerUncertain || --framesLeft > 0) return;
        framesLeft = 60 + moments.Below(900);
        StartFromWhatIsOnTheDisk();
    }

    void SaveAfterAWhile() { game->bootstrap->userCache.Tick(90); }

    void PlayOnFromWhatIsOnTheDisk() {
        const TempFolder disk;
        SaveAfterAWhile();
        CopyDiskTo(disk.path);
        game.reset();
        std::filesystem::remove_all(folder.path);
        std::filesystem::copy(disk.path, folder.path, std::filesystem::copy_options::recursive);
        isPowerUncertain = false;
        Start();
        isPowerUncertain = true;
        framesLeft = 0;
    }

    void StartFromWhatIsOnTheDisk() {
        const TempFolder disk;
        SaveAfterAWhile();
        CopyDiskTo(disk.path);
        const Belongings before = BelongingsIn(*game);

        Game next({.data = disk.path, .begins = true, .trustsContent = true});
        next.scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
        next.ui.SetScreen({1080, 1920});
        do next.Frame(1 / 60.0f);
        while (!static_cast<InGamePhase&>(next.scene.services.Get<InGameOrder>()).World().Player);
        ++restarts;
        ExpectSame(before, BelongingsIn(next),
                   " after " + std::to_string(MinutesPlayed()) + " minutes, restart " + std::to_string(restarts) +
                       ", step " + std::to_string(game->bootstrap->userCache.GetOnboardingMainStep()));
    }

    // With the people, and where they are.
    Belongings AllThereIs() const {
        Belongings all = BelongingsIn(*game);
        for (const CustomerEntity* customer : game->scene.Root().FindInChildren<CustomerEntity>())
            all["people"] += std::lround(1e4 * customer->Object().WorldPosition().Length());
        return all;
    }

    void BeginAnew(const std::string& outside) {
        game.reset();
        std::filesystem::remove_all(folder.path);
        std::filesystem::create_directory(folder.path);
        std::ofstream(folder.path / "outside.json") << outside;
        moments = Random(seed);
        Start();
    }

    // He closes the game while he still sees what he has earned, and starts it again.
    void Restart(float longestWait) {
        Play(moments.Between(0, longestWait));
        Quit();
        Start();
    }

    int GoldInTown() const {
        const auto lying = [&](SaleType type) { return World().GetGoldBeacon(type)->StoredGold(); };
        return User().GetGold() + lying(SaleType::CashCounter) + lying(SaleType::TrainingCenter);
    }

    // PLAY_MINUTES=30 plays longer, PLAY_SEED=2 plays differently.
    static float Minutes(float usually) {
        const char* minutes = std::getenv("PLAY_MINUTES");
        return minutes ? std::stof(minutes) : usually;
    }

    const char* const wantedSeed = std::getenv("PLAY_SEED");
    const std::uint32_t seed = wantedSeed ? std::stoul(wantedSeed) : 7;
    Random moments{seed};
    bool isPowerUncertain = false;
    int framesLeft = 0;
    int restarts = 0;
};

TEST_F(RestartTest, NothingIsLostOrDoubledWhenThePowerFails) {
    BuildTown();
    isPowerUncertain = true;
    while (MinutesPlayed() < Minutes(2) && !HasFatalFailure()) {
        DoSomething();
        if (moments.Below(4) == 0) PlayOnFromWhatIsOnTheDisk();
    }
}

TEST_F(RestartTest, WhatLiesOnFullStandsOrNoLongerFitsIsThereAfterEveryRestart) {
    BuildTown();
    Play(1);
    CraftOutputStand& table = *Phase().GetOutputStand(ProductType::Sword);
    OreStand& stand = *World().GetTargetOreStand(OreType::Bronze);
    for (int i = table.Capacity() + 4; i > 0; --i) table.StoreOverflow(NewWeapon(ProductType::Sword), false);
    for (int i = stand.Capacity() + 5; i > 0; --i) stand.StoreOverflow(NewOre(OreType::Bronze), false);
    Quit();
    Start();
    UserDataRuntime& data = User().Data();
    const Belongings before = BelongingsIn(*game);
    // Another version of the game has made these.
    data.oreStandStacks[PlaceType::OreStand_Bronze].push_back({OreType{77}});
    data.outputStandStacks[ProductType::Sword].push_back({ProductType{77}, OreType::Bronze, 0});
    data.displayStandStacks[PlaceType::DisplayStand_Sword_01].push_back({ProductType{1}, OreType{77}, 0});
    data.misplacedOres[1000].oreType = OreType{77};
    for (int i = 0; i < 3; ++i) {
        Quit();
        Start();
        ExpectSame(before, BelongingsIn(*game), " after restart " + std::to_string(i));
    }
    const UserDataRuntime& saved = User().Data();
    const auto isUnknown = [](const auto& goods) { return goods.oreType == OreType{77}; };
    EXPECT_EQ(std::ranges::count_if(*saved.oreStandStacks.Find(PlaceType::OreStand_Bronze), isUnknown), 1);
    EXPECT_EQ(std::ranges::count_if(*saved.displayStandStacks.Find(PlaceType::DisplayStand_Sword_01), isUnknown), 1);
    EXPECT_TRUE(saved.outputStandStacks.Find(ProductType::Sword)->front().productType == ProductType{77});
    EXPECT_TRUE(std::ranges::any_of(saved.misplacedOres, [&](const auto& entry) { return isUnknown(entry.second); }));
}

// What was due to him is reckoned from what he has done: what the game held when it ended may lack it.
TEST_F(RestartTest, WhatARockGivesIsHisWithTheLastBlow) {
    BuildTown();
    const auto countOre = [&] {
        int count = 0;
        for (const auto& [what, number] : BelongingsIn(*game))
            if (what.starts_with("ore ") || what == "special ore") count += static_cast<int>(number);
        return count;
    };
    for (int round = 0; round < 6; ++round) {
        ASSERT_TRUE(EnterMine());
        const UserRockRoomKey room{MineType::Bronze, 0};
        const auto rocks = *User().Data().rocksByRoom.Find(room);
        const int exp = User().GetExp(), ore = countOre();
        const auto due = [&] {
            std::pair<int, int> expAndOre;
            for (const auto& [index, now] : *User().Data().rocksByRoom.Find(room)) {
                const UserPersistedRockEntry& before = *rocks.Find(index);
                if (now.IsDead() && !before.IsDead())
                    expAndOre.first += game->bootstrap->resources.GetRockData(now.rockID)->Exp;
                for (const auto& drop : before.drops) expAndOre.second += drop.count;
                for (const auto& drop : now.drops) expAndOre.second -= drop.count;
            }
            return expAndOre;
        };
        const SceneObject* rock =
            World().GetMineLayout(MineType::Bronze)->GetRoom(1)->TryGetNearestMineableRock(Miner());
        ASSERT_TRUE(rock);
        WalkTo(rock->WorldPosition(), 20, [&] { return due().first > 0; });
        ASSERT_TRUE(PlayUntil(20, [&] { return due().first > 0; }));
        Play(moments.Between(0, 1));
        const auto [dueExp, dueOre] = due();
        Restart(0);
        EXPECT_EQ(User().GetExp(), exp + dueExp) << round;
        EXPECT_EQ(countOre(), ore + dueOre) << round;
    }
}

TEST_F(RestartTest, WhatACustomerOwesIsPaidWheneverHeQuits) {
    BuildTown();
    const WeaponUpgradeData sword = *User().GetWeaponUpgradeData(ProductType::Sword);
    using enum CustomerEntity::State;
    for (const auto state : {MoveToTrainingCenter, MoveToTrainingDummy, Training, TrainingExit}) {
        const int gold = GoldInTown();
        Do({.action = CheatAction::AddProduct, .amount = 1, .target = CheatTarget::SwordDisplay1});
        GoTo(Phase().GetGuideFocusTarget(PlaceType::CashCounter_CashierPosition)->WorldPosition());
        ASSERT_TRUE(PlayUntil(120, [&] { return GoldInTown() > gold; }));
        EXPECT_EQ(GoldInTown(), gold + sword.SellPrice);
        ASSERT_TRUE(PlayUntil(60, [&] {
            const auto customers = game->scene.Root().FindInChildren<CustomerEntity>();
            return std::ranges::any_of(customers, [&](auto* one) { return one->CurrentState() == state; });
        }));
        Restart(0.5f);
        const int due = gold + sword.SellPrice + sword.TrainingPrice;
        EXPECT_TRUE(PlayUntil(60, [&] { return GoldInTown() >= due; })) << static_cast<int>(state);
        EXPECT_EQ(GoldInTown(), due) << static_cast<int>(state);
    }
}

// After a restart, the customer puts it there once more.
TEST_F(RestartTest, ARareWeaponOnTheCounterIsStillRare) {
    BuildTown();
    const auto isIn = [](SceneObject& place) {
        const auto weapons = place.FindInChildren<MergeProduct>();
        return std::ranges::any_of(weapons, [](const MergeProduct* weapon) {
            return weapon->Object().IsActive() && weapon->Material() == OreType::SpecialBronze;
        });
    };
    Phase().GetDisplayStand(ProductType::Sword)->TryTake(NewWeapon(ProductType::Sword, OreType::SpecialBronze), {});
    GoTo(Phase().GetGuideFocusTarget(PlaceType::CashCounter_CashierPosition)->WorldPosition());
    ASSERT_TRUE(PlayUntil(120, [&] { return isIn(Phase().GetCashCounter()->Object()); }));
    for (int i = 0; i < 2; ++i) {
        Quit();
        Start();
        EXPECT_TRUE(isIn(game->scene.Root())) << i;
    }
}

TEST_F(RestartTest, WhatHePaidIsPaid) {
    BuildTown();
    Request<ActivateUnlockBeaconCommand>(UnlockBeacon::CraftStandAxe);
    Play(3);
    const auto pad = [&] { return World().Town->UnlockBeacons().Find(UnlockBeacon::CraftStandAxe)->Get(); };
    const int price = pad()->RequiredPaymentAmount();
    User().AddGold(price);
    const int gold = User().GetGold();
    int starts = 0;
    for (; User().GetPlace(PlaceType::Workbench_Axe) == 0 && starts < 20; ++starts) {
        const int before = User().GetGold();
        GoTo(pad()->Object().WorldPosition());
        PlayUntil(2, [&] { return User().GetGold() < before; });
        Restart(0.3f);
        const int paid = User().GetUnlockPaymentProgress(UnlockBeacon::CraftStandAxe);
        const bool isBuilt = User().GetPlace(PlaceType::Workbench_Axe) != 0;
        EXPECT_EQ(User().GetGold() + (isBuilt ? price : paid), gold) << starts;
    }
    EXPECT_GT(starts, 1);
    EXPECT_EQ(User().GetGold(), gold - price);
}

TEST_F(RestartTest, AGiftIsHisWithTheButton) {
    BuildTown();
    for (int round = 0; round < 3; ++round) {
        const int gold = User().GetGold();
        const int receiveID = game->bootstrap->resources.GetFieldRewardOfferData(purse)->ReceiveID;
        const int gift = Phase().TryGetReceivePreviewAmount(receiveID).value();
        const PopupFieldRewardOfferUIView* view = OpenGift();
        ASSERT_TRUE(view) << round;
        Tap(*view->btnConfirm);
        WatchFilm();
        Restart(0.5f);
        EXPECT_GT(gift, 0);
        EXPECT_EQ(User().GetGold(), gold + gift) << round;
    }
}

// He has loaded the cart, but not sent it.
TEST_F(PlayTest, TheHandIsBackAtTheCartAfterARestart) {
    const std::string track = "OreContainer";
    Request<UnlockMineCommand>(OreType::Bronze);
    Request<BuildOreContainerCommand>(OreType::Bronze, 1);
    User().EnsureActiveOnboardingSubSteps(std::array{track});
    User().SetOnboardingSubStepProgress(track, 4);
    Quit();
    Start();
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    World().Player->TeleportTo(cave.Out().WorldPosition(), {});
    ASSERT_TRUE(GoThrough(cave, PlaygroundType::UnGround_Bronze));
    const OreContainer& cart = World().GetMineLayout(MineType::Bronze)->GetOreContainer();
    const Vector3 besideCart = cart.GoPos4Onboarding().WorldPosition();
    for (int i = 0; i < 5; ++i) {
        Ore& piece = NewOre(OreType::Bronze);
        piece.Restore(besideCart);
        piece.SetMineInteractionEnabled(true);
    }
    World().Player->TeleportTo(besideCart, {});
    const UIService& ui = game->bootstrap->ui;
    ASSERT_TRUE(PlayUntil(10, [&] { return ui.IsOpen(UIType::TutorialGuideUI); }));
    Play(0.5f);
    const auto button = ui.Get<UIPresenterBase>(UIType::TutorialGuideUI)->Object().Need<DimOverlayView>().TargetPlace();
    ASSERT_TRUE(button);
    TapAt(button->Center() * game->ui.PixelsPerUnit());
    EXPECT_TRUE(PlayUntil(3, [&] { return User().GetOnboardingSubStepProgress(track) != 4; }));
}

// The phase ends and begins anew in the same program.
TEST_F(RestartTest, TheWorldCanBeBuiltAgain) {
    BuildTown();
    for (int i = 0; i < 4; ++i) DoSomething();
    const Belongings before = BelongingsIn(*game);
    Phase().Exit();
    Phase().Enter();
    EXPECT_EQ(BelongingsIn(*game), before);
    const auto miners = game->scene.Root().FindInChildren<PlayerActor>();
    EXPECT_EQ(miners.size(), 1U);
    DoSomething();
}

TEST_F(RestartTest, NothingOfTheOldWorldGoesOnInTheNewOne) {
    BuildTown();
    Play(1);
    const UIService& ui = game->bootstrap->ui;
    const auto buildAgain = [&] {
        Play(0.2f);
        Phase().Exit();
        Phase().Enter();
        for (const auto& [type, name] : NamesOf(UIType{}))
            EXPECT_FALSE(name.starts_with("Popup") && ui.IsOpen(type)) << name;
        EXPECT_FALSE(Phase().GetCameraFollow()->IsPingPongPlaying());
        Play(5);
        EXPECT_TRUE(World().Player->CanInteract());
    };
    Request<UnlockMineRoomCommand>(OreType::Bronze, 2);
    buildAgain();
    Phase().OpenFacilityUpgradeUI(PlaceType::DisplayStand_Sword_01);
    buildAgain();
    Request<CameraFocusCommand>(PlaceType::Workbench_Sword);
    buildAgain();
}

TEST_F(RestartTest, TheSameSeedGivesTheSameGame) {
    const auto play = [&] {
        BuildTown();
        const float end = MinutesPlayed() + Minutes(1);
        while (MinutesPlayed() < end && !HasFatalFailure()) DoSomething();
        return AllThereIs();
    };
    const Belongings first = play();
    BeginAnew("{}");
    EXPECT_EQ(play(), first);
}

TEST_F(RestartTest, AdsThatWaitForSomebodyChangeNothing) {
    std::vector<Belongings> worlds;
    for (const char* ads : {"simulated", "instant", "none"}) {
        BeginAnew("{\"ads\": \"" + std::string(ads) + "\"}");
        BuildTown();
        Play(60);
        worlds.push_back(AllThereIs());
        EXPECT_EQ(worlds.back(), worlds.front()) << ads;
    }
}
