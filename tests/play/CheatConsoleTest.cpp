/*
 * Works the developer's console by tapping what can be seen, or calls CheatActions directly, and
 * checks the save and the town afterwards. The constructor sets the developer flag before it
 * starts the game, and the last test clears it between Quit and Start, so the flag is in place
 * when a game begins. Tests that need a grown town fill the save and restart first, and only then
 * make their CheatActions, which gets its access from the running Phase().
 */
#include "FullTown.h"
#include "PlayTest.h"
#include "devtools/CheatActions.h"
#include "devtools/CheatUIView.h"
#include "engine/ui/TextField.h"
#include "screens/InGameUIPresenter.h"
#include "screens/MineUIPresenter.h"
#include "shop/DisplayStand.h"

// Somebody who works on the game, and changes it while it runs.
class CheatConsoleTest : public PlayTest {
protected:
    CheatConsoleTest() {
        isDeveloper = true;
        Start();
    }

    const InGameUIView& Hud() const { return game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View(); }
    bool IsConsoleOpen() const { return game->bootstrap->ui.IsOpen(UIType::PopupCheatUI); }
    SceneObject& Console() const { return game->bootstrap->ui.Get<UIPresenterBase>(UIType::PopupCheatUI)->Object(); }

    // The button on which this stands; of several, the one with that number.
    void Press(const std::string& text, int number = 0) {
        const Button* found = nullptr;
        // Only what is on the screen is searched, so a button on a hidden page is not found even
        // if its text fits.
        game->ui.ForEachSeen([&](const Seen& seen) {
            const Button* button = seen.widget->Object().Find<Button>();
            if (!button || found) return;
            // The number goes down only on a label with the right text: with 1, the first match
            // brings it to 0 and the second is taken. The text must match as a whole.
            for (const Label* label : seen.widget->Object().FindInChildren<Label>())
                if (label->Text() == text && number-- == 0) found = button;
        });
        // A failed assertion leaves only Press, not the test that called it; that one goes on with
        // the failure noted.
        ASSERT_TRUE(found) << "nobody can see " << text;
        Tap(*found);
    }
    void PressKey(const std::string& key) {
        game->keyboard.Press(key);
        // Some frames have to pass before the game has read the key.
        Play(0.1f);
    }
};

TEST_F(CheatConsoleTest, InAMinuteANewGameHasARichPurseFullShelvesAndABrokenCave) {
    const float begin = MinutesPlayed();
    Tap(*Hud().btnCheat);
    Press("+100000");
    EXPECT_EQ(User().GetGold(), 100000);

    Tap(*Console().Need<CheatUIView>().close);

    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    Tap(*Ref(game->bootstrap->ui.Get<UIPresenterBase>(UIType::MineUI))->Object().Find<MineUIView>()->btnBreakRocks);
    EXPECT_EQ(User().GetValidRocksCount(MineType::Bronze, 0), 0);

    Tap(*Hud().btnCheat);
    Press("온보딩");
    // The field must be tapped first, so that it has the focus when the keys come.
    TapAt(game->ui.ScreenPlaceOf(Console().FindInChildren<TextField>().at(0)->Object().Need<Widget>()).Center());
    PressKey("Backspace");
    // The letter is dropped, so this reads as 36, as the step checked below shows.
    game->keyboard.Type("3x6");
    // Typed text must not count as keys going down, or writing a number could set off a shortcut.
    EXPECT_FALSE(game->keyboard.WentDown("3"));
    Press("Jump");
    EXPECT_FALSE(IsConsoleOpen());
    // At least 36, since the onboarding may go on by itself after the jump.
    ASSERT_GE(User().GetOnboardingMainStep(), 36);

    Tap(*Hud().btnCheat);
    Press("진열대");
    Press("Max");
    Tap(*Console().Need<CheatUIView>().close);
    EXPECT_TRUE(World().FindBuilt<DisplayStand>(PlaceType::DisplayStand_Sword_01)->IsFull());

    EXPECT_LT(MinutesPlayed() - begin, 1);
}

TEST_F(CheatConsoleTest, GoodsComeOnlyWhereThereIsRoomForAllOfThem) {
    OwnEverything(User());
    Quit();
    Start();
    CheatActions actions(Phase().Access());
    using enum CheatAction;
    const auto& stand = *World().GetTargetOreStand(OreType::Gold);
    // With room for 10, say, 11 are refused as a whole, 7 are taken, filling up then adds the last
    // 3, and after that there is nothing left to fill.
    const int room = stand.Capacity() - stand.Count();
    const CheatTarget target = CheatTarget::Mine3OreStand;
    EXPECT_FALSE(actions.Execute({.action = AddOre, .amount = room + 1, .target = target}).succeeded);
    EXPECT_FALSE(actions.Execute({.action = AddOre, .amount = 0, .target = target}).succeeded);
    EXPECT_EQ(stand.Capacity() - stand.Count(), room);
    EXPECT_TRUE(actions.Execute({.action = AddOre, .amount = room - 3, .target = target}).succeeded);
    EXPECT_EQ(actions.Execute({.action = FillOreToMax, .target = target}).appliedAmount, 3);
    EXPECT_FALSE(actions.CanExecute({.action = FillOreToMax, .target = target}));
}

TEST_F(CheatConsoleTest, RocksBreakNearTheMinerAndOnlyThenItSaysSo) {
    OwnEverything(User());
    Quit();
    Start();
    Phase().ChangePlayGround(PlaygroundType::UnGround_Silver, World().Town->GetTeleport(MineType::Silver).Beacon());
    Play(6);
    World().Player->TeleportTo(World().GetMineLayout(MineType::Silver)->GetTeleportExit(5)->Out().WorldPosition(), {});
    Play(4);
    const CheatCommand breakRocks{.action = CheatAction::BreakCurrentMineRocks};
    // Rooms are counted from 0 in the save, hence room - 1. After the first call room 4 must be
    // empty, after the second room 5.
    for (const int room : {4, 5}) {
        Do(breakRocks);
        EXPECT_EQ(User().GetValidRocksCount(MineType::Silver, room - 1), 0) << room;
    }
    EXPECT_GT(User().GetValidRocksCount(MineType::Silver), 0) << "far away";
    // A third call finds nothing near him and fails, although the mine still has rocks elsewhere.
    EXPECT_FALSE(CheatActions(Phase().Access()).Execute(breakRocks).succeeded);
}

TEST_F(CheatConsoleTest, BigBuyersComeAndGoAndTheirButtonsFollow) {
    OwnEverything(User());
    Quit();
    Start();
    CheatActions actions(Phase().Access());
    // The references point into the present Hud(), so the table may only be made after the
    // restart.
    const struct {
        CheatCommand come;
        CheatAction go;
        const InGameUIView::SpecialCustomerButton& button;
    } buyers[] = {{{.action = CheatAction::ForceSpawnSpecialCustomerForProduct, .amount = 3},
                   CheatAction::DespawnSpecialCustomerForProduct,
                   Hud().specialCustomerForProduct},
                  {{.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3},
                   CheatAction::DespawnSpecialCustomerForOre,
                   Hud().specialCustomerForOre},
                  {{.action = CheatAction::ForceSpawnSpecialCustomerForOre, .oreType = OreType::None},
                   CheatAction::DespawnSpecialCustomerForOre,
                   Hud().specialCustomerForOre}};
    while (User().GetLevel() < 5) Phase().GiveExpToPlayer(100, {});
    // Each buyer has to be gone before the next is called, because the last two share one button
    // and the same dismissal.
    for (const auto& [come, go, button] : buyers) {
        const SceneObject& shown = button.button->Object();
        EXPECT_FALSE(actions.CanExecute({.action = go}));
        EXPECT_TRUE(actions.Execute(come).succeeded);
        EXPECT_FALSE(actions.CanExecute(come)) << "one is on his way";
        // The button doesn't come with the command but some time later, while a dismissal takes it
        // away without a frame being played.
        ASSERT_TRUE(PlayUntil(60, [&] { return shown.IsActive(); }));
        EXPECT_TRUE(actions.Execute({.action = go}).succeeded);
        EXPECT_FALSE(shown.IsActive());
    }
}

TEST_F(CheatConsoleTest, EachKindOfItemCanBeGivenAndOnlySomeArePrices) {
    CheatActions actions(Phase().Access());
    using enum TradableItemType;
    for (const auto& [type, isPrice] : {std::pair(Currency, true),
                                        {Token, true},
                                        {TimePass, false},
                                        {Point, false},
                                        {ContextGold, false},
                                        {HandProduct, false}}) {
        const ItemOrder order{type, 1, type == ContextGold ? 1000 : 1};
        // He receives before he pays, so a refusal below is due to the kind of item and not to an
        // empty pocket.
        EXPECT_TRUE(actions.Execute({.action = CheatAction::Receive, .itemOrder = order}).succeeded) << ToText(type);
        EXPECT_EQ(actions.Execute({.action = CheatAction::Consume, .itemOrder = order}).succeeded, isPrice)
            << ToText(type);
    }
}

TEST_F(CheatConsoleTest, AnAmountStaysWhateverItIsAnAmountOf) {
    Tap(*Hud().btnCheat);
    Press("아이템");
    TapAt(game->ui.ScreenPlaceOf(Console().FindInChildren<TextField>().at(0)->Object().Need<Widget>()).Center());
    PressKey("Backspace");
    game->keyboard.Type("60");
    // The amount is typed before the kind is changed, and the 60 must survive that change.
    Press("1 · Gold · Gold  ▾");
    Press("2 · Star Ore · SpecialOre");
    Press("Receive");
    EXPECT_EQ(User().GetSpecialOre(), 60);
}

TEST_F(CheatConsoleTest, TheNewsOfEachTradeCanBeReadAsLongAsThatOfTheFirst) {
    Tap(*Hud().btnCheat);
    Press("아이템");
    const SceneObject& news = Console().Need<CheatUIView>().toast->Object();
    // The second trade comes while the first news still shows. If its time didn't start afresh,
    // the news would be gone 3 seconds after the first trade; instead it lasts, and disappears
    // within 2.5 seconds of the second.
    for (int i = 0; i < 2; ++i) {
        Press("Receive");
        Play(1.5f);
        EXPECT_TRUE(news.IsActive()) << i;
    }
    Play(1);
    EXPECT_FALSE(news.IsActive());
}

TEST_F(CheatConsoleTest, KeysAreOnlyForDevelopers) {
    // The keys go down together, and game is read on each call, so this also works on the game
    // started later.
    const auto press = [this] {
        for (const char* key : {"R", "T", "Z"}) game->keyboard.Press(key);
        Play(0.1f);
    };
    const float step = game->scene.physicsStep;
    // The speed goes round from 2 to 4 and back to 1. The physics step grows with it, so a faster
    // game needs no more steps for each real second.
    for (const float speed : {2.0f, 4.0f, 1.0f}) {
        press();
        EXPECT_EQ(game->scene.timeScale, speed);
        EXPECT_EQ(game->scene.physicsStep, step * speed);
    }
    // Three rounds of the keys gave 1100 gold each.
    EXPECT_EQ(User().GetGold(), 3 * 1100);
    for (const bool isShown : {false, true}) {
        PressKey("Escape");
        EXPECT_EQ(Hud().btnCheat->Object().IsActive(), isShown);
        EXPECT_EQ(Hud().btnSpeed->Object().IsActive(), isShown);
    }

    Quit();
    // Changed while no game runs, so the next one starts without the developer's rights.
    isDeveloper = false;
    Start();
    press();
    Tap(*Hud().btnGold);
    EXPECT_EQ(User().GetGold(), 3 * 1100) << "what a developer gave himself stays, but no more comes";
    EXPECT_EQ(game->scene.timeScale, 1);
    EXPECT_FALSE(Hud().btnCheat->Object().IsActive());
}
