#include "PlayTest.h"
#include "contract/GuidanceCommands.h"
#include "contract/ScreenCommands.h"
#include "save/UserCacheService.h"
#include "screens/InGameUIPresenter.h"
#include "screens/SettingUIPresenter.h"

class NobodyIsLockedIn : public PlayTest {
protected:
    const InGameUIView& Hud() const { return game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View(); }
};

TEST_F(NobodyIsLockedIn, WhoOpensTheSettingsBeforeTheHandPointsCanCloseThemAndThenFollowIt) {
    const UIService& ui = game->bootstrap->ui;
    Tap(*Hud().btnSetting);
    ASSERT_TRUE(ui.IsOpen(UIType::PopupSettingUI));
    Request<UICommand>(UICommandType::ActivePlayerUpgradeButton, -1);
    Play(1);
    Tap(*ui.Get<UIPresenterBase>(UIType::PopupSettingUI)->Object().Find<SettingUIView>()->btnClose);
    EXPECT_FALSE(ui.IsOpen(UIType::PopupSettingUI));
    const SceneObject& guide = ui.Get<UIPresenterBase>(UIType::TutorialGuideUI)->Object();
    EXPECT_TRUE(guide.Need<DimOverlayView>().TargetPlace());
    Tap(*Hud().playerUpgrade.button);
    EXPECT_TRUE(ui.IsOpen(UIType::PopupPlayerUpgradeUI));
}

// The guide need not point at it.
TEST_F(NobodyIsLockedIn, WhoseMenusAreUnlockedSeesTheirButtonsAtOnce) {
    const UIService& ui = game->bootstrap->ui;
    Request<ContentsUnlockCommand>(ContentsUnlockType::WorkerUpgrade);
    Play(0.2f);
    Tap(*Hud().workerUpgrade.button);
    EXPECT_TRUE(ui.IsOpen(UIType::PopupWorkerUpgradeUI));
}
