/*
 * Writes each report that an adapter can get into the log as readable text. The methods only
 * choose a title and the names of the values; Say does the formatting, so all entries look alike.
 */
#include "reports/LogReports.h"

#include "engine/Format.h"

// Gives one log entry with a line for each parameter; without parameters only the title is left.
void LogReports::Say(const std::string& report, const AnalyticsParams& params) const {
    std::string text = "[Korvath.AnalyticsV3] " + report;
    // InOrder puts texts before numbers, so the lines may stand in another order than the caller
    // listed them: a revenue comes after all the names. Whatever type a value holds must be one
    // that TextValue can be made from.
    for (const auto& [key, value] : params.InOrder())
        text += "\n  - " + key + ": " + std::visit([](const auto& held) { return TextValue(held).Write(); }, value);
    log.Info(text);
}

void LogReports::ReachedDisplayPlacement(AdFormat type, const std::string& placement) {
    Say("ReachedDisplayPlacement", {{"adType", ToText(type)}, {"placement", placement}});
}
void LogReports::CallAd(AdFormat type, const std::string& placement) {
    Say("CallAd", {{"adType", ToText(type)}, {"placement", placement}});
}
void LogReports::RevenuePaid(const AdRevenuePaidInfo& info) {
    Say("RevenuePaid", {{"adType", ToText(info.format)},
                        {"networkName", info.network},
                        {"adUnitId", info.unit},
                        {"placement", info.placement},
                        {"NetworkPlacement", info.networkPlacement},
                        {"Waterfall", info.waterfall},
                        {"countryCode", info.countryCode},
                        {"revenue", info.revenue}});
}
// The same order of parts as in design analytics, but with underscores:
// Upgrade_move_speed_level_3_player.
void LogReports::SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog) {
    Say(category + "_" + eventLog + "_" + action, {});
}
void LogReports::SendVerbose(const std::string& eventName, const AnalyticsParams& params) { Say(eventName, params); }
void LogReports::SendMeaningful(const std::string& eventName, const AnalyticsParams& params) { Say(eventName, params); }
void LogReports::SendCustom(const std::string& eventName, const AnalyticsParams& params) { Say(eventName, params); }
void LogReports::StartStage(int stage) { Say("StartStage", {{"stage", stage}}); }
// Lost stages are logged too, with isSuccess telling them apart.
void LogReports::EndStage(int stage, bool isSuccess, int score) {
    Say("EndStage", {{"stage", stage}, {"isSuccess", isSuccess}, {"score", score}});
}
void LogReports::StartUserLevel(int level) { Say("StartUserLevel", {{"level", level}}); }
void LogReports::EndUserLevel(int level, bool isSuccess) {
    Say("EndUserLevel", {{"level", level}, {"isSuccess", isSuccess}});
}
