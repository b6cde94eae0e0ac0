/*
 * Works out the angle of a hammer from the time alone, in rounds of hitCount hits and a pause.
 * OnFrame compares the number of finished hits before and after the base class has run, and lets
 * hitFlash flash when it has grown.
 */
#include <algorithm>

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
    // Must be read before the base class moves the time on. A long frame that ends several hits
    // flashes once.
    const int before = HitsUntil(Passed());
    IdleMover::OnFrame(seconds);
    if (hitFlash && HitsUntil(Passed()) > before) hitFlash->Flash();
}

int LocalHitRotator::HitsUntil(float seconds) const {
    const float round = hitCount * hitDuration + pauseDuration;
    const float rounds = std::floor(seconds / round);
    // A default round is 3 * 0.2 + 1.5 = 2.1 s. At 2.55 s one round is over and 0.45 s make 2
    // hits, so 3 + 2 = 5; in the pause std::min holds the hits at 3.
    const int hits = static_cast<int>((seconds - rounds * round) / hitDuration);
    return static_cast<int>(rounds) * hitCount + std::min(hits, hitCount);
}

float LocalHitRotator::AngleAt(float share) const {
    const bool isBack = share > 0.5f;
    // There in the first half, back in the second: with the defaults, shares 0.25 and 0.75 both
    // give 10 degrees.
    const float way = std::clamp(hitCurve.At(2 * share - (isBack ? 1 : 0)), 0.0f, 1.0f);
    return startAngle + (endAngle - startAngle) * (isBack ? 1 - way : way);
}

IdleMover::Idle LocalHitRotator::At(float seconds) const {
    const float inRound = std::fmod(seconds, hitCount * hitDuration + pauseDuration);
    const float resting = inRound - hitCount * hitDuration;
    if (resting < 0) return {.turn = AngleAt(std::fmod(inRound, hitDuration) / hitDuration)};
    // A curve that ends below 1 leaves a difference here, which glides away within
    // pauseReturnDuration; otherwise the pause stands still at startAngle.
    const float last = hitCount > 0 ? AngleAt(1) : startAngle;
    return {.turn = last + (startAngle - last) * std::min(resting / std::max(pauseReturnDuration, 0.001f), 1.0f)};
}
