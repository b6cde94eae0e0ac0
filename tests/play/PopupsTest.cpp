/*
 * Opens popups in the running game and checks what they do to the miner, to taps and to each
 * other. The base class has started the game before any member here is set up, so the tests hold
 * on to its UI service. They open windows directly or by command, let frames pass, and then ask
 * which windows are open or which one a touch would hit.
 */
#include "PlayTest.h"
#include "contract/MineCommands.h"
#include "data/names/ContentsUnlockPopupType.h"
#include "screens/ContentsUnlockUIPresenter.h"
#include "screens/SettingUIPresenter.h"

class PopupsTest : public PlayTest {
protected:
    PopupsTest() { Play(1); }

    // Bound to the game that the base constructor started. Start() and Quit() destroy that game,
    // so a test that restarts must not use this reference afterwards.
    UIService& ui = game->bootstrap->ui;
    bool IsOpen(UIType type) const { return ui.IsOpen(type); }
    Button& ButtonOfNews() const {
        return *ui.Get<UIPresenterBase>(UIType::PopupContentsUnlockUI)->Object().Need<ContentsUnlockUIView>().BtnClose;
    }
};

TEST_F(PopupsTest, TheMinerStandsStillBehindThem) {
    WaitForCamera();
    const Vector2 thumb{540, 500};
    game->fingers.Begin(0, thumb);
    game->Frame(1 / 60.0f);
    game->fingers.Move(0, thumb + Vector2{0, -200});
    const Vector3 start = Miner();
    // He has to walk first, or standing still later would prove nothing. The finger stays down
    // until the end.
    Play(0.5f);
    EXPECT_GT((Miner() - start).Length(), 0.5f);
    ui.Open(std::make_shared<SettingUIModel>());
    // Gives him time to come to rest before his place is noted.
    Play(0.3f);
    const Vector3 place = Miner();
    Play(1);
    EXPECT_EQ(Miner(), place);
    game->fingers.End(0, thumb);
}

TEST_F(PopupsTest, WhoTapsTwiceClosesNothingThatHeHasNotSeen) {
    const Vector2 besideIt{540, 1800};
    ui.Open(std::make_shared<SettingUIModel>());
    // The finger goes down before a single frame has shown the popup. This touch must not close
    // it, while the same tap half a second later must.
    game->fingers.Begin(0, besideIt);
    Play(0.1f);
    game->fingers.End(0, besideIt);
    EXPECT_TRUE(IsOpen(UIType::PopupSettingUI));
    Play(0.5f);
    TapAt(besideIt);
    EXPECT_FALSE(IsOpen(UIType::PopupSettingUI));
}

TEST_F(PopupsTest, NewsOpensWithItsCommandAndIsReadOneAfterTheOther) {
    Request<UnlockMineCommand>(OreType::Silver);
    ASSERT_TRUE(IsOpen(UIType::PopupContentsUnlockUI));
    // Asked for while the first news is still open, so it has to wait until that is closed.
    Request<UICommand>(UICommandType::OpenContentsUnlockPopup, ContentsUnlockPopupType::Hammer);
    const auto title = [&] {
        return ButtonOfNews()
            .Object()
            .FindInParents<UIPresenterBase>()
            ->Object()
            .Need<ContentsUnlockUIView>()
            .TextTitle->Text();
    };
    Play(1);
    const std::string first = title();
    Tap(ButtonOfNews());
    ASSERT_TRUE(IsOpen(UIType::PopupContentsUnlockUI));
    EXPECT_NE(title(), first);
    Tap(ButtonOfNews());
    EXPECT_FALSE(IsOpen(UIType::PopupContentsUnlockUI));
}

TEST_F(PopupsTest, WhatIsOpenedLastLiesOnTop) {
    const auto topmost = [&] { return game->ui.Hit({540, 1800})->Object().FindInParents<UIPresenterBase>()->Type(); };
    // The second turn opens windows that have been open before, so the order has to come from the
    // latest opening and not from the first.
    for (int turn = 0; turn < 2; ++turn) {
        Phase().OpenFacilityUpgradeUI(PlaceType::DisplayStand_Sword_01);
        ui.Open(std::make_shared<SettingUIModel>());
        EXPECT_EQ(topmost(), UIType::PopupSettingUI);
        ui.Close(UIType::PopupFacilityUpgradeUI);
        Play(1);
        Phase().OpenFacilityUpgradeUI(PlaceType::DisplayStand_Sword_01);
        EXPECT_EQ(topmost(), UIType::PopupFacilityUpgradeUI);
        ui.CloseAllPopups();
        Play(1);
    }
}
