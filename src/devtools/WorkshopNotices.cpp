#include "devtools/Workshop.h"
#include "engine/AtExit.h"
#include "engine/Device.h"
#include "engine/Format.h"
#include "notices/Notices.h"
#include "outside/IConsentService.h"
#include "uikit/SimpleLoading.h"

// Notices answer by a call; whoever waits for it finds the words here.
using Heard = std::shared_ptr<std::string>;

static Task<std::string> WhatIsHeard(Heard heard) {
    co_await Until([heard] { return !heard->empty(); });
    co_return *heard;
}

static Task<std::string> AskForConsent(IConsentService& consent) {
    const std::string error = co_await consent.ShowForm();
    co_return error.empty() ? "The answer is kept." : error;
}

static Task<std::string> Wait(SimpleLoading& loading) {
    const AtExit hide([&] {
        loading.HidePartsOfScreen();
        loading.HideFullOfScreen();
    });
    loading.ShowPartsOfScreen();
    co_await Seconds(2, Clock::Real);
    loading.ShowFullOfScreen();
    co_await Seconds(2, Clock::Real);
    co_return "It has gone.";
}

void Workshop::AddNotices() {
    auto& notices = Service<Notices>();
    const auto ask = [this](const char* does, auto show) {
        Does(does, [show](const std::string& value) {
            const auto heard = std::make_shared<std::string>();
            show(value, heard);
            return WhatIsHeard(heard);
        });
    };
    ask("ATTPrePopupManager.ShowPopup", [&](auto&, const Heard& heard) {
        notices.tracking.ShowPopup([heard] { *heard = "The player has gone on."; });
    });
    Does("InappReview.Show", [&](auto&) {
        notices.rating.Show();
        return "It is reported, unless you refused.";
    });
    ask("AppUpdateNotifyManager.ShowPopup", [&](const std::string& isNeeded, const Heard& heard) {
        notices.updates.ShowPopup(isNeeded == "1", [heard](AppUpdateNotifyManager::EResult result) {
            static constexpr const char* words[] = {"Update.", "Not now.", "It can't be shown.",
                                                    "One is there already."};
            *heard = words[static_cast<int>(result)];
        });
    });
    ask("UpdateNotifyHelper.ShowPopup", [&](auto&, const Heard& heard) {
        notices.updateHelper.ShowPopup([heard](UpdateNotifyHelper::EResult result) {
            *heard = result == UpdateNotifyHelper::EResult::Update ? "Update." : "Not now.";
        });
    });
    Does("IConsentService.Ask", [this](auto&) { return AskForConsent(Service<IConsentService>()); });
    Does("SimpleLoading.Show", [this](auto&) {
        panel->Hide();  // it would cover it
        return Wait(Service<SimpleLoading>());
    });
    Tells("AppUpdateNotifyManager.IsIBID",
          [&](auto&) { return notices.updates.IsIBID(Device::This().id) ? "yes" : "no"; });
    Does("CustomerServiceManager.TryOpenAppleRefundHelpPopup",
         [&](auto&) { return notices.support.TryOpenAppleRefundHelpPopup() ? "" : "Not on this machine."; });
    Does("CustomerServiceManager.SendEmail", [&](const std::string& wanted) {
        if (const auto type = FromText<ECustomerServiceMessageType>(wanted)) notices.support.SendEmail(*type);
        return "";
    });
    Does("SNSLinker.TryOpenSNS", [&](const std::string& wanted) {
        const auto type = FromText<ESNSType>(wanted);
        if (!type || !notices.pages.TryOpenSNS(*type)) return std::string("There is no such page.");
        if (!notices.pages.Enabled()) return std::string("It is open. Players don't get there: SNS_A_ON is not 1.");
        return Format("It is open. A visit earns {0}.", {notices.pages.GetRewardAmount(*type)});
    });
    Does("SlackLogger.Send", [this](auto&) {
        Object().scene.log("Provoked in the workshop: nothing is wrong.");
        return "The log has it, and whoever listens to it.";
    });
}
