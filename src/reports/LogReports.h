/*
 * Gives the report calls of EventAdapter one more outlet, a Log that is handed in from outside.
 * The class holds no state besides the reference to it, so no report leaves anything behind in its
 * fields for the next one.
 */
#pragma once
#include "engine/Log.h"
#include "reports/EventAdapter.h"

// All reports once more, for the log of a developer.
class LogReports final : public EventAdapter {
public:
    explicit LogReports(const Log& log) : log(log) {}

    void ReachedDisplayPlacement(AdFormat type, const std::string& placement) override;
    void CallAd(AdFormat type, const std::string& placement) override;
    void RevenuePaid(const AdRevenuePaidInfo& info) override;
    void SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog) override;
    void SendVerbose(const std::string& eventName, const AnalyticsParams& params) override;
    void SendMeaningful(const std::string& eventName, const AnalyticsParams& params) override;
    void SendCustom(const std::string& eventName, const AnalyticsParams& params) override;
    void StartStage(int stage) override;
    void EndStage(int stage, bool isSuccess, int score) override;
    void StartUserLevel(int level) override;
    void EndUserLevel(int level, bool isSuccess) override;

private:
    void Say(const std::string& report, const AnalyticsParams& params) const;
    // Borrowed, not owned: the log has to outlive this object.
    const Log& log;
};
