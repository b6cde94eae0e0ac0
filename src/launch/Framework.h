#pragma once
#include "install/ABStatus.h"
#include "install/AppLanguage.h"
#include "install/BuildSetting.h"
#include "install/DeviceInfoManager.h"
#include "install/DeviceInstallationInfo.h"
#include "install/Helper.h"
#include "install/PerformanceTrace.h"
#include "install/RuntimeEnvironment.h"
#include "install/SessionTimeTracker.h"
#include "install/User.h"
#include "launch/App.h"
#include "launch/AttributionVersionHelper.h"
#include "notices/Notices.h"
#include "outside/StandIns.h"
#include "reports/AnalyticsService.h"
#include "services/NoticeTexts.h"

struct FrameworkSetup {
    std::filesystem::path data;  // the folder of saves and settings; empty: nothing is kept
    OutsideSettings outside;
    RuntimeEnvironment environment;
    IDesktop* desktop = nullptr;  // none without a window

    bool begins = false;                      // with the start routine
    std::function<void()> beginBehindSplash;  // begins the play; none: it begins by itself, and there is no splash
};

// Makes what lies around the play: the world outside, what an installation knows of itself, reports and ads. As with
// Bootstrap, everything is found in the scene, and lives as long as the game.
class Framework {
public:
    Framework(Scene& scene, SmallFiles& files, Preferences& preferences, const FrameworkSetup& setup);
    ~Framework();

    // In the order in which they are made and registered.
    OutsideSettings outside;
    RuntimeEnvironment environment;
    BuildSetting build;
    Diary diary;
    StandIns standIns;
    PerformanceTrace traces;
    DataBase dataBase;
    Helper helper;
    User user;
    AppLanguage language;
    ABStatus abStatus;
    NoticeTexts noticeTexts;
    Notices notices;
    SessionTimeTracker session;
    DeviceInfoManager device;
    DeviceInstallationInfo installation;
    AttributionVersionHelper attribution;
    AnalyticsManager reports;
    AnalyticsService analytics;
    App& app;  // a component, so that the scene ends it
};
