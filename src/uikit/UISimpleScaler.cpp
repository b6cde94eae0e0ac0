#include "engine/Ease.h"
#include "engine/Random.h"
#include "uikit/IdleMover.h"

// Grows and shrinks along a curve, again and again, or with pauses that nobody can foresee.
class UISimpleScaler final : public IdleMover {
public:
    void Authored(Fields& field) override;
    void OnEnable() override;
    void OnFrame(float seconds) override;

private:
    Idle At(float seconds) const override;
    void DrawInterval();

    Curve scaleCurve;  // 0 is the smallest, 1 the largest
    float minScale = 0;
    float maxScale = 1;
    float scalingDuration = 1;  // s
    float intervalMin = 0;      // s, between one pulse and the next
    float intervalMax = 0;

    float began = 0;  // when the current pulse did
    float interval = 0;
    Random chance;  // its own, because the game's luck must not depend on what one looks at
};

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
