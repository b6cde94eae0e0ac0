/*
 * Puts the price, the icons and the progress of a pad on its board. SetProgress only sets a goal
 * unless it is told to be instant; Tick, called in each frame by the pad, moves the bar there and
 * lets the pay icon pulse.
 */
#include "beacons/UnlockBeaconVisual.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/graphics/Visual.h"
#include "engine/ui/Board.h"

static const Registered<UnlockBeaconVisual> registeredUnlockBeaconVisual;

void UnlockBeaconVisual::Authored(Fields& field) {
    field("canvas", canvas, Required);
    field("titleText", titleText, Required);
    field("imageIcon", imageIcon, Required);
    field("imageMark", imageMark, Required);
    field("remainText", remainText, Required);
    field("payIcon", payIcon, Required);
    // At zero the bar would stand still, and a negative speed would turn round the limits of the
    // clamp in Tick.
    field("progressLerpSpeed", progressLerpSpeed, MoreThan(0));
}

void UnlockBeaconVisual::SetProgressBar(Ref<Visual> bar) { progressBar = std::move(bar); }

void UnlockBeaconVisual::SetMark(std::string_view icon) {
    imageMark->icon = icon;
    imageMark->Object().SetActive(!icon.empty());
}

void UnlockBeaconVisual::SetPayment(const UnlockPayment& payment) {
    const OreType ore = payment.GetOreType();
    payIcon->icon = ore != OreType::None                            ? "OreIcon/" + ToText(ore)
                    : payment.type == UnlockPaymentType::SpecialOre ? "Icon_SpecialOre"
                                                                    : "Icon_Gold";
    // Set first, because SetConditionState reads it to decide whether the pay icon shows.
    hasPrice = payment.amount > 0;
    SetConditionState(true);
}

void UnlockBeaconVisual::SetConditionState(bool isMet) {
    canvas->opacity = isMet ? 1 : 0.4745f;
    // Needs a Board above the canvas.
    canvas->Object().FindInParents<Board>()->worth = isMet ? BoardWorth::Price : BoardWorth::Usual;
    payIcon->Object().SetActive(isMet && hasPrice);
}

void UnlockBeaconVisual::SetProgress(float share, bool instantly) {
    targetProgress = std::clamp(share, 0.0f, 1.0f);
    if (instantly) ApplyProgress(targetProgress);
}

void UnlockBeaconVisual::Tick(float deltaTime) {
    constexpr float leap = 0.22f;  // s
    danced = isDancing ? danced + deltaTime : 0;
    // One pulse lasts 0.22 s and peaks at 1.3 after 0.11 s. Without dancing the sine is zero and
    // the scale 1.
    payIcon->Object().Need<Widget>().scale = 1 + 0.3f * std::abs(std::sin(danced / leap * std::numbers::pi_v<float>));
    if (currentProgress == targetProgress) return;
    const float step = progressLerpSpeed * deltaTime;
    // At a speed of 2, a frame of 0.05 s moves the bar by at most 0.1, and never past its goal.
    ApplyProgress(currentProgress + std::clamp(targetProgress - currentProgress, -step, step));
}

void UnlockBeaconVisual::ApplyProgress(float share) {
    currentProgress = share;
    if (progressBar) progressBar->Current().PosePart("fill", {.size = {1, 1, std::max(share, 0.001f)}});
}
