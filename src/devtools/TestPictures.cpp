#include "devtools/TestPictures.h"

#include "engine/Fields.h"
#include "uikit/PrintText.h"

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
    if (std::fmod(seconds, 1.5) < Time().realSeconds)
        for (const Ref<Particles>& shown : particles) shown->Replay();
    slots->PrintWithFixedImageComponent(static_cast<int>(seconds * 10));
}
