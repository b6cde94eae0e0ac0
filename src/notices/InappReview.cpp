#include "notices/InappReview.h"

#include "notices/AppUpdateNotifyPopupView.h"
#include "reports/AnalyticsManager.h"
#include "services/ResourceService.h"

void InappReview::Show(std::function<void(bool isYes)> onHideCallback) {
    scene.services.Get<AnalyticsManager>().SendVerbose("prompt_ratings");
    if (auto* view = scene.services.Get<ResourceService>().Get<AppUpdateNotifyPopupView>("InappReview/InappReviewView"))
        view->Show("RATING", false, std::move(onHideCallback));
}
