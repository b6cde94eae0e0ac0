#pragma once
#include "engine/ui/Widget.h"

// Darkens the whole screen but for a hole around one widget. Fingers reach what lies below only through that hole, or
// not at all. The hole follows its widget, also one that stands in the world. While that can't be pressed, because it
// is hidden or something covers it, the dark goes, too: nobody shall be locked in for a button that is not there.
// Without a widget, all is dark.
class DimOverlayView final : public Component {
public:
    void Authored(Fields& field) override;
    void OnLateFrame(float) override { Follow(); }

    // On top of all that lies in a parent, in a screen that has none of its own.
    static DimOverlayView& CreateDynamic(SceneObject& parent);

    // `target` can be nullptr. Another one can come while it is dark.
    void Show(Widget* target, float newFadeDuration = 0.3f, bool allowClickThrough = true);
    void SetCutoutTarget(Widget* target);
    void Hide(float newFadeDuration = 0.3f);  // fingers are free at once

    // The widget's rectangle in units of the canvas; nothing while it can't be pressed.
    std::optional<Rect> TargetPlace() const;

    // How it looks from now on. All in units of the canvas.
    std::string dimColor = "focus";
    float cornerRadius = 36;
    float feather = 0;
    Vector2 cutoutPadding{20, 20};

private:
    bool IsCovered(Vector2 middle) const;
    void Follow();
    Task<> FadeTo(float opacity);

    Ref<Widget> cutoutTarget;
    bool hasHole = false;
    bool isShown = false;
    bool isDark = false;  // or on its way there
    bool allowCutoutClickThrough = true;
    float fadeDuration = 0.3f;  // s
    float fadedIn = 0;
    Running fade;
};
