/*
 * Loads the authored content through the game's own loaders and collects what is wrong with it.
 * Explain first teaches the glossary how to look up each kind of name; the loaders then get the
 * glossary along, and Answer comes once the tables, settings and screens have been read. Attempt
 * turns an exception into fault lines, so that one broken file doesn't hide the faults of the
 * next. Read has pictures, models and effects loaded on a second thread, whose faults wait in a
 * list of their own until that thread is done.
 */
#include "app/ContentReader.h"

#include <fstream>
#include <future>
#include <sstream>

#include "app/DesignCheck.h"
#include "app/Game.h"
#include "data/DesignData.h"
#include "devtools/CheatConsole.h"
#include "devtools/Workshop.h"
#include "engine/Fields.h"
#include "engine/ReadAt.h"
#include "engine/graphics/TextLine.h"
#include "engine/graphics/Visual.h"
#include "engine/ui/CodeTexts.h"
#include "engine/ui/PaintList.h"
#include "ingame/Journey.h"
#include "shop/Gate.h"

namespace fs = std::filesystem;

// All other JSON under content/ is settings: it names its class, {"type": "RockConfig", ...}, and is read at the start.
static constexpr const char* noSettings[] = {
    // Whoever reads these finds their faults.
    "content/screens/",
    "content/templates/",
    "content/models/mines.json",
    "content/sound/sounds.json",
    "content/sound/variants.json",
    "content/devtools/",
    "content/journey/assets/text/",

    // Only designers and their tools read these.
    "content/journey/assets/Korvath/BuildInformation.json",
};

// Compares the beginning of the path as text, so an entry with a slash at its end shuts out a
// whole folder and one with a file name just that file: content/models/mines.json is no settings
// file, another .json beside it would be.
static bool IsSettings(const fs::path& file) {
    const auto holds = [&](const char* place) { return file.string().starts_with(place); };
    return file.extension() == ".json" && std::ranges::none_of(noSettings, holds);
}

static void Attempt(const Glossary::Tell& tell, const auto& read) {
    try {
        read();
    } catch (const std::exception& error) {
        std::istringstream faults(error.what());
        // A loader may put several faults into one exception, a line for each: "a\nb" is told as
        // two faults.
        for (std::string fault; std::getline(faults, fault);) tell(fault);
    }
}

static std::vector<fs::path> FilesIn(const char* folder) {
    std::vector<fs::path> files;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file() && file.path().extension() != ".md") files.push_back(file.path());
    // The order in which a folder is listed is not specified; sorting makes the faults come in the
    // same order each time.
    std::ranges::sort(files, {}, &fs::path::native);  // as texts, which is much quicker
    return files;
}

// Each file has an Attempt of its own, so the rest are still read after a bad one. The listing is
// outside of it: a folder that is not there throws to the caller.
static void ForEachFile(const char* folder, const Glossary::Tell& tell, const auto& read) {
    for (const fs::path& file : FilesIn(folder)) Attempt(tell, [&] { read(file); });
}

// A remark is passed on only the first time, faults each time. The set of those told lives inside
// the function, so a copy of the function takes its own set along.
ContentReader::ContentReader(Game& game, Glossary::Tell fault, Glossary::Tell remark)
    : game(game),
      log([&game](const std::string& line) { game.scene.log.Warn(line); }),
      glossary(std::move(fault), [remark, told = std::set<std::string>()](const std::string& line) mutable {
          if (told.insert(line).second) remark(line);
      }) {}

AuthoredLists ContentReader::Read() {
    // What needs nothing of the rest has a thread of its own.
    std::vector<std::string> faultsOfLooks;
    // With launch::async it starts at once instead of waiting for get(). The list of faults is
    // declared before the future because the future's destructor waits for the thread: if
    // something below throws, the list is still there until the thread has ended.
    std::future<void> reading = std::async(
        std::launch::async, [&] { ReadLooks([&](const std::string& fault) { faultsOfLooks.push_back(fault); }); });
    Explain();
    const DesignData tables("content/journey", log, &glossary);
    // Its answers point back to it, so it has to live until glossary.Answer() below.
    DesignCheck design(tables.Sheets(), glossary);
    design.Run();
    // Stays empty if the journey can't be loaded; the glossary is then explained without one, and
    // the checks at the end are left out.
    std::optional<Journey> journey;
    Attempt(glossary.fault, [&] { journey = Journey::Load(&glossary); });
    Journey::Explain(glossary, journey ? &*journey : nullptr, tables);
    // Files that the glossary lists already are passed over.
    for (const fs::path& file : FilesIn("content"))
        if (IsSettings(file) && !glossary.files.contains(file))
            Attempt(glossary.fault, [&] { Fields::Try(file, glossary); });
    if (catalogue)
        for (const AssetCatalogue::Entry* entry : catalogue->OfKind("template"))
            if (const std::string name = entry->key.substr(0, entry->key.rfind('.')); !game.templates.Has(name))
                glossary.fault(AssetCatalogue::path + (": " + entry->key) + ": there is no content/templates/" + name +
                               ".json.");
    Attempt(glossary.fault, [] { CheatConsole::Load(); });
    Attempt(glossary.fault, [] { Workshop::Content::Load(); });
    ReadScreens();

    // The questions that follow come from no content file, so this stands in place of one.
    glossary.file = "The code";
    CodeTexts::ForEach([&](const std::string& key, int values) { glossary.Ask(AText.With(values), key, "a text"); });
    // Waits for the thread, and throws here what Attempt did not catch there. Only after this may
    // its list be read.
    reading.get();
    std::ranges::for_each(faultsOfLooks, glossary.fault);
    glossary.Answer();
    for (const std::string& key : game.templates.Keys())
        Attempt(glossary.fault, [&] { game.templates.Try(key, glossary); });
    if (journey) {
        std::ranges::for_each(journey->FindUntaught(tables), glossary.fault);
        // What can't be reached is merely a remark, while what is not taught is a fault.
        std::ranges::for_each(journey->FindUnreachable(tables), glossary.remark);
    }
    return {tables, catalogue ? *catalogue : AssetCatalogue()};
}

// Runs the same table checks as Read, but on the sheets that the variants choose. The check must
// again outlive Answer.
void ContentReader::ReadVariants(const ABTestValueConfig& variants) {
    Explain();
    SheetDataLoadConfig config;
    Fields::Load(config, "content/journey/assets/SheetDataLoadConfig.json");
    const SheetDataContainer sheets(LoadSheets(config, variants, {"content/journey/sheets", log, &glossary}),
                                    glossary.fault);
    DesignCheck design(sheets, glossary, variants);
    design.Run();
    glossary.Answer();
}

void ContentReader::TryTemplate(const Json& description) {
    Explain();
    game.templates.Try(description, glossary);
}

// Runs on the second thread when called from Read, so faults go to `tell` and the glossary is left
// alone. What is loaded is not used: only the exceptions count.
void ContentReader::ReadLooks(const Glossary::Tell& tell) {
    ForEachFile("content", tell, [](const fs::path& file) {
        if (file.extension() == ".svg") Pictures::SizeOf(file);
    });
    Attempt(tell, [] {
        // The list is thrown away; painting into it is just a way to have the pictures asked for.
        PaintList nobody;
        Game::PicturesOn(nobody);
    });
    const auto readModel = [&](const fs::path& file) {
        const std::string name = file.stem();
        // So "Rock.txt" is read as a model, while "materials.txt" and "mines.json" are not.
        if (std::isupper(name[0])) game.models.Get(name);  // the others are lists
    };
    ForEachFile("content/models", tell, readModel);
    Attempt(tell, [&] {
        ForEachTextLine("content/models/materials.txt", [&](const TextLine& line) {
            // Starts at 1 because the first word of a line is not a colour. Both sides of a "="
            // are looked up, and a word without one is a single colour.
            for (std::size_t i = 1; i < line.words.size(); ++i) {
                std::istringstream colours(line.words[i]);  // "copper=silver"
                for (std::string colour; std::getline(colours, colour, '=');)
                    if (!game.palette.Find(colour)) line.Fail("there is no colour " + colour);
            }
        });
    });
    ForEachFile("content/effects", tell, [&](const fs::path& file) {
        const std::string name = file.stem();
        // Models of particles lie among the effects and are read as models; of the others, only
        // .txt files are effects.
        if (name.starts_with("Particle"))
            readModel(file);
        else if (file.extension() == ".txt")
            game.effects.Get(name);
    });
    for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
        Attempt(tell,
                [&] { ReadAt("content/models/mines.json", [&] { game.effects.Get(game.mineLooks[mine].air); }); });
}

void ContentReader::ReadScreens() {
    const auto attempt = [&](const std::string& name) {
        Attempt(glossary.fault, [&] { game.screens.Try(name, game.scene, glossary); });
    };
    ForEachFile("content/screens/parts", glossary.fault, [&](const fs::path& file) { attempt(file.stem()); });
    for (const std::string& name : game.screens.Names()) attempt(name);
}

// For lookups that throw when they find nothing: makes a yes or no of them and drops the result.
static bool Works(const auto& ask) {
    try {
        ask();
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

// Has to run before anything is asked. If the catalogue can't be read, that is one fault, and
// `has` then says yes to every name, or each asset and sound would be a fault as well.
void ContentReader::Explain() {
    Attempt(glossary.fault, [&] { catalogue.emplace(&glossary); });
    const auto has = [this](const std::string& key) { return !catalogue || catalogue->Find(key); };
    // `has` is copied into the answers, since they are called long after this method has returned.
    glossary.Explain(AnAsset, [=](const auto& asked) { return has(asked.name); });
    // "Dig" is looked up as "Sound/Dig.prefab".
    glossary.Explain(ASound, [=](const auto& asked) { return has("Sound/" + asked.name + ".prefab"); });
    glossary.Explain(AnEffect, [](const auto& asked) { return fs::exists("content/effects/" + asked.name + ".txt"); });
    glossary.Explain(AnIcon, [](const auto& asked) { return fs::exists("content/icons/" + asked.name + ".svg"); });
    glossary.Explain(AScreen, [](const auto& asked) {
        return fs::exists("content/screens/" + asked.name + ".json") ||
               fs::exists("content/screens/parts/" + asked.name + ".json");
    });
    ExplainLooks();
}

// What code shows by itself has no model yet.
void ContentReader::ExplainLooks() {
    // Takes the nearest Visual from the asked object upwards. Without an object or a Visual the
    // name is empty, and parts and clips then count as there, since no model can be searched.
    const auto modelOf = [](const Glossary::Question& asked) {
        const auto* visual = asked.object ? asked.object->FindInParents<Visual>() : nullptr;
        return visual ? visual->Model() : "";
    };
    glossary.Explain(AModel, [this](const auto& asked) { return game.models.Has(asked.name); });
    glossary.Explain(APart, [=, this](const auto& asked) {
        const std::string model = modelOf(asked);
        return model.empty() || game.models.Get(model).Find(asked.name);
    });
    glossary.Explain(AClip, [=, this](const auto& asked) {
        const std::string model = modelOf(asked);
        return model.empty() || Works([&] { game.clips.Get(model, asked.name); });
    });
    glossary.Explain(ASocket, [this](const auto& asked) {
        // With an object, its whole tree is searched: the socket may be an object of that name or
        // a part in the model of any Visual there.
        bool isThere = !asked.object;  // nobody knows yet whom it will follow
        const auto look = [&](SceneObject& object) {
            const auto* visual = object.Find<Visual>();
            isThere |= object.name == asked.name ||
                       (visual && !visual->Model().empty() && game.models.Get(visual->Model()).Find(asked.name));
        };
        if (asked.object) asked.object->VisitTree(look);
        return isThere;
    });
    glossary.Explain(AColour, [this](const auto& asked) { return game.palette.Find(asked.name) != nullptr; });
    glossary.Explain(AnInk, [this](const auto& asked) { return Works([&] { game.styles.ColourOf(asked.name); }); });
    glossary.Explain(AFrame, [this](const auto& asked) { return Works([&] { game.styles.Frame(asked.name); }); });
    glossary.Explain(ALayer,
                     [this](const auto& asked) { return Works([&] { game.physics.layers.Mask({asked.name}); }); });
    glossary.Explain(ATag, [](const auto& asked) { return Gate::OpensFor(asked.name); });
}
