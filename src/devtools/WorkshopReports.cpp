#include "devtools/Workshop.h"
#include "engine/Format.h"
#include "engine/LooseJson.h"
#include "kit/CollectionExtensions.h"
#include "outside/Diary.h"
#include "reports/AnalyticsManager.h"

void Workshop::AddReports() {
    auto& reports = Service<AnalyticsManager>();
    reported = Service<Diary>().written.Subscribe([this](const std::string& line) {
        const auto members = MembersIn(line).value();
        lastReport = members.GetOr("to", "") + ": " + members.GetOr("says", members.GetOr("what", ""));
    });
    Tells("Diary.Last", [this](auto&) { return lastReport; });

    // Says what was told. With a number, where one is wanted.
    const auto tell = [this](const char* does, std::function<void(const std::string&)> report) {
        Does(does, [this, report](const std::string& text) {
            lastReport.clear();
            report(text);
            return lastReport.empty() ? "Nobody was told: it is known already, or no such thing can be." : lastReport;
        });
    };
    const auto tellNumber = [&](const char* does, auto report) {
        tell(does, [report](const std::string& text) {
            const auto number = ToNumber<int>(text);
            if (!number) throw std::runtime_error("That needs a number.");
            report(*number);
        });
    };
    tellNumber("AnalyticsManager.UserLevelEvent.Start", [&](int level) { reports.StartUserLevel(level); });
    tellNumber("AnalyticsManager.UserLevelEvent.End", [&](int level) { reports.EndUserLevel(level, true); });
    tell("AnalyticsManager.MeaningfulEvent.Send", [&](const std::string& name) { reports.SendMeaningful(name); });
    tell("AnalyticsManager.CustomEvent.Send", [&](const std::string& name) { reports.SendCustom(name); });
}
