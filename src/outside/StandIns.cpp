#include "outside/StandIns.h"

#include "engine/Cryptography.h"
#include "engine/Device.h"
#include "engine/Scene.h"
#include "kit/MainThreadDispatcher.h"
#include "outside/IAttribution.h"
#include "outside/IConsentService.h"
#include "outside/IRemoteValues.h"
#include "outside/WithConsent.h"

Task<std::string> AnswerOf(AnswerStyle style) {
    // Comes before the style is looked at, so even a prompt answer arrives a frame after the
    // question.
    co_await NextFrame();
    // The condition is never true, so a silent service leaves its caller suspended here: what
    // follows the caller's co_await, such as setting isReady, isn't reached.
    if (style == AnswerStyle::Silent) co_await Until([] { return false; });
    co_return style == AnswerStyle::Failing ? "outside.json lets this service fail" : "";
}

namespace {

// The answer lives in the preferences, but status begins as Unknown in each new object and changes
// only through RefreshInformation or ShowForm. IsRefused looks at the stored answer and not at
// status, so an earlier refusal counts even before anything was refreshed.
struct ConsentStandIn final : IConsentService {
    ConsentStandIn(const OutsideSettings& settings, Preferences& preferences)
        : style(settings.StyleOf(OutsideService::consent)), need(settings.consent), preferences(preferences) {}

    Task<std::string> RefreshInformation() override {
        const std::string error = co_await AnswerOf(style);
        // Required with a stored answer becomes Obtained, even if that answer was no; Required
        // without one stays Required, and any other need is passed on unchanged. After an error
        // the former status stays.
        if (error.empty()) status = need == ConsentStatus::Required && IsAsked() ? ConsentStatus::Obtained : need;
        co_return error;
    }
    ConsentStatus Status() const override { return status; }
    Task<std::string> LoadForm() override { return AnswerOf(style); }
    Task<std::string> ShowForm() override {
        // Without `ask` the form ends with an error, and neither the stored answer nor the status
        // changes.
        if (!ask) co_return "nobody can ask the player";
        preferences.SetInt(key, co_await ask());
        // Obtained means that he has answered, not that he agreed. What he said is in the
        // preference alone.
        status = ConsentStatus::Obtained;
        co_return "";
    }
    // The default of 1 makes a player who wasn't asked yet count as not refusing. Only a stored 0
    // refuses, and only where consent is Required.
    bool IsRefused() const override { return need == ConsentStatus::Required && preferences.GetInt(key, 1) == 0; }

private:
    static constexpr const char* key = "consent_answer";
    bool IsAsked() const { return preferences.Has(key); }

    const AnswerStyle style;
    const ConsentStatus need;
    Preferences& preferences;
    ConsentStatus status = ConsentStatus::Unknown;
};

// Keeps its own copy of the values, so each successful fetch gives the same ones. After an error
// the answer carries only the error.
struct RemoteStandIn final : IRemoteValues {
    RemoteStandIn(const OutsideSettings& settings, OutsideService service)
        : style(settings.StyleOf(service)), values(settings.remote) {}
    Task<Answer> Fetch() override {
        const std::string error = co_await AnswerOf(style);
        co_return error.empty() ? Answer{"", values} : Answer{error};
    }

    const AnswerStyle style;
    const OrderedMap<std::string, std::string> values;
};

// Send doesn't ask isReady: events are noted whether or not Start has succeeded.
struct DiaryReports final : IReports {
    DiaryReports(Diary& diary, std::string name, AnswerStyle style)
        : diary(diary), name(std::move(name)), style(style) {}

    Task<std::string> Start() override {
        const std::string error = co_await AnswerOf(style);
        isReady = error.empty();
        co_return error;
    }
    bool IsReady() const override { return isReady; }

    void Send(const std::string& event, const ReportParameters& parameters) override {
        ReportParameters all = parameters;
        // The event's own value wins over a default of the same name: with a default level of 1
        // and an event that says level 3, the diary gets level 3 once.
        for (const auto& common : defaults)
            if (std::ranges::find(parameters, common.first, &ReportParameters::value_type::first) == parameters.end())
                all.push_back(common);
        diary.Write(name, event, all);
    }
    // They are set again and again; a line for each would hide all others.
    void SetProperty(const std::string& property, const std::string& value) override {
        // exchange stores the new value and gives back the old one, so setting "3" twice writes
        // one line, and "4" after it another.
        if (std::exchange(properties[property], value) != value) diary.Write(name, "property", {{property, value}});
    }
    // Replaces the earlier defaults as a whole; a name missing from the new list is no longer
    // added to events.
    void SetDefaultParameters(const ReportParameters& parameters) override { defaults = parameters; }

private:
    Diary& diary;
    const std::string name;
    const AnswerStyle style;
    bool isReady = false;
    OrderedMap<std::string, std::string> properties;
    ReportParameters defaults;
};

struct AttributionStandIn final : IAttribution {
    AttributionStandIn(MainThreadDispatcher& dispatcher, const OutsideSettings& settings)
        : dispatcher(dispatcher), style(settings.StyleOf(OutsideService::attribution)), data(settings.attribution) {}

    Task<std::string> Start(std::string, std::string) override {
        const std::string error = co_await AnswerOf(style);
        if (error.empty() && !data.IsEmpty()) dispatcher.Enqueue([this] { opened.Raise(data); });
        co_return error;
    }
    std::string DeviceId() const override { return MadeUp("attribution"); }
    std::string AdvertisingId() const override { return MadeUp("advertising"); }

private:
    // The same device id gives the same result each time, while the purpose in front of it keeps
    // the two ids apart.
    static std::string MadeUp(const std::string& purpose) { return ToHex(Md5(purpose + Device::This().id)); }

    MainThreadDispatcher& dispatcher;
    const AnswerStyle style;
    const OrderedMap<std::string, std::string> data;
};

// Collects everything in memory and writes a single line at Stop: the seconds first, then
// attributes, then metrics. Stop clears nothing, so a second one writes again, measured from the
// same start.
struct TimedTrace final : ITrace {
    TimedTrace(const Scene& scene, Diary& diary, std::string name)
        : scene(scene), diary(diary), name(std::move(name)) {}

    void Start() override { start = scene.Time().realNow; }
    void Stop() override {
        ReportParameters all = {{"seconds", scene.Time().realNow - start}};
        for (const auto& [key, value] : attributes) all.emplace_back(key, value);
        for (const auto& [metric, value] : metrics) all.emplace_back(metric, value);
        diary.Write("traces", name, all);
    }
    void PutAttribute(const std::string& key, const std::string& value) override { attributes[key] = value; }
    // Increments add up: 2 and then 3 for one metric are noted as 5. An attribute, in contrast,
    // keeps its last value.
    void IncrementMetric(const std::string& metric, int value) override { metrics[metric] += value; }

private:
    const Scene& scene;
    Diary& diary;
    const std::string name;
    double start = 0;
    OrderedMap<std::string, std::string> attributes;
    OrderedMap<std::string, std::int64_t> metrics;
};

struct TracesStandIn final : ITraces {
    TracesStandIn(const Scene& scene, Diary& diary) : scene(scene), diary(diary) {}
    // The caller owns the trace. It refers to the scene and the diary directly, so it must not
    // outlive those two.
    std::unique_ptr<ITrace> NewTrace(const std::string& name) override {
        return std::make_unique<TimedTrace>(scene, diary, name);
    }

    const Scene& scene;
    Diary& diary;
};

struct CrashReportsStandIn final : ICrashReports {
    explicit CrashReportsStandIn(Diary& diary) : diary(diary) {}
    void Log(const std::string& line) override { diary.Write("crash reports", "line", {{"line", line}}); }

    Diary& diary;
};

struct SocialStandIn final : ISocial {
    SocialStandIn(Diary& diary, AnswerStyle style) : diary(diary), style(style) {}

    Task<std::string> Start() override {
        const std::string error = co_await AnswerOf(style);
        isStarted = error.empty();
        co_return error;
    }
    bool IsStarted() const override { return isStarted; }
    void ActivateApp() override { diary.Write("social", "activate"); }
    void SetAdvertiserTracking(bool isEnabled) override {
        diary.Write("social", "advertiser tracking", {{"isEnabled", isEnabled}});
    }

private:
    Diary& diary;
    const AnswerStyle style;
    bool isStarted = false;
};

struct DesktopStandIn final : IDesktop {
    explicit DesktopStandIn(Diary& diary) : diary(diary) {}

    // What a page is asked can name the machine and its player; a mail is written for reading.
    bool Open(const std::string& address) override {
        // Cuts before the first question mark: "page?id=7" is noted as "page". With no question
        // mark find gives npos, and substr then takes the whole address, just as it does for a
        // mail.
        const std::size_t end = address.starts_with("mailto:") ? address.npos : address.find('?');
        return Note("open", {{"address", address.substr(0, end)}});
    }
    bool Copy(const std::string& text) override { return Note("copy", {{"text", text}}); }
    bool SetFullScreen(int width, int height) override {
        return Note("full screen", {{"width", width}, {"height", height}});
    }
    std::string TakePicture(int) override {
        Note("picture", {});
        return {};
    }

private:
    // The answer is true whatever was asked, so callers of Open, Copy and SetFullScreen go on as
    // if it had been done.
    bool Note(const std::string& what, const ReportParameters& parameters) {
        diary.Write("desktop", what, parameters);
        return true;
    }
    Diary& diary;
};

}  // namespace

struct StandIns::All {
    All(Scene& scene, Diary& diary, Preferences& preferences, const OutsideSettings& settings)
        : consent(settings, preferences),
          remote(settings, OutsideService::remote),
          abTests(settings, OutsideService::product),
          attribution(diary, "attribution", settings.StyleOf(OutsideService::attribution)),
          product(diary, "product", settings.StyleOf(OutsideService::product)),
          design(diary, "design", AnswerStyle::Prompt),
          app(diary, "app", settings.StyleOf(OutsideService::app)),
          campaigns(scene.services.Get<MainThreadDispatcher>(), settings),
          traces(scene, diary),
          crashes(diary),
          social(diary, settings.StyleOf(OutsideService::social)),
          desktop(diary) {}

    ConsentStandIn consent;
    // abTests follows the style of the product service: if that is told to fail or stay silent, so
    // do the tests.
    RemoteStandIn remote, abTests;
    RemoteValueServices remoteValues{remote, abTests};
    // design is made with a fixed Prompt style, so the settings can't make it fail as they can the
    // other three.
    DiaryReports attribution, product, design, app;
    AttributionStandIn campaigns;
    TracesStandIn traces;
    CrashReportsStandIn crashes;
    SocialStandIn social;
    DesktopStandIn desktop;

    // ReportServices takes these by position, so the order here and the indices below must change
    // together.
    ReportsWithConsent allowed[4]{{consent, attribution}, {consent, product}, {consent, design}, {consent, app}};
    ReportServices reports{allowed[0], allowed[1], allowed[2], allowed[3]};
    CrashReportsWithConsent allowedCrashes{consent, crashes};
    SocialWithConsent allowedSocial{consent, social};
    TracesWithConsent allowedTraces{consent, traces};
};

StandIns::StandIns(Scene& scene, Diary& diary, Preferences& preferences, const OutsideSettings& settings,
                   IDesktop* desktop) {
    // Has to come before All is made, because its constructor fetches the dispatcher from the
    // scene for the campaigns.
    scene.services.Register(scene.Root().AddChild("MainThreadDispatcher").Add<MainThreadDispatcher>());
    all = std::make_unique<All>(scene, diary, preferences, settings);
    scene.services.Register<IConsentService>(all->consent);
    scene.services.Register(all->remoteValues);
    scene.services.Register(all->reports);
    scene.services.Register<IAttribution>(all->campaigns);
    scene.services.Register<ITraces>(all->allowedTraces);
    scene.services.Register<ICrashReports>(all->allowedCrashes);
    scene.services.Register<ISocial>(all->allowedSocial);
    // A given desktop isn't owned here, so it has to live as long as the scene may hand it out.
    scene.services.Register<IDesktop>(desktop ? *desktop : all->desktop);
}

// Stands here because unique_ptr needs the complete All to delete it, and the header only declares
// that type.
StandIns::~StandIns() = default;
