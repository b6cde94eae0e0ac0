#include "services/AssetCatalogue.h"

#include <fstream>
#include <sstream>

static AssetCatalogue::Label LabelIn(const std::string& text) {
    if (text == "Pooled") return AssetCatalogue::Label::Pooled;
    if (text == "Alone") return AssetCatalogue::Label::Alone;
    return AssetCatalogue::Label::None;
}

AssetCatalogue::AssetCatalogue(const std::filesystem::path& file) {
    std::ifstream lines(file);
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
        entry.label = LabelIn(label);
        std::istringstream names(files);
        for (std::string name; names >> name && name != "-";) {
            const std::filesystem::path answer = "content/" + name;
            if (!exists(answer)) throw std::runtime_error("There is no " + answer.string() + ".");
            if (entry.file.empty()) entry.file = answer;
        }
        places.emplace(entry.key, entries.size());
        entries.push_back(std::move(entry));
    }
    if (entries.empty()) throw std::runtime_error(file.string() + " lists no assets.");
}

const AssetCatalogue::Entry* AssetCatalogue::Find(const std::string& key) const {
    const auto found = places.find(key);
    return found == places.end() ? nullptr : &entries[found->second];
}

std::vector<const AssetCatalogue::Entry*> AssetCatalogue::OfKind(const std::string& kind) const {
    std::vector<const Entry*> found;
    for (const Entry& entry : entries)
        if (entry.kind == kind) found.push_back(&entry);
    return found;
}
