/*
 * Checks typing into a field and dragging a slider through the game's own keyboard and fingers.
 * The field takes keys only while it has the focus, which a touch gives and a touch elsewhere,
 * Return or hiding it takes away. The fixture puts a field into an existing screen and notes its
 * events.
 */
#include "TestGame.h"
#include "engine/ui/TextField.h"

class TextFieldTest : public TestGame {
protected:
    TextFieldTest() {
        SceneObject& row = Open("CheatItemInputField");
        SceneObject& box = *row.Children()[2];
        box.Find<Widget>()->catchesTouch = true;
        middle = box.Find<Widget>()->Place().Center();
        field = &box.Add<TextField>();
        field->hint = "amount";
        // Shown before the subscriptions are made, so the empty start is not noted as a change.
        field->Show("");
        change = field->changed.Subscribe([this](const std::string& text) { changes.push_back(text); });
        submission = field->submitted.Subscribe([this](const std::string& text) { submitted = text; });
    }

    TextField* field;
    Vector2 middle;
    std::vector<std::string> changes;
    std::string submitted;
    Subscription change, submission;
};

TEST_F(TextFieldTest, TakesWhatIsTypedOnceItWasTouched) {
    EXPECT_TRUE(Sees("amount"));
    keyboard.Type("1");
    EXPECT_EQ(field->Text(), "");

    TapAt(middle);
    keyboard.Type("5");
    keyboard.Type("é");
    keyboard.Press("Q");
    EXPECT_FALSE(keyboard.WentDown("Q"));  // nothing that the game should hear of
    EXPECT_TRUE(Sees("5é|"));
    // The letter é is two bytes, yet one press must remove it whole, leaving "5" and not a broken
    // character.
    keyboard.Press("Backspace");
    keyboard.Press("Return");
    EXPECT_EQ(submitted, "5");
    EXPECT_EQ(changes, (std::vector<std::string>{"5", "5é", "5"}));

    // Return has given up the focus, so the same key now reaches the game, until the next frame
    // clears it.
    keyboard.Press("Q");
    EXPECT_TRUE(keyboard.WentDown("Q"));
    Play(1 / 60.0f);
    EXPECT_FALSE(keyboard.WentDown("Q"));
}

TEST_F(TextFieldTest, IsLeftByATouchElsewhereAndWhenItGoes) {
    TapAt(middle);
    TapAt({5, 1900});
    EXPECT_EQ(keyboard.Focused(), nullptr);
    TapAt(middle);
    field->Object().SetActive(false);
    keyboard.Type("7");
    EXPECT_EQ(field->Text(), "");
}

TEST_F(TextFieldTest, ASliderFollowsTheFingerAndStopsAtItsEnds) {
    SceneObject& bar = Open("bar");
    auto& slider = bar.Need<Slider>();
    Widget& track = *slider.Object().Find<Widget>();
    track.catchesTouch = slider.isDraggable = true;
    const Rect place = track.Place();
    // Lies outside the slider's range, so an event that does not come is noticed.
    float told = -1;
    const auto drag = slider.dragged.Subscribe([&](float value) { told = value; });
    fingers.Begin(0, place.Center());
    EXPECT_FLOAT_EQ(told, 0.5f);
    // The finger leaves the track but keeps hold of the slider, whose value stops at 1 and later
    // at 0.
    fingers.Move(0, {place.x + place.width * 3, place.y});
    EXPECT_EQ(slider.value, 1);
    fingers.End(0, {place.x - 100, place.y});
    EXPECT_EQ(told, 0);
}
