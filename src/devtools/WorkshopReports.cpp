#include "devtools/Workshop.h"
#include "engine/Format.h"
#include "engine/LooseJson.h"
#include "install/DeviceInstallationInfo.h"
#include "install/SessionTimeTracker.h"
#include "kit/CollectionExtensions.h"
#include "kit/TimeUtil.h"
#include "outside/Diary.h"
#include "reports/AltAttributionEventSettings.h"
#include "reports/AnalyticsHelper.h"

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
            return lastReport.empty() ? "Nobody was told: it is known already, no such thing can be, or you refused."
                                      : lastReport;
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

    tell("AnalyticsHelper.SendFunnel_Start", [&](auto& name) { AnalyticsHelper{reports}.SendFunnel_Start(name); });
    tell("AnalyticsHelper.SendFunnel_End", [&](auto& name) { AnalyticsHelper{reports}.SendFunnel_End(name); });
    tell("AnalyticsHelper.SendFunnel_Open", [&](auto& name) { AnalyticsHelper{reports}.SendFunnel_Open(name); });
    tellNumber("AnalyticsHelper.SendStage_Start", [&](int stage) { AnalyticsHelper{reports}.SendStage_Start(stage); });
    tellNumber("AnalyticsHelper.SendStage_Fail", [&](int stage) { AnalyticsHelper{reports}.SendStage_Fail(stage); });
    tellNumber("AnalyticsHelper.SendStage_Complete",
               [&](int stage) { AnalyticsHelper{reports}.SendStage_Complete(stage, 100); });

    const auto tokens = std::make_shared<AltAttributionEventSettings>();
    Fields::Load(*tokens, "content/journey/assets/Korvath/AltAttributionEventSettings.json");
    Does("AltAttributionEventSettings.TryGetSpecificEventToken", [this, tokens](const std::string& text) {
        const auto first = FromText<EFirstOpenStyle>(text);
        const std::string token = first ? tokens->TryGetFirstOpenEventToken(*first)
                                        : tokens->TryGetSpecificEventToken(
                                              ESpecificValueStyle::Level, ESpecificActionStyle::End, IntValue(text, 0));
        if (token.empty()) return std::string("There is none.");
        Service<ReportServices>().attribution.Send(token);
        return token;
    });

    Tells("SessionTimeTracker.GetElapsedTimeSeconds", [this](auto&) {
        const auto& session = Service<SessionTimeTracker>();
        return Format(
            "{0:F0}, {1:F0} today, {2:F0} in all",
            {session.GetElapsedTimeSeconds(), session.GetTodayPlayTimeSeconds(), session.GetTotalPlayTimeSeconds()});
    });
    Tells("DeviceInstallationInfo.InstallationDate", [this](auto&) {
        const auto& installation = Service<DeviceInstallationInfo>();
        const std::string& campaign = installation.UserAcquisitionCampaign();
        return DateTimeToString(installation.InstallationDate()) + ", " + installation.FirstInstallVersion() +
               (campaign.empty() ? "" : ", " + campaign);
    });
}
