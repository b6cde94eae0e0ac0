#pragma once
#include "outside/IAdNetwork.h"
#include "reports/AnalyticsParams.h"

// One ad that paid: what its network tells, and the land that it was seen in.
struct AdRevenuePaidInfo : AdInfo {
    std::string countryCode = {};
};

// Tells one service what happens, in that service's own words. Each answers only what it wants to know.
class EventAdapter {
public:
    virtual ~EventAdapter() = default;

    virtual void ReachedDisplayPlacement(AdFormat, const std::string& /*placement*/) {}
    virtual void CallAd(AdFormat, const std::string& /*placement*/) {}
    virtual void RevenuePaid(const AdRevenuePaidInfo&) {}

    virtual void SendFunnel(const std::string& /*category*/, const std::string& /*action*/,
                            const std::string& /*eventLog*/) {}
    virtual void SendVerbose(const std::string& /*eventName*/, const AnalyticsParams&) {}
    virtual void SendMeaningful(const std::string& /*eventName*/, const AnalyticsParams&) {}
    virtual void SendCustom(const std::string& /*eventName*/, const AnalyticsParams&) {}

    virtual void StartStage(int /*stage*/) {}
    virtual void EndStage(int /*stage*/, bool /*isSuccess*/, int /*score*/) {}
    virtual void StartUserLevel(int /*level*/) {}
    virtual void EndUserLevel(int /*level*/, bool /*isSuccess*/) {}
};
