#pragma once
#include "install/SessionTimeTracker.h"
#include "install/User.h"
#include "reports/EventAdapter.h"
#include "reports/SentMarks.h"

// What the attribution service hears, which knows where players come from: how long they play, how far they get, and
// what their ads earn.
class AttributionReports final : public EventAdapter {
public:
    AttributionReports(IReports& service, const User& user, SessionTimeTracker& session, SentMarks& sent)
        : service(service), user(user), session(session), sent(sent) {}

    void AppFirstOpen();  // also tells of each session from now on

    void RevenuePaid(const AdRevenuePaidInfo& info) override;
    void SendCustom(const std::string& eventName, const AnalyticsParams& params) override {
        TrackEvent(eventName, false, params);
    }
    void StartStage(int stage) override { TrackLevel("Level_Start_", stage); }
    void EndStage(int stage, bool isSuccess, int score) override;
    void StartUserLevel(int level) override { TrackLevel("User_Level_Start_", level); }
    void EndUserLevel(int level, bool isSuccess) override;

private:
    void TrackEvent(const std::string& eventName, bool allowDuplicate, const AnalyticsParams& extraParams = {});
    void TrackLevel(const std::string& eventName, int level) { TrackEvent(eventName + std::to_string(level), false); }
    void OnSessionStarted();
    void AdImpression(AdFormat type);

    IReports& service;
    const User& user;
    SessionTimeTracker& session;
    SentMarks& sent;
    Subscription sessionStarted;
};
