#pragma once
#include "engine/EnumNames.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"

NAMED_ENUM(EPartsOfScreenIconDirectingStyle, Rotation = 0, HeartBeat = 1);

// Says that one has to wait: with a wheel that turns above the game, or with a cover over all of it. There is only one
// of the two at a time, and fingers reach nothing below. Runs on real time, because nothing else may run then.
class SimpleLoading final : public Component {
public:
    using Done = std::function<void()>;

    void Authored(Fields& field) override;
    void OnFrame(float) override;

    // `whenDone` is told once: when the cover is there or gone, or as soon as something else is asked for.
    void ShowFullOfScreen(Done whenDone = {}) { Fade(true, std::move(whenDone)); }
    void HideFullOfScreen(Done whenDone = {}) { Fade(false, std::move(whenDone)); }
    bool IsVisibleFullOfScreen() const { return isFullVisible; }

    void ShowPartsOfScreen();
    void HidePartsOfScreen();
    bool IsVisiblePartsOfScreen() const { return _partsOfScreen.Self->Object().IsActiveSelf(); }

private:
    struct ScreenInfo {
        void Authored(Fields& field);
        Ref<Widget> Self, Thumbnail;
    };
    void Fade(bool isVisible, Done whenDone);
    Task<> FadeTo(float target, float seconds);

    ScreenInfo _fullOfScreen, _partsOfScreen;
    float Duration_show = 0.25f, Duration_hide = 0.25f;  // s
    EPartsOfScreenIconDirectingStyle DirectingStyle = EPartsOfScreenIconDirectingStyle::Rotation;
    float DirectingSpeed = 1;  // turns in a second, clockwise

    bool isFullVisible = false;
    Done doneCallback;
    Running fade;
};
