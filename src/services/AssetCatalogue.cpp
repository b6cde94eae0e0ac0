/*
 * Reads the table of assets, one tab-separated line for each, and answers lookups by key or by
 * kind. The constructor does all the reading and checking. Entries stay in the order of the file,
 * and places maps each key to its index among them.
 */
#include "services/AssetCatalogue.h"

#include <fstream>
#include <sstream>

#include "engine/Glossary.h"
#include "engine/ReadAt.h"

// Without its label, what comes and goes would never go.
static AssetCatalogue::Label LabelOf(const std::string& kind, const std::string& text) {
    using enum AssetCatalogue::Label;
    const bool needsOne = kind == "template" || kind == "piece" || kind == "effect" || kind == "sound";
    // An empty label is fine for a "screen", which gets None, but a "sound" without one falls
    // through to the exception below.
    if (text.empty() && !needsOne) return None;
    for (const auto& [name, label] : {std::pair("Pooled", Pooled), {"Alone", Alone}, {"Stays", None}})
        if (text == name) return label;
    throw std::runtime_error("its label must be Pooled, Alone or Stays.");
}

// The game goes on without these. So whoever reads them tells that one is missing, as a remark.
static bool MayBeMissing(const AssetCatalogue::Entry& entry) {
    return entry.kind == "sheet" || entry.key == "Data/GuideQuestDataGroup.asset" ||
           entry.key == "Data/GameConfig.asset" || entry.key == "Data/CustomerConfig.asset";
}

AssetCatalogue::AssetCatalogue(Glossary* glossary) {
    if (glossary) glossary->file = path;
    const std::string place = glossary ? "" : path + std::string(": ");  // a glossary knows it
    const auto read = [&](const std::string& key, const auto& part) {
        Glossary::Attempt(glossary, [&] { ReadAt(place + key, part); });
    };
    std::ifstream lines(path);
    std::string line;
    std::getline(lines, line);  // the names of the columns
    while (std::getline(lines, line)) {
        std::istringstream cells(line);
        Entry entry;
        std::string label, files;
        std::getline(cells, entry.key, '\t');
        std::getline(cells, entry.kind, '\t');
        std::getline(cells, label, '\t');
        std::getline(cells, files, '\t');
        read(entry.key, [&] { entry.label = LabelOf(entry.kind, label); });
        std::istringstream names(files);
        // Names are split at whitespace, and "-" ends the list, so an entry with only "-" keeps an
        // empty file.
        for (std::string name; names >> name && name != "-";) {
            const std::filesystem::path answer = "content/" + name;
            if (MayBeMissing(entry) && !exists(answer)) continue;
            // The first name becomes the entry's file, and further ones are only checked for
            // existence. It is set before that check.
            if (entry.file.empty()) entry.file = answer;
            read(entry.key, [&] {
                if (!exists(answer)) throw std::runtime_error("there is no " + answer.string() + ".");
            });
        }
        // The index is taken before the entry is appended. For a key listed twice, emplace keeps
        // the first, so Find gives that one while OfKind can return both.
        places.emplace(entry.key, entries.size());
        entries.push_back(std::move(entry));
    }
    if (entries.empty()) throw std::runtime_error(path + std::string(" lists no assets."));
}

const AssetCatalogue::Entry* AssetCatalogue::Find(const std::string& key) const {
    const auto found = places.find(key);
    // This points into entries, so it lasts only as long as the catalogue.
    return found == places.end() ? nullptr : &entries[found->second];
}

std::vector<const AssetCatalogue::Entry*> AssetCatalogue::OfKind(const std::string& kind) const {
    std::vector<const Entry*> found;
    for (const Entry& entry : entries)
        if (entry.kind == kind) found.push_back(&entry);
    return found;
}
