/*
 * Opens the developer's panel in a running game and presses what it offers, sometimes while the
 * intro is shown. Workshop::Content gives the groups and their items, and their positions there
 * are the rows in the panel's two lists, so an addition to the content is tested without a change
 * here. Other tests look closer at single things: pictures, the cart, the intro, the width of
 * texts and the measuring of frames.
 */
#include <set>

#include "FullTown.h"
#include "devtools/TestLabManager.h"
#include "devtools/Workshop.h"
#include "engine/Files.h"
#include "engine/LooseJson.h"
#include "outside/Diary.h"
#include "phases/IntroPhase.h"
#include "play/PlayTest.h"

class WorkshopTest : public PlayTest {
protected:
    // The flag has to be set before Start, which makes the game that the tests then use.
    WorkshopTest() {
        isDeveloper = true;
        Start();
    }
    Workshop& Tools() const { return *game->scene.Root().FindFirst<Workshop>(); }

    // Each button, check box and so on, one after the other; or only what does this.
    void PressAll(float seconds, const std::function<void()>& before, const std::string& does = "") {
        auto& panel = *game->scene.Root().FindFirst<CheatView>();
        const auto press = [&](ListView& list, std::size_t row, float thenPlay) {
            // The row is brought into view and given a moment, because its cell is used right
            // afterwards.
            list.ScrollTo(static_cast<int>(row));
            Play(0.05f);
            const auto buttons = list.CellOf(static_cast<int>(row))->FindChild("content")->FindInChildren<Button>();
            if (!buttons.empty()) buttons.back()->clicked.Raise();  // a label has none
            Play(thenPlay);
        };
        const Workshop::Content content = Workshop::Content::Load();
        for (std::size_t group = 0; group < content.groups.size(); ++group)
            for (std::size_t item = 0; item < content.groups[group].items.size(); ++item) {
                // An empty text leaves nothing out.
                if (!does.empty() && content.groups[group].items[item].does != does) continue;
                // This may change the phase, so it comes before the panel is shown and its lists
                // are looked up. Both are done again for each item, since the press before may
                // have changed what is on the screen.
                before();
                panel.Show(0);
                const auto lists = panel.Object().FindInChildren<ListView>();  // of groups, and of items
                // The group goes first: it decides what the second list holds, and item counts
                // within that group.
                press(*lists[0], group, 0.05f);
                press(*lists[1], item, seconds);
            }
    }
};

TEST_F(WorkshopTest, DoesAllThatItsFileSays) {
    const std::vector<std::string> stillToCome = {};  // for what is written down before it is made
    EXPECT_EQ(Tools().StillToCome(), stillToCome);

    const SceneObject& panel = game->scene.Root().FindFirst<CheatView>()->Object();
    EXPECT_FALSE(panel.IsActive()) << "nobody has asked for it";
    game->keyboard.Press("F1");
    Play(0.1f);
    EXPECT_TRUE(panel.IsActive());
}

TEST_F(WorkshopTest, EverythingInItCanBePressed) {
    std::vector<std::string> errors;
    game->scene.log = [&](const std::string& error) { errors.push_back(error); };
    PressAll(1, [] {});
    // One item raises an error on purpose. Comparing the whole list shows that it works and that
    // nothing else went wrong.
    EXPECT_EQ(errors, std::vector<std::string>{"Provoked in the workshop: nothing is wrong."});
}

TEST_F(WorkshopTest, APictureShowsTheGameAndNotThePanelInFrontOfIt) {
    const Ref panel = game->scene.Root().FindFirst<CheatView>();
    std::vector<float> seen;
    // The diary's line is written while the picture is being taken, so the panel's alpha is noted
    // at that very moment and not after the press.
    const auto pictures = game->scene.services.Get<Diary>().written.Subscribe([&](const std::string& line) {
        if (line.find("picture") != line.npos) seen.push_back(panel->Alpha());
    });
    PressAll(
        0.1f, [] {}, "ScreenShotUtil.SaveScene");
    // Two zeros: two pictures were written, and the panel was invisible for both. With braces
    // instead of parentheses this would be a single 2.
    EXPECT_EQ(seen, std::vector<float>(2));
    EXPECT_EQ(panel->Alpha(), 1);
}

TEST_F(WorkshopTest, ACartThatComesAgainStandsInItsCaveAndNotInTheFirst) {
    OwnEverything(User());
    // The restart comes before the cave is entered, so that the world is built from what the
    // player now owns.
    Quit();
    Start();
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    // Time to arrive and for things to settle, because the place noted below is compared exactly.
    Play(4);
    const SceneObject& cart = World().GetMineLayout(MineType::Bronze)->GetOreContainer().Object();
    const Vector3 place = cart.WorldPosition();
    // Six seconds after the press, so that the cart has come to rest before it is looked at.
    PressAll(
        6, [] {}, "MineRailSystem.PlayCreate");
    EXPECT_EQ(cart.WorldPosition(), place);
}

TEST_F(WorkshopTest, EverythingInItCanBePressedWhileItsIntroIsShownToo) {
    std::vector<std::string> errors;
    game->scene.log = [&](const std::string& error) { errors.push_back(error); };
    PressAll(0.05f, [&] {
        // A film that an earlier press opened is brought to its end first, so that it doesn't stay
        // in front.
        if (const Ref film = game->ui.Root().FindFirst<FakeRVUI>()) film->ForceResult(EFakeRVShowResult::Completed);
        // While the intro runs there is no player. If there is one, the intro is over or hasn't
        // begun, and it is started again before the next press.
        if (World().Player) game->bootstrap->phases.ChangePhase<IntroPhase>();
    });
    // The last intro has to find its way back into the game too, whatever was pressed during it.
    EXPECT_TRUE(PlayUntil(10, [&] { return World().Player != nullptr; }));
    EXPECT_EQ(errors, std::vector<std::string>{"Provoked in the workshop: nothing is wrong."});
}

TEST_F(WorkshopTest, AfterItsIntroTheGameBeginsAnew) {
    game->bootstrap->phases.ChangePhase<IntroPhase>();
    // Long enough for the intro to have opened, and short enough that it isn't over yet.
    Play(1);
    EXPECT_TRUE(game->bootstrap->ui.IsOpen(UIType::IntroUI));
    EXPECT_TRUE(PlayUntil(10, [&] { return World().Player != nullptr; }));
    EXPECT_FALSE(game->bootstrap->ui.IsOpen(UIType::IntroUI));
}

TEST_F(WorkshopTest, NoTextInItIsCutOffInAnyLanguage) {
    auto& panel = *game->scene.Root().FindFirst<CheatView>();
    // Gathers what is cut in one set, so that a failure names the language and text of all of them
    // at once and none twice.
    std::set<std::string> cut;
    const auto look = [&](const std::string& language) {
        game->ui.ForEachSeen([&](const Seen& seen) {
            const SceneObject& object = seen.widget->Object();
            if (object.name == "_label" || object.name == "choice") return;  // the game's own words may be longer
            const Label* label = object.Find<Label>();
            // The label is laid out again in the width and height it really has on the screen;
            // isCut says that the text did not fit.
            if (label && label->Block(game->typesetter, seen.place.width, seen.place.height).isCut)
                cut.insert(language + ": " + label->Text());
        });
    };
    const Workshop::Content content = Workshop::Content::Load();
    for (const char* language : {"en", "kr", "jp"}) {
        game->texts.SetLanguage(language);
        for (std::size_t group = 0; group < content.groups.size(); ++group) {
            panel.Show(0);
            const auto lists = panel.Object().FindInChildren<ListView>();  // of groups, and of items
            lists[0]->ScrollTo(static_cast<int>(group));
            Play(0.05f);
            // Looks before the click as well, since the click can change what is shown. The same
            // is done with the items below: first the row, then what its info button opens.
            look(language);
            lists[0]->CellOf(static_cast<int>(group))->FindChild("content")->Need<Button>().clicked.Raise();
            for (std::size_t item = 0; item < content.groups[group].items.size(); ++item) {
                lists[1]->ScrollTo(static_cast<int>(item));
                Play(0.05f);
                look(language);
                lists[1]->CellOf(static_cast<int>(item))->FindChild("info")->Need<Button>().clicked.Raise();
                look(language);
            }
        }
    }
    EXPECT_EQ(cut, std::set<std::string>());
}

TEST_F(WorkshopTest, MeasuresHowWellTheGameRuns) {
    const auto file = folder.path / "report.json";
    auto& lab = game->scene.services.Get<TestLabManager>();
    // 0.1 minutes make a test of 6 seconds, with a reading every second.
    lab.StartTest({.testDurationMinutes = 0.1f, .outputPath = file, .fpsMeasurementInterval = 1});
    for (int i = 0; i < 5; ++i) {
        // A single frame of 0.1 seconds, followed by a second of ordinary ones. Five rounds take
        // 5.5 seconds, so the test isn't over yet.
        game->Frame(0.1f);  // something holds the game up
        Play(1);
    }
    game->Pause();
    // If the minute in the pause counted, the 6 seconds would be long over and the lab would have
    // stopped. The 5 seconds after it do end the test.
    Play(60);  // nobody looks
    game->Resume();
    EXPECT_TRUE(lab.IsRunning());
    Play(5);
    EXPECT_FALSE(lab.IsRunning());
    const auto report = MembersIn(ReadFile(file).value()).value();
    EXPECT_EQ(report.GetOr("DroppedFrames", ""), "5");
    EXPECT_EQ(report.GetOr("GraphFps", ""), "59,59,59,59,59");
    EXPECT_EQ(report.GetOr("DurationSeconds", ""), "6");
    EXPECT_EQ(report.GetOr("Completed", ""), "true");
}
