/*
 * Passes what happens in the game on to a set of adapters, one for each reporting service. Init
 * builds them once, unless the player has refused; reports held in `waiting` until then are run at
 * its end, or thrown away on refusal. Checks are made inside the deferred calls, so they see the
 * state at the time of sending. Revenue and funnel steps are also recorded here, as later reports
 * depend on them.
 */
#include "reports/AnalyticsManager.h"

#include "install/BuildSetting.h"
#include "install/RuntimeEnvironment.h"
#include "install/User.h"
#include "kit/LogClassPrinter.h"
#include "outside/IConsentService.h"
#include "reports/AppReports.h"
#include "reports/AttributionReports.h"
#include "reports/DesignReports.h"
#include "reports/LogReports.h"
#include "reports/ProductReports.h"

// `sent` is built on `file`, so `file` has to be declared before it: members are built in the
// order of their declaration.
AnalyticsManager::AnalyticsManager(Scene& scene, SmallFiles& files) : scene(scene), file(files), sent(file, "sent") {}

AnalyticsManager::~AnalyticsManager() = default;

void AnalyticsManager::Init() {
    if (std::exchange(isInited, true)) return;
    isRefused = scene.services.Get<IConsentService>().IsRefused();
    // Leaves before any adapter is built, so `app` stays unset too.
    if (isRefused) return waiting.clear();
    const auto& services = scene.services.Get<ReportServices>();
    const auto& abStatus = scene.services.Get<ABStatus>();
    auto attribution = std::make_unique<AttributionReports>(services.attribution, scene.services.Get<User>(),
                                                            scene.services.Get<SessionTimeTracker>(), sent);
    attribution->AppFirstOpen();
    auto forApp = std::make_unique<AppReports>(scene, services.app, sent);
    // `app` only points to the adapter; the list owns it from the move below on.
    app = forApp.get();
    adapters.push_back(std::move(attribution));
    adapters.push_back(std::make_unique<ProductReports>(services.product, abStatus));
    adapters.push_back(std::make_unique<DesignReports>(services.design));
    adapters.push_back(std::move(forApp));
    if (scene.services.Get<RuntimeEnvironment>().OnCheat) adapters.push_back(std::make_unique<LogReports>(scene.log));
    BeginDesignAnalytics();
    // Comes last, so that waiting reports find all adapters in place. The list is emptied before
    // the loop, so a report that adds to it can't disturb the iteration.
    for (const auto& report : std::exchange(waiting, {})) report();
}

void AnalyticsManager::InitAppAnalyticsUserProperties() {
    if (app) app->SetUserProperties();
}

static Task<> Begin(IReports* service) { co_await service->Start(); }

// It compares players who began with this version with those who began with an older one.
void AnalyticsManager::BeginDesignAnalytics() {
    IReports& design = scene.services.Get<ReportServices>().design;
    const std::string& version = scene.services.Get<RuntimeEnvironment>().version;
    // Start runs on its own, so the properties below may be set before it is done.
    scene.Run(Begin(&design));
    design.SetProperty("build", version);
    // The present version is the default, so a first run finds it equal and is NEW. Saving keeps
    // it: who began with version A and now plays B still has A stored and is OLD.
    PersistentValue<std::string> firstVersion(file, "C_V", version);
    design.SetProperty("custom_dimension_1", firstVersion.Value() == version ? "NEW" : "OLD");
    firstVersion.Save();
}

void AnalyticsManager::Refuse(const std::string& sender, const std::string& why) const {
    LogClassPrinter(scene.log, "AnalyticsV3." + sender + ".Sender").GetFuncPrinter("Send").Stop(why);
}

void AnalyticsManager::ReachedDisplayPlacement(AdFormat type, const std::string& placement) {
    WhenInited([=, this] { Tell(&EventAdapter::ReachedDisplayPlacement, type, placement); });
}

void AnalyticsManager::CallAd(AdFormat type, const std::string& placement) {
    WhenInited([=, this] { Tell(&EventAdapter::CallAd, type, placement); });
}

void AnalyticsManager::RevenuePaid(const AdRevenuePaidInfo& info) {
    WhenInited([=, this] {
        // Written as a negation so that NaN is refused as well as zero and less.
        if (!(info.revenue > 0)) return Refuse("AdEvent", "Has invalid info");
        if (!IsValidAdUnitId(info.unit)) return Refuse("AdEvent", "Invalid adUnitId");
        CountRevenue(info);  // first: some services are told how many there were
        Tell(&EventAdapter::RevenuePaid, info);
        OnAdRevenuePaid.Raise(info);
    });
}

bool AnalyticsManager::IsValidAdUnitId(const std::string& adUnitId) const {
    const auto& build = scene.services.Get<BuildSetting>();
    return adUnitId == build.INTERSTITIAL_AD_ID() || adUnitId == build.REWARDED_AD_ID() ||
           adUnitId == build.BANNER_AD_ID();
}

// Every format adds to the overall sum and count, rewarded videos also to their own. A rewarded
// video of 0.02 and then a banner of 0.01 leave totalAdRvRev at 0.02, totalIaaRev at 0.03 and
// adimpressionCount at 2.
void AnalyticsManager::CountRevenue(const AdRevenuePaidInfo& info) {
    auto& user = scene.services.Get<User>();
    UserData& data = user.Change();
    const auto revenue = static_cast<float>(info.revenue);
    if (info.format == AdFormat::RewardedVideo) {
        ++data.rvimpressionCount;
        data.totalAdRvRev += revenue;
        data.lastRvRev = revenue;
    }
    if (info.format == AdFormat::Interstitial) ++data.isimpressionCount;
    data.totalIaaRev += revenue;
    ++data.adimpressionCount;
    user.Save();
}

void AnalyticsManager::SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog) {
    WhenInited([=, this] {
        const std::string key = category + ":" + action + ":" + eventLog;
        // Each combination is told once. As this is checked on sending, the second of two equal
        // calls that both waited for Init is refused too.
        if (sent.ContainsKey(key)) return Refuse("FunnelEvent", "Already sent event. " + key);
        Tell(&EventAdapter::SendFunnel, category, action, eventLog);
        sent.Set(key, 1);
    });
}

void AnalyticsManager::SendVerbose(const std::string& eventName, AnalyticsParams params) {
    // `params` is moved into the closure, which may run long after this call has returned.
    WhenInited([=, this, params = std::move(params)] {
        if (eventName.empty()) return Refuse("VerboseEvent", "eventName is null or empty");
        Tell(&EventAdapter::SendVerbose, eventName, params);
    });
}

void AnalyticsManager::SendMeaningful(const std::string& eventName, AnalyticsParams params) {
    WhenInited([=, this, params = std::move(params)] {
        if (eventName.empty()) return Refuse("MeaningfulEvent", "eventName is null or empty");
        Tell(&EventAdapter::SendMeaningful, eventName, params);
    });
}

void AnalyticsManager::SendCustom(const std::string& eventName, AnalyticsParams params) {
    WhenInited([=, this, params = std::move(params)] { Tell(&EventAdapter::SendCustom, eventName, params); });
}

// Unlike funnel steps, stages and levels leave no mark in `sent`, so the same one can be told
// again at each new try.
void AnalyticsManager::StartStage(int stage) {
    WhenInited([=, this] { Tell(&EventAdapter::StartStage, stage); });
}
void AnalyticsManager::EndStage(int stage, bool isSuccess, int score) {
    WhenInited([=, this] { Tell(&EventAdapter::EndStage, stage, isSuccess, score); });
}
void AnalyticsManager::StartUserLevel(int level) {
    WhenInited([=, this] { Tell(&EventAdapter::StartUserLevel, level); });
}
void AnalyticsManager::EndUserLevel(int level, bool isSuccess) {
    WhenInited([=, this] { Tell(&EventAdapter::EndUserLevel, level, isSuccess); });
}
