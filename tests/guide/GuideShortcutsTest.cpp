/*
 * Checks where a tap on a quest leads when the quest has only a condition and no shortcuts of its
 * own. GuideQuestShortcutResolver makes a title key and shortcuts from the condition, and
 * ExecuteAll runs them. What they do arrives either as a call to the overridden methods or as a
 * command; Run gathers both in one string, which the tests compare.
 */
#include "TestGame.h"
#include "contract/CameraCommands.h"
#include "contract/GuideQuestPlaceGroupResolver.h"
#include "contract/InGameConditions.h"
#include "contract/ScreenCommands.h"
#include "guide/GuideQuestShortcutResolver.h"
#include "guide/PlayerConditionContext.h"
#include "save/UserCacheService.h"

// A tap on the card of a quest that only says what it asks for.
class GuideShortcutsTest : public TestGame {
protected:
    void OpenWorkbenchUI(MineToolType tool) override { told = "workbench for " + ToText(tool); }
    void FocusMineMiningTarget() override { told = "rock"; }
    // Throws on purpose, so that the last test has a shortcut that fails.
    void FocusNearestActiveGoldBeacon() override { throw std::runtime_error("there is none"); }

    // Builds a condition of the given kind, lets set fill in what matters and keeps the title for
    // the test to check afterwards.
    template <class Condition, class Set> std::string Tap(Set set) {
        Condition condition;
        set(condition);
        title = GuideQuestShortcutResolver::GetDefaultTitleKey(&condition);
        return Run(GuideQuestShortcutResolver::CreateDefaultShortcuts(&condition));
    }
    std::string Run(const InGameShortcuts& shortcuts) {
        // Both are emptied first, so that a tap reports only what it did itself. Direct calls are
        // written down during ExecuteAll and therefore come before the commands.
        told.clear();
        commands.clear();
        ExecuteAll(scene, shortcuts, {*this, player, true});
        // Only menu and camera commands are written down; an empty answer means that neither kind
        // was sent and none of the overridden methods wrote anything.
        for (const auto& command : commands) {
            if (const auto* menu = dynamic_cast<const UICommand*>(command.get())) {
                EXPECT_TRUE(menu->suppressGuideQuestUiEvent);
                told += ToText(menu->type);
            }
            if (const auto* focus = dynamic_cast<const CameraFocusCommand*>(command.get())) {
                EXPECT_TRUE(focus->shortcutDirect);
                told += ToText(focus->placeType);
            }
        }
        return told;
    }

    UserCacheService& user = scene.services.Get<UserCacheService>();
    ResourceService& assets = scene.services.Get<ResourceService>();
    PlayerConditionContext player{user, assets};
    std::string told;
    std::string title;
};

TEST_F(GuideShortcutsTest, LeadToWhatTheQuestAsksFor) {
    using enum UserProgressRecordType;
    // For conditions whose default values are enough.
    const auto nothing = [](auto&) {};
    EXPECT_EQ(Tap<PlayerUpgradeLevelCondition>(nothing), "OpenPlayerUpgrade");
    EXPECT_EQ(title, "UI_TEXT_GUIDE_UPGRADE_PLAYER");
    EXPECT_EQ(Tap<MineToolUpgradeLevelCondition>([](auto& tool) { tool.toolType = MineToolType::Drill; }),
              "workbench for Drill");
    EXPECT_EQ(Tap<MineEnterCountCondition>([](auto& mine) { mine.mineType = MineType::Silver; }), "Entrance_Silver");
    EXPECT_EQ(title, "UI_TEXT_GUIDE_ENTER_MINE");
    EXPECT_EQ(Tap<CraftOutputPickupCountCondition>([](auto& forge) { forge.productType = ProductType::Axe; }),
              "Workbench_Axe");
    EXPECT_EQ(Tap<GuideQuestRecordCondition>([](auto& record) { record.recordType = RockBreakCount; }), "rock");
    EXPECT_EQ(title, "UI_TEXT_GUIDE_BREAK_ROCKS");
    EXPECT_EQ(Tap<GuideQuestUiActionCountCondition>([](auto& ui) { ui.uiEventType = UIEventType::ShopButton; }),
              "ExpansionArea");
    EXPECT_EQ(title, "UI_TEXT_GUIDE_UI_SHOP_BUTTON");
    // A level has no place to lead to, so nothing happens, but the card still needs its title.
    EXPECT_EQ(Tap<PlayerLevelCondition>(nothing), "");
    EXPECT_EQ(title, "UI_TEXT_GUIDE_REACH_PLAYER_LEVEL");
}

TEST_F(GuideShortcutsTest, ShowTheFirstDummyThatIsMissing) {
    const auto dummies = [](auto& places) { places.group = GuideQuestPlaceGroup::TrainingDummies; };
    user.SetPlace(PlaceType::TrainingDummy_01, 1);
    // The first dummy is there, so the way leads to the second. With all of them set there is
    // nothing left to show.
    EXPECT_EQ(Tap<PlaceStateCountCondition>(dummies), "TrainingDummy_02");
    for (const PlaceType place : GuideQuestPlaceGroupResolver::Places(GuideQuestPlaceGroup::TrainingDummies))
        user.SetPlace(place, 1);
    EXPECT_EQ(Tap<PlaceStateCountCondition>(dummies), "");
}

TEST_F(GuideShortcutsTest, OneThatFailsIsLoggedAndDoesNotStopTheNext) {
    std::string logged;
    // Catches the text of the exception. The place after it must still be reached, and exactly one
    // message may come.
    scene.log = [&](const std::string& error) { logged += error; };
    EXPECT_EQ(Run({std::make_shared<FocusNearestActiveGoldBeaconShortcut>(),
                   std::make_shared<FocusPlaceShortcut>(PlaceType::TrashCan)}),
              "TrashCan");
    EXPECT_EQ(logged, "there is none");
}
