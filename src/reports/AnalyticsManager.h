#pragma once
#include "engine/Scene.h"
#include "reports/EventAdapter.h"
#include "reports/SentMarks.h"

class AppReports;

// All reports go through here: it refuses what makes no sense, or was told already, and hands the rest to each service.
// What comes before Init waits, and then goes out in its order; or it is forgotten, if the player doesn't allow it.
class AnalyticsManager {
public:
    AnalyticsManager(Scene& scene, SmallFiles& files);
    ~AnalyticsManager();

    void Init();  // when the player has been asked, and his records are there

    // Tells what is known of the player, when all that has come in.
    void InitAppAnalyticsUserProperties();

    // ReachedDisplayPlacement: there is something on the screen that offers an ad. CallAd: one is asked for.
    void ReachedDisplayPlacement(AdFormat type, const std::string& placement);
    void CallAd(AdFormat type, const std::string& placement);
    void RevenuePaid(const AdRevenuePaidInfo& info);  // counts it in the player's record, too
    Event<const AdRevenuePaidInfo&> OnAdRevenuePaid;

    // A step on a way, told once for each installation: {"Upgrade", "player", "move_speed_level_3"}
    void SendFunnel(const std::string& category, const std::string& action, const std::string& eventLog);
    void SendVerbose(const std::string& eventName, AnalyticsParams params = {});
    void SendMeaningful(const std::string& eventName, AnalyticsParams params = {});  // to more services
    void SendCustom(const std::string& eventName, AnalyticsParams params = {});      // once for each installation

    void StartStage(int stage);
    void EndStage(int stage, bool isSuccess, int score);
    static int StageOf(int chapter, int stage) { return stage + chapter * 1000; }
    void StartUserLevel(int level);
    void EndUserLevel(int level, bool isSuccess);

private:
    template <class Report> void WhenInited(Report report) {
        if (isRefused) return;
        if (isInited)
            report();
        else
            waiting.push_back(std::move(report));
    }
    template <class... Parameters, class... Arguments>
    void Tell(void (EventAdapter::*report)(Parameters...), const Arguments&... arguments) {
        for (const auto& adapter : adapters) (adapter.get()->*report)(arguments...);
    }
    void Refuse(const std::string& sender, const std::string& why) const;
    bool IsValidAdUnitId(const std::string& adUnitId) const;
    void CountRevenue(const AdRevenuePaidInfo& info);
    void BeginDesignAnalytics();

    Scene& scene;
    PersistentFile file;
    SentMarks sent;
    bool isInited = false;
    bool isRefused = false;  // by the player
    std::vector<std::function<void()>> waiting;
    std::vector<std::unique_ptr<EventAdapter>> adapters;
    AppReports* app = nullptr;  // one of them, if there are any
};
