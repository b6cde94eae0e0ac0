/*
 * Shows the update notice unless it is up, turns its yes or no into an EResult, and checks a
 * device id against one remote setting.
 */
#include "notices/AppUpdateNotifyManager.h"

#include "install/DataBase.h"
#include "notices/AppUpdateNotifyPopupView.h"
#include "services/ResourceService.h"

void AppUpdateNotifyManager::ShowPopup(bool mvfOn, Callback onHideCallback) {
    if (isVisible) return onHideCallback(EResult::AlreadyShowing);
    auto* view =
        scene.services.Get<ResourceService>().Get<AppUpdateNotifyPopupView>("AppUpdateNotify/AppUpdateNotifyPopupView");
    if (!view) return onHideCallback(EResult::FailedToShow);
    isVisible = true;
    view->Show(mvfOn ? "FORCED" : "UPDATE", mvfOn, [this, mvfOn, onHideCallback](bool isYes) {
        // A forced notice stays up after a press, so it goes on counting as visible, and a further
        // ShowPopup gets AlreadyShowing.
        isVisible = mvfOn;
        onHideCallback(isYes ? EResult::Update : EResult::NotNow);
    });
}

bool AppUpdateNotifyManager::IsIBID(const std::string& deviceId) const {
    const std::string spared = scene.services.Get<DataBase>().RemoteConfigAsString("IB_ID");
    scene.log.Info("[Korvath.AppUpdateNotifyManager.IsIBID] ignoreBundleId: " + spared + ", bundleId: " + deviceId);
    // An empty setting spares no device.
    return !spared.empty() && spared == deviceId;
}
