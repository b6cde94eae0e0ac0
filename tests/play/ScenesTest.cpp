#include "FullTown.h"
#include "Spectator.h"
#include "contract/CameraCommands.h"
#include "contract/CustomerCommands.h"
#include "contract/TownCommands.h"
#include "contract/TradeEvents.h"
#include "devtools/DeveloperTools.h"
#include "goods/Dynamite.h"
#include "mine/TeleportCave.h"
#include "save/UserDataRuntime.h"
#include "shop/CraftMakingStand.h"
#include "shop/CustomerEntity.h"
#include "shop/DisplayWorker.h"

// What the camera shows in a town where nobody has to learn anything, and what is left behind in another one.
class ScenesTest : public Spectator {
protected:
    ScenesTest() {
        OwnEverything(User());
        Quit();
        Start();
        Play(1);
    }
    void GoIntoTheMine() {
        Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
        ASSERT_TRUE(PlayUntil(10, [&] { return IsIn(PlaygroundType::UnGround_Bronze); }));
        Play(4);
    }
};

TEST_F(ScenesTest, NoneBeginsOverAnOpenMenuAndEachComesAfterIt) {
    const auto teach = std::make_shared<UpgradeWorkerCommand>(PlaceType::Worker_Sword);
    const int level = User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword);
    Request<UICommand>(UICommandType::OpenPlayerUpgrade);
    for (int i = 0; i < 2; ++i) Request<CameraFocusCommand>(PlaceType::Workbench_Sword, teach);
    Request<FollowCustomerCommand>();
    Play(3);
    EXPECT_FALSE(Phase().IsSequenceRunning());
    Request<UICommand>(UICommandType::CloseAllPopups);
    EXPECT_TRUE(Shows(World().FindPlaceObject(PlaceType::Workbench_Sword)->WorldPosition()));
    EXPECT_TRUE(PlayUntil(20, [&] { return !Phase().IsSequenceRunning(); }));
    EXPECT_EQ(User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword), level + 2);
}

TEST_F(ScenesTest, WhatIsGivenThereIsGivenAlsoIfAnotherSceneComesInBetween) {
    const int level = User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword);
    const auto look = std::make_shared<CameraFocusCommand>(PlaceType::Workbench_Sword);
    look->onPingCompleteCommand = std::make_shared<UpgradeWorkerCommand>(PlaceType::Worker_Sword);
    Phase().RequestInGameCommand(look);
    Play(0.7f);
    Request<CameraFocusCommand>(PlaceType::Workbench_Axe);
    Play(8);
    EXPECT_EQ(User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword), level + 1);
}

TEST_F(ScenesTest, WhatIsGivenThereComesFromAReplacedSceneButNotFromARefusedOne) {
    const auto teach = std::make_shared<UpgradeWorkerCommand>(PlaceType::Worker_Sword);
    const auto level = [&] { return User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword); };
    const int before = level();
    Request<CameraFocusCommand>(PlaceType::None, teach);  // nobody knows where that is
    User().SaveDiectly();
    EXPECT_EQ(level(), before);

    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Request<CameraFocusCommand>(PlaceType::Workbench_Sword, teach);
    Request<CameraFocusCommand>(PlaceType::Workbench_Axe);  // the last one is shown when he has arrived
    Play(8);
    User().SaveDiectly();
    EXPECT_EQ(level(), before + 1);
}

// Whether he closes it or the power fails: while the camera is on its way, there, on its way back, or has come home.
TEST_F(ScenesTest, WhatIsGivenThereIsGivenOnceWheneverTheGameEnds) {
    int level = User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword);
    const auto begin = [&](float seconds) {
        const auto look = std::make_shared<CameraFocusCommand>(PlaceType::Workbench_Sword);
        look->onPingCompleteCommand = std::make_shared<UpgradeWorkerCommand>(PlaceType::Worker_Sword);
        Phase().RequestInGameCommand(look);
        Play(seconds);
        ++level;
    };
    for (const float moment : {0.0f, 0.6f, 2.0f}) {
        begin(moment);
        Quit();
        Start();
        EXPECT_EQ(User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword), level) << "closed after " << moment;
    }
    begin(0.3f);
    User().SaveDiectly();
    const TempFolder disk;
    CopyDiskTo(disk.path);
    Play(8);
    EXPECT_EQ(User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword), level) << "saved on the way";
    Game next({.data = disk.path, .begins = true, .trustsContent = true});
    EXPECT_EQ(next.bootstrap->userCache.GetWorkerUpgradeLevel(PlaceType::Worker_Sword), level) << "no power any more";
}

TEST_F(ScenesTest, WhoClosesTheGameOverTheNewsOfSilverStillMeetsMarta) {
    const std::string track = "SilverMineUnlockBeacon";
    std::erase(User().Data().completedOnboardingSubSteps, track);
    User().SetOnboardingSubStepProgress(track, 4);  // the news is on the screen
    const int level = User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword);
    for (int i = 0; i < 2; ++i) {  // he closes it while she speaks, too
        Quit();
        Start();
        ASSERT_TRUE(PlayUntil(3, [&] { return game->bootstrap->ui.IsOpen(UIType::PopupDialogUI); }));
    }
    game->bootstrap->ui.Close(UIType::PopupDialogUI);
    Quit();
    Start();
    Phase().SendInGameEvent(GlobalEvent(GlobalEventType::TakeCoin, 1));
    Play(3);
    EXPECT_FALSE(game->bootstrap->ui.IsOpen(UIType::PopupDialogUI));
    EXPECT_EQ(User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword), level + 1);
}

TEST_F(ScenesTest, TheCameraNeverLosesTheMiner) {
    const auto isLost = [&] { return (LooksAt() - Miner()).Length() > 4; };
    const auto follow = std::make_shared<FollowContainerCommand>();
    follow->mineType = MineType::Silver;
    Phase().RequestInGameCommand(follow);
    EXPECT_FALSE(PlayUntil(5, isLost)) << "it has flown into a mine where he isn't";

    GoIntoTheMine();
    Request<SetCameraFocusOreContainerCommand>(MineType::Bronze);
    EXPECT_TRUE(PlayUntil(2, isLost));
    Request<ReleaseCameraFocusCommand>();
    Play(3);
    EXPECT_FALSE(isLost());
    Request<SetCameraFocusOreContainerCommand>(MineType::Bronze, true, 2.0f);
    Play(5);
    EXPECT_TRUE(isLost()) << "it stays until somebody calls it back";
    Phase().ChangePlayGround(PlaygroundType::OnGround,
                             World().GetMineLayout(MineType::Bronze)->GetHighestUnlockedTeleportExit()->Beacon());
    Play(8);
    EXPECT_FALSE(isLost()) << "he has gone home";
}

TEST_F(ScenesTest, WhoIsSentForAWeaponOfAnyMetalWantsTheOneThatWasForgedLast) {
    const auto wanted = [&] {
        Request<ForceSpawnCustomerCommand>(ProductType::Axe, OreType::None, 1);
        return Phase().GetForceSpawnedCustomer()->Intent().oreType;
    };
    EXPECT_NE(wanted(), OreType::None);
    for (const OreType metal : {OreType::Silver, OreType::Gold, OreType::Bronze}) {
        Phase().GetOutputStand(ProductType::Axe)->StoreOverflow(NewWeapon(ProductType::Axe, metal), false);
        EXPECT_EQ(wanted(), metal);
    }
}

TEST_F(ScenesTest, AJumpLeavesTheOldWorldBehind) {
    GoIntoTheMine();
    game->bootstrap->resources.Get<Dynamite>("Dynamite/Dynamite.prefab", Miner())->Initialize(Phase());
    const auto stick = game->scene.Root().FindInChildren<Dynamite>().front();
    stick->Ignite();
    auto& star = *game->bootstrap->resources.Get<Mineral>("Mineral/Mineral.prefab", Miner());
    star.Initialize(Phase(), 1);
    DeveloperTools::JumpTo(Phase().Access(), 9);
    for (const auto* left : game->scene.Root().FindInChildren<Dynamite>()) EXPECT_FALSE(left->Object().IsActive());
    for (const auto* left : game->scene.Root().FindInChildren<Mineral>()) EXPECT_FALSE(left->Object().IsActive());
    Play(5);
}

// A shelf keeper who stands in the way of nobody, with an axe that no forge made.
TEST_F(ScenesTest, WhoHoldsAWeaponWhoseForgeIsGoneBringsItBackAllTheSame) {
    for (const PlaceType place : {PlaceType::Workbench_Axe, PlaceType::DisplayStand_Axe_01,
                                  PlaceType::DisplayStand_Axe_02, PlaceType::Worker_Display_02})
        User().SetPlace(place, 0);
    Quit();
    Start();
    auto& keeper = dynamic_cast<DisplayWorker&>(*World().FindWorker(PlaceType::Worker_Display_01));
    ASSERT_TRUE(keeper.RestoreCarry(NewWeapon(ProductType::Axe)));
    Phase().GetOutputStand(ProductType::Sword)->StoreOverflow(NewWeapon(ProductType::Sword), false);
    EXPECT_TRUE(PlayUntil(60, [&] { return Phase().GetOutputStand(ProductType::Axe)->Count() == 1; }));
}
