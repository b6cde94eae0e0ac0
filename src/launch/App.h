#pragma once
#include "engine/Scene.h"
#include "engine/Vector2.h"
#include "install/FpsMonitor.h"
#include "outside/IRemoteValues.h"

class DeviceTierConfig;

// Something that the start does: it asks a service, or makes something ready.
struct StartStep {
    std::string name;  // as the log says it
    float longest;     // s, in real time. Then the start goes on; an answer that comes later still counts
    std::function<Task<bool>()> run;  // false: it failed
    bool isAwaited = true;            // or else the start goes on at once, and only the log hears how it went
};

// Starts everything around the play, one after the other; no service can stop it. Then it watches over the whole run:
// errors reach the crash reports, and a pause reaches whoever counts time.
class App final : public Component {
public:
    void Begin();
    void OnFrame(float) override;

    bool IsInitialized() const { return isInitialized; }
    const FpsMonitor& Frames() const { return fps; }
    Event<> OnChangedRemoteConfig;

    void Pause();
    void Resume();

    // The game fills the screen, with that many pixels on its short side, or with all that there are.
    enum class ResolutionType { Native = 0, _540 = 1, _720 = 2, _900 = 3, _1080 = 4 };
    void SetResolution(ResolutionType type);
    static Vector2 ResolutionOn(Vector2 screen, ResolutionType type);

private:
    std::vector<StartStep> Steps();
    Task<> Start();
    Task<> TellOfSaves();
    Task<> TellPlayer(std::string textKey);
    Task<> Watch(StartStep step);

    Task<bool> AskForConsent();
    Task<bool> InitSession();
    Task<bool> InitSocial();
    Task<bool> InitStatics();
    Task<bool> InitAnalytics();
    Task<bool> InitProductAnalytics();
    Task<bool> InitAppAnalytics();
    void UpdateRemoteConfig(const OrderedMap<std::string, std::string>& values);
    void AppendCampaignInfoToUserProperty();
    void Finish();
    void TellOfDevice(const DeviceTierConfig& tier);
    Task<> SendPlayTime();

    void ForwardErrors();

    bool isInitialized = false;
    std::int64_t pausedAt = 0;
    FpsMonitor fps;
    Subscription logWritten, attributionChanged;
};
