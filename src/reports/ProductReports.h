/*
 * Declares the adapter that feeds one IReports service and consults the test status for what it
 * sends. Kinds of report that it doesn't override, such as SendCustom, are left to EventAdapter.
 * Service and status are borrowed and have to outlive it.
 */
#pragma once
#include "install/ABStatus.h"
#include "reports/EventAdapter.h"

// What product analytics hears: how the game is used, and in which test.
class ProductReports final : public EventAdapter {
public:
    ProductReports(IReports& service, const ABStatus& abStatus) : service(service), abStatus(abStatus) {}

    void ReachedDisplayPlacement(AdFormat type, const std::string& placement) override;
    void CallAd(AdFormat type, const std::string& placement) override;
    void RevenuePaid(const AdRevenuePaidInfo& info) override;
    void SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog) override;
    void SendVerbose(const std::string& eventName, const AnalyticsParams& params) override;
    void SendMeaningful(const std::string& eventName, const AnalyticsParams& params) override;
    void StartStage(int stage) override;
    void EndStage(int stage, bool isSuccess, int score) override;

private:
    void SendWithGroup(const std::string& eventName, AnalyticsParams params);

    IReports& service;
    // Read anew for each report that needs it, so a group that is set later shows from then on.
    const ABStatus& abStatus;
};
