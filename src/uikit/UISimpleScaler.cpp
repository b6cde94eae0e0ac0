#include "uikit/UISimpleScaler.h"

static const Registered<UISimpleScaler> registeredUISimpleScaler;

void UISimpleScaler::Authored(Fields& field) {
    field("_scaleCurve", scaleCurve, Required);
    field("_minScale", minScale);
    field("_maxScale", maxScale);
    field("_scalingDuration", scalingDuration, ARound);
    field("_intervalMin", intervalMin, AWhile);
    field("_intervalMax", intervalMax, AWhile);
    field("useUnscaledTime", useUnscaledTime);
}

void UISimpleScaler::OnEnable() {
    began = 0;
    DrawInterval();
    IdleMover::OnEnable();
}

void UISimpleScaler::OnFrame(float seconds) {
    IdleMover::OnFrame(seconds);
    if (Passed() < began + scalingDuration + interval) return;
    began += scalingDuration + interval;
    DrawInterval();
}

void UISimpleScaler::DrawInterval() {
    interval = intervalMin > 0 && intervalMax > 0 ? chance.Between(intervalMin, intervalMax) : 0;
}

IdleMover::Idle UISimpleScaler::At(float seconds) const {
    const float share = std::min((seconds - began) / scalingDuration, 1.0f);
    return {.size = std::lerp(minScale, maxScale, scaleCurve.At(share))};
}
