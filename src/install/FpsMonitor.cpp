/*
 * Turns the length of each frame into a rate, and reports the lowest, highest and average once the
 * window is full.
 */
#include "install/FpsMonitor.h"

#include <algorithm>
#include <utility>

void FpsMonitor::StartMeasurement() {
    isMeasuring = true;
    // Reversed extremes, so that the first frame replaces both.
    minFps = std::numeric_limits<float>::max();
    maxFps = std::numeric_limits<float>::lowest();
    totalFrameCount = 0;
    totalTime = 0;
}

void FpsMonitor::Sample(float realSeconds) {
    if (!isMeasuring || isPaused || realSeconds <= 0) return;
    const float fps = 1 / realSeconds;
    minFps = std::min(minFps, fps);
    maxFps = std::max(maxFps, fps);
    ++totalFrameCount;
    totalTime += realSeconds;
    // With a target of 20, the rates 25, 18, 15, 22, 19 raise the event at 18 and 19.
    const bool wasLow = std::exchange(isLowFpsTriggered, fps < targetFps);
    if (isLowFpsTriggered && !wasLow) OnLowFpsEvent(fps);
    if (totalTime < measurementDuration) return;
    isMeasuring = false;
    OnMeasurementComplete(measurementDuration, minFps, maxFps, static_cast<float>(totalFrameCount / totalTime));
}
