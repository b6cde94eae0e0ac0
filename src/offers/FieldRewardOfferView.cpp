/*
 * Writes the value of a gift and the time that it has left into two widgets that the asset must
 * name, and colours the gauge by the share of time that remains.
 */
#include "offers/FieldRewardOfferView.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Widget.h"

static const Registered<FieldRewardOfferView> registeredFieldRewardOfferView;

void FieldRewardOfferView::Authored(Fields& field) {
    field("rewardValueText", rewardValueText, Required);
    field("timeGauge", timeGauge, Required);
}

void FieldRewardOfferView::ShowValue(const std::string& text, const std::string& colour, float scale) {
    rewardValueText->Show(text);
    rewardValueText->colour = colour;
    rewardValueText->Object().Need<Widget>().scale = scale;
}

void FieldRewardOfferView::ShowTime(float remainTime, float displayTime) {
    constexpr float little = 0.4f;
    // Without a display time the share is 0, which also avoids a division by zero and shows an
    // empty red gauge.
    const float share = displayTime > 0 ? std::clamp(remainTime / displayTime, 0.0f, 1.0f) : 0;
    timeGauge->SetRatio(share);
    // Rounded up, so 0.2 s still reads "1s" and "0s" appears only at the end. The text is built
    // only when the whole number changes.
    if ((remainSeconds = std::max(0, static_cast<int>(std::ceil(remainTime)))).IsChanged())
        timeGauge->SetText(std::to_string(remainSeconds.Confirm()) + "s");
    if (share <= 0) {
        timeGauge->SetRed();
    } else if (share <= little) {
        timeGauge->SetOrange();
    } else {
        timeGauge->SetBlue();
    }
}

void FieldRewardOfferView::SetScale(float scale) { Object().Need<Widget>().scale = scale; }
