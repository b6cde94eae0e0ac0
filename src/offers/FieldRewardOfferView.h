#pragma once
#include "kit/BufferedValue.h"
#include "uikit/PartUI_Gauge.h"

// What floats over a gift in the world: how much it is, and how long it still lies there.
class FieldRewardOfferView final : public Component {
public:
    void Authored(Fields& field) override;

    void ShowValue(const std::string& text, const std::string& colour, float scale);
    void ShowTime(float remainTime, float displayTime);
    void SetScale(float scale);

private:
    Ref<Label> rewardValueText;
    Ref<PartUI_Gauge> timeGauge;
    BufferedValue<int> remainSeconds;
};
