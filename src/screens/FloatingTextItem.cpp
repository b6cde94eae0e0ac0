#include "screens/FloatingTextItem.h"

#include <cstdio>

#include "engine/Animate.h"
#include "engine/Fields.h"

static const Registered<FloatingTextItem> registered;

void FloatingTextItem::Authored(Fields& field) {
    field("canvasGroup", canvasGroup, Required);
    field("textDamage", textDamage, Required);
    field("moveDistance", moveDistance);
}

void FloatingTextItem::Show(Vector2 place, const std::string& message, float duration, PixelColour colour) {
    canvasGroup->pos = place - canvasGroup->size * 0.5f;
    canvasGroup->opacity = 1;
    char written[10];
    std::snprintf(written, sizeof written, "#%02X%02X%02X%02X", colour.red, colour.green, colour.blue, colour.alpha);
    textDamage->colour = written;
    textDamage->Show(message);
    Object().SetActive(false);  // ends the flight before
    Object().SetActive(true);
    if (Object().IsActive()) Run(RiseAndFade(duration));
}

Task<> FloatingTextItem::RiseAndFade(float duration) {
    const float start = canvasGroup->pos.y;
    co_await All(Animate(duration, OutCubic, Clock::Game,
                         [&](float share) { canvasGroup->pos.y = start + moveDistance * share; }),
                 Animate(duration, Linear, Clock::Game, [&](float share) { canvasGroup->opacity = 1 - share; }));
    Object().SetActive(false);
}
