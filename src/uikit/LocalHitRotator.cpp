#include "uikit/LocalHitRotator.h"

#include <algorithm>

static const Registered<LocalHitRotator> registered;

void LocalHitRotator::Authored(Fields& field) {
    field("startAngle", startAngle);
    field("endAngle", endAngle);
    field("hitDuration", hitDuration);
    field("hitCount", hitCount);
    field("pauseDuration", pauseDuration);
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

IdleMover::Idle LocalHitRotator::At(float seconds) const {
    const float inRound = std::fmod(seconds, hitCount * hitDuration + pauseDuration);
    if (inRound >= hitCount * hitDuration) return {.turn = startAngle};
    const float share = 2 * std::fmod(inRound, hitDuration) / hitDuration;  // 1: it hits
    const float down = std::clamp(hitCurve.At(share < 1 ? share : share - 1), 0.0f, 1.0f);
    return {.turn = startAngle + (endAngle - startAngle) * (share < 1 ? down : 1 - down)};
}
