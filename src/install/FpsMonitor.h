#pragma once
#include <algorithm>
#include <functional>
#include <limits>

// Measures how many pictures a second a player sees, in windows of some length. Each of them begins anew.
class FpsMonitor {
public:
    float measurementDuration = 100;  // s
    float targetFps = 20;             // below it, the picture stutters

    std::function<void(float duration, float minFps, float maxFps, float avgFps)> OnMeasurementComplete;
    std::function<void(float fps)> OnLowFpsEvent;  // once for each stutter, however long

    void StartMeasurement();
    void StopMeasurement() { isMeasuring = false; }
    void Pause() { isPaused = true; }
    void Resume() { isPaused = false; }

    void Sample(float realSeconds);  // of each frame

    // Of this window, so far.
    float MinFps() const { return minFps; }
    float MaxFps() const { return maxFps; }
    float AvgFps() const { return static_cast<float>(totalFrameCount / std::max(totalTime, 0.001)); }

private:
    bool isMeasuring = false;
    bool isPaused = false;
    bool isLowFpsTriggered = false;
    float minFps = 0, maxFps = 0;
    int totalFrameCount = 0;
    double totalTime = 0;  // s, without pauses
};
