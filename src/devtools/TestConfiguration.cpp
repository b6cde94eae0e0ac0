/*
 * Checks the settings of a measurement before it starts, and puts them into one line for the log.
 */
#include "devtools/TestConfiguration.h"

#include "engine/Format.h"

bool TestConfiguration::IsValid(const Log& log) const {
    // The first broken rule ends the check, so one warning comes at a time: with scenario 0 and a
    // save interval of 0 only the scenario is told.
    const std::pair<bool, const char*> rules[] = {
        {scenarioNumber >= 1, "시나리오 번호는 1 이상이어야 합니다."},
        {testDurationMinutes >= 0, "테스트 시간은 0 이상이어야 합니다."},
        {saveIntervalSeconds > 0, "저장 간격은 0보다 커야 합니다."},
        {fpsDropThreshold > 0, "FPS 드롭 임계값은 0보다 커야 합니다."},
        {fpsMeasurementInterval > 0, "FPS 측정 간격은 0보다 커야 합니다."},
    };
    for (const auto& [isKept, warning] : rules) {
        if (isKept) continue;
        log.Warn(std::string("[TestConfig] ") + warning);
        return false;
    }
    return true;
}

std::string TestConfiguration::Summary() const {
    return Format("scenario {0}, {1} minutes, into '{2}', sent every {3} s, drops below {4} fps, memory: {5}",
                  {scenarioNumber, testDurationMinutes, outputPath.string(), saveIntervalSeconds, fpsDropThreshold,
                   enableMemoryProfiling ? "yes" : "no"});
}
