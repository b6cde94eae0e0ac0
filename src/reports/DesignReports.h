#pragma once
#include "reports/EventAdapter.h"

// What design analytics hears. It sorts reports by their names, whose parts stand between colons.
class DesignReports final : public EventAdapter {
public:
    explicit DesignReports(IReports& service) : service(service) {}

    void RevenuePaid(const AdRevenuePaidInfo& info) override;
    void SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog) override;
    void SendMeaningful(const std::string& eventName, const AnalyticsParams& params) override;
    void StartStage(int stage) override;
    void EndStage(int stage, bool isSuccess, int score) override;

private:
    IReports& service;
};
