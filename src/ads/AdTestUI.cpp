/*
 * Runs a screen on which ads can be tried by hand. OnCreate links its buttons to handlers by name,
 * the handlers ask AdManager, and every attempt and outcome is added to a log label. Requests that
 * take time run as coroutines and log their answer when it arrives.
 */
#include "ads/AdTestUI.h"

#include "ads/AdManager.h"
#include "engine/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"

static const Registered<AdTestUI> registeredAdTestUI;

void AdTestUI::Authored(Fields& field) { field("_log", _log, Required); }

void AdTestUI::Create(Scene& scene) {
    SceneObject& screens = scene.services.Get<Ui>().Root();
    if (!screens.FindFirst<AdTestUI>()) scene.services.Get<ScreenTemplates>().Create("AdTestUI", screens);
}

void AdTestUI::OnCreate() {
    // The names must match those of the button objects in the screen; a button with another name
    // isn't connected here.
    const std::pair<const char*, void (AdTestUI::*)()> handlers[] = {
        {"OnShowBanner", &AdTestUI::OnShowBanner},
        {"OnHideBanner", &AdTestUI::OnHideBanner},
        {"OnShowInterstitial", &AdTestUI::OnShowInterstitial},
        {"OnShowRewardVideo", &AdTestUI::OnShowRewardVideo},
        {"OnClearLog", &AdTestUI::OnClearLog},
        {"OnClose", &AdTestUI::OnClose},
    };
    // The handler is copied into each callback, because the table is gone once OnCreate returns.
    // The subscriptions are kept in the component, whose address the callbacks hold.
    for (Button* button : Object().FindInChildren<Button>())
        for (const auto& [name, handler] : handlers)
            if (button->Object().name == name)
                events.push_back(button->clicked.Subscribe([this, handler = handler] { (this->*handler)(); }));
    events.push_back(Service<AdManager>().OnRevenuePaid.Subscribe(
        [this](const AdInfo& ad) { AppendLog(ToText(ad.format) + " paid $" + TextValue(ad.revenue).Write("0.000")); }));
}

// The line break comes first, so after OnClearLog the log starts with an empty line.
void AdTestUI::AppendLog(const std::string& line) { _log->Show(_log->Text() + "\n" + line); }

// Logs the attempt in any case, then at most one reason against it: while ads are disabled,
// readiness isn't mentioned.
bool AdTestUI::IsPossible(const std::string& name, bool isReady) {
    AppendLog("AdManager.Show" + name);
    const bool isEnabled = Service<AdManager>().Enable;
    if (!isEnabled) AppendLog("AdManager is disabled");
    if (isEnabled && !isReady) AppendLog(name + " is not ready");
    return isEnabled && isReady;
}

void AdTestUI::OnShowBanner() {
    // A banner has no readiness to ask for, so only Enable decides.
    if (IsPossible("Banner", true)) Service<AdManager>().ShowBanner();
}

void AdTestUI::OnHideBanner() {
    AppendLog("AdManager.HideBanner");
    Service<AdManager>().HideBanner();
}

void AdTestUI::OnShowInterstitial() {
    if (IsPossible("Interstitial", Service<AdManager>().IsInterstitialReady())) Run(ShowInterstitial());
}

Task<> AdTestUI::ShowInterstitial() {
    // Takes the direct way, so the pacing can't refuse it.
    const bool isShown = co_await Service<AdManager>().ShowInterstitial("", true);
    AppendLog("AdManager.ShowInterstitial.onComplete : " + std::string(isShown ? "True" : "False"));
}

void AdTestUI::OnShowRewardVideo() {
    if (IsPossible("RewardedVideo", Service<AdManager>().IsRewardedAdReady())) Run(ShowRewardVideo());
}

Task<> AdTestUI::ShowRewardVideo() {
    // Can still bring FAIL after IsPossible has agreed, since AdManager also refuses while
    // IsDisableAds is set, which isn't checked here.
    const AdCode code = co_await Service<AdManager>().ShowRewardedVideo("", true, 5);
    AppendLog("AdManager.ShowRewardedVideo.onComplete : " + ToText(code));
}
