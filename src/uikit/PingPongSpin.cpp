#include "engine/MathUtil.h"
#include "uikit/IdleMover.h"

// Hops, and turns half round on the way up.
class PingPongSpin final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    float moveAmp = 0.3f;     // how high
    float moveSpeed = 1.5f;   // ways up in a second
    float minScale = 0.9f;    // at the top
    float maxScale = 1.1f;    // at the bottom
    float upRotStart = 0.5f;  // share of the way up after which it turns
};

static const Registered<PingPongSpin> registeredPingPongSpin;

void PingPongSpin::Authored(Fields& field) {
    field("moveAmp", moveAmp);
    field("moveSpeed", moveSpeed);
    field("minScale", minScale);
    field("maxScale", maxScale);
    field("upRotStart", upRotStart);
}

IdleMover::Idle PingPongSpin::At(float seconds) const {
    const float ways = seconds * std::max(moveSpeed, 0.01f);
    const float height = ToAndFro(ways, 1);
    const float start = std::clamp(upRotStart, 0.0f, 0.99f);
    const float turned = MathUtil::Calc_Percent_Between_A_and_B(start, 1, std::fmod(ways, 2.0f));
    return {.shift = {0, moveAmp * height, 0},
            .size = maxScale + (minScale - maxScale) * height,
            .turn = 180 * (std::floor(ways / 2) + InOutSine(turned))};
}
