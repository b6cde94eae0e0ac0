/*
 * Tries the workbench, the choice of tools, the news of a new tool and the dynamite menu, all on
 * one user cache. The callbacks raise levels without taking any payment, so prices are read but
 * not charged. Changes made directly in the cache have to show up as well. Most tests end by
 * comparing the whole list of events, which checks their order and that there were no others.
 */
#include "TestGame.h"
#include "contract/GuidanceEvents.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/MineToolType.h"
#include "mine/DynamiteBoxStockController.h"
#include "save/UserCacheService.h"
#include "screens/DynamiteUpgradeUIPresenter.h"
#include "screens/MineToolUIPresenter.h"
#include "screens/MineToolUnlockUIPresenter.h"
#include "screens/WorkbenchUIPresenter.h"
#include "services/SoundService.h"

// Somebody with a pickaxe in his hand and a rock hammer at home, and a game that gives everything away.
class ToolScreensTest : public TestGame {
protected:
    ToolScreensTest() {
        // The drill stays locked. Tabs count from 0 and tools from 1, so tabs[1] belongs to tool
        // 2, the hammer.
        user.UnlockMineTool(1);
        user.UnlockMineTool(2);
        user.SetEquippedMineTool(1);
    }
    void Show(std::shared_ptr<UIModelBase> model) {
        bootstrap->ui.Open(std::move(model));
        Play(0.5f);
    }
    std::vector<UIEventType> Heard() const {
        std::vector<UIEventType> heard;
        // A cast to a reference throws std::bad_cast on failure, so this works only while every
        // recorded event is a UIEvent.
        for (const auto& event : events) heard.push_back(dynamic_cast<const UIEvent&>(*event).type);
        return heard;
    }
    void OpenWorkbench(MineToolType tool) {
        const auto menu = std::make_shared<WorkbenchUIModel>();
        // The comma drops the result of raising the level and returns true, which tells the menu
        // that the purchase went through.
        menu->TryUpgradeDiggingPower = [this](int id) { return user.AddMineToolDiggingPowerLevel(id), true; };
        menu->TryUpgradeDiggingSpeed = [this](int id) { return user.AddMineToolDiggingSpeedLevel(id), true; };
        menu->initialTool = tool;
        Show(menu);
    }

    UserCacheService& user = bootstrap->userCache;
};

TEST_F(ToolScreensTest, TheWorkbenchImprovesOneToolAfterTheOther) {
    // None asks for no particular tool, and the pickaxe comes up, which is also the one in his
    // hand.
    OpenWorkbench(MineToolType::None);
    EXPECT_TRUE(Sees(Say("UI_TEXT_MINE_TOOL_PICKAXE")));
    EXPECT_TRUE(Sees("10") && Sees("12"));
    // The free step raises the power from 10 to 12. The next one leads to 15 and costs 210.
    Tap(Say("UI_TEXT_FREE"));
    EXPECT_TRUE(Sees("12") && Sees("15") && Sees("210")) << "the price of the next level";
    // This is the price of the digging speed, which has levels of its own.
    Tap("100");
    EXPECT_EQ(user.GetMineToolDiggingSpeedLevel(1), 2);

    // The menu is still open here, and opening it again has to switch to the hammer.
    OpenWorkbench(MineToolType::Hammer);
    EXPECT_TRUE(Sees("1500") && Sees("1")) << "gold and star ore";
    Tap("1500");
    EXPECT_EQ(user.GetMineToolDiggingPowerLevel(2), 2);
    while (user.GetMineToolDiggingPowerLevel(2) < 8) user.AddMineToolDiggingPowerLevel(2);
    // The loop raised the power past the menu up to level 8, the last one, and the menu shows it
    // without being opened again.
    EXPECT_TRUE(Sees("190") && Sees(Say("UI_TEXT_MAX")));
    TapAt({540, 1800});
    EXPECT_EQ(Heard(), std::vector{UIEventType::CloseWorkbench});
}

TEST_F(ToolScreensTest, TheWorkbenchSaysWhichToolIsMissing) {
    OpenWorkbench(MineToolType::Pickaxe);
    const auto& view =
        *bootstrap->ui.Get<WorkbenchUIPresenter>(UIType::PopupWorkbenchUI)->Object().Find<WorkbenchUIView>();
    EXPECT_FALSE(view.tabs[1].mark->IsActive());
    // Here the mark means that a tool is missing: it is on for the drill and off for the hammer.
    EXPECT_TRUE(view.tabs[2].mark->IsActive());
    TapAt(view.tabs[2].button->Object().Find<Widget>()->Place().Center() * ui.PixelsPerUnit());
    EXPECT_TRUE(Sees("Get the Drill first"));
    // The tap brings a message only, and the pickaxe stays selected.
    EXPECT_TRUE(Sees(Say("UI_TEXT_MINE_TOOL_PICKAXE")));
}

TEST_F(ToolScreensTest, ToolsAreComparedWithTheOneInHisHandAndTaken) {
    const auto menu = std::make_shared<MineToolUIModel>();
    menu->EquipMineTool = [this](int id) { user.SetEquippedMineTool(id); };
    Show(menu);
    const auto& view =
        *bootstrap->ui.Get<MineToolUIPresenter>(UIType::PopupMineToolUI)->Object().Find<MineToolUIView>();
    const auto tap = [&](const Button& button) {
        TapAt(button.Object().Find<Widget>()->Place().Center() * ui.PixelsPerUnit());
    };
    EXPECT_TRUE(Sees(Say("UI_TEXT_BUTTON_EQUIPPED")));
    tap(*view.tabs[2].button);
    EXPECT_TRUE(view.equipStateLock->IsActive());
    tap(*view.btnEquip);
    EXPECT_EQ(user.GetEquippedMineToolID(), 1) << "he has no drill";

    tap(*view.tabs[1].button);
    EXPECT_TRUE(Sees("40") && Sees("30")) << "30 more than the pickaxe";
    EXPECT_TRUE(Sees("0.7") && Sees("0.2")) << "but slower";
    // Damage and speed multiplied: the hammer has 40 * 0.7 = 28, the pickaxe 10 * 0.9 = 9, and the
    // difference is 19.
    EXPECT_TRUE(Sees("28") && Sees("19"));
    tap(*view.btnEquip);
    EXPECT_EQ(user.GetEquippedMineToolID(), 2);
    // In this menu the mark shows which tool is equipped.
    EXPECT_TRUE(view.tabs[1].mark->IsActive());
    EXPECT_FALSE(Sees("30")) << "it is now in his hand";
    tap(*view.btnClose);
    // Looking at the locked drill and trying to take it leave no event.
    EXPECT_EQ(Heard(),
              (std::vector{UIEventType::FocusMineToolHammer, UIEventType::EquipMineTool, UIEventType::CloseMineTool}));
}

TEST_F(ToolScreensTest, ANewToolIsCelebratedUntilItIsConfirmed) {
    Show(std::make_shared<MineToolUnlockUIModel>(MineToolType::Hammer));
    EXPECT_TRUE(Sees(Say("UI_TEXT_MINE_TOOL_UNLOCK_DESC_02")));
    const auto& glow = *bootstrap->ui.Get<MineToolUnlockUIPresenter>(UIType::PopupMineToolUnlockUI)
                            ->Object()
                            .Find<MineToolUnlockUIView>()
                            ->ImgGlow;
    const float angle = glow.angle;
    Play(0.5f);
    EXPECT_LT(glow.angle, angle);
    Tap(Say("UI_TEXT_BUTTON_OK"));
    // The popup is gone by now, so this second tap must not send another event.
    TapAt({540, 1800});
    EXPECT_TRUE(SeenTexts().empty());
    EXPECT_EQ(Heard(), std::vector{UIEventType::ConfirmPopup});
}

TEST_F(ToolScreensTest, DynamiteIsImprovedWhileTheNextStickIsMade) {
    // The menu holds a plain pointer to this local object, so the popup has to be closed before
    // the test returns, which the last tap does.
    DynamiteBoxStockController stock(MineType::Bronze, user);
    const auto menu = std::make_shared<DynamiteUpgradeUIModel>();
    menu->StockController = &stock;
    menu->TryUpgradeDynamite = [this](DynamiteUpgradeType type) { return user.AddDynamiteUpgradeLevel(type), true; };
    stock.TryProduce();
    stock.Tick(30);
    Show(menu);
    // A stick takes 120 seconds. After 30 of them 90 are left, and one stick of two is in stock.
    EXPECT_TRUE(Sees("1 / 2") && Sees("90s"));
    stock.Tick(90);
    // The stock was moved on by hand, and the popup reads it again at its own tick.
    bootstrap->ui.Tick(0.1f);
    EXPECT_TRUE(Sees("2 / 2") && Sees(Say("UI_TEXT_MAX")));
    EXPECT_TRUE(Sees("2.5") && Sees("1500"));
    Tap("1500");
    // The 1500 paid for the step from 2.5 to 3, and the next one, to 3.5, costs 6800.
    EXPECT_TRUE(Sees("3") && Sees("3.5") && Sees("6800"));
    EXPECT_EQ(user.GetDynamiteUpgradeLevel(DynamiteUpgradeType::ExplodeRange), 2);
    TapAt({540, 1800});
    EXPECT_EQ(Heard(), std::vector{UIEventType::CloseDynamiteUpgrade});
}
