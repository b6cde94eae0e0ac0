/*
 * Translates the game's reports into events of one service. Ads go out under a name for their
 * format, and a format without a name is dropped, except that its revenue may still be tracked.
 * Verbose and meaningful events and the display of rewarded ads pass through SendWithGroup, which
 * adds the test group; the others go to the service directly.
 */
#include "reports/ProductReports.h"

// Empty: this service doesn't want to know of such ads.
static std::string NameOf(AdFormat type) {
    if (type == AdFormat::Interstitial) return "ad_is";
    return type == AdFormat::RewardedVideo ? "ad_rv" : "";
}

// Only the rewarded ad carries the test group; an interstitial goes without it.
void ProductReports::ReachedDisplayPlacement(AdFormat type, const std::string& placement) {
    const AnalyticsParams params = {{"action", "show"}, {"placement", placement}};
    if (type == AdFormat::RewardedVideo)
        SendWithGroup(NameOf(type), params);
    else if (type == AdFormat::Interstitial)
        service.Send(NameOf(type), params.InOrder());
}

void ProductReports::CallAd(AdFormat type, const std::string& placement) {
    if (const std::string name = NameOf(type); !name.empty())
        service.Send(name, {{"action", "call"}, {"placement", placement}});
}

void ProductReports::RevenuePaid(const AdRevenuePaidInfo& info) {
    // Has to come first, because ad_tracking below is sent even for formats that have no name. One
    // with a name is sent twice, so whoever adds up revenue must take only one of the two events.
    if (info.format == AdFormat::AppOpen) return;
    service.Send("ad_tracking", {{"ad_type", ToText(info.format)},
                                 {"network_name", info.network},
                                 {"unit_id", info.unit},
                                 {"placement", info.placement},
                                 {"revenue", info.revenue}});
    if (const std::string name = NameOf(info.format); !name.empty())
        service.Send(name, {{"action", "revenue"},
                            {"unit_id", info.unit},
                            {"placement", info.placement},
                            {"network_name", info.network},
                            {"network_placement", info.networkPlacement},
                            {"revenue", info.revenue}});
}

void ProductReports::SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog) {
    // The action goes last: "shop", "open" and "first" give "shop_first_open".
    service.Send(category + "_" + eventLog + "_" + action);
}

void ProductReports::SendVerbose(const std::string& eventName, const AnalyticsParams& params) {
    // A copy, since the caller's parameters are const. The configuration goes along even when the
    // status is "off".
    AnalyticsParams all = params;
    all.Add("ab_status", abStatus.IsOnABTest() ? "on" : "off");
    all.Add("ab_config", abStatus.ABTestConfig);
    SendWithGroup(eventName, std::move(all));
}

void ProductReports::SendMeaningful(const std::string& eventName, const AnalyticsParams& params) {
    SendWithGroup(eventName, params);
}

void ProductReports::SendWithGroup(const std::string& eventName, AnalyticsParams params) {
    // Without a group the parameters stay as they came, rather than naming an empty one.
    if (!abStatus.testGroup.empty()) params.Replace("testGroup", abStatus.testGroup);
    service.Send(eventName, params.InOrder());
}

void ProductReports::StartStage(int stage) {
    service.Send("progression", {{"type", "started"}, {"environment", "stage"}, {"stage", stage}});
}

// Shares its event name with StartStage; "type" tells them apart. The score is sent after a
// failure, too.
void ProductReports::EndStage(int stage, bool isSuccess, int score) {
    service.Send(
        "progression",
        {{"type", isSuccess ? "completed" : "failed"}, {"environment", "stage"}, {"stage", stage}, {"score", score}});
}
