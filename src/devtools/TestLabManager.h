#pragma once
#include "devtools/TestConfiguration.h"
#include "devtools/TestMetrics.h"
#include "engine/Scene.h"

// Measures how well the game runs on a machine: pictures a second, drops, memory. The player notices nothing of it.
// Remote values can ask for it, where the makers allow it; so can a developer.
class TestLabManager final : public Component {
public:
    // Once the services have started: measures if TESTLAB_ENABLED says so.
    void Initialize() { Run(TryInitializeRemoteConfigTest()); }

    bool StartTest(const TestConfiguration& config);
    void StopTest();  // what was measured until then is the last record

    bool IsRunning() const { return run.IsRunning(); }
    bool IsQuitWanted() const { return isQuitWanted; }  // the test was all that the game was started for

    // Nobody looks: what the machine does then doesn't count.
    void Pause() { isInBackground = true; }
    void Resume();

private:
    Task<> TryInitializeRemoteConfigTest();
    Task<bool> IsTestingAllowed(std::string url);
    Task<bool> CheckTestingAllowed(std::string url);

    Task<> RunPlayModeTests(TestConfiguration config);
    Task<> SendMetricsToServer(TestMetrics metrics);
    bool IsCooledDown();
    TestMetrics CreateTestMetrics(double duration) const;

    // Of the test that is running, or was last.
    struct State {
        float sinceStartup = 0;                                    // s, in real time
        double elapsed = 0, lastSaveTime = 0, lastSecondTime = 0;  // s that were measured
        int frameCount = 0, fpsDropCount = 0;
        float avgFps = 0;
        float fpsSum = 0;  // of the frames since the last sample
        int fpsCount = 0;
        int index = 0;  // samples that were sent
        TestSamples samples;
    };
    void Measure(const TestConfiguration& config, float seconds);

    State state;
    Running run;
    bool isStopped = false;
    bool isQuitWanted = false;
    bool isInBackground = false;
    std::optional<double> backgroundReturnTime;  // s, in real time; nothing once the machine has calmed down
};
