#pragma once
#include "TestGame.h"
#include "launch/Framework.h"

// Hears what the services are told, as the diary writes it down, without its date and its explanation.
class ReportsTest : public TestGame {
protected:
    std::vector<std::string> TakeTold() { return std::exchange(told, {}); }

    AnalyticsManager& reports = framework->reports;

private:
    void Hear(std::string line) {
        line = "{" + line.substr(line.find("\"to\""));
        if (const std::size_t says = line.find(", \"says\""); says != line.npos) line = line.substr(0, says) + "}";
        told.push_back(line);
    }
    std::vector<std::string> told;
    Subscription heard = framework->diary.written.Subscribe([this](const std::string& line) { Hear(line); });
};

using Told = std::vector<std::string>;
