#include "uikit/LocalHitRotator.h"

#include <algorithm>

static const Registered<LocalHitRotator> registeredLocalHitRotator;

void LocalHitRotator::Authored(Fields& field) {
    field("startAngle", startAngle);
    field("endAngle", endAngle);
    field("hitDuration", hitDuration, AMoment);
    field("hitCount", hitCount, From(1));
    field("pauseDuration", pauseDuration, AMoment);
    field("pauseReturnDuration", pauseReturnDuration, AMoment);
    field("hitCurve", hitCurve);
    field("hitFlash", hitFlash);
}

void LocalHitRotator::OnFrame(float seconds) {
    const int before = HitsUntil(Passed());
    IdleMover::OnFrame(seconds);
    if (hitFlash && HitsUntil(Passed()) > before) hitFlash->Flash();
}

int LocalHitRotator::HitsUntil(float seconds) const {
    const float round = hitCount * hitDuration + pauseDuration;
    const float rounds = std::floor(seconds / round);
    const int hits = static_cast<int>((seconds - rounds * round) / hitDuration);
    return static_cast<int>(rounds) * hitCount + std::min(hits, hitCount);
}

float LocalHitRotator::AngleAt(float share) const {
    const bool isBack = share > 0.5f;
    const float way = std::clamp(hitCurve.At(2 * share - (isBack ? 1 : 0)), 0.0f, 1.0f);
    return startAngle + (endAngle - startAngle) * (isBack ? 1 - way : way);
}

IdleMover::Idle LocalHitRotator::At(float seconds) const {
    const float inRound = std::fmod(seconds, hitCount * hitDuration + pauseDuration);
    const float resting = inRound - hitCount * hitDuration;
    if (resting < 0) return {.turn = AngleAt(std::fmod(inRound, hitDuration) / hitDuration)};
    const float last = hitCount > 0 ? AngleAt(1) : startAngle;
    return {.turn = last + (startAngle - last) * std::min(resting / std::max(pauseReturnDuration, 0.001f), 1.0f)};
}
