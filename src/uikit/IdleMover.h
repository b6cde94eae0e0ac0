#pragma once
#include "engine/Fields.h"

class Widget;

// Lets an icon, a hand or a marker move a little for as long as it is on, so that one notices it. It moves what it
// stands beside: a widget, or else a thing in the world. Switched off, that is as it was.
class IdleMover : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame(float seconds) override;

protected:
    // How it differs from its place.
    struct Idle {
        Vector3 shift = {};  // units of the screen, or metres
        float size = 1;
        float turn = 0;  // degrees: on a screen to the left, in the world about the vertical
        float opacity = 1;
    };
    virtual Idle At(float seconds) const = 0;
    bool useUnscaledTime = false;            // also moves while the game stands still
    float Passed() const { return passed; }  // s since it was switched on

    // There and back for ever, softly: 0 at first, 1 after a duration, 0 after two.
    static float ToAndFro(float seconds, float duration);

private:
    void Show(const Idle& idle);

    Widget* widget = nullptr;
    Vector3 restPlace;
    Vector3 restTurn;
    Vector3 restSize;
    float restOpacity = 1;
    Idle shown;
    float passed = 0;
};
