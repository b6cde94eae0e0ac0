/*
 * Keeps the player's properties up to date with app analytics and sends it reports one at a time.
 * Send puts a report into a queue, and a single task, SendInTurn, empties it with a pause after
 * each. Properties do not queue but go to the service at once, so a report that had to wait may go
 * out under newer properties than those set before it. The marks in SentMarks tell whether a
 * rewarded ad is the first.
 */
#include "reports/AppReports.h"

#include "engine/Format.h"
#include "install/ABStatus.h"
#include "install/DeviceInfoManager.h"
#include "install/DeviceInstallationInfo.h"
#include "install/SessionTimeTracker.h"
#include "install/User.h"
#include "kit/TimeUtil.h"

// At this pace about five reports leave in a second.
static constexpr float pauseBetween = 0.2f;  // s

void AppReports::SetUserProperties() {
    const auto& installation = scene.services.Get<DeviceInstallationInfo>();
    const UserData& user = scene.services.Get<User>().Data();
    // Cut to whole seconds below, not rounded: 90.7 is told as 90.
    const double played = scene.services.Get<SessionTimeTracker>().GetUserTotalPlayTimeSeconds();
    const std::pair<const char*, TextValue> properties[] = {
        {"install_date", DateTimeToString(installation.InstallationDate(), "yyyy-MM-dd")},
        {"install_version", installation.FirstInstallVersion()},
        {"total_ads_rev", user.totalIaaRev},
        {"rv_counts", user.rvimpressionCount},
        {"is_counts", user.isimpressionCount},
        {"cohort", installation.GetDaysSinceInstallation()},
        {"cohort_day", installation.GetActiveDaysCount()},
        {"total_play_time", static_cast<std::int64_t>(played)},
        {"traffic_source", installation.UserAcquisitionChannel()},
        {"campaign_name1", installation.UserAcquisitionCampaign1()},
        {"campaign_name2", installation.UserAcquisitionCampaign2()},
        {"campaign_name", installation.UserAcquisitionCampaign()},
        {"ab_config", scene.services.Get<ABStatus>().ABTestConfig},
        {"lv_current", user.level},
        {"stage_current", user.cur_stage},
        {"stage_max", user.stage},
        {"avg_ecpm", user.totalAdRvRev},  // the sum, whatever its name says
        {"last_ecpm", user.lastRvRev},
        {"attribution_id", scene.services.Get<DeviceInfoManager>().Data().attributionId},
    };
    // A value that writes as an empty text is passed over, so the property is not set to nothing.
    for (const auto& [name, value] : properties)
        if (const std::string text = value.Write(); !text.empty()) service.SetProperty(name, text);
    service.SetDefaultParameters({{"campaign_name", installation.UserAcquisitionCampaign()}});
}

// The parameters are put in order and stored now, so the caller's own need not outlive the call.
void AppReports::Send(const std::string& eventName, const AnalyticsParams& params) {
    waiting.emplace_back(eventName, params.InOrder());
    // Only one task may run, or two would take turns at the queue and the pause would no longer
    // hold. A running one finds the new report by itself.
    if (!sending.IsRunning()) sending = scene.Run(SendInTurn());
}

Task<> AppReports::SendInTurn() {
    while (!waiting.empty()) {
        // Taken out of the queue before the pause, as Send may add to the queue while this task
        // waits.
        const auto [eventName, params] = std::move(waiting.front());
        waiting.pop_front();
        service.Send(eventName, params);
        // The pause follows the last report too. The task still counts as running then, so a
        // report that comes in the meantime keeps its distance.
        co_await Seconds(pauseBetween, Clock::Real);
    }
}

// Properties are refreshed for each format, but only rewarded videos are told as an event.
void AppReports::SendAdEvent(AdFormat type, const std::string& placement, const std::string& action) {
    SetUserProperties();
    if (type != AdFormat::RewardedVideo) return;
    // The mark holds the format but not the action, so "show" and "call" share it: if the first
    // show is told with is_first true, the call after it says false. It is read before it is set,
    // or no ad would ever be the first.
    const std::string mark = "av3_am_feh_" + ToText(type) + "_if";
    Send("ad_rewarded", {{"action", action}, {"placement", placement}, {"is_first", !sent.ContainsKey(mark)}});
    sent.Set(mark, 1);
}

void AppReports::RevenuePaid(const AdRevenuePaidInfo& info) {
    // Until the service is ready, the ad is dropped here and not queued.
    if (!service.IsReady()) return;
    SetUserProperties();
    const AnalyticsParams params = {{"ad_platform", "mediation"},
                                    {"ad_source", info.network},
                                    {"ad_unit_name", info.unit},
                                    {"ad_format", ToText(info.format)},
                                    {"ad_placement", info.placement},
                                    {"ad_network_placement", info.networkPlacement},
                                    {"currency", "USD"},
                                    {"revenue", info.revenue},
                                    {"value", info.revenue}};
    Send("ad_impression", params);
    // Banners and app open ads are told once; these two formats go out a second time with the same
    // values, one turn later in the queue.
    if (info.format == AdFormat::Interstitial || info.format == AdFormat::RewardedVideo)
        Send("ad_impression_import", params);
}

void AppReports::SendMeaningful(const std::string& eventName, const AnalyticsParams& params) {
    SetUserProperties();
    Send(eventName, params);
}

// Stages are told without refreshing the properties first.
void AppReports::StartStage(int stage) { Send("level_start", {{"stage", stage}}); }
void AppReports::EndStage(int stage, bool isSuccess, int score) {
    Send("level_end", {{"stage", stage}, {"is_success", isSuccess}, {"score", score}});
}
