#pragma once
#include <filesystem>

#include "engine/Log.h"

// How a machine is measured. Times are seconds of play, without pauses, unless they say something else.
struct TestConfiguration {
    int scenarioNumber = 1;
    float testDurationMinutes = 61;
    std::filesystem::path outputPath;   // for the last record; empty: none
    float saveIntervalSeconds = 600;    // between two records that are sent
    float fpsDropThreshold = 15;        // a frame that is slower counts as a drop
    float fpsMeasurementInterval = 60;  // for one point of the curves
    bool enableMemoryProfiling = true;
    bool autoExitOnComplete = false;
    bool enableDebugLogs = true;
    bool enableIntermediateSaves = true;

    bool IsValid(const Log& log) const;  // says what is wrong
    std::string Summary() const;
};
