/*
 * Shows the cart's load as a text, a colour and a bar, and passes on clicks of its button.
 */
#include "mine/OreContainerView.h"

#include "engine/ui/CodeTexts.h"

static const Registered<OreContainerView> registeredOreContainerView;

void OreContainerView::Authored(Fields& field) {
    field("capacityStatus", capacityStatus, Required);
    field("partGauge", partGauge, Required);
    field("transferButton", transferButton, Required);
}

void OreContainerView::ShowLoad(int count, int capacity, bool isInstant) {
    capacityStatus->Object().SetActive(true);
    // Full is red and says so in words. Below that, orange starts at 60 percent: with a capacity
    // of 10, 6 is orange and 5 is blue.
    if (count >= capacity) {
        partGauge->SetTextKey("UI_TEXT_MAX"_text, {});
        partGauge->SetRed();
    } else {
        partGauge->SetText(std::to_string(count) + "/" + std::to_string(capacity));
        if (static_cast<float>(count) >= 0.6f * static_cast<float>(capacity))
            partGauge->SetOrange();
        else
            partGauge->SetBlue();
    }
    partGauge->SetRaio(static_cast<float>(count) / static_cast<float>(capacity), isInstant ? 0 : 0.1f);
}
