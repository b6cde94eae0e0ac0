/*
 * Brings the game up and accompanies it while it runs. Begin first hooks into the log, then runs
 * two tasks side by side: one goes through the start steps in order, the other tells the player
 * about trouble with his saves. Each step has a time limit, and one that fails or is late is only
 * logged, so the game starts regardless; a version that is not for players does stop it, after the
 * last step. Pausing and resuming share the moment of the pause, and greet a returning player only
 * once the start is done.
 */
#include "launch/App.h"

#include <iostream>

#include "ads/AdManager.h"
#include "ads/AdsHelper.h"
#include "ads/AppOpenAdManager.h"
#include "ads/ConsentHelper.h"
#include "ads/DeviceTierConfig.h"
#include "ads/OfferwallManager.h"
#include "engine/AtExit.h"
#include "engine/Device.h"
#include "engine/Format.h"
#include "engine/IDesktop.h"
#include "engine/Waits.h"
#include "engine/Web.h"
#include "engine/ui/CodeTexts.h"
#include "engine/ui/Ui.h"
#include "install/ABStatus.h"
#include "install/DeviceInfoManager.h"
#include "install/DeviceInstallationInfo.h"
#include "install/Helper.h"
#include "install/PerformanceTrace.h"
#include "install/RuntimeEnvironment.h"
#include "install/SessionTimeTracker.h"
#include "install/User.h"
#include "kit/AnswerWithin.h"
#include "kit/PassFlag.h"
#include "kit/StringExtensions.h"
#include "kit/TimeUtil.h"
#include "launch/AttributionVersionHelper.h"
#include "outside/Diary.h"
#include "outside/ICrashReports.h"
#include "outside/ISocial.h"
#include "reports/AnalyticsManager.h"
#include "reports/ProductAnalyticsABTestHelper.h"
#include "save/UserCacheService.h"
#include "services/UIService.h"
#include "uikit/SimpleToastMessage.h"

static constexpr float forever = std::numeric_limits<float>::infinity();
static constexpr float shortBreak = 5;            // s; whoever was away longer has come back
static constexpr float longBreak = 90;            // s, after which an ad may greet him
static constexpr float developersPlayTime = 600;  // s, after which a developer run leaves a mark

// Developers read in the log as whom services know them.
static Task<bool> InitDevice(Scene& scene) {
    auto& device = scene.services.Get<DeviceInfoManager>();
    const bool isKnown = co_await device.Initialize();
    // The facts below are for developer runs only; the step's result is the same either way.
    if (!scene.services.Get<RuntimeEnvironment>().OnCheat) co_return isKnown;
    const auto& installation = scene.services.Get<DeviceInstallationInfo>();
    const auto& session = scene.services.Get<SessionTimeTracker>();
    const std::pair<const char*, TextValue> facts[] = {
        {"installed", DateTimeToString(installation.InstallationDate())},
        {"country", device.Data().countryCode},
        {"came by", installation.UserAcquisitionChannel()},
        {"days since then", installation.GetDaysSinceInstallation()},
        {"of these with play", installation.GetActiveDaysCount()},
        {"sessions today", session.GetSessionCount()},
        {"seconds played", session.GetTotalPlayTimeSeconds()},
        {"today", session.GetTodayPlayTimeSeconds()},
        {"by this player", session.GetUserTotalPlayTimeSeconds()},
    };
    for (const auto& [name, value] : facts)
        scene.log.Info("[Korvath.App.InitDevice] " + std::string(name) + ": " + value.Write());
    co_return isKnown;
}

// The order counts: nobody may report or advertise before the player was asked.
std::vector<StartStep> App::Steps() {
    // Each step has a name for the log, the longest wait in seconds and its work. Those with false
    // at the end run on beside the later steps, which therefore can't count on their results.
    return {
        {"Consent", forever, [this] { return AskForConsent(); }},  // nobody hurries a player who reads
        {"Session", 1, [this] { return InitSession(); }},
        {"Device", 15, [this] { return InitDevice(Object().scene); }, false},
        {"Attribution", 10, [this] { return Service<AttributionVersionHelper>().InitAttribution(); }, false},
        {"Social", 10, [this] { return InitSocial(); }, false},
        {"Statics", 20, [this] { return InitStatics(); }},
        {"Analytics v3", 1, [this] { return InitAnalytics(); }},
        {"Ads", 10, [this] { return Service<AdManager>().Init(); }, false},
        {"Product analytics", 6, [this] { return InitProductAnalytics(); }},
        {"App-open ad", 10, [this] { return Service<AppOpenAdManager>().LoadAd(); }, false},
        {"App analytics", 17, [this] { return InitAppAnalytics(); }},
        {"Offer wall", 10, [this] { return Service<OfferwallManager>().Initialize(); }, false},
    };
}

// The log is hooked up first, so that errors from the first steps on are passed on as well.
void App::Begin() {
    ForwardErrors();
    Run(Start());
    Run(TellOfSaves());
}

void App::OnFrame(float) {
    // Both get real seconds instead of the frame's own, which are left unused.
    fps.Sample(Time().realSeconds);
    Service<SessionTimeTracker>().Tick(Time().realSeconds);
}

Task<> App::Start() {
    const Log& log = Object().scene.log;
    log.Info("[Korvath.App.Start] Begin");
    for (const StartStep& step : Steps()) {
        // At least one frame passes between steps, so the game is not held up by all of them in
        // one go.
        co_await NextFrame();
        if (step.isAwaited)
            co_await Watch(step);
        else
            Run(Watch(step));
    }
    // From here on Resume may greet the player. Steps that were not awaited may still be at work.
    isInitialized = true;
    co_await NextFrame();
    Finish();
    log.Info("[Korvath.App.Start] End");
}

// Or the player would think that the game has thrown it away, or would play for hours in vain.
Task<> App::TellOfSaves() {
    constexpr float reminder = 300;  // s
    const auto& game = Service<UserCacheService>();
    // The messages wait for the title, however long the start takes.
    co_await Until([this] { return Service<UIService>().IsOpen(UIType::TitleUI); });
    if (game.HasLostSave()) co_await TellPlayer("UI_TEXT_SAVE_LOST"_text);
    if (game.HasLostPart()) co_await TellPlayer("UI_TEXT_SAVE_DAMAGED"_text);
    for (bool isOtherTold = false;;) {
        // Wakes for either of two things: saving is refused, or HasMadeWay has changed from what
        // the player was told. Once he has been told, a HasMadeWay that stays true no longer wakes
        // it.
        co_await Until([&] { return game.IsSavingRefused() || game.HasMadeWay() != isOtherTold; });
        if (game.HasMadeWay() != isOtherTold) {
            isOtherTold = true;
            co_await TellPlayer("UI_TEXT_SAVE_OTHER"_text);
            // Back to waiting, since saving need not be refused at all in this case.
            continue;
        }
        co_await TellPlayer("UI_TEXT_SAVE_REFUSED"_text);
        // Ends early when saving works again, and the player hears of that. If it is still refused
        // after 300 s, the loop comes round and the warning is shown again.
        co_await SecondsOrUntil(
            reminder, [&] { return !game.IsSavingRefused(); }, Clock::Real);
        if (!game.IsSavingRefused()) co_await TellPlayer("UI_TEXT_SAVE_WORKS"_text);
    }
}

// Waits as long as the message is shown, so that callers can send several in a row without one
// covering the other. The key is taken by value because the task goes on after the call.
Task<> App::TellPlayer(std::string textKey) {
    constexpr int aboveSplash = 60;
    constexpr float enoughToRead = 6;  // s
    Service<SimpleToastMessage>().Show(Service<Texts>().Say(textKey), {}, aboveSplash, enoughToRead);
    co_await Seconds(enoughToRead, Clock::Real);
}

// Carries the answer of a step into the flag that Watch waits for. An exception counts as a
// failure: without the catch the flag would stay unset, and Watch would sit out its whole limit,
// which for the consent step has no end.
static Task<> Answer(const Log& log, Task<bool> question, std::shared_ptr<PassFlag> flag) {
    try {
        flag->SetPassed(co_await question);
    } catch (const std::exception& error) {
        log(error.what());
        flag->SetPassed(false);
    }
}

// The step is taken by value: a task that is not awaited may outlive the list that Start loops
// over, and a reference would then point nowhere.
Task<> App::Watch(StartStep step) {
    const Log& log = Object().scene.log;
    const auto say = [&](const std::string& what) { return "[Korvath.App.Start] Proc " + step.name + ". " + what; };
    log.Info(say("Begin"));
    const auto flag = std::make_shared<PassFlag>();  // a late answer finds it, too
    Run(Answer(log, step.run(), flag));
    // Only the waiting ends at the limit. The step itself is not stopped and may still finish its
    // work later.
    co_await flag->Wait(step.longest);
    if (flag->Result() == PassFlag::EResult::Timeout)
        log(say("It is late; the game goes on without it"));
    else if (!flag->IsPassed())
        log(say("It failed; the game goes on without it"));
    else
        log.Info(say("End"));
}

Task<bool> App::AskForConsent() { return Service<ConsentHelper>().RunConsentProc(); }

// Nothing here waits; it is a task only to fit among the steps. The same goes for InitAnalytics.
Task<bool> App::InitSession() {
    Service<SessionTimeTracker>().Initialize();
    Service<DeviceInstallationInfo>().RecordAccessDate();
    co_return true;
}

Task<bool> App::InitSocial() {
    auto& social = Service<ISocial>();
    // Start answers with an error text, and an empty one means success.
    if (!(co_await social.Start()).empty()) co_return false;
    social.ActivateApp();
    // Consent is the first step and has no time limit, so the question is over by now.
    social.SetAdvertiserTracking(Service<ConsentHelper>().HasConsented());
    co_return true;
}

Task<bool> App::InitStatics() {
    auto& dataBase = Service<DataBase>();
    const std::string& url = Service<OutsideSettings>().addresses.statics;
    const bool isLoaded =
        url.empty() ? Service<Helper>().Load()
                    : co_await Service<Helper>().LoadFrom(url + "/" + Service<BuildSetting>().STATIC_SHEET_NAME());
    // Marked only after a successful load, so whoever asks the data base can tell that its tables
    // are there.
    if (isLoaded) dataBase.SetInitialized();
    co_return isLoaded;
}

Task<bool> App::InitAnalytics() {
    // No service gives him a number, so they know him by that of his machine.
    Service<User>().SetAPP_ANALYTICS_UID(Service<DeviceInfoManager>().Data().deviceId);
    Service<AnalyticsManager>().Init();
    co_return true;
}

// It runs the tests in which players take part, and has values of its own for that.
Task<bool> App::InitProductAnalytics() {
    // Shorter than the 6 s the step is given, so that this ends by itself and stops its trace
    // before Watch gives up.
    constexpr float longest = 5;  // s
    const std::string trace = "KV_RemoteConfig_b";
    auto& traces = Service<PerformanceTrace>();
    traces.StartTrace(trace);
    ProductAnalyticsABTestHelper helper(Object().scene);
    const auto error = co_await AnswerWithin(Object().scene, longest, helper.UpdateRemoveConfig());
    traces.StopTrace(trace);
    if (helper.IsChanged()) OnChangedRemoteConfig.Raise();
    // No value means that the answer did not come in time, and a text in it tells what went wrong;
    // only an empty text is success.
    co_return error && error->empty();
}

Task<bool> App::InitAppAnalytics() {
    IReports& reports = Service<ReportServices>().app;
    if (!(co_await reports.Start()).empty()) co_return false;
    co_await Seconds(0.1f, Clock::Real);

    reports.SetProperty("device_model", SanitizeString(Device::This().model));
    // A failed fetch does not end the step: the version and the campaign are still set, and only
    // the result tells of the failure.
    const IRemoteValues::Answer remote = co_await Service<RemoteValueServices>().app.Fetch();
    if (remote.error.empty()) UpdateRemoteConfig(remote.values);

    reports.SetProperty("version", Service<RuntimeEnvironment>().version);
    auto& attribution = Service<AttributionVersionHelper>();
    // Attribution runs beside this step and may be done before or after this line. Subscribing
    // catches a later change, and the question below catches one that has already happened;
    // without it, an early one would be missed.
    attributionChanged = attribution.onChangedAttribution.Subscribe([this] { AppendCampaignInfoToUserProperty(); });
    if (attribution.IsChangedAttribution()) AppendCampaignInfoToUserProperty();
    co_return remote.error.empty();
}

// Stores the fetched values first, as everything below reads them back from the data base. Then it
// notes which tests this machine takes part in.
void App::UpdateRemoteConfig(const OrderedMap<std::string, std::string>& values) {
    const Log& log = Object().scene.log;
    auto& dataBase = Service<DataBase>();
    auto& status = Service<ABStatus>();
    for (const auto& [key, value] : values) {
        const bool isKnown = dataBase.ContainsKey<RemoteConfig>(key);
        log.Info(isKnown ? "Update Remote " + key + " : " + value
                         : "Adding new key to Remote Config cache: " + key + " with value: " + value);
        dataBase.UpdateRemoteConfig(key, value);
    }
    // A value kept apart under the key goes before the one in the table.
    const auto valueOf = [&](const std::string& key) {
        const std::string* apart = dataBase.GetRemoteConfigValue(key);
        return apart ? *apart : dataBase.RemoteConfigAsString(key);
    };
    // Needs both the key of a test and a value under that key; if either is empty, nothing is
    // noted.
    const auto takePart = [&](const std::string& key) {
        const std::string value = valueOf(key);
        if (!key.empty() && !value.empty()) status.SetABStatus(key, value);
    };
    // AB_TEST holds not a value but the key of the test: if it says "cfg_x" and "cfg_x" holds "b",
    // then "cfg_x" is noted with "b".
    takePart(valueOf("AB_TEST"));

    const std::string testing = valueOf("cfg_testing");  // puts this machine into a group, and into another test
    if (testing.empty()) return;
    // Expected are named members, such as testGroup "b" and AB_TEST "cfg_x". Both may be left out;
    // a text that can't be read this way is logged and changes nothing.
    const auto members = MembersIn(testing);
    if (!members) return log("[UpdateRemoteConfig] ABTest Failed Override - remoteValue_TestGroup: " + testing);
    if (const std::string* group = members->Find("testGroup")) {
        status.testGroup = *group;
        Service<ReportServices>().app.SetProperty("testGroup", *group);
    }
    takePart(members->GetOr("AB_TEST", ""));
}

// Campaigns are called "summer (12345)", and the number is their id.
void App::AppendCampaignInfoToUserProperty() {
    const auto say = [this](const std::string& line) {
        Object().scene.log.Info("[Korvath.App.AppendCampaign] " + line);
    };
    const std::string& name = Service<DeviceInstallationInfo>().UserAcquisitionCampaign();
    if (name.empty()) return say("STOP | name is null or empty");
    // The last brackets count, so a name may have others before them. In "summer (12345)" they are
    // at 7 and 13, and the id is the 13 - 7 - 1 = 5 characters from 8 on.
    const std::size_t begin = name.rfind('('), end = name.rfind(')');
    if (begin == name.npos || end == name.npos) return say("STOP | not found id.");
    // Catches "()" and also brackets in the wrong order, for which the length below would wrap
    // round to a huge number.
    if (end < begin + 2) return say(Format("id is null or empty. begin: {0},  end: {1}", {begin, end}));
    Service<ReportServices>().app.SetProperty("campaign_id", name.substr(begin + 1, end - begin - 1));
}

void App::Finish() {
    const auto& environment = Service<RuntimeEnvironment>();
    // The event goes out before the exception, since nothing after the throw is reached: no user
    // properties, no play time, no frame rates.
    if (!environment.MayBePlayed()) {
        Service<AnalyticsManager>().SendVerbose("invalid_ver", {{"version", environment.version}});
        throw CannotGoOn("only versions like 1.4.0 are for players, and this is " + environment.version +
                         "; developers play it with --developer");
    }
    Service<AnalyticsManager>().InitAppAnalyticsUserProperties();
    if (environment.OnCheat && !Service<OutsideSettings>().addresses.testLog.empty()) Run(SendPlayTime());

    Service<AdsHelper::Paused>().Init();
    auto& tier = Service<DeviceTierConfig>();
    tier.Initialize(Device::This());
    // Without consent nothing is written to the diary here, and the measuring of frame rates is
    // not started either.
    if (!Service<IConsentService>().IsRefused()) TellOfDevice(tier);
}

void App::TellOfDevice(const DeviceTierConfig& tier) {
    Diary& diary = Service<Diary>();
    diary.Write("device", "tier", {{"ads", ToText(tier.CurrentEcpmTier)}, {"power", tier.DeviceTierReport}});

    // A player's picture may stutter at his home, and nobody else would ever see it.
    const auto rounded = [](float fps) { return std::round(fps * 10.0) / 10; };
    // Both callbacks are set before the first measurement starts, so none of its results is
    // missed. Rates are rounded to one decimal: 59.94 becomes 59.9.
    fps.OnLowFpsEvent = [&diary, rounded](float low) {
        diary.Write("performance", "stutter", {{"fps", rounded(low)}});
    };
    fps.OnMeasurementComplete = [this, &diary, rounded](float duration, float minFps, float maxFps, float avgFps) {
        diary.Write("performance", "frame rate",
                    {{"seconds", duration},
                     {"fewest", rounded(minFps)},
                     {"most", rounded(maxFps)},
                     {"average", rounded(avgFps)}});
        // Each finished measurement starts the next, so the diary gets frame rates for as long as
        // the game runs.
        fps.StartMeasurement();
    };
    fps.StartMeasurement();
}

// Leaves a mark for a developer run that has lasted ten minutes of real time; a shorter one ends
// before anything is sent.
Task<> App::SendPlayTime() {
    co_await Seconds(developersPlayTime, Clock::Real);
    const auto& environment = Service<RuntimeEnvironment>();
    const auto underscored = [](std::string text) {
        std::ranges::replace(text, '.', '_');
        return text;
    };
    // Points in the id and the version become underscores, so version 1.4.0 ends up as
    // "1_4_0.json". Runs of one version on one platform share the same address, and the mark says
    // only that there was such a run.
    const std::string url = Service<OutsideSettings>().addresses.testLog + "/test_log/" +
                            underscored(Service<BuildSetting>()._bundleId) + "/" + environment.platform + "/" +
                            underscored(environment.version) + ".json";
    const WebAnswer answer = co_await Ask({.url = url, .method = "PUT", .body = "1"});
    if (!answer.error.empty()) Object().scene.log.Warn("The play time could not be told: " + answer.error);
}

// Successes are green. Otherwise each class has a light colour of its own, so that one sees who speaks:
// "[Korvath.AdManager.Init] BEGIN".
static std::string Coloured(LogLevel level, const std::string& line) {
    constexpr int green = 10;  // of 256 colours; from 16 on, each is 36 * red + 6 * green + blue, of 0 to 5
    // The lines go to the error stream, so that is the one asked: if it leads to a file and not a
    // terminal, no colour codes get into it.
    if (!isatty(STDERR_FILENO) || !line.starts_with('[')) return line;
    const std::string function = line.substr(0, line.find(']'));
    // Cuts the function off, so "[Korvath.AdManager.Init" is hashed as "[Korvath.AdManager" and
    // all functions of a class share a colour.
    const std::size_t name = std::hash<std::string>()(function.substr(0, function.rfind('.')));
    // Red, green and blue each lie between 2 and 5, which leaves out the dark ones. A hash of 27
    // gives 5, 4 and 3, thus 16 + 180 + 24 + 3 = 223.
    const std::size_t own = 16 + 36 * (2 + name % 4) + 6 * (2 + name / 4 % 4) + (2 + name / 16 % 4);
    return Format("\033[38;5;{0}m{1}\033[0m", {level == LogLevel::Success ? green : own, line});
}

// Errors go to the crash reports, and other lines to the terminal if the run is a talkative one.
// That is settled once, when the log is hooked up.
void App::ForwardErrors() {
    const bool isTalkative =
        Service<RuntimeEnvironment>().OnCheat || Service<BuildSetting>()._isOnDebugLogAtReleaseMode;
    logWritten = Object().scene.log.written.Subscribe(
        [this, isTalkative, isForwarding = false](LogLevel level, const std::string& line) mutable {
            if (isForwarding) return;  // the crash reports may have an error of their own
            if (level != LogLevel::Error) {
                if (isTalkative) std::clog << Coloured(level, ForTerminal(line)) << '\n';
                return;
            }
            isForwarding = true;
            // Resets the mark however the block is left, even by an exception; if it stayed set,
            // every later line would be dropped.
            const AtExit done([&] { isForwarding = false; });
            Service<ICrashReports>().Log(WithoutHome(line));
        });
}

void App::Pause() {
    fps.Pause();
    Service<SessionTimeTracker>().Pause();
    // Resume measures the absence from here, by UTC.
    pausedAt = Time().utc;
    Service<AdsHelper::Paused>().OnPause();
}

static Task<> ShowAdAfterPause(AdManager& ads) { co_await ads.ShowInterstitialByCondition("paused", true); }

void App::Resume() {
    fps.Resume();
    Service<SessionTimeTracker>().Resume();
    Service<AdsHelper::Paused>().OnResume();
    // Ticks become seconds. After 4 s nothing more happens, after 60 s the social service is told,
    // and after 91 s an ad may come as well. If the clock was set back, the result is negative and
    // counts as a short break.
    const double away = static_cast<double>(Time().utc - pausedAt) / ticksPerSecond;
    if (!isInitialized || away <= shortBreak) return;
    if (Service<ISocial>().IsStarted()) Service<ISocial>().ActivateApp();
    auto& ads = Service<AdManager>();
    if (ads.EnablePauseAd && away > longBreak) Run(ShowAdAfterPause(ads));
}

// Scales a screen so that its shorter side gets the wanted length, and keeps its proportions.
Vector2 App::ResolutionOn(Vector2 screen, ResolutionType type) {
    const double shortSide = type == ResolutionType::_720    ? 720
                             : type == ResolutionType::_900  ? 900
                             : type == ResolutionType::_1080 ? 1080
                                                             : 540;
    const double ratio = double{screen.y} / screen.x;
    // A screen is never scaled up: one whose shorter side is below the wanted length stays as it
    // is.
    if (type == ResolutionType::Native || std::min(screen.x, screen.y) < shortSide) return screen;
    const auto whole = [](double length) { return static_cast<float>(static_cast<int>(length)); };
    // Below 1 the screen is wider than high: 1920 x 1080 at 720 has the ratio 0.5625 and becomes
    // 1280 x 720. Upright, 1080 x 2160 has the ratio 2 and becomes 720 x 1440. Fractions of a
    // pixel are cut off.
    return ratio < 1 ? Vector2{whole(shortSide / ratio), whole(shortSide)}
                     : Vector2{whole(shortSide), whole(ratio * shortSide)};
}

void App::SetResolution(ResolutionType type) {
    const Vector2 size = ResolutionOn(Service<Ui>().ScreenSize(), type);
    Service<IDesktop>().SetFullScreen(static_cast<int>(size.x), static_cast<int>(size.y));
}
