/*
 * Passes income, funnels and stages to design analytics, with the parts of a name joined by
 * colons.
 */
#include "reports/DesignReports.h"

void DesignReports::RevenuePaid(const AdRevenuePaidInfo& info) {
    // Other formats leave this empty and are not told.
    const std::string kind = info.format == AdFormat::Banner          ? "banner"
                             : info.format == AdFormat::Interstitial  ? "interstitial"
                             : info.format == AdFormat::RewardedVideo ? "reward_video"
                                                                      : "";
    if (!kind.empty()) service.Send("AdsInvImp:" + kind + ":" + info.unit + ":" + info.network);
}

// The action goes last, so the player's upgrade becomes Upgrade:move_speed_level_3:player.
void DesignReports::SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog) {
    service.Send(category + ":" + eventLog + ":" + action);
}

void DesignReports::SendMeaningful(const std::string& eventName, const AnalyticsParams& params) {
    service.Send(eventName, params.InOrder());
}

void DesignReports::StartStage(int stage) { service.Send("progression", {{"status", "start"}, {"stage", stage}}); }

// Start and end share one event name and differ in status; the score comes only with the end.
void DesignReports::EndStage(int stage, bool isSuccess, int score) {
    service.Send("progression", {{"status", isSuccess ? "complete" : "fail"}, {"stage", stage}, {"score", score}});
}
