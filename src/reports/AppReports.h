#pragma once
#include <deque>

#include "engine/Scene.h"
#include "reports/EventAdapter.h"
#include "reports/SentMarks.h"

// What app analytics hears. It sorts players by what is known of them, so that goes before most reports. And it takes
// only so many at a time.
class AppReports final : public EventAdapter {
public:
    AppReports(Scene& scene, IReports& service, SentMarks& sent) : scene(scene), service(service), sent(sent) {}
    ~AppReports() { sending.Stop(); }

    void SetUserProperties();  // and what each report shall carry

    void ReachedDisplayPlacement(AdFormat type, const std::string& placement) override {
        SendAdEvent(type, placement, "show");
    }
    void CallAd(AdFormat type, const std::string& placement) override { SendAdEvent(type, placement, "call"); }
    void RevenuePaid(const AdRevenuePaidInfo& info) override;
    void SendMeaningful(const std::string& eventName, const AnalyticsParams& params) override;
    void StartStage(int stage) override;
    void EndStage(int stage, bool isSuccess, int score) override;

private:
    void SendAdEvent(AdFormat type, const std::string& placement, const std::string& action);
    void Send(const std::string& eventName, const AnalyticsParams& params);
    Task<> SendInTurn();

    Scene& scene;
    IReports& service;
    SentMarks& sent;
    std::deque<std::pair<std::string, ReportParameters>> waiting;
    Running sending;
};
