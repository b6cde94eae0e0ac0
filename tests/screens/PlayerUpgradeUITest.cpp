/*
 * Tries the player's upgrade menu on the user cache of the game. The callback notes each request
 * in `asked` and, while `isGenerous` holds, raises the level itself, and the menu then shows what
 * the cache says. The other tests follow a lock as it breaks and tap an upgrade whose condition
 * isn't met.
 */
#include "TestGame.h"
#include "data/names/ConditionType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/tables/PlayerUpgradeData.h"
#include "screens/PlayerUpgradeSlotUI.h"
#include "screens/PlayerUpgradeUIPresenter.h"

class PlayerUpgradeUITest : public TestGame {
protected:
    PlayerUpgradeUITest() {
        const auto menu = std::make_shared<PlayerUpgradeUIModel>();
        menu->TryPlayerUpgrade = [this](PlayerUpgradeType type) {
            asked.push_back(type);
            if (isGenerous) user.AddPlayerUpgradeLevel(type);
            // False stands for a refused purchase: the request is noted but the level stays.
            return isGenerous;
        };
        bootstrap->ui.Open(menu);
        Play(0.5f);
    }
    PlayerUpgradeSlotUI& FirstSlot() { return ui.Root().Need<PlayerUpgradeSlotUI>(); }

    UserCacheService& user = bootstrap->userCache;
    std::vector<PlayerUpgradeType> asked;
    bool isGenerous = true;
};

TEST_F(PlayerUpgradeUITest, ShowsTheNextLevelUntilThereIsNone) {
    EXPECT_TRUE(Sees("2.2") && Sees("2.3"));
    // The first step is free and leads from 2.2 to 2.3. The one after it leads to 2.4 and costs
    // 150.
    Tap(Say("UI_TEXT_FREE"));
    EXPECT_TRUE(Sees("2.4") && Sees("150"));
    isGenerous = false;
    Tap("150");
    EXPECT_TRUE(Sees("150"));
    EXPECT_EQ(asked, (std::vector{PlayerUpgradeType::MoveSpeed, PlayerUpgradeType::MoveSpeed}));

    // The levels are raised in the cache, past the menu, which has to follow. At 0.1 a level,
    // eight steps lead from 2.2 to 3, where no next level is left.
    while (user.GetPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed) < 9)
        user.AddPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed);
    EXPECT_TRUE(Sees(Say("UI_TEXT_MAX")) && Sees("3"));
}

TEST_F(PlayerUpgradeUITest, ANewUpgradesLockBreaksAndOneThatStillLocksIsBack) {
    auto& popup = *bootstrap->ui.Get<PlayerUpgradeUIPresenter>(UIType::PopupPlayerUpgradeUI);
    const SceneObject& lock = *FirstSlot().Object().FindChild("lock");
    ASSERT_FALSE(lock.IsActive());
    popup.UnlockPlayerUpgradeSlot(FirstSlot().ID());
    Play(0.3f);
    EXPECT_TRUE(lock.IsActive());
    Play(0.65f);
    // The lock shrinks before it goes: at 0.95 s it is below 0.8 of its size, and at 1.05 s it is
    // switched off.
    EXPECT_LT(lock.Find<Widget>()->scale, 0.8f);
    Play(0.1f);
    EXPECT_FALSE(lock.IsActive());
    // The size has to be restored, or a lock that is needed again would appear shrunken.
    EXPECT_EQ(lock.Find<Widget>()->scale, 1);

    const auto menu = std::make_shared<PlayerUpgradeUIModel>();  // it can also break as the menu opens
    menu->UnlockSlot = 0;
    bootstrap->ui.Open(menu);
    EXPECT_TRUE(FirstSlot().Object().FindChild("lock")->IsActive());
    Play(1.1f);
    EXPECT_FALSE(FirstSlot().Object().FindChild("lock")->IsActive());
}

TEST_F(PlayerUpgradeUITest, LockedUpgradesSayWhatOpensThemAndCanNotBeBought) {
    // This is a copy, so the new condition doesn't get into the game's own table.
    PlayerUpgradeData locked = *resources.GetPlayerUpgradeData(PlayerUpgradeType::MoveSpeed);
    locked.ConditionType = ConditionType::CraftWorkerCount;
    locked.ConditionValue = 2;
    FirstSlot().Open(locked, [this] {
        asked.push_back(PlayerUpgradeType::MoveSpeed);
        return true;
    });
    const std::string why = texts.Say("UI_TEXT_UNLOCK_CONDITION_CRAFT_WORKER_COUNT", {2});
    // The tap lands beside the text that names the condition. A purchase would have left an entry
    // in `asked`, which is empty until then.
    TapAt(PlaceOf(why) + Vector2{400, 0});
    EXPECT_TRUE(asked.empty());
}
