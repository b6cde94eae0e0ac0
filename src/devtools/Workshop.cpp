/*
 * Builds the developers' panel by joining two halves: a content file that says which entries there
 * are, and functions that the code offers under names. The Add methods first collect these
 * functions in tells (texts to show), acts (things to do) and lists (options to choose from). Then
 * Open loads the content, creates the panel and registers each item under the name in its does.
 * Using an entry runs its act through Answer, which brings the result or the error to the log and
 * the panel.
 */
#include "devtools/Workshop.h"

#include <array>

#include "devtools/KitSamples.h"
#include "devtools/PlayerMineAreaGizmoDrawer.h"
#include "devtools/RailTrack.h"
#include "devtools/TestLabManager.h"
#include "engine/Format.h"
#include "engine/IDesktop.h"
#include "engine/LooseJson.h"
#include "engine/ui/CodeTexts.h"
#include "engine/ui/Keyboard.h"
#include "ingame/InGamePhase.h"
#include "install/ABStatus.h"
#include "install/ActiveTimer.h"
#include "install/AppLanguage.h"
#include "install/RuntimeEnvironment.h"
#include "install/User.h"
#include "kit/CollectionExtensions.h"
#include "kit/TimeUtil.h"
#include "launch/App.h"
#include "outside/IConsentService.h"
#include "phases/IntroPhase.h"
#include "save/UserCacheService.h"
#include "services/StatusNotifyService.h"

// Which of the optional fields matter depends on the kind: value is for a Button, text for a
// Label, options and kept are for a Dropdown. The others ignore them.
void Workshop::Item::Authored(Fields& field) {
    field("kind", kind, Required);
    field("name", name, Required);
    field("does", does, Required);
    field("about", about);
    field("value", value);
    field("text", text);
    field("options", options);
    field("kept", kept);
}

void Workshop::Group::Authored(Fields& field) {
    field("name", name, Required);
    field("about", about);
    field("items", items, Required);
}

void Workshop::Content::Authored(Fields& field) {
    field.ReadElsewhere("kinds");
    field("title", title, Required);
    field("groups", groups, Required);
}

Workshop::Content Workshop::Content::Load() {
    Content content;
    Fields::Load(content, "content/devtools/workshop.json");
    return content;
}

void Workshop::OnFrame(float) {
    // The panel doesn't exist until Open is through, so F1 does nothing before that. The test has
    // to stand first, as the lines after it use the panel.
    if (!panel || !Service<Keyboard>().WentDown("F1")) return;
    panel->IsCheatViewVisible() ? panel->Hide() : panel->Show();
}

// The folder and the log are set before Open starts, because the acts and Answer rely on them.
// files is passed on by reference and used after a wait, so it must still exist when the app has
// started.
void Workshop::Begin(SmallFiles& files, const std::filesystem::path& folder) {
    data = folder;
    log.emplace(Object().scene.log);
    Run(Open(files));
}

Task<> Workshop::Open(SmallFiles& files) {
    // Some Add methods use services at once and not only when an entry is used; AddRemoteValues,
    // for example, makes a timer from the DataBase.
    co_await Until([this] { return Service<App>().IsInitialized(); });
    AddApplication();
    AddSaves(files);
    AddAds();
    AddRemoteValues();
    AddReports();
    AddNotices();
    AddSounds();
    AddLanguages();
    AddDevice();
    AddKit();
    AddServices();
    AddEffects();
    AddAssets();
    AddSamples();
    AddGuide();

    // From here on the names are looked up, so every Add method must have run before. A function
    // added later would leave its item in missing.
    const Content content = Content::Load();
    // The panel takes all groups when it is created, so they are gathered in a loop of their own
    // before any item is registered.
    std::vector<CheatGroupInfo> groups;
    for (const Group& group : content.groups) groups.emplace_back(group.name, group.about);
    panel.emplace(Object().scene, files, groups, content.title);
    for (const Group& group : content.groups)
        for (const Item& item : group.items) Register(group.name, item);
}

void Workshop::Register(const std::string& group, const Item& item) {
    const auto tell = tells.find(item.does);
    const auto found = acts.find(item.does);
    // A Label needs something to tell, every other kind something to do. An item without it is
    // left out of the panel, and its name is noted in missing.
    if (item.kind == E_CheatType::Label ? tell == tells.end() : found == acts.end())
        return missing.push_back(item.does);
    // A description may name the limits of the panel's alpha as {0} and {1}.
    const std::string about = Format(item.about, {CheatManager::MIN_CANVAS_ALPHA, CheatManager::MAX_CANVAS_ALPHA});

    const auto id = std::make_shared<int>();  // known when it is registered, and some things are done even before
    const auto act = [this, group, &act = found->second, id](const std::string& value) {
        Run(Answer(group, act, value, id));
    };
    // Acts take a single text, whatever the kind: a button gives the value from the content, a
    // check box "True" or "False", a slider its number as text, and an input field or a dropdown
    // passes on its own text.
    switch (item.kind) {
        case E_CheatType::Button:
            *id = panel->RegisterButton(group, item.name, about, [act, value = item.value] { act(value); });
            break;
        case E_CheatType::CheckBox:
            *id = panel->RegisterCheckBox(
                group, item.name, about, [act](bool isOn) { act(isOn ? "True" : "False"); }, true);
            break;
        case E_CheatType::InputField: {
            std::function<std::string()> placeholder;
            // An input field can have both: an act for what is typed and a tell of the same name
            // for the placeholder. The lambda refers to the entry in tells, which must therefore
            // stay in place as long as the panel can call it.
            if (tell != tells.end()) placeholder = [&tell = tell->second] { return tell(""); };
            *id = panel->RegisterInputField(group, item.name, about, act, placeholder);
            break;
        }
        case E_CheatType::Slider:
            *id = panel->RegisterSlider(
                group, item.name, about, [act](float value) { act(TextValue(value).Write()); }, true);
            break;
        case E_CheatType::Dropdown: {
            std::vector<std::string> options;
            // An option with a star in front names one of the lists, and the entries of that list
            // take its place: "*remote" becomes a line for each remote value. They are read once,
            // while registering, and a name that isn't in lists throws.
            for (const std::string& option : item.options)
                if (option.starts_with('*'))
                    std::ranges::move(lists.at(option)(), std::back_inserter(options));
                else
                    options.push_back(option);
            *id = panel->RegisterDropdown(group, item.name, about, options, act, 0, item.kept);
            break;
        }
        case E_CheatType::Label:
            // No id is kept, since a label runs no act and so gets no answer.
            panel->RegisterLabel(group, item.name, about,
                                 [&tell = tell->second, pattern = item.text] { return tell(pattern); });
            break;
    }
}

DeveloperAccess Workshop::Played() const {
    // The cast isn't checked at run time, so the service behind InGameOrder has to be an
    // InGamePhase.
    const DeveloperAccess access = static_cast<InGamePhase&>(Service<InGameOrder>()).Access();
    // Answer catches this and shows it as a warning, so the acts can use Played() without testing
    // for a player themselves.
    if (!access.parts.world.Player) throw std::runtime_error("Only while the game is played.");
    return access;
}

// Everything comes by value, because the coroutine may still be waiting when its caller has
// returned. That goes for the act too, whose captures are needed until its own task is done.
Task<> Workshop::Answer(std::string group, Act act, std::string value, std::shared_ptr<const int> id) {
    std::string answer;
    LogLevel level = LogLevel::Success;
    try {
        answer = co_await act(std::move(value));
    } catch (const std::exception& error) {
        answer = error.what();
        level = LogLevel::Warning;
    }
    // An empty answer means that there is nothing to say: the log is spared, but the panel still
    // hears that the act is over.
    if (!answer.empty()) log->Write(level, group, answer);
    panel->Answer(*id, answer);
}

void Workshop::AddApplication() {
    Tells("Application.ProductName", [](auto&) { return RuntimeEnvironment::productName; });
    Tells("Application.Version", [this](auto&) { return Service<RuntimeEnvironment>().version; });
    Does("PhaseStateMachine.IntroPhase", [this](auto&) {
        panel->Hide();
        Service<PhaseStateMachine>().ChangePhase<IntroPhase>();
        return "";
    });
    // The pattern comes from the content and can use {0} for the present alpha, {1} for the lowest
    // and {2} for the highest.
    Tells("CheatView.Alpha", [this](const std::string& pattern) {
        return Format(pattern, {panel->Alpha(), CheatManager::MIN_CANVAS_ALPHA, CheatManager::MAX_CANVAS_ALPHA});
    });
    Does("CheatView.Alpha", [this](const std::string& value) {
        panel->SetAlpha(CheatManager::ConvertSliderValueToAlpha(FloatValue(value, 1)));
        return "";
    });
}

// The lines of a record, each to be read in a list, and to be copied out of it.
static std::vector<std::string> LinesOf(const OrderedMap<std::string, std::string>& members) {
    std::vector<std::string> lines;
    for (const auto& [name, value] : members) lines.push_back(name + ": " + value);
    return lines;
}

void Workshop::AddRemoteValues() {
    const auto copy = [this](const std::string& line) {
        return Service<IDesktop>().Copy(line) ? "It is in the clipboard." : "The desktop refuses to copy it.";
    };
    lists["*remote"] = [this] {
        const auto& dataBase = Service<DataBase>();
        OrderedMap<std::string, std::string> values;
        // The rows go in first and the cache second, so where both have a key the cached value is
        // the one shown.
        for (const RemoteConfig* row : dataBase.GetValues<RemoteConfig>(DataBase::TYPE_BY::KEY))
            values[row->key] = row->value;
        for (const auto& [key, value] : dataBase.RemoteConfigCache()) values[key] = value;
        return LinesOf(values);
    };
    Does("DataBase.GetValues", copy);
    lists["*record"] = [this] {
        // A copy, so that writing it out can't change the player's own data.
        UserData record = Service<User>().Data();
        return LinesOf(MembersIn(RecordMembers::Write(record)).value());
    };
    Does("User.UserData", copy);
    Tells("AnalyticsManager.ABTestConfig", [this](auto&) {
        const auto& status = Service<ABStatus>();
        return status.ABTestConfig + (status.testGroup.empty() ? "" : " (" + status.testGroup + ")");
    });

    // One timer is shared by the label and the two acts below, so the label shows at once what
    // they did to it. The lambdas keep it alive after this method has ended.
    const auto window = std::make_shared<ActiveTimer>(
        ActiveTimer::CreateFromRemoteConfig(Service<DataBase>(), "WINDOW_ON", "WINDOW_START", "WINDOW_END",
                                            "WINDOW_EXTRA", [&user = Service<User>()] { return user.LocalNow(); }));
    Tells("ActiveTimer.IsLivePeriod", [window](auto&) {
        // The cast comes before the divisions, so that parts of an hour survive: 5400 s left are
        // told as 1.5 hours.
        const double hours = static_cast<double>(window->RemainTime()) / ticksPerSecond / 3600;
        return window->IsLivePeriod()    ? Format("open for {0:F1} more hours", {hours})
               : window->IsGracePeriod() ? "in its extra time"
                                         : "closed";
    });
    Does("ActiveTimer.ForceActive_ForCheat", [this, window](auto&) {
        window->ForceActive_ForCheat(Object().scene.log);
        return "It is open.";
    });
    Does("ActiveTimer.SetEnd", [window](auto&) {
        window->SetEnd();
        return "It is closed.";
    });
}

void Workshop::AddLanguages() {
    Does("StatusNotifyService.SetFocusLanguage", [this](const std::string& language) {
        Service<StatusNotifyService>().SetFocusLanguage(language);
        // This text is looked up after the change, so the answer itself shows which language is
        // now in use.
        return Service<Texts>().Say("UI_TEXT_TITLE_SETTINGS"_text);
    });
    ListNamesOf<SystemLanguage>("*languages");
    Does("App.Language", [this](const std::string& wanted) {
        auto& app = Service<AppLanguage>();
        // A name that is no SystemLanguage changes nothing, and the answer then comes in the
        // language that was set before.
        if (const auto language = FromText<SystemLanguage>(wanted)) app.SetLanguage(*language);
        return app.Locale("KEY_MENU_NAME");
    });
}

void Workshop::AddDevice() {
    Tells("FpsMonitor.minFps", [this](auto&) {
        const FpsMonitor& frames = Service<App>().Frames();
        return Format("{0:F0} to {1:F0}, {2:F0} on average", {frames.MinFps(), frames.MaxFps(), frames.AvgFps()});
    });
    Does("App.SetResolution", [this](const std::string& wanted) {
        // The place in this list becomes the number of the ResolutionType, "_720" for example 2,
        // so both must keep the same order.
        static constexpr std::array names{"Native", "_540", "_720", "_900", "_1080"};
        const auto number = std::ranges::find(names, wanted) - names.begin();
        Service<App>().SetResolution(App::ResolutionType{static_cast<int>(number)});
        return "";
    });
    Does("TestLabManager.StartTest", [this](const std::string& minutes) {
        // StartTest would refuse this as well, but gives back only false. Asking here lets the
        // answer name the reason.
        if (Service<IConsentService>().IsRefused()) return "It can't be sent: you refused.";
        // A sample for each second instead of each minute, so that a test of one minute, the
        // fallback, still gives a curve. autoExitOnComplete stays off, so the game goes on
        // afterwards.
        const bool isStarted = Service<TestLabManager>().StartTest({.testDurationMinutes = FloatValue(minutes, 1),
                                                                    .outputPath = data / "measured.json",
                                                                    .fpsMeasurementInterval = 1});
        return isStarted ? "It will be in measured.json." : "That is being done already.";
    });
    Does("TestLabManager.StopTest", [this](auto&) {
        auto& lab = Service<TestLabManager>();
        if (!lab.IsRunning()) return "Nothing is being measured.";
        lab.StopTest();
        return "What was measured is in measured.json.";
    });
}

void Workshop::AddSamples() {
    const auto show = [this](const char* does, auto sample) {
        Does(does, [this, sample](auto&) {
            // If no game is being played, or the sample throws, the panel isn't hidden, and the
            // reason can be read on it.
            sample(Played());
            panel->Hide();  // it would cover them
            return "";
        });
    };
    show("KitSamples.ShowList", [](KitSamples samples) { samples.ShowList(); });
    show("KitSamples.ShowPictures", [](KitSamples samples) { samples.ShowPictures(); });
    show("KitSamples.ShowPurse", [](KitSamples samples) { samples.ShowPurse(); });
    show("KitSamples.ShowDots", [](KitSamples samples) { samples.ShowDots(); });
    show("KitSamples.ShowFollower", [](KitSamples samples) { samples.ShowFollower(); });
    show("KitSamples.ThrowCoins", [](KitSamples samples) { samples.ThrowCoins(500); });
    show("KitSamples.FlyCoin", [](KitSamples samples) { samples.FlyCoin(); });
    show("KitSamples.ShowFrames", [](KitSamples samples) { samples.ShowFrames(); });
    show("RailTrack.Show", [](const DeveloperAccess& game) { RailTrack::Show(game); });
    show("MineRailSystem.PlayCreate", [](const DeveloperAccess& game) {
        MineLayout* mine = game.parts.world.GetMineLayout(game.parts.order.CurrentPlaygroundType());
        // 0 stands for both cases, no mine at all and a mine without such a room, so one test
        // covers them.
        const int roomNo = mine ? mine->GetHighestUnlockedOreContainerRoom() : 0;
        if (roomNo == 0) throw std::runtime_error("The miner must stand in a mine that has a cart.");
        mine->RailSystem().PlayCreate(roomNo);
    });
    show("KitSamples.ShowOres", [](KitSamples samples) { samples.ShowOres(); });
    show("PlayerMineController.GetAttackAreaInfo", PlayerMineAreaGizmoDrawer::Toggle);
    Does("InGameOrder.GiveGoldToPlayer", [this](const std::string& gold) {
        const int amount = IntValue(gold, 0);
        // The callback adds the gold to the player's saved data. It holds the amount by value, so
        // it can be called after this act has returned.
        Played().parts.order.GiveGoldToPlayer(amount,
                                              [&user = Service<UserCacheService>(), amount] { user.AddGold(amount); });
        return "";
    });
    Does("PlayerStatus.TakeDamage", [this](const std::string& power) {
        auto& status = Played().parts.world.Player->Status();
        // The cast drops the fraction, so "12.7" takes 12. The answer reads the health afterwards
        // and so shows what was really lost.
        status.TakeDamage(static_cast<int>(FloatValue(power, 0)));
        return Format("{0} of {1} are left.", {status.CurrentHp(), status.MaxHp()});
    });
}
