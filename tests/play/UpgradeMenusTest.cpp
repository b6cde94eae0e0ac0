#include "PlayTest.h"
#include "contract/ScreenCommands.h"
#include "contract/TownCommands.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "screens/FacilityUpgradeSlotUI.h"
#include "screens/FacilityUpgradeUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "screens/WeaponUpgradeUIPresenter.h"

class UpgradeMenusTest : public PlayTest {
protected:
    const InGameUIView& Hud() const { return game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View(); }
    // The button with the price, in the first row of a popup.
    const Button& FirstOffer(UIType popup) const {
        SceneObject& screen = game->bootstrap->ui.Get<UIPresenterBase>(popup)->Object();
        return screen.Need<ListView>().CellOf(0)->Need<Button>();
    }
    void Command(UICommandType type) { Phase().RequestInGameCommand(std::make_shared<UICommand>(type)); }
};

TEST_F(UpgradeMenusTest, SwordsGetBetterOnceTheirForgeStands) {
    UIService& ui = game->bootstrap->ui;
    Tap(*Hud().weaponUpgrade.button);
    EXPECT_FALSE(ui.IsOpen(UIType::PopupWeaponUpgradeUI)) << "the button is locked";

    Command(UICommandType::ActiveWeaponUpgradeButton);
    Tap(*Hud().weaponUpgrade.button);
    ASSERT_TRUE(ui.IsOpen(UIType::PopupWeaponUpgradeUI));
    Command(UICommandType::CloseTutorialGuide);
    Tap(FirstOffer(UIType::PopupWeaponUpgradeUI));
    EXPECT_EQ(User().GetWeaponUpgradeStep(1), 0) << "there is no forge yet";

    User().SetPlace(PlaceType::Workbench_Sword, 1);
    User().AddGold(53);
    Command(UICommandType::OpenWeaponUpgrade);
    Play(0.5f);
    Tap(FirstOffer(UIType::PopupWeaponUpgradeUI));
    Tap(FirstOffer(UIType::PopupWeaponUpgradeUI));
    Tap(FirstOffer(UIType::PopupWeaponUpgradeUI));
    EXPECT_EQ(User().GetWeaponUpgradeStep(1), 2);
    EXPECT_EQ(User().GetGold(), 0);

    Command(UICommandType::CloseWeaponUpgrade);
    EXPECT_FALSE(ui.IsOpen(UIType::PopupWeaponUpgradeUI));
}

TEST_F(UpgradeMenusTest, TheFirstShelfHoldsMoreAndTheCameraComesBack) {
    Phase().RequestInGameCommand(std::make_shared<BuildDisplayStandCommand>(ProductType::Sword, 1));
    Command(UICommandType::ActivePlayerUpgradeButton);
    Command(UICommandType::CloseTutorialGuide);
    Play(3);
    const float fieldOfView = Phase().GetCameraFieldOfView();
    const auto capacity = [&] {
        return Phase().GetFacilityUpgradeValue(PlaceType::DisplayStand_Sword_01,
                                               FacilityUpgradeType::DisplayStandCapacity);
    };
    const int before = capacity();
    Phase().OpenFacilityUpgradeUI(PlaceType::DisplayStand_Sword_01);
    Play(1);
    EXPECT_LT(Phase().GetCameraFieldOfView(), fieldOfView);
    EXPECT_FALSE(Hud().leftButtons->IsActive());
    const auto& popup = *game->bootstrap->ui.Get<FacilityUpgradeUIPresenter>(UIType::PopupFacilityUpgradeUI);
    Tap(popup.Object().Find<FacilityUpgradeUIView>()->upgradeSlotUI->Object().Need<Button>());
    EXPECT_GT(capacity(), before) << "the first one is free";

    Tap(*popup.Object().Find<FacilityUpgradeUIView>()->btnClose);
    Play(1);
    EXPECT_TRUE(Hud().leftButtons->IsActive());
    EXPECT_NEAR(Phase().GetCameraFieldOfView(), fieldOfView, 0.1f);
}

TEST_F(UpgradeMenusTest, TheMinerBecomesFaster) {
    Command(UICommandType::ActivePlayerUpgradeButton);
    User().AddGold(150);
    Tap(*Hud().playerUpgrade.button);
    Command(UICommandType::CloseTutorialGuide);
    const float before = Phase().GetPlayerUpgradeValue(PlayerUpgradeType::MoveSpeed);
    for (int i = 0; i < 3; ++i) Tap(FirstOffer(UIType::PopupPlayerUpgradeUI));
    EXPECT_EQ(User().GetPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed), 3);
    EXPECT_GT(Phase().GetPlayerUpgradeValue(PlayerUpgradeType::MoveSpeed), before);
    EXPECT_EQ(User().GetGold(), 0);

    Command(UICommandType::ClosePlayerUpgrade);
    EXPECT_FALSE(game->bootstrap->ui.IsOpen(UIType::PopupPlayerUpgradeUI));
}
