#include "ContentCheck.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <regex>

#include "FairnessCheck.h"
#include "GoodsCheck.h"
#include "ScreenExamples.h"
#include "TownCheck.h"
#include "TownTerrain.h"
#include "app/ContentReader.h"
#include "app/Game.h"
#include "data/CSVLoader.h"
#include "data/ColumnDataSet.h"
#include "data/ResourceKey.h"
#include "data/SheetDataContainer.h"
#include "data/SheetDataLoader.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "devtools/CheatConsole.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "ingame/TerrainTextureRuleRuntimeApplicator.h"
#include "ingame/TownPlan.h"
#include "install/BuildInformation.h"
#include "launch/Framework.h"
#include "screens/WorkerUpgradeUIPresenter.h"
#include "services/AssetCatalogue.h"
#include "services/NeedSettings.h"

namespace fs = std::filesystem;

static std::vector<std::string> FilesIn(const fs::path& folder, const std::string& ending) {
    std::vector<std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().string().ends_with(ending)) files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

// "LevelData2" is a variant of "LevelData".
static ColumnDataCollection SheetsIn(const std::filesystem::path& folder, const SheetLog& log) {
    SheetDataLoadConfig config;
    Fields::Load(config, folder / "assets/SheetDataLoadConfig.json");
    ColumnDataCollection all;
    for (const std::string& file : FilesIn(folder / "sheets", ".csv")) {
        const std::string name = fs::path(file).stem();
        const std::size_t end = name.find_last_not_of("0123456789") + 1;
        const int variant = ToNumber<int>(name.substr(end)).value_or(0);
        all[name.substr(0, end)].AddDataRows(variant, ParseCsv(*ReadSheet(file, config.isEncrypt)), log);
    }
    return all;
}

static std::multiset<std::string> KeysIn(const CsvSheet& sheet) {
    std::multiset<std::string> keys;
    for (const std::vector<std::string>& cells : sheet.rows) keys.insert(cells.front());
    return keys;
}

namespace {

class ContentCheck {
public:
    std::vector<std::string> Run() {
        try {
            game.emplace(GameSetup{.tellFault = tell});
        } catch (const std::exception& error) {
            // Clips, colours and styles are read before all else.
            tell(error.what());
            tell("All else will be checked when this is mended.");
            return std::move(faults);
        }
        Try("content/journey/assets/SheetDataLoadConfig.json", [&] { CheckVariants(); });
        CheckCatalogue();
        CheckReferences();
        CheckIcons();
        CheckSizes();
        CheckDresses();
        CheckParts();
        Try("content/sound/sounds.json", [&] { CheckSounds(); });
        Try("content/screens/examples.json", [&] { CheckScreens(); });
        Try("content/notices", [&] { CheckNotices(); });
        Try("content/devtools", [&] { CheckConsole(); });
        CheckToCome();
        Try("content/journey/assets/text/statics", [&] { CheckStatics(); });
        CheckBuild();
        CheckTerrain();
        return std::move(faults);
    }

private:
    void Need(bool isFine, const std::string& fault) {
        if (!isFine && std::ranges::find(faults, fault) == faults.end()) faults.push_back(fault);
    }

    // What the game's own loaders refuse is a fault in their words.
    template <class Load> void Try(const std::string& file, Load load) {
        try {
            load();
        } catch (const std::exception& error) {
            const std::string problem = error.what();
            tell(problem.find(file) == std::string::npos ? file + ": " + problem : problem);
        }
    }

    // Sheets for tests with some of the players: nobody reads them before such a test begins.
    void CheckVariants() {
        for (const auto& [table, variants] : SheetsIn("content/journey", tell)) {
            const CsvSheet* usual = variants.GetDataRows(0);
            Need(usual, "There are only variants of " + table);
            for (const auto& [value, sheet] : variants.ABTestGroups()) {
                if (value == 0) continue;
                Need(!usual || KeysIn(sheet) == KeysIn(*usual),
                     table + std::to_string(value) + ".csv has other keys than " + table + ".csv");
                ContentReader(*game, tell, tell).ReadVariants({{{table, value}}});
            }
        }
    }

    void CheckCatalogue() {
        std::ifstream lines(AssetCatalogue::path);
        std::string line;
        for (int number = 1; std::getline(lines, line); ++number) {
            const std::string place = "content/catalogue/catalogue.tsv:" + std::to_string(number) + ": ";
            std::vector<std::string> cells;
            std::istringstream row(line);
            for (std::string cell; std::getline(row, cell, '\t');) cells.push_back(cell);
            if (cells.size() != 5) {
                Need(false, place + "five cells are wanted here");
                continue;
            }
            Need(keys.insert(cells[0]).second, place + cells[0] + " stands here twice");
        }
    }

    // Every key in a JSON file is in the catalogue.
    void CheckReferences() {
        for (const std::string& file : FilesIn("content", ".json")) {
            if (file.ends_with("examples.json")) continue;
            Try(file, [&] { CheckReferencesIn(ReadJson(file), file, ""); });
        }
    }
    void CheckReferencesIn(const Json& json, const std::string& file, const std::string& field) {
        static const std::regex key(R"(.*\.(prefab|asset|png|mat))");
        const std::string place = file + ": " + field;
        if (json.is_structured()) {
            for (const auto& [name, value] : json.items())
                CheckReferencesIn(value, file, field.empty() ? name : field + "/" + name);
        } else if (json.is_string()) {
            const std::string text = json;
            const std::string member = field.substr(field.rfind('/') + 1);
            if (std::regex_match(text, key)) Need(keys.contains(text), place + ": nothing answers to " + text);
            if (member == "sound")
                Need(keys.contains("Sound/" + text + ".prefab"), place + ": there is no sound " + text);
        }
    }

    // Code puts their names together.
    void CheckIcons() {
        const auto need = [this](const std::string& key) {
            Need(key.empty() || !ResourceService::GetSprite(key).empty(), "content/icons: there is no " + key);
        };
        for (const auto& [pad, name] : NamesOf(UnlockBeacon{})) need(ResourceKey::GetUnlockBeaconIcon(pad));
        for (const auto& [part, name] : NamesOf(ContentsUnlockPopupType{}))
            need(ResourceKey::GetContentsUnlockIcon(part));
        for (const auto& [ore, name] : NamesOf(OreType{}))
            if (ore != OreType::None) need(Format(ResourceKey::ORE_ICON_FORMAT, {std::string(name)}));
        for (const auto& [tool, name] : NamesOf(MineToolType{})) need(ResourceKey::GetMineToolUnlockIcon(tool));
        for (const char digit : std::string("0123456789")) need(std::string("Digit/") + digit + ".png");
        if (!game->bootstrap) return;
        for (const OreType metal : {OreType::Bronze, OreType::Silver, OreType::Gold})
            for (const WeaponUpgradeData& step : game->bootstrap->resources.Sheets().GetAll<WeaponUpgradeData>())
                need(ResourceKey::GetWeaponIcon(ProductType(step.ID - 1), metal, step.Level));
    }

    // A model can be too large to be drawn.
    void CheckSizes() {
        for (const std::string& file : FilesIn("content/models", ".txt"))
            if (const std::string name = fs::path(file).stem(); std::isupper(name[0]))
                Try(file, [&] { game->looks.Get(name); });
    }

    // "Cart_Silver" stands in for "Cart", so that must be there.
    void CheckDresses() {
        for (const auto& [mine, name] : NamesOf(MineType{}))
            for (const std::string& file : FilesIn("content/models", "_" + std::string(name) + ".txt")) {
                const std::string own = fs::path(file).stem();
                const std::string common = own.substr(0, own.rfind('_'));
                Need(game->models.Has(common), file + ": there is no model " + common + " for which it could stand in");
            }
    }

    // Models have the parts, and bodies the motions, that classes look for.
    void CheckParts() {
        const std::string file = "content/catalogue/parts.txt";
        std::ifstream lines(file);
        std::string line;
        for (int number = 1; std::getline(lines, line); ++number) {
            const std::string place = file + ":" + std::to_string(number);
            const std::size_t colon = line.find(": ");
            if (line.starts_with('#') || colon == std::string::npos) continue;
            std::istringstream models(line.substr(0, colon));
            std::string who;
            models >> who;
            for (std::string model; models >> model;) {
                std::istringstream fields(line.substr(colon + 2));
                for (std::string field; fields >> field;)
                    Try(place,
                        [&] { who == "clips" ? CheckClip(model, field, place) : CheckPart(model, field, place); });
            }
        }
    }
    void CheckClip(const std::string& model, const std::string& wanted, const std::string& place) {
        std::istringstream words(wanted);
        std::string state;
        std::getline(words, state, '!');
        const Clip& clip = game->clips.Get(model, state);
        for (std::string event; std::getline(words, event, '!');)
            Need(std::ranges::count(clip.events, event, &Clip::Event::name) > 0,
                 place + ": " + state + " of " + model + " never raises " + event);
    }
    void CheckPart(const std::string& model, const std::string& field, const std::string& place) {
        std::istringstream parts(field.substr(field.find('=') + 1));
        for (std::string part; std::getline(parts, part, ',');) {
            const bool isThere = part.find('/') == std::string::npos ? game->models.Get(model).Find(part) != nullptr
                                                                     : fs::exists("content/icons/" + part + ".svg");
            Need(isThere, place + ": " + model + " has no " + part);
        }
    }

    void CheckSounds() {
        const Json sounds = ReadJson("content/sound/sounds.json");
        for (const auto& [name, sound] : sounds.items())
            Need(fs::exists("content/sound/" + name + ".ogg"),
                 "content/sound/sounds.json: there is no " + name + ".ogg");
        for (const std::string& file : FilesIn("content/sound", ".ogg"))
            Need(sounds.contains(fs::path(file).stem()), "content/sound/sounds.json says nothing of " + file);
    }

    // They say the same in each language, and a font has its letters.
    void CheckNotices() {
        static const std::regex marks(R"(\{\d\}|\$\w+\$| : \\n|\\n\\n)");  // values, fields to fill in, paragraphs
        const auto marksIn = [](const std::string& text) {
            return std::vector<std::string>(std::sregex_token_iterator(text.begin(), text.end(), marks), {});
        };
        const std::string file = "content/notices/notices.csv";
        const NoticeTexts notices;
        const CsvSheet sheet = ParseCsv(*ReadFile(file));
        const std::vector<std::string> languages = notices.Languages();
        for (const std::vector<std::string>& row : sheet.rows)
            for (std::size_t i = 1; i < row.size(); ++i) {
                const bool isKnown = std::ranges::count(languages, sheet.columns[i]) > 0;
                Need(isKnown, "content/notices/languages.csv: there is no language " + sheet.columns[i]);
                if (row[i].empty() || !isKnown) continue;
                const std::string place = file + ": " + row[0] + " (" + sheet.columns[i] + ")";
                Need(marksIn(row[i]) == marksIn(row[1]), place + " has other paragraphs or values than in English");
                const bool isMail = row[0].starts_with("MAIL_") || row[0].starts_with("RECEIPT_");
                Try(place, [&] {
                    Need(isMail || game->typesetter.CanWrite(notices.Say(row[0], sheet.columns[i], {1}),
                                                             notices.FontOf(sheet.columns[i])),
                         place + ": its font lacks a letter; see tools/design/notices/fonts.py");
                });
            }
        for (const std::string& language : languages)
            for (const char* key : {"TRACKING_MESSAGE1", "TRACKING_MESSAGE2"})
                Need(notices.Say(key, language).find(notices.Say("CONSENT_YES", language)) != std::string::npos,
                     file + ": " + key + " promises another button than CONSENT_YES (" + language + ")");
    }

    // All that the developers' buttons say can be filled in.
    void CheckConsole() {
        const CheatConsole console = CheatConsole::Load();
        const auto check = [&](const std::vector<CheatCommand>& commands) {
            for (const CheatCommand& command : commands)
                Try("content/devtools/console.json: " + ToText(command.action), [&] {
                    console.GetCommandLabel(command);
                    console.GetSuccessMessage(command, 1);
                    console.GetFailureMessage(command);
                });
        };
        for (const auto& [name, commands] : console.rows) check(commands);
        for (const CheatConsole::Page& page : console.pages)
            for (const CheatConsole::Part& part : page.parts) check(part.commands);
    }

    // Without its line in the catalogue, a new one would never open; without a picture, nobody sees what has no room.
    void CheckScreens() {
        const std::string pictures = ReadJson("content/screens/examples.json").dump();
        for (const auto& [type, name] : NamesOf(UIType{})) {
            Need(type == UIType::None || keys.contains("UI/" + std::string(name) + ".prefab"),
                 "content/catalogue/catalogue.tsv has no screen " + std::string(name));
            Need(!name.starts_with("Popup") || pictures.find("[\"" + std::string(name) + '"') != pictures.npos,
                 "content/screens/examples.json has no picture of " + std::string(name));
        }
        // The game asks for a screen by its presenter. A copied one that kept the name would never open.
        std::map<std::string, std::string> presenters;
        for (const std::string& name : game->screens.Names()) {
            const std::string file = "content/screens/" + name + ".json";
            Try(file, [&] {
                const Json screen = ReadJson(file);
                Need(screen.value("screen", name) == name, file + ": screen: it must be called as its file is");
                if (!screen.contains("presenter")) return;
                const auto [other, isNew] = presenters.emplace(screen["presenter"], file);
                Need(isNew, file + ": presenter: " + other->first + " is that of " + other->second);
            });
        }
        if (!game->bootstrap) return;
        for (const WorkerUpgradeData* worker : game->bootstrap->resources.GetWorkerUpgradeDataList())
            Need(WorkerUpgradeUIPresenter::HasTab(worker->ConditionType),
                 "content/journey/sheets/WorkerUpgradeData.csv: row " + std::to_string(worker->ID) +
                     ", ConditionType: PopupWorkerUpgradeUI has no tab for such workers");
    }

    // A mark that stays when the code is there would hide the next misspelt class.
    void CheckToCome() {
        for (const std::string& file : FilesIn("content/screens", ".json")) Try(file, [&] { CheckToComeIn(file); });
    }
    void CheckToComeIn(const std::string& file) {
        const Json marks = ReadJson(file).value("toCome", Json());
        for (const Json& mark : marks.is_string() ? Json::array({marks}) : marks) {
            bool isThere = true;
            try {
                MakeRegistered(mark);
            } catch (const std::exception&) {
                isThere = false;
            }
            Need(!isThere, file + ": " + mark.get<std::string>() + " has come; take away toCome");
        }
    }

    // Everything in the document of the build tools is about this game.
    void CheckBuild() {
        if (!game->framework) return;
        const std::string file = "content/journey/assets/Korvath/BuildInformation.json";
        Try(file, [&] {
            Root build;
            Fields::Load(build, file);
            const Json lists = ReadJson(file);
            for (const auto& [name, records] : lists.items())
                for (const Json& record : records)
                    Need(record.value("AppId", "") == game->framework->build._code,
                         file + ": " + name + " has a record of another game");
        });
    }

    // Values that can be changed from a distance. They are read leniently, so a misspelt name is none.
    void CheckStatics() {
        const std::string folder = "content/journey/assets/text/statics/";
        for (const std::string& file : FilesIn(folder, ".json")) {
            const Json rows = ReadJson(file);
            if (!rows.is_array()) continue;
            std::set<std::string> keys;
            for (std::size_t i = 1; i < rows.size(); ++i) {  // the first one only says which columns there are
                const std::string key = rows[i].value("key", "");
                Need(keys.insert(key).second, file + ": " + key + " stands here twice");
                for (const auto& [name, value] : rows[i].items())
                    Need(rows[1].contains(name) && rows[i].size() == rows[1].size(),
                         file + ": " + key + " has other columns than the row before: " + name);
            }
            if (!file.starts_with(folder + "RemoteConfig_")) continue;
            for (const char* key :
                 {"AOA_ENABLE", "IB_ID", "IS_INTERVAL", "IS_ITV_A", "IS_ITV_A_ON", "IS_N_SECSHOW", "IS_ON",
                  "IS_START_LV", "PD_INTERVAL", "PD_ON", "SNS_A_I", "SNS_A_ON", "SNS_A_T", "SNS_A_Y"})
                Need(keys.contains(key), file + ": there is no " + key + ", which code asks for");
        }
    }

    // Without a bake that fits, the game paints the ground itself and says nothing.
    void CheckTerrain() {
        const auto isOfTown = [](const std::string& fault) { return fault.starts_with("content/town/"); };
        if (!game->bootstrap || std::ranges::any_of(faults, isOfTown)) return;
        const std::string file = TerrainTextureRuleBakeData::file;
        Try(file, [&] {
            const auto& rules = NeedSettings<TerrainTextureRuleData>(game->bootstrap->resources, "TownTerrainRules");
            const auto bake = TerrainTextureRuleBakeData::Load();
            std::string ground, message;
            TerrainTextureRuleRuntimeApplicator::TryPrepareBake(TownPlan::Load().terrain, rules, bake, ground, message);
            Need(message.empty(), file + ": it doesn't fit the town's rules: run bake-terrain. " + message);
            Need(!message.empty() || bake.TryOverlay(bake.GetActivePatches({}), ground), file + ": a patch is damaged");
            TerrainTextureRuleData now = rules;
            DrawTownRules(ReadJson("content/town/town.json"), TownPlan::Load().terrain, now);
            Need(now.ComputeRuntimeRuleHash() == rules.ComputeRuntimeRuleHash(),
                 file + ": it is older than the roads of town.json: run bake-terrain");
        });
    }

    const Glossary::Tell tell = [this](const std::string& several) {
        std::istringstream lines(several);
        for (std::string fault; std::getline(lines, fault);) Need(false, fault);
    };
    std::vector<std::string> faults;
    std::set<std::string> keys;
    std::optional<Game> game;
};

}  // namespace

std::vector<std::string> FindContentFaults() {
    std::vector<std::string> faults = ContentCheck().Run();
    const auto isForPlay = [](const std::string& fault) {
        return fault.starts_with("content/journey/") || fault.starts_with("content/town/") ||
               fault.starts_with("content/templates/");
    };
    const auto add = [&](auto find) {
        try {
            for (std::string& fault : find())
                if (std::ranges::none_of(faults, [&](const std::string& told) {
                        return fault.ends_with(told) || told.ends_with(fault);  // one may lack the file
                    }))
                    faults.push_back(std::move(fault));
        } catch (const std::exception& error) {
            if (faults.empty()) faults.push_back(error.what());  // else it is told already
        }
    };
    for (const auto find : {FindGoodsFaults, FindUnfairness, FindScreenFaults, FindTownFaults}) {
        if (std::ranges::any_of(faults, isForPlay)) {
            faults.push_back("Prices, the town and the room for texts will be checked when this is mended.");
            break;
        }
        add(find);
    }
    return faults;
}
