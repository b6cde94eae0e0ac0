/*
 * Measures frame rate and memory while the game runs, either because remote values ask for it and
 * a server agrees, or because StartTest is called directly. The remote way waits for the app, gets
 * a permission that holds for the day, builds a configuration and ends in the same StartTest. From
 * there one coroutine waits until loading is over, feeds the frames that count to Measure, and
 * sends a record after each save interval and one at the end. The average frame rate and the drops
 * in a record cover the whole test, its samples only the time since the record before.
 */
#include "devtools/TestLabManager.h"

#include "ads/AdManager.h"
#include "engine/Files.h"
#include "engine/Preferences.h"
#include "engine/Rounding.h"
#include "engine/Web.h"
#include "engine/ui/Ui.h"
#include "install/BuildSetting.h"
#include "install/DataBase.h"
#include "install/RuntimeEnvironment.h"
#include "install/User.h"
#include "kit/BrannicLog.h"
#include "kit/CollectionExtensions.h"
#include "kit/TimeUtil.h"
#include "launch/App.h"
#include "launch/Loader.h"
#include "outside/IConsentService.h"
#include "outside/OutsideSettings.h"

static constexpr float BACKGROUND_COOLDOWN_TIME = 3;  // s

static constexpr const char* allowedKey = "TestLab_TestingAllowed";
static constexpr const char* dateKey = "TestLab_LastCheckDate";

static bool IsOn(const std::string& value) { return value == "1" || BoolValue(value, false); }

// Empty text keeps the default. Text that is no number throws, which ends the remote start before
// StartTest is reached, so a mistyped value can't lead to a test with other settings than were
// meant.
static void ReadNumber(const std::string& text, float& number) {
    if (text.empty()) return;
    const auto read = ToNumber<float>(text);
    if (!read) throw std::runtime_error("[TestLab] '" + text + "' is no number, so nothing is measured.");
    number = *read;
}

Task<> TestLabManager::TryInitializeRemoteConfigTest() {
    const BrannicLog log(Object().scene.log);
    co_await Until([this] { return Service<App>().IsInitialized(); });
    // A missing key and an empty value look the same to the caller, and both leave the default of
    // a setting as it is.
    const auto valueOf = [this](const std::string& key) {
        const std::string* value = Service<DataBase>().GetRemoteConfigValue("TESTLAB_" + key);
        return value ? *value : "";
    };
    if (!IsOn(valueOf("ENABLED"))) co_return;

    // What comes from a distance must not send the game just anywhere.
    std::string url = valueOf("CHECK_URL");
    if (!IsSafeAddress(url)) url = Service<OutsideSettings>().addresses.testPermission;
    if (url.empty()) co_return log.Debug("TestLab", "There is nobody to ask whether to measure.");
    if (!co_await IsTestingAllowed(url))
        co_return log.Debug("TestLab", "TestLab mode - Testing not allowed by server (data collection completed)");
    log.Debug("TestLab", "TestLab mode - Testing allowed by server");

    TestConfiguration config;
    ReadNumber(valueOf("TEST_DURATION_MINUTES"), config.testDurationMinutes);
    // The fallback 0 breaks the first rule of IsValid, so an unreadable number ends in a warning
    // and not in a test under scenario 1.
    if (const std::string text = valueOf("SCENARIO_NUMBER"); !text.empty()) config.scenarioNumber = IntValue(text, 0);
    ReadNumber(valueOf("SAVE_INTERVAL_SECONDS"), config.saveIntervalSeconds);
    ReadNumber(valueOf("FPS_DROP_THRESHOLD"), config.fpsDropThreshold);
    ReadNumber(valueOf("FPS_MEASUREMENT_INTERVAL"), config.fpsMeasurementInterval);
    const auto readSwitch = [&](const std::string& key, bool& isOn) {
        if (const std::string text = valueOf(key); !text.empty()) isOn = IsOn(text);
    };
    readSwitch("ENABLE_MEMORY_PROFILING", config.enableMemoryProfiling);
    readSwitch("ENABLE_INTERMEDIATE_SAVES", config.enableIntermediateSaves);
    // Neither outputPath nor autoExitOnComplete is set from remote values, so such a test writes
    // no file, doesn't end the game and needs the player's consent.
    StartTest(config);
}

// A machine asks once a day, and a refusal holds as long.
Task<bool> TestLabManager::IsTestingAllowed(std::string url) {
    auto& preferences = Service<Preferences>();
    const std::string today = DateTimeToString(ToLocalTime(Time().utc), "yyyy-MM-dd");
    // The day is that of the local clock. On the same day the kept answer is used and no request
    // is made.
    if (preferences.GetString(dateKey, "") == today) co_return preferences.GetInt(allowedKey, 0) == 1;
    const bool isAllowed = co_await CheckTestingAllowed(std::move(url));
    // Both are written only once the answer is here, so a game that is closed during the request
    // asks again. A failed request arrives as false and is kept for the day like a refusal.
    preferences.SetInt(allowedKey, isAllowed);
    preferences.SetString(dateKey, today);
    co_return isAllowed;
}

// Only an answer whose "allowed" reads as true gives true. A failed request, a body that can't be
// read and a missing member all count as no.
Task<bool> TestLabManager::CheckTestingAllowed(std::string url) {
    const BrannicLog log(Object().scene.log);
    // This begins the query, so the address must not bring one of its own.
    url += "?packageName=" + EscapeForUrl(Service<BuildSetting>()._bundleId) +
           "&gameVersion=" + EscapeForUrl(Service<RuntimeEnvironment>().version);
    log.Debug("TestLab", "Checking testing allowed: " + url);
    const WebAnswer answer = co_await Ask({.url = url});
    if (!answer.error.empty()) {
        log.Warning("TestLab", "Failed to check testing allowed: " + answer.error);
        co_return false;
    }
    const auto members = MembersIn(answer.body);
    if (!members) {
        log.Warning("TestLab", "Failed to parse server response, blocking test");
        co_return false;
    }
    const bool isAllowed = BoolValue(members->GetOr("allowed", ""), false);
    log.Debug("TestLab", std::string("Testing allowed: ") + (isAllowed ? "True" : "False") +
                             ", Reason: " + members->GetOr("reason", ""));
    co_return isAllowed;
}

bool TestLabManager::StartTest(const TestConfiguration& config) {
    // All tests share one state, so a second can't start beside a running one.
    if (IsRunning() || !config.IsValid(Object().scene.log)) return false;
    // Whoever starts the game only to measure has the figures in a file.
    if (!config.autoExitOnComplete && Service<IConsentService>().IsRefused()) {
        Object().scene.log.Warn("[TestLab] The player doesn't allow that this is sent, so nothing is measured.");
        return false;
    }
    // Without this a StopTest from before would end the new test at its first look at the flag.
    isStopped = false;
    Service<AdManager>().IsDisableAds = config.autoExitOnComplete;  // nobody plays: the game only runs to be measured
    run = Run(RunPlayModeTests(config));
    return true;
}

// Sets only a flag. The loop in RunPlayModeTests sees it when it comes round again, and then still
// makes and sends the last record, so IsRunning can stay true for a while after this.
void TestLabManager::StopTest() {
    if (IsRunning()) BrannicLog(Object().scene.log).Debug("TestLabManager", "테스트 중지됨");
    isStopped = true;
}

void TestLabManager::Resume() {
    // The exchange makes a Resume without a Pause before it do nothing, so it starts no pause in
    // the measuring.
    if (std::exchange(isInBackground, false)) backgroundReturnTime = Time().realNow;
}

// Whoever comes back needs a moment to load everything again.
bool TestLabManager::IsCooledDown() {
    // For a return at 10.0 s, frames up to 12.9 s don't count; the first at 13.0 s or later
    // empties the time, and measuring goes on with that frame.
    if (backgroundReturnTime && Time().realNow - *backgroundReturnTime >= BACKGROUND_COOLDOWN_TIME)
        backgroundReturnTime.reset();
    return !isInBackground && !backgroundReturnTime;
}

// Somebody measures for this file alone, and would wait for it for ever.
static void Keep(const std::string& record, const std::filesystem::path& file) {
    try {
        WriteFile(file, record, true);
    } catch (const std::system_error& error) {
        throw CannotGoOn(error.what());
    }
}

// The configuration is a copy, because the coroutine goes on after StartTest has returned, when
// the caller's object may be gone.
Task<> TestLabManager::RunPlayModeTests(TestConfiguration config) {
    const BrannicLog log(Object().scene.log);
    const auto say = [&](const std::string& text) {
        if (config.enableDebugLogs) log.Debug("TestRunner", text);
    };
    say("Test started - " + config.Summary());
    // Frames under the loader would count as drops. The time at which it is gone also becomes the
    // loading time in the record.
    co_await Until([this] { return !Service<Ui>().Root().FindFirst<Loader>(); });
    state = {};
    state.sinceStartup = static_cast<float>(Time().realNow);
    const double length = config.testDurationMinutes * 60.0;
    const auto report = [&](TestMetrics metrics) {
        if (config.enableDebugLogs) metrics.Tell(log, config.fpsDropThreshold);
        return SendMetricsToServer(std::move(metrics));
    };
    while (state.elapsed < length && !isStopped) {
        const float seconds = (co_await NextFrame()).realSeconds;
        // A frame that is passed over adds nothing to elapsed, so time in the background makes the
        // test longer instead of using it up.
        if (!IsCooledDown()) continue;
        Measure(config, seconds);
        // With the default settings the first record goes out as elapsed reaches 600 s. It has
        // nine samples, because Measure takes the tenth in the frame after that.
        if (!config.enableIntermediateSaves || state.elapsed - state.lastSaveTime < config.saveIntervalSeconds)
            continue;
        // Frames that pass while the record is being sent are not measured, so nothing is added to
        // the samples before they are emptied below.
        co_await report(CreateTestMetrics(state.elapsed));
        state.lastSaveTime = state.elapsed;
        // Must come before the samples are emptied: after a first record with nine samples the
        // next one begins at index 9.
        state.index += static_cast<int>(state.samples.fps.size());
        state.samples = {};
    }
    // A test that ran to its end tells the planned length, not elapsed, which the last frame
    // carries a little beyond it.
    TestMetrics last = CreateTestMetrics(isStopped ? state.elapsed : length);
    last.Completed = true;
    // A copy is sent, since the record is still needed for the file. That file has the samples
    // since the last record sent; its index tells how many came before.
    co_await report(last);
    if (!config.outputPath.empty()) Keep(last.ToText(), config.outputPath);
    say("Test completed successfully.");
    isQuitWanted = config.autoExitOnComplete;
}

void TestLabManager::Measure(const TestConfiguration& config, float seconds) {
    // The lower limit keeps a frame of zero seconds from dividing by zero, and caps the rate at
    // 10000.
    const float fps = 1 / std::max(seconds, 0.0001f);
    // A running mean that needs no list of frames: after 60 and then 30 it is 60 + (30 - 60) / 2 =
    // 45.
    state.avgFps += (fps - state.avgFps) / static_cast<float>(++state.frameCount);
    if (fps < config.fpsDropThreshold) ++state.fpsDropCount;
    state.fpsSum += fps;
    ++state.fpsCount;
    // elapsed doesn't include the present frame yet, so a sample falls due in the first frame that
    // begins after the interval is full.
    if (state.elapsed - state.lastSecondTime >= config.fpsMeasurementInterval) {
        // Memory is read together with the frame rate, so that the points of all curves belong to
        // the same moments.
        if (config.enableMemoryProfiling) state.samples.Add(MemoryProfiler::GetCurrentMemoryUsage(Object().scene.log));
        state.samples.fps.push_back(RoundHalfEven(state.fpsSum / static_cast<float>(state.fpsCount)));
        state.fpsSum = 0;
        state.fpsCount = 0;
        state.lastSecondTime += config.fpsMeasurementInterval;  // and no more, so that no sample is missing in the end
    }
    state.elapsed += seconds;
}

TestMetrics TestLabManager::CreateTestMetrics(double duration) const {
    TestMetrics metrics(state.samples, Service<BuildSetting>()._bundleId, Service<RuntimeEnvironment>().version);
    metrics.index = state.index;
    metrics.AvgFps = state.avgFps;
    metrics.DroppedFrames = state.fpsDropCount;
    metrics.DurationSeconds = static_cast<float>(duration);
    metrics.SinceStartup = state.sinceStartup;
    const UserData& user = Service<User>().Data();
    metrics.UserLevel = std::to_string(user.level);
    metrics.UserStage = std::to_string(user.stage);
    return metrics;
}

// Consent is looked at again here, because it may change during a test, and because a test with
// autoExitOnComplete starts even when it is refused.
Task<> TestLabManager::SendMetricsToServer(TestMetrics metrics) {
    const BrannicLog log(Object().scene.log);
    const std::string& url = Service<OutsideSettings>().addresses.testMetrics;
    if (url.empty() || Service<IConsentService>().IsRefused()) co_return;
    const WebAnswer answer = co_await Ask({.url = url,
                                           .method = "POST",
                                           .headers = {"Content-Type: application/json"},
                                           .body = RecordMembers::Write(metrics)});
    if (answer.error.empty())
        log.Debug("MetricsReporter", "Successfully sent performance data to server.");
    else
        log.Warning("MetricsReporter", "Failed to send metrics to server: " + answer.error);
}
