/*
 * Shows one short text that rises by moveDistance while it fades, then gives its object back to
 * the pool. Show resets the place and opacity that the last use left behind.
 */
#include "screens/FloatingTextItem.h"

#include "engine/Animate.h"
#include "engine/Fields.h"
#include "uikit/ColourText.h"

static const Registered<FloatingTextItem> registeredFloatingTextItem;

void FloatingTextItem::Authored(Fields& field) {
    field("canvasGroup", canvasGroup, Required);
    field("textDamage", textDamage, Required);
    field("moveDistance", moveDistance);
}

void FloatingTextItem::Show(Vector2 place, const std::string& message, float duration, PixelColour colour,
                            ObjectPool& pool) {
    // Half the size is taken off so that `place` becomes the middle of the text.
    canvasGroup->pos = place - canvasGroup->size * 0.5f;
    canvasGroup->opacity = 1;
    textDamage->colour = ColourText(colour);
    textDamage->Show(message);
    // An inactive object goes straight back to the pool, without any motion.
    if (!Object().IsActive()) return pool.Return(Object());
    Run(RiseAndFade(duration, pool));
}

Task<> FloatingTextItem::RiseAndFade(float duration, ObjectPool& pool) {
    const float start = canvasGroup->pos.y;
    co_await All(Animate(duration, OutCubic, Clock::Game,
                         [&](float share) { canvasGroup->pos.y = start + moveDistance * share; }),
                 Animate(duration, Linear, Clock::Game, [&](float share) { canvasGroup->opacity = 1 - share; }));
    pool.Return(Object());
}
