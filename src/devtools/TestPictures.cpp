/*
 * Shows a number that grows with the clock in two labels and in a row of image slots, and replays
 * particles at a steady beat. Everything is driven from OnFrame by real time, so nothing is
 * counted between frames. The close button destroys the whole object.
 */
#include "engine/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "uikit/Particles.h"
#include "uikit/PrintImageTextWithFixedImageComponents.h"
#include "uikit/PrintText.h"

// What can be done with a picture on a screen, each in a frame of its own.
class TestPictures final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnFrame(float) override;

private:
    Ref<Label> number;
    Ref<Label> digits;
    Ref<PrintImageTextWithFixedImageComponents> slots;
    std::vector<Ref<Particles>> particles;
    Ref<Button> closeButton;
    Subscription close;
};

static const Registered<TestPictures> registeredTestPictures;

void TestPictures::Authored(Fields& field) {
    field("number", number, Required);
    field("digits", digits, Required);
    field("slots", slots, Required);
    field("particles", particles, Required);
    field("closeButton", closeButton, Required);
}

void TestPictures::OnCreate() {
    close = closeButton->clicked.Subscribe([this] { Object().Destroy(); });
}

void TestPictures::OnFrame(float) {
    const double seconds = Time().realNow;
    const std::string text = PrintText(seconds * 100, NeedSign | NeedComma);
    number->Show(text);
    digits->Show(text);
    // True in the first frame after each multiple of 1.5 s: at 3.004 s the rest is 0.004, less
    // than a frame of 0.016 s.
    if (std::fmod(seconds, 1.5) < Time().realSeconds)
        for (const Ref<Particles>& shown : particles) shown->Replay();
    // The cast cuts off the rest, so 12.34 s shows 123.
    slots->PrintWithFixedImageComponent(static_cast<int>(seconds * 10));
}
