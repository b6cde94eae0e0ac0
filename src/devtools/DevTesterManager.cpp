/*
 * Finds out who tests on this device and keeps a running count of play time, both in a database
 * reached over the web. Co_Init asks for the name, opens the testers' page once if there is none,
 * and then passes on to Co_UpdatePlayTime, which loops without end. Reads and writes go through
 * AskDatabase, whose empty optional means a failed request, as opposed to an empty value. printer
 * must be set before the first call of Story.
 */
#include "devtools/DevTesterManager.h"

#include "engine/Cryptography.h"
#include "engine/Device.h"
#include "engine/IDesktop.h"
#include "engine/Web.h"
#include "install/BuildSetting.h"
#include "install/RuntimeEnvironment.h"
#include "kit/CollectionExtensions.h"
#include "launch/SlackLogger.h"
#include "outside/IAttribution.h"
#include "outside/OutsideSettings.h"

static constexpr int interval = 10;  // s, of the game's time

// An MD5 has 128 bits, as many as a GUID, so a device gets the same id each time with nothing
// stored.
std::string DevTesterManager::GenerateAdIdFromDeviceId(const std::string& deviceId) { return ToGuid(Md5(deviceId)); }

Task<> DevTesterManager::Co_Init() {
    const auto& addresses = Service<OutsideSettings>().addresses;
    if (addresses.testers.empty() || addresses.testerData.empty()) co_return;
    printer.emplace(Object().scene.log, "DevTester");
    Story("Co_Init").Begin();
    co_await TryLoadDisplayNameFromDatabase();
    // The initial text doubles as the mark for having no name. After the page is opened there is
    // one more look, and then the run goes on with or without a name.
    if (displayName == "Unknown") {
        CallWebApp();
        co_await NextFrame();
        co_await TryLoadDisplayNameFromDatabase();
    }
    if (auto* chat = Object().scene.Root().FindFirst<SlackLogger>()) chat->testerName = displayName;
    Story("Co_Init").End(displayName);
    co_await Co_UpdatePlayTime();
}

void DevTesterManager::CallWebApp() const {
    const std::string device = Device::This().id;
    // May be empty; the id made from the device id then takes its place.
    const std::string known = Service<IAttribution>().AdvertisingId();
    Service<IDesktop>().Open(Service<OutsideSettings>().addresses.testers +
                             "?bundleId=" + EscapeForUrl(Service<BuildSetting>()._bundleId) +
                             "&adId=" + EscapeForUrl(known.empty() ? GenerateAdIdFromDeviceId(device) : known) +
                             "&deviceId=" + EscapeForUrl(device));
}

// The value at a path, or what was written there. Nothing if the database refuses, or nobody answers.
Task<std::optional<std::string>> DevTesterManager::AskDatabase(std::string path, std::string newValue) {
    // com.example.game becomes com_example_game. path is not treated this way, because its slashes
    // separate levels, so callers prepare it themselves.
    const auto key = [](std::string text) {
        std::ranges::replace(text, '.', '_');
        return EscapeForUrl(text);
    };
    WebRequest request = {.url = Service<OutsideSettings>().addresses.testerData + "/devices/" +
                                 EscapeForUrl(Device::This().id) + "/" + key(Service<BuildSetting>()._bundleId) + "/" +
                                 path + ".json"};
    // An empty newValue means a read, so an empty text can't be written.
    if (!newValue.empty()) {
        request.method = "PUT";
        request.headers = {"Content-Type: application/json"};
        request.body = std::move(newValue);
    }
    WebAnswer answer = co_await Ask(std::move(request));
    if (answer.error.empty()) co_return std::move(answer.body);
    Story("AskDatabase").Warning(answer.error);
    co_return std::nullopt;
}

Task<> DevTesterManager::TryLoadDisplayNameFromDatabase() {
    const auto name = co_await AskDatabase("displayName");
    if (name && !IsNullOrEmpty(Trimmed(*name))) displayName = *name;
}

// Nothing while the database doesn't answer: who then began at 0 would overwrite what was played before.
Task<std::optional<int>> DevTesterManager::ReadPlayTime(std::string path) {
    const auto text = co_await AskDatabase(path);
    if (!text) co_return std::nullopt;
    // An answer without content is a count that hasn't begun, unlike no answer at all.
    if (IsNullOrEmpty(Trimmed(*text))) co_return 0;
    const auto seconds = ToNumber<int>(*text);
    if (!seconds) Story("ReadPlayTime").Warning("Failed to parse " + path + ": " + *text);
    co_return seconds.value_or(0);
}

Task<> DevTesterManager::Co_UpdatePlayTime() {
    std::string version = Service<RuntimeEnvironment>().version;
    // 1.4.2 becomes 1_4_2, in line with the bundle id in the same path.
    std::ranges::replace(version, '.', '_');
    struct Count {
        std::string path;
        std::optional<int> before = {};  // s, in all other runs
    };
    Count counts[] = {{"playTime/" + version}, {"playTime/total"}};
    for (Count& count : counts) count.before = co_await ReadPlayTime(count.path);
    // Whole sums are written, not steps: with 120 s before, the rounds write 130, 140 and 150, so
    // a write that fails is made good by the next one.
    for (int played = interval;; played += interval) {
        co_await Seconds(interval);
        for (Count& count : counts) {
            // A count whose first read failed is asked for again each round. played has gone on
            // meanwhile, so the rounds of this run are still included.
            if (!count.before) count.before = co_await ReadPlayTime(count.path);
            if (count.before) co_await AskDatabase(count.path, std::to_string(*count.before + played));
        }
    }
}
