#pragma once
#include "engine/ui/Widget.h"

// Darkens the whole screen but for a hole around one widget. Fingers reach what lies below only through that hole, or
// not at all. The hole follows its widget, also one that stands in the world. While that can't be pressed, because it
// is hidden or something covers it, there is no dark either: nobody shall be locked in for a button that is not there.
// Without a widget, all is dark.
class DimOverlayView final : public Component {
public:
    void Authored(Fields& field) override;
    void OnLateFrame(float) override { Cut(); }

    // Also while it is dark already: then the hole moves. `target` can be nullptr.
    void Show(Widget* target, float fadeDuration, bool allowClickThrough);
    void Hide(float fadeDuration);

    // The widget's rectangle in units of the canvas; nothing while it can't be pressed.
    std::optional<Rect> TargetPlace() const;

    // As authored, until somebody wants it otherwise.
    std::string dimColor;
    Vector2 cutoutPadding{20, 20};  // units of the canvas

private:
    bool IsCovered(Vector2 middle) const;
    void Cut();
    Task<> FadeTo(float opacity, float duration);

    Ref<Widget> cutoutTarget;
    bool hasHole = false;
    bool isHiding = false;
    bool allowCutoutClickThrough = true;
    float fadedIn = 0;
    Running fade;
};
