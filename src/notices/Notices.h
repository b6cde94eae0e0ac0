#pragma once
#include "notices/ATTPrePopupManager.h"
#include "notices/AppUpdateNotifyManager.h"
#include "notices/CustomerServiceManager.h"
#include "notices/InappReview.h"
#include "notices/SNSLinker.h"
#include "notices/UpdateNotifyHelper.h"

// All that the game asks or tells when it isn't a game.
struct Notices {
    explicit Notices(Scene& scene)
        : tracking(scene), rating(scene), updates(scene), updateHelper(scene), support(scene), pages(scene) {}

    ATTPrePopupManager tracking;
    InappReview rating;
    AppUpdateNotifyManager updates;
    UpdateNotifyHelper updateHelper;
    CustomerServiceManager support;
    SNSLinker pages;
};
