/*
 * Sets a slider's value, at once or by a glide on game time. Either way the glide before is
 * stopped and the value is clamped, so 1.3 fills the bar and no more.
 */
#include "uikit/PartUI_Gauge.h"

#include <algorithm>

#include "engine/Animate.h"

static const Registered<PartUI_Gauge> registeredPartUI_Gauge;

void PartUI_Gauge::Authored(Fields& field) {
    field("slider", slider, Required);
    field("imgGauge", imgGauge, Required);
    field("spriteGreen", spriteGreen, Required, AFrame);
    field("spriteBlue", spriteBlue, Required, AFrame);
    field("spriteOrange", spriteOrange, Required, AFrame);
    field("spriteRed", spriteRed, Required, AFrame);
    field("textValue", textValue, Required);
}

void PartUI_Gauge::SetRatio(float value) {
    // Otherwise a glide still under way would write over the new value.
    motion.Stop();
    slider->value = std::clamp(value, 0.0f, 1.0f);
}

void PartUI_Gauge::SetRaio(float value, float duration) {
    motion.Stop();
    motion = Run(MoveTo(std::clamp(value, 0.0f, 1.0f), duration));
}

Task<> PartUI_Gauge::MoveTo(float value, float duration) {
    // Read once, as the slider moves meanwhile: from 0.2 to 0.8, OutQuad gives 0.75 at half time,
    // so 0.65.
    const float start = slider->value;
    co_await Animate(duration, OutQuad, Clock::Game,
                     [&](float share) { slider->value = start + (value - start) * share; });
}
