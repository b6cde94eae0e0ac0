#pragma once
#include "engine/ObjectPool.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// A short text that rises and fades.
class FloatingTextItem final : public Component {
public:
    void Authored(Fields& field) override;

    // `place` is in units of the canvas. In the end it goes back to its pool.
    void Show(Vector2 place, const std::string& message, float duration, PixelColour colour, ObjectPool& pool);

private:
    Task<> RiseAndFade(float duration, ObjectPool& pool);

    Ref<Widget> canvasGroup;
    Ref<Label> textDamage;
    float moveDistance = 80;
};
