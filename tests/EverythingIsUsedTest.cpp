/*
 * Collects the texts and words of the source and the content, and fails for each asset, motion,
 * component, command, ore, screen or text key that nothing asks for. The fixture's constructor
 * fills the sets anew for each test: first from the code, then from the constants that the code
 * uses, then from the journey, and last from the other content. The tests look names up in these
 * sets, either whole or as a chain of known pieces. Paths are relative, so it has to run in the
 * folder that holds src, tools and content.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "ContentNames.h"
#include "data/names/OreType.h"
#include "data/names/UIType.h"
#include "engine/Component.h"
#include "engine/Json.h"

namespace fs = std::filesystem;

namespace {

using Names = std::set<std::string, std::less<>>;

// Whatever is authored and connected to nothing is never seen or heard, and no other test misses it. So it has to be
// asked for by a text in the code or in other content, or by several put together, as "Rock/Copper01" and
// "_Simple.prefab" are.
class EverythingIsUsedTest : public testing::Test {
protected:
    EverythingIsUsedTest() {
        said = {"miner", "person"};  // bodies for tests
        // ResourceKey.h is left out, because its constants would otherwise count as said without
        // anybody using them. ReadKeys sees to them, and needs the words gathered here.
        for (const char* folder : {"src", "tools"})
            for (const fs::path& file : FilesIn(folder))
                if ((file.extension() == ".h" || file.extension() == ".cpp") && file.filename() != "ResourceKey.h")
                    ReadCode(file);
        ReadKeys();
        // Puts the texts of the code aside, so that `ofJourney` gets those of the journey alone.
        // They come back with the merge, before the rest of the content is read.
        Names ofOthers = std::exchange(said, {});
        for (const fs::path& file : FilesIn("content/journey")) ReadContent(file);
        ofJourney = said;
        said.merge(ofOthers);
        for (const fs::path& file : FilesIn("content"))
            if (!file.string().starts_with("content/journey")) ReadContent(file);
    }

    static std::vector<fs::path> FilesIn(const fs::path& folder) {
        std::vector<fs::path> files;
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) files.push_back(entry.path());
        return files;
    }

    // True if the name can be cut into known pieces without a gap. `isReached[n]` says that its
    // first n letters can. The first piece has to be a text; later ones may also be words of the
    // code, digits or "_". If "Rock/" is a text and Copper a word, "Rock/Copper01" is reached at
    // 5, 11, 12 and 13, which is its end.
    bool IsAsked(std::string_view name) const {
        std::vector<bool> isReached(name.size() + 1);
        isReached[0] = true;
        for (std::size_t from = 0; from < name.size(); ++from)
            for (std::size_t to = from + 1; isReached[from] && to <= name.size(); ++to) {
                const std::string_view piece = name.substr(from, to - from);
                if (said.contains(piece) || (from > 0 && IsFilledIn(piece))) isReached[to] = true;
            }
        return isReached.back();
    }

    Names said;       // texts in code and content
    Names ofWorld;    // those in the code of whatever moves
    Names ofJourney;  // those in the journey, but for what the player reads
    Names words;      // names in the code
    Names commands;   // that are made as they are
    Names opened;     // screens
    Names classes;    // that content can name
    Names made;       // that code adds to something

    inline static const fs::path texts = "content/journey/sheets/LocalizeTextData.csv";

private:
    // A single letter counts only as a digit or "_". Otherwise short variable names in the code
    // could spell out nearly anything.
    bool IsFilledIn(std::string_view piece) const {
        return piece.size() == 1 ? piece == "_" || std::isdigit(piece[0]) : words.contains(piece);
    }

    // Goes through each line letter by letter and parts it into quoted texts and words. Includes
    // are skipped, since naming a header asks for nothing. A comment ends the line, unless its
    // slashes stand within a text.
    void ReadCode(const fs::path& file) {
        static const std::set<std::string> world = {"goods", "ingame", "mine", "player", "shop"};
        const bool isOfWorld = world.contains(file.parent_path().filename());
        std::ifstream lines(file);
        for (std::string line; std::getline(lines, line);) {
            if (line.starts_with("#include")) continue;
            std::string part, before;
            bool isText = false;
            for (std::size_t i = 0; i <= line.size() && (isText || line.compare(i, 3, "// ") != 0); ++i) {
                // The loop goes one step past the end and sees a line break there, so that the
                // last word of a line is taken too.
                const char letter = i < line.size() ? line[i] : '\n';
                if (isText ? letter != '"' && letter != '\n' : std::isalnum(letter) || letter == '_') {
                    part += letter;
                    continue;
                }
                if (isText) {
                    Say(part);
                    if (isOfWorld) ofWorld.insert(part);
                } else if (!part.empty()) {
                    words.insert(part);
                    // `before` is the word that stood right before a "<". So `Registered<UIFade>`
                    // makes UIFade a class, and `Add<UIFade>` would make it one that code adds.
                    // Lines that begin with "template" name only a placeholder.
                    if (before == "Registered" && !line.starts_with("template")) classes.insert(part);
                    if (before == "Add") made.insert(part);
                    // The line has to begin with this very word, so the base that follows the
                    // colon isn't taken for a command.
                    if (before.empty() && line.starts_with("struct " + part + " final : ") && part.ends_with("Command"))
                        commands.insert(part);
                    // Any mention in the code counts as opening the screen, except in the files
                    // that define the names.
                    if (line.find("UIType::" + part) != line.npos && file.stem() != "UIType") opened.insert(part);
                    before = letter == '<' ? part : "";
                }
                part.clear();
                if (letter == '"') isText = !isText;
            }
        }
    }

    // A constant says something once somebody uses it.
    void ReadKeys() {
        std::ifstream header("src/data/ResourceKey.h");
        const std::string text(std::istreambuf_iterator<char>(header), {});
        // The 6 is the length of "char* ". What follows up to the next space is the constant's
        // name, and its value is what stands between the next two quotes.
        for (std::size_t at = text.find("char* "); at != std::string::npos; at = text.find("char* ", at + 1)) {
            const std::size_t quote = text.find('"', at);
            if (words.contains(text.substr(at + 6, text.find(' ', at + 6) - at - 6)))
                Say(text.substr(quote + 1, text.find('"', quote + 1) - quote - 1));
        }
        std::ifstream catalogue("content/catalogue/catalogue.tsv");
        // The first cell of a line is the key; the second getline drops the rest of that line.
        for (std::string key; std::getline(catalogue, key, '\t'); std::getline(catalogue, key)) {
            std::string name = key.substr(0, key.rfind('.'));
            // Builds the constant's name from the key: "Ore/Iron.prefab" becomes ORE_IRON. If the
            // code uses that word, the whole key counts as said.
            for (char& letter : name) letter = std::isalnum(letter) ? static_cast<char>(std::toupper(letter)) : '_';
            if (words.contains(name)) Say(key);
        }
    }

    void ReadContent(const fs::path& file) {
        static const std::set<std::string> lists = {"sounds.json", "variants.json"};
        // The catalogue and the table of texts hold the very names that are checked here. If they
        // were read, each entry would ask for itself.
        if (file.parent_path().filename() == "catalogue" || lists.contains(file.filename()) || file == texts) return;
        if (file.extension() == ".json") ReadTexts(ReadJson(file));
        std::ifstream lines(file);
        for (std::string line; std::getline(lines, line);) {
            std::istringstream cells(line);
            if (file.extension() == ".csv")
                for (std::string cell; std::getline(cells, cell, ',');) Say(cell);
            // In a .txt file only the word after a leading "use" counts.
            if (std::string word; file.extension() == ".txt" && cells >> word && word == "use" && cells >> word)
                Say(word);
        }
    }
    void ReadTexts(const Json& json) {
        if (json.is_string()) Say(json.get<std::string>());
        if (json.is_array())
            for (const Json& part : json) ReadTexts(part);
        if (json.is_object())
            for (const auto& [member, value] : json.items()) {
                // Names of members count as texts as well. The values under "name" and "about"
                // don't, nor does anything nested in them.
                Say(member);
                if (member != "name" && member != "about") ReadTexts(value);
            }
    }

    // "Ore/Ore{0}.prefab" says what stands before the name and after it.
    void Say(std::string_view text) {
        for (std::size_t brace; (brace = text.find('{')) != std::string_view::npos;) {
            Say(text.substr(0, brace));
            // Skips the brace, one digit and the closing brace. The minimum keeps a brace near the
            // end of a text from reaching past it.
            text.remove_prefix(std::min(text.size(), brace + 3));
        }
        // Texts of one or two letters are dropped, as IsAsked could put almost any name together
        // from them.
        if (text.size() > 2) said.emplace(text);
    }
};

}  // namespace

// Takes the catalogue first, entry by entry, and then the files in the content to which no entry
// leads.
TEST_F(EverythingIsUsedTest, EachAssetIsAskedFor) {
    std::map<std::string, Names> families;  // the keys for which a sound is played
    const Json variants = ReadJson("content/sound/variants.json");
    for (const auto& [place, keys] : variants.items())
        if (keys.is_object())
            for (const auto& [key, sounds] : keys.items())
                for (const Json& sound : sounds)
                    if (sound.is_string()) families[sound].insert(key);

    Names files;  // that answer to a key
    std::ifstream catalogue("content/catalogue/catalogue.tsv");
    std::string line;
    std::getline(catalogue, line);
    while (std::getline(catalogue, line)) {
        std::istringstream cells(line);
        std::string key, kind, label, answers;
        for (std::string* cell : {&key, &kind, &label, &answers}) std::getline(cells, *cell, '\t');
        // A key may be asked for with or without its extension.
        Names names = {key, key.substr(0, key.rfind('.'))};
        bool isForDesigners = false;
        std::istringstream paths(answers);
        for (std::string file; paths >> file && file != "-";) {
            files.insert("content/" + file);
            // One file for designers is enough to excuse the whole entry.
            isForDesigners |= IsForDesigners("content/" + file);
            if (kind != "template") names.insert({"content/" + file, fs::path(file).stem()});
        }
        if (kind == "sound" || kind == "effect") {
            // A sound or effect is looked for under its bare name and the keys that list it as a
            // variant. One of these has to be a whole text; pieces don't count here.
            names = families[fs::path(key).stem()];
            names.insert(fs::path(key).stem());
            EXPECT_TRUE(isForDesigners || std::ranges::any_of(names, [&](auto& name) { return said.contains(name); }))
                << "Nobody plays " << key;
        } else if (answers != "-") {
            EXPECT_TRUE(isForDesigners || std::ranges::any_of(names, [&](auto& name) { return IsAsked(name); }))
                << "Nobody asks for " << key;
        }
    }
    // Files pass without a check if they are notes, examples, or answer to a catalogue key, be it
    // by themselves or through their folder, which the catalogue writes with a slash at its end.
    for (const fs::path& file : FilesIn("content")) {
        const std::string path = file;
        if (file.extension() == ".md" || path.find(".example.") != std::string::npos || files.contains(path) ||
            files.contains(file.parent_path().string() + "/"))
            continue;
        // "content/" has 8 letters, so the search finds the slash after the next folder.
        // "content/ore/sets/Iron.json" gives the key "sets/Iron".
        const std::string key = path.substr(path.find('/', 8) + 1, path.rfind('.') - path.find('/', 8) - 1);
        EXPECT_TRUE(IsAsked(path) || IsAsked(file.filename().string()) || IsAsked(file.stem().string()) ||
                    IsAsked(key) || IsAsked(key + ".prefab"))
            << "Nobody asks for " << path;
    }
}

TEST_F(EverythingIsUsedTest, EachMotionIsPlayed) {
    std::ifstream clips("content/models/clips.txt");
    // Only the word after "clip" is a motion's name. It has to be a text in the folders of the
    // world; one in a screen's code wouldn't do.
    for (std::string word; clips >> word;)
        if (word == "clip" && clips >> word && !word.starts_with("Attack"))  // with the name of a weapon
            EXPECT_TRUE(ofWorld.contains(word)) << "Nobody plays " << word;
}

TEST_F(EverythingIsUsedTest, EachComponentIsPartOfSomething) {
    // Other things are registered too, so each is made once to see whether it is a component. It
    // then needs a text that names it or an `Add` in the code.
    for (const std::string& name : classes)
        if (dynamic_cast<Component*>(MakeRegistered(name).get()))
            EXPECT_TRUE(said.contains(name) || made.contains(name)) << "Nothing has a " << name;
}

// Designers have more words than the journey needs. What it leaves unseen has its reason here.
TEST_F(EverythingIsUsedTest, WhatTheJourneyLeavesOutHasAReason) {
    const std::map<std::string, const char*, std::less<>> reasons = {
        {"ActivateCustomerSystemCommand", "customers come once their content is unlocked"},
        {"DeactivateCustomerSystemCommand", "a shop that is open stays open"},
        {"CameraZoomCommand", "whoever follows a customer zooms by himself"},
        {"SetCameraFocusOreContainerCommand", "FollowContainerCommand also comes back"},
        {"ReleaseCameraFocusCommand", "for the one above"},
        {"CheckFullTrainingCenterCommand", "who pays while the yard is full sees it"},
        {"CheckMineToolCommand", "the tools' tracks have conditions that say so"},
        {"CheckOreContainerCreateCommand", "so has that of the cart"},
        {"EnqueueMineOreCommand", "ore for which nobody has dug is worth nothing"},
        {"ClearMineOreCommand", "nor is any taken away"},
        {"MovePlayerToSwordMakingZoneCommand", "he finds his way, and is not pushed about"},
        {"UpgradeTrainingCenterCommand", "the yard grows with its dummies"},
        {"Stone", "no forge takes it: it would fill his hands, and the stand for bronze"},
    };
    const auto judge = [&](std::string_view name, bool isUsed) {
        // Fails both ways: for an unused name without a reason, and for a reason whose name has
        // come into use. So the list can't go stale.
        EXPECT_NE(isUsed, reasons.contains(name))
            << name << (isUsed ? " is used after all" : " is never used, and nobody says why");
    };
    for (const std::string& name : commands) judge(name, ofJourney.contains(name));
    for (const auto& [ore, name] : NamesOf(OreType{}))
        if (ore != OreType::None) judge(name, ofJourney.contains(name));
    // Screens are judged by the code that opens them, not by the journey.
    for (const auto& [screen, name] : NamesOf(UIType{}))
        if (screen != UIType::None) judge(name, opened.contains(name));
    std::ifstream lines(texts);
    std::string line;
    // The first line holds the headings.
    for (std::getline(lines, line); std::getline(lines, line);) {
        const std::string key = line.substr(0, line.find(','));
        judge(key, IsAsked(key) || key.starts_with("UI_TEXT_PLACE_"));  // the rest is the name of a place
    }
}
