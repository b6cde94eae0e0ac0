#pragma once
#include "reports/AnalyticsManager.h"

// For games with a tutorial and stages: this one has neither, but its workshop shows how they are told.
struct AnalyticsHelper {
    AnalyticsManager& manager;

    void SendFunnel_Open(const std::string& eventLog) { manager.SendFunnel("Tutorial", "Open", eventLog); }
    void SendFunnel_Start(const std::string& eventLog) { manager.SendFunnel("Tutorial", "Start", eventLog); }
    void SendFunnel_End(const std::string& eventLog) { manager.SendFunnel("Tutorial", "End", eventLog); }
    void SendStage_Start(int stage) { manager.StartStage(stage); }
    void SendStage_Fail(int stage) { manager.EndStage(stage, false, 0); }
    void SendStage_Complete(int stage, int score) { manager.EndStage(stage, true, score); }
};
