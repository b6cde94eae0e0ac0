#include "PlayTest.h"
#include "contract/GuidanceCommands.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "data/DesignData.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/MineToolType.h"
#include "data/names/PlaceType.h"
#include "data/names/UserProgressRecordType.h"
#include "data/names/WorkbenchUpgradeType.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "goods/Dynamite.h"
#include "mine/DynamiteBox.h"
#include "mine/TeleportCave.h"
#include "screens/DynamiteUpgradeUIPresenter.h"
#include "screens/WorkbenchUIPresenter.h"
#include "shop/Workbench.h"

class ToolsAndDynamiteTest : public PlayTest {
protected:
    template <class Command, class... Arguments> void Request(Arguments... arguments) {
        Phase().RequestInGameCommand(std::make_shared<Command>(arguments...));
        Play(2);
    }
    template <class View> const View& Opened(UIType popup) const {
        EXPECT_TRUE(game->bootstrap->ui.IsOpen(popup));
        return *game->bootstrap->ui.Get<UIPresenterBase>(popup)->Object().Find<View>();
    }
    static const Button& Offer(const UpgradePopupView& popup, int row) {
        return popup.list->CellOf(row)->Need<Button>();
    }
};

TEST_F(ToolsAndDynamiteTest, AtTheWorkbenchThePickaxeGetsBetterForGood) {
    Request<UnlockMineToolCommand>(MineToolType::Pickaxe);
    Request<BuildWorkbenchCommand>();
    const auto price = [&](int level) {
        return game->scene.services.Get<DesignData>().TryGetMineToolDiggingPowerData(1, level)->Cost;
    };
    User().AddGold(price(2) + price(3));
    const Workbench& bench = *World().FindFurniture<Workbench>(PlaceType::Workbench);
    World().Player->TeleportTo(bench.Object().WorldPosition() + Vector3{1.5f, 0, -1.2f}, {});
    Play(1);
    FollowHand(UICommandType::FocusWorkbenchButton);
    const auto& popup = Opened<WorkbenchUIView>(UIType::PopupWorkbenchUI);
    FollowHand(UICommandType::FocusWorkbenchSlot, static_cast<int>(WorkbenchUpgradeType::DiggingPower));
    EXPECT_EQ(User().GetMineToolDiggingPowerLevel(1), 2);
    Tap(Offer(popup, 0));
    Tap(Offer(popup, 0));
    EXPECT_EQ(User().GetMineToolDiggingPowerLevel(1), 3) << "the next one is too dear";
    EXPECT_EQ(User().GetGold(), 0);
    Tap(*popup.btnClose);
    EXPECT_FALSE(game->bootstrap->ui.IsOpen(UIType::PopupWorkbenchUI));

    Quit();
    Start();
    EXPECT_EQ(User().GetMineToolDiggingPowerLevel(1), 3);
}

TEST_F(ToolsAndDynamiteTest, TheMinerChangesHisToolInItsMenu) {
    Request<UnlockMineToolCommand>(MineToolType::Pickaxe);
    Request<UnlockMineToolCommand>(MineToolType::Hammer);
    Request<ContentsUnlockCommand>(ContentsUnlockType::MineTool);
    for (const UICommandType next : {UICommandType::ActiveMineToolButton, UICommandType::FocusMineToolHammerButton,
                                     UICommandType::FocusMineToolEquipButton, UICommandType::FocusMineToolCloseButton})
        FollowHand(next);
    EXPECT_FALSE(game->bootstrap->ui.IsOpen(UIType::PopupMineToolUI));
    Quit();
    Start();
    EXPECT_EQ(User().GetEquippedMineToolID(), 2);
}

TEST_F(ToolsAndDynamiteTest, DynamiteFromTheBoxBreaksTheRocksAroundIt) {
    MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    WalkTo(cave.Out().WorldPosition());
    const auto isInMine = [&] { return Phase().CurrentPlaygroundType() == PlaygroundType::UnGround_Bronze; };
    WalkTo(cave.Beacon().Object().WorldPosition(), 10, isInMine);
    ASSERT_TRUE(PlayUntil(10, isInMine));
    Play(3);
    PlayTest::Request<UICommand>(UICommandType::FocusDynamiteBoxButton);
    Play(0.5f);
    ASSERT_TRUE(mine.BuildDynamiteBox(1));
    const auto isPointing = [&] { return game->bootstrap->ui.IsOpen(UIType::TutorialGuideUI); };
    EXPECT_TRUE(PlayUntil(0.9f, isPointing)) << "the hand waits for the box";
    Request<UICommand>(UICommandType::CloseTutorialGuide);
    Request<RefillDynamiteStockCommand>();
    EXPECT_EQ(mine.DynamiteStock().CurrentStock(), 2);

    const DynamiteBox& box = *mine.GetRoom(1)->GetDynamiteBox();
    User().AddGold(2000);
    User().AddSpecialOre(3);
    World().Player->TeleportTo(box.Object().WorldPosition() + Vector3{1.6f, 0, -1.6f}, {});
    Play(1);
    FollowHand(UICommandType::FocusDynamiteBoxButton);
    const auto& popup = Opened<DynamiteUpgradeUIView>(UIType::PopupDynamiteUpgradeUI);
    FollowHand(UICommandType::FocusDynamiteUpgradeSlot, static_cast<int>(DynamiteUpgradeType::StockCapacity));
    EXPECT_EQ(mine.DynamiteStock().GetStockCapacity(), 3);
    Tap(*popup.btnClose);

    const auto takeStick = [&](int left) {
        WalkTo(box.Object().WorldPosition() + Vector3{0, 0, -0.9f}, 5,
               [&] { return mine.DynamiteStock().CurrentStock() == left; });
        ASSERT_EQ(mine.DynamiteStock().CurrentStock(), left) << "he has one in his hand";
    };
    takeStick(1);
    const int rocks = User().GetValidRocksCount(MineType::Bronze, 0);
    WalkTo(mine.GetRoom(1)->TryGetNearestMineableRock(Miner())->WorldPosition(), 4);
    EXPECT_TRUE(
        PlayUntil(10, [&] { return User().GetUserProgressRecord(UserProgressRecordType::DynamiteExplodedCount) > 0; }));
    Play(2);
    EXPECT_LT(User().GetValidRocksCount(MineType::Bronze, 0), rocks);

    Request<RefillDynamiteStockCommand>();
    takeStick(2);
    const int left = mine.DynamiteStock().CurrentStock();
    Quit();
    Start();
    const MineLayout& again = *World().GetMineLayout(MineType::Bronze);
    EXPECT_TRUE(again.GetRoom(1)->GetDynamiteBox()->IsOpen());
    EXPECT_EQ(User().GetDynamiteBoxStock(MineType::Bronze), left) << "what he held is gone";
}

TEST_F(ToolsAndDynamiteTest, AToolThatWasFoundIsNotForSale) {
    Request<BuildMineToolMockupCommand>(MineToolType::Drill);
    EXPECT_EQ(User().GetPlace(PlaceType::MinetoolMockup_Drill), 1);
    User().UnlockMineTool(3);
    Play(0.1f);
    EXPECT_EQ(User().GetPlace(PlaceType::MinetoolMockup_Drill), 2);
}
