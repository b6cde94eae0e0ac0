#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// A short text that rises and fades.
class FloatingTextItem final : public Component {
public:
    void Authored(Fields& field) override;

    // `place` is in units of the canvas. It switches itself off in the end.
    void Show(Vector2 place, const std::string& message, float duration, PixelColour colour);

private:
    Task<> RiseAndFade(float duration);

    Ref<Widget> canvasGroup;
    Ref<Label> textDamage;
    float moveDistance = 80;
};
