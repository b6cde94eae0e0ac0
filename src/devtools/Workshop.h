#pragma once
#include <map>
#include <optional>

#include "devtools/CheatManager.h"
#include "ingame/DeveloperAccess.h"
#include "kit/BrannicLog.h"

// Everything around the game that no player's button reaches, to be tried with one press: F1 in a developer run. What
// there is stands in content/devtools/workshop.json; each `does` there is a function here.
class Workshop final : public Component {
public:
    // Opens when the services have started. What is measured is written into the folder of saves.
    void Begin(SmallFiles& files, const std::filesystem::path& folder);
    void OnFrame(float) override;

    std::vector<std::string> StillToCome() const { return missing; }  // each `does` that nothing here does

    struct Item {
        void Authored(Fields& field);
        E_CheatType kind = E_CheatType::Button;
        std::string name, does, about;
        std::string value;                 // with which a button does it
        std::string text;                  // of a label: a pattern for what it tells
        std::vector<std::string> options;  // "*music" is a list that code fills in
        bool kept = false;                 // the choice counts from the next start on, too
    };
    struct Group {
        void Authored(Fields& field);
        std::string name, about;
        std::vector<Item> items;
    };
    struct Content {
        static Content Load();
        void Authored(Fields& field);
        std::string title;
        std::vector<Group> groups;
    };

private:
    // What a label tells, from its pattern.
    using Tell = std::function<std::string(const std::string& pattern)>;
    void Tells(const char* does, Tell tell) { tells[does] = std::move(tell); }

    // What a press does with its value: "True", "0.5", what was typed or chosen. It says what came of it, at once or
    // when that is known.
    using Act = std::function<Task<std::string>(const std::string& value)>;
    template <class Do> void Does(const char* does, Do act) {
        if constexpr (std::same_as<decltype(act("")), Task<std::string>>)
            acts[does] = std::move(act);
        else
            acts[does] = [act](const std::string& value) { return Say(act(value)); };
    }
    static Task<std::string> Say(std::string answer) { co_return answer; }

    void AddApplication();
    void AddSaves(SmallFiles& files);
    void AddAds();
    void AddRemoteValues();
    void AddReports();
    void AddNotices();
    void AddSounds();
    void AddLanguages();
    void AddDevice();
    void AddKit();
    void AddServices();
    void AddEffects();
    void AddAssets();
    void AddSamples();
    void AddGuide();

    template <class E> void ListNamesOf(const char* list) {
        lists[list] = [] {
            std::vector<std::string> names;
            for (const auto& [value, name] : NamesOf(E{})) names.emplace_back(name);
            return names;
        };
    }
    DeveloperAccess Played() const;  // throws if no game is being played: the title or the intro is there
    std::vector<std::string> NamesOfAssets(const char* kind) const;  // "sound": "Hit_Rock" and so on
    Task<> Open(SmallFiles& files);
    void Register(const std::string& group, const Item& item);
    Task<> Answer(std::string group, Act act, std::string value, std::shared_ptr<const int> id);

    std::map<std::string, Tell> tells;
    std::map<std::string, Act> acts;
    std::map<std::string, std::function<std::vector<std::string>()>> lists;  // "*music"

    std::filesystem::path data;
    std::optional<BrannicLog> log;
    std::optional<CheatManager> panel;
    std::vector<std::string> missing;
    std::string lastReport;
    Subscription reported;
};
