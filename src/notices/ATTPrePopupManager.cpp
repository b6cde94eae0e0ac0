/*
 * Lets one notice stand at a time, with a flag that is set before Show and cleared by the answer;
 * yes and no count alike.
 */
#include "notices/ATTPrePopupManager.h"

#include "engine/Device.h"
#include "notices/ATTPrePopupView.h"
#include "services/ResourceService.h"

void ATTPrePopupManager::ShowPopup(std::function<void()> onHideCallback) {
    const auto goOn = [&](const std::string& why) {
        scene.log.Info("[ATTPrePopupManager] " + why);
        onHideCallback();
    };
    if (isVisible) return goOn("Already visible, skipping");
    auto* view = scene.services.Get<ResourceService>().Get<ATTPrePopupView>("ATTPrePopup/ATTPrePopupView");
    if (!view) return goOn("CreateView failed");
    isVisible = true;
    view->Show(Device::This().language, [this, onHideCallback](bool) {
        // Cleared first, so the callback may call ShowPopup again.
        isVisible = false;
        onHideCallback();
    });
}
