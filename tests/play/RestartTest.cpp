#include <fstream>

#include "Belongings.h"
#include "PlayTest.h"
#include "contract/CameraCommands.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "mine/OreContainer.h"
#include "mine/OreContainerView.h"
#include "mine/TeleportCave.h"
#include "player/CameraFollow.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"
#include "screens/PopupFieldRewardOfferUIPresenter.h"
#include "shop/CraftOutputStand.h"
#include "shop/CustomerEntity.h"
#include "shop/OreStand.h"

// A miner with a town that keeps him busy. At moments that nobody has chosen, the power fails.
class RestartTest : public PlayTest {
protected:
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

    // Gold, sometimes for a film. Not always he has the patience.
    void TakeGift() {
        constexpr int purse = 9;
        const UIService& ui = game->bootstrap->ui;
        if (!Phase().Offers().TrySpawnForCheat(purse)) return;
        Play(0.5f);
        for (const auto* gift : game->scene.Root().FindInChildren<FieldRewardOfferObject>())
            if (gift->Object().IsActive()) GoTo(gift->Object().WorldPosition());
        if (!PlayUntil(1, [&] { return ui.IsOpen(UIType::PopupFieldRewardOfferUI); })) return;
        Play(0.5f);
        const auto& popup = ui.Get<UIPresenterBase>(UIType::PopupFieldRewardOfferUI)->Object();
        const auto& view = popup.Need<PopupFieldRewardOfferUIView>();
        Tap(*view.btnConfirm);
        WatchFilm(moments.Below(3) > 0);
        Play(1);
        if (ui.IsOpen(UIType::PopupFieldRewardOfferUI)) Tap(*view.btnClose);
    }

    void Dig() {
        const auto isIn = [&](PlaygroundType place) {
            return [=, this] { return Phase().CurrentPlaygroundType() == place; };
        };
        const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
        GoTo(cave.Out().WorldPosition());
        WalkTo(cave.Beacon().Object().WorldPosition(), 10, isIn(PlaygroundType::UnGround_Bronze));
        if (!PlayUntil(10, isIn(PlaygroundType::UnGround_Bronze))) return;
        Play(3);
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
        WalkTo(exit.Beacon().Object().WorldPosition(), 10, isIn(PlaygroundType::OnGround));
        ASSERT_TRUE(PlayUntil(10, isIn(PlaygroundType::OnGround)));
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

        Game next({.data = disk.path, .begins = true});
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
