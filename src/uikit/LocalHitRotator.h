#pragma once
#include "uikit/HitFlash.h"
#include "uikit/IdleMover.h"

// Hammers a few times, then rests. What it hits may flash.
class LocalHitRotator final : public IdleMover {
public:
    void Authored(Fields& field) override;
    void OnFrame(float seconds) override;

private:
    Idle At(float seconds) const override;
    int HitsUntil(float seconds) const;
    float AngleAt(float share) const;  // of one hit

    float startAngle = 35;  // degrees
    float endAngle = -15;
    float hitDuration = 0.2f;  // s, down and up again
    int hitCount = 3;
    float pauseDuration = 1.5f;         // s
    float pauseReturnDuration = 0.15f;  // s of it, until it is back where a hit begins
    Curve hitCurve = SmoothStep;
    Ref<HitFlash> hitFlash;
};
