/*
 * Drives the cheat panel as a person would, by tapping texts on the screen, and checks what it
 * calls, shows and stores. Open makes a panel over the fixture's files, and Register fills it with
 * one item of each kind whose callbacks write into a shared list. TakeDone hands that list over
 * and empties it, so a test sees just what happened since its last look. A second panel on the
 * same files shows what was remembered.
 */
#include "TestGame.h"
#include "devtools/CheatManager.h"

class CheatManagerTest : public TestGame {
protected:
    // Has to be the name that CheatMetaData reads, or the damaged contents would go unnoticed.
    static constexpr const char* statusFile = "cheat_metafile.json";

    std::unique_ptr<CheatManager> Open() {
        return std::make_unique<CheatManager>(
            scene, files, std::vector<CheatGroupInfo>{{"AppInfo", ""}, {"Shop", "All that is sold"}}, "Cheat Groups");
    }
    void Register(CheatManager& panel) {
        // The callbacks below take a copy of this, because they run long after Register has
        // returned.
        const auto note = [this](const std::string& what) { done.push_back(what); };
        // The callback reads the number from the member when pressed, as it is not known yet while
        // the button is being registered.
        restock = panel.RegisterButton("Shop", "Restock", "", [&panel, this, note] {
            note("restock");
            panel.Answer(restock, "12 swords");
        });
        panel.RegisterCheckBox(
            "Shop", "Rush", "", [note](bool isOn) { note(isOn ? "on" : "off"); }, true);
        // The start index 7 is beyond the three choices and is brought down to the last, hammer.
        panel.RegisterDropdown("Shop", "Goods", "", {"sword", "axe", "hammer"}, note, 7, true);
        panel.RegisterInputField(
            "Shop", "Wish", "", [note](const std::string& text) { note("wish " + text); },
            [] { return "as many as you like"; });
        panel.RegisterLabel("Shop", "Till", "", [this] { return till; });
    }
    // Presses the button with that text, beside that name.
    void TapRow(const std::string& name, const std::string& button) { TapAt({PlaceOf(button).x, PlaceOf(name).y}); }
    // Leaves the list empty, so nothing is counted twice.
    std::vector<std::string> TakeDone() { return std::exchange(done, {}); }

    int restock = 0;
    std::string till = "empty";
    std::vector<std::string> done;
};

using Done = std::vector<std::string>;

TEST_F(CheatManagerTest, EachKindOfItemDoesWhatItSaysAndComesBackAsItWasLeft) {
    {
        const auto panel = Open();
        Register(*panel);
        EXPECT_EQ(TakeDone(), Done{"hammer"}) << "only a choice begins with something: the nearest that there is";
        panel->Show();
        TapRow("Shop", "Open");
        TapRow("Restock", "Run");
        EXPECT_TRUE(Sees("12 swords")) << "what came of it";
        // A check box has no text to aim at, so the tap goes 40 to the right of the Run column, in
        // the row of Rush.
        TapAt({PlaceOf("Run").x + 40, PlaceOf("Rush").y});
        TapRow("Goods", "hammer");
        TapRow("axe", "Choose");
        TapRow("Goods", "Run");
        TapRow("Wish", "as many as you like");
        keyboard.Type("7");
        TapRow("Wish", "Run");
        EXPECT_EQ(TakeDone(), (Done{"restock", "on", "axe", "wish 7"}));

        till = "full";
        // A label asks its callback again while the panel is open, but not at once, so some time
        // has to pass.
        Play(0.3f);
        EXPECT_TRUE(Sees("full"));
        Tap("Back");
        EXPECT_TRUE(Sees("Cheat Groups"));
    }
    // The first panel is gone by now, so these values come from the files. The check box and the
    // choice call back during registration; the button and the wish do not.
    const auto panel = Open();
    Register(*panel);
    EXPECT_EQ(TakeDone(), (Done{"on", "axe"}));
}

TEST_F(CheatManagerTest, WhatMakesNoSenseIsRefused) {
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    const auto panel = Open();
    EXPECT_EQ(panel->RegisterButton("AppInfo", "Product", "", [] {}), 1);
    EXPECT_EQ(panel->RegisterButton("AppInfo", "Product", "", [] {}), -1) << "the name is taken";
    EXPECT_EQ(panel->RegisterButton("Mine", "Product", "", [] {}), -1) << "there is no such group";
    EXPECT_EQ(panel->RegisterDropdown(
                  "Shop", "Goods", "", {}, [](auto&) {}, 0, true),
              -1)
        << "nothing to choose";
    // The name Product is taken in AppInfo only, so Shop may use it. Refusals returned -1 and used
    // up no number, which makes this one 2.
    EXPECT_EQ(panel->RegisterButton("Shop", "Product", "", [] {}), 2) << "a refusal takes no number";
    EXPECT_EQ(errors.size(), 3u);
}

TEST_F(CheatManagerTest, ItemsGoAndTextsChangeWhileSomebodyLooks) {
    const auto panel = Open();
    Register(*panel);
    panel->RegisterLabel("AppInfo", "Product", "", [] { return "a game"; });
    // The number is captured by reference and read at the press, when it is set. The item is
    // removed while its own callback runs, and the panel must bear that.
    const int once = panel->RegisterButton("Shop", "Once", "", [&] { panel->UnRegister(once); });
    panel->Show();
    // An empty title leaves the present one standing.
    panel->SetHeaderTitle("");
    EXPECT_TRUE(Sees("Cheat Groups"));
    panel->SetHeaderTitle("Tools");
    EXPECT_TRUE(Sees("Tools"));
    panel->SetGroupDescription("Shop", "Closed today");
    panel->SetGroupDescription("Mine", "there is none");
    TapRow("Shop", "?");
    EXPECT_TRUE(Sees("Closed today"));
    // Name and button are the same text here, so the tap lands on the description itself and puts
    // it away before the row behind it is used.
    TapRow("Closed today", "Closed today");
    TapRow("Shop", "Open");
    TapRow("Once", "Run");
    EXPECT_FALSE(Sees("Once")) << "it has taken itself away";
    // Numbers are not handed out again: the new button gets a higher one, though the name is the
    // same.
    EXPECT_GT(panel->RegisterButton("Shop", "Once", "", [] {}), once) << "so its name is free";

    panel->SaveStatus("Shop", "Rush", "True");
    EXPECT_EQ(panel->GetStatus("Shop", "Rush"), "True");
    // This empties Shop, but the label in AppInfo stays, as the end of the test shows.
    panel->UnRegisterAll();
    EXPECT_FALSE(Sees("Restock"));
    Tap("Back");
    TapRow("AppInfo", "Open");
    EXPECT_TRUE(Sees("Product"));
}

TEST_F(CheatManagerTest, ADamagedFileIsSetAside) {
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    // Nothing, broken JSON, a list where an object belongs, and an entry with an unfit value. Each
    // gives one error and an empty start.
    for (const char* damaged : {"", "{", "[]", R"({"_cheatStatusDatas": [{"GroupCheatHash": "x"}]})"}) {
        errors.clear();
        files.Write(statusFile, damaged);
        CheatMetaData data(files, scene.log);
        EXPECT_EQ(errors.size(), 1u) << damaged;
        EXPECT_EQ(data.GetStatus("Shop", "Rush"), "");
        data.SetStatus("Shop", "Rush", "\"5\"\n");
        // Read by a second object while the first still lives, so SetStatus must write at once.
        // The quotes and the line break have to survive the file.
        EXPECT_EQ(CheatMetaData(files, scene.log).GetStatus("Shop", "Rush"), "\"5\"\n");
    }
}
