/*
 * Shows a logo and then a loading bar, and begins the game behind them. OnStart notes the bar's
 * authored width, which SetGauge later overwrites, and runs Show, which takes ShowLogo and Load in
 * turn and finally destroys the object. Load waits for App, calls beginGame, gives an ad the rest
 * of the time to arrive, and then runs the bar to its end.
 */
#include "launch/Loader.h"

#include "ads/AdTestUI.h"
#include "ads/AppOpenAdManager.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/Widget.h"
#include "install/AppLanguage.h"
#include "install/BuildSetting.h"
#include "install/PerformanceTrace.h"
#include "install/RuntimeEnvironment.h"
#include "install/User.h"
#include "kit/CollectionExtensions.h"
#include "launch/App.h"
#include "reports/AnalyticsManager.h"

static const Registered<Loader> registeredLoader;

static constexpr float logoTime = 1, fadeTime = 1;  // s
static constexpr float loadingTime = 5;             // s, for which the bar fills if anything is late
static constexpr float smallestGauge = 15;          // units; its round ends need them
static constexpr float haste = 5;                   // times as fast, once nobody waits for anything any more

void Loader::Authored(Fields& field) {
    field("_loadingGauge", _loadingGauge, Required);
    field("_bar", _bar, Required);
    field("_loadingMessage", _loadingMessage, Required);
    // The three lists aren't Required: ShowMessage hides the message if the chosen one is empty.
    field("_loadingMessageSprites", _loadingMessageSprites, AnIcon);
    field("_loadingMessageSprites_kr", _loadingMessageSprites_kr, AnIcon);
    field("_loadingMessageSprites_jp", _loadingMessageSprites_jp, AnIcon);
    field("_logoKorvathOnly", _logoKorvathOnly, Required);
    field("_logoWithParnter", _logoWithParnter, Required);
}

void Loader::LogoInfo::Authored(Fields& field) {
    field("_animator", _animator, Required);
    field("_mainLogo", _mainLogo, Required);
}

void Loader::LogoKorvathOnly::Authored(Fields& field) {
    field("_canvasGroup", _canvasGroup, Required);
    field("_korvath", _korvath, Required);
}

void Loader::LogoWithPartner::Authored(Fields& field) {
    field("_canvasGroup", _canvasGroup, Required);
    field("_korvath", _korvath, Required);
    field("_partner", _partner, Required);
}

// Before the first picture: or else the logo would stand there for one frame before it drops in.
void Loader::OnStart() {
    fullGauge = _loadingGauge->size.x;
    Run(Show());
}

// Three fingers, for developers.
void Loader::OnFrame(float) {
    if (Service<RuntimeEnvironment>().OnCheat && Service<Fingers>().All().size() > 2) AdTestUI::Create(Object().scene);
}

// Such a version should never have come to a player.
void Loader::OnDestroy() {
    const auto& environment = Service<RuntimeEnvironment>();
    const std::string& version = environment.version;
    // "1.4.0" gives 0 and isn't reported, "1.4.2" gives 2 and is. Without a dot, rfind returns
    // npos, npos + 1 wraps to 0, and the whole text is read.
    if (!environment.OnCheat && IntValue(version.substr(version.rfind('.') + 1), -1) != 0)
        Service<AnalyticsManager>().SendVerbose("last_promo_fail", {{"version", version}});
}

Task<> Loader::Show() {
    const Log& log = Object().scene.log;
    auto& traces = Service<PerformanceTrace>();
    traces.StartTrace("KV_Loader");
    log.Info("[Korvath.Loader.Start] Begin");
    co_await ShowLogo();
    co_await Load();
    OnLoadComplete.Raise();
    // Stopped before the ad, so that the trace covers only the logo and the loading.
    traces.StopTrace("KV_Loader");
    if (IsAppOpenAdWanted()) Service<AppOpenAdManager>().ShowAdIfAvailable();
    log.Info("[Korvath.Loader.Start] End");
    // Must stay last: this task belongs to the component and uses it up to here.
    Object().Destroy();
}

Task<> Loader::ShowLogo() {
    const std::string& partner = Service<BuildSetting>()._partnerLogo;
    const bool isAlone = partner.empty();
    // Only the group that is shown gets faded below; the other is switched off as a whole.
    Widget& group = isAlone ? *_logoKorvathOnly._canvasGroup : *_logoWithParnter._canvasGroup;
    _logoKorvathOnly._canvasGroup->Object().SetActive(isAlone);
    _logoWithParnter._canvasGroup->Object().SetActive(!isAlone);
    if (isAlone) {
        _logoKorvathOnly._korvath._animator->Play("Logo");
    } else {
        _logoWithParnter._partner._mainLogo->icon = partner;
        _logoWithParnter._korvath._animator->Play("Logo");
        _logoWithParnter._partner._animator->Play("Logo");
    }
    co_await Seconds(logoTime, Clock::Real);
    while (group.opacity > 0) group.opacity -= (co_await NextFrame()).realSeconds / fadeTime;
    // The last step mostly goes too far: with 0.01 left, a frame of 1/60 s ends near -0.007.
    group.opacity = 0;
    isDoneLogoAnim = true;
}

void Loader::ShowMessage() {
    const SystemLanguage language = Service<AppLanguage>().Language();
    // Languages other than Japanese and Korean share the default list.
    const auto& messages = language == SystemLanguage::Japanese ? _loadingMessageSprites_jp
                           : language == SystemLanguage::Korean ? _loadingMessageSprites_kr
                                                                : _loadingMessageSprites;
    // By the clock, because the game's luck must not depend on a splash.
    _loadingMessage->Object().SetActive(!messages.empty());
    // The quotient grows by one for every 10,000,000 units of utc; with three messages, a quotient
    // of 7 picks index 1. The test for an empty list also keeps the remainder from dividing by
    // zero.
    if (!messages.empty()) _loadingMessage->icon = messages[Time().utc / 10'000'000 % std::ssize(messages)];
}

// Only for players who have come far, or who want it.
bool Loader::IsAppOpenAdWanted() const {
    const UserData& player = Service<User>().Data();
    // A player at stage 1 gets the ad only with isOnOpenAppAds. The remote value "0" turns it off
    // for everyone, and any other value leaves it on.
    return (player.stage > 1 || player.isOnOpenAppAds) && Service<DataBase>().RemoteConfigAsString("AOA_ENABLE") != "0";
}

void Loader::SetGauge(float share) {
    // With a full width of 300, a share of 0.5 gives 15 + 285 * 0.5 = 157.5. The clamp is needed
    // because Load may count past its end and ask for more than 1.
    _loadingGauge->size.x = smallestGauge + (fullGauge - smallestGauge) * std::clamp(share, 0.0f, 1.0f);
}

Task<> Loader::Load() {
    float left = loadingTime;
    // All loops below share this countdown: with 2 of 5 s left, the bar stands at 0.6. If App
    // takes longer than 5 s, left turns negative and the bar waits, full.
    const auto fill = [&](float seconds) {
        left -= seconds;
        SetGauge(1 - left / loadingTime);
    };
    ShowMessage();
    SetGauge(0);
    _bar->Object().SetActive(true);
    while (!Service<App>().IsInitialized()) fill((co_await NextFrame()).realSeconds);
    beginGame();
    const bool waitsForAd = IsAppOpenAdWanted();
    // The ad gets only what is left of the 5 s, and nothing after a slow start. Once it is there,
    // or if none is wanted, the last loop hurries: 2 s left pass in 0.4 s.
    while (waitsForAd && !Service<AppOpenAdManager>().IsAdAvailable() && left > 0)
        fill((co_await NextFrame()).realSeconds);
    while (left > 0) fill(haste * (co_await NextFrame()).realSeconds);
    co_await NextFrame();  // so that its end is seen
}
