#include "shop/FadingView.h"

#include "engine/Animate.h"

static const Registered<UpgradeView> registeredUpgrade;
static const Registered<CraftProgressView> registeredCraftProgress;
static const Registered<CashCounterProgressView> registeredCashCounterProgress;
static const Registered<DisplayStandCapacityView> registeredCapacity;

void FadeConfig::Authored(Fields& field) {
    field("fadeInDuration", fadeInDuration);
    field("fadeInDelay", fadeInDelay);
    field("fadeOutDuration", fadeOutDuration);
    field("fadeOutDelay", fadeOutDelay);
}

void FadingView::Authored(Fields& field) {
    field("canvasGroup", canvasGroup, Required);
    fade.Authored(field);
}

// Fading ends here, and nobody begins it anew.
void FadingView::OnDisable() {
    if (canvasGroup && target) canvasGroup->opacity = *target;
}

void FadingView::Fade(float opacity, float seconds, float delay) {
    fading.Stop();
    target = opacity;
    SetInteractable(opacity > 0);
    if (Object().IsActive()) {
        fading = Run(FadeTo(opacity, seconds, delay));
    } else {
        canvasGroup->opacity = opacity;
    }
}

Task<> FadingView::FadeTo(float opacity, float seconds, float delay) {
    co_await Seconds(delay);
    const float start = canvasGroup->opacity;
    co_await Animate(seconds, Linear, Clock::Game,
                     [&](float share) { canvasGroup->opacity = start + (opacity - start) * share; });
}

void UpgradeView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("upgradeButton", upgradeButton, Required);
}

void ProgressView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("progressFill", progressFill, Required);
}

void DisplayStandCapacityView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("capacityFill", capacityFill, Required);
    field("capacityText", capacityText, Required);
    field("fillDuration", fillDuration);
}

void DisplayStandCapacityView::Show(int current, int max) {
    capacityText->Show(std::to_string(current) + "/" + std::to_string(max));
    filling.Stop();
    filling = Run(Fill(max > 0 ? static_cast<float>(current) / max : 0));
}

Task<> DisplayStandCapacityView::Fill(float ratio) {
    const float start = capacityFill->share;
    co_await Animate(fillDuration, OutQuad, Clock::Game,
                     [&](float share) { capacityFill->share = start + (ratio - start) * share; });
}
