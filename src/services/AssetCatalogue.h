#pragma once
#include <filesystem>
#include <string>
#include <unordered_map>
#include <vector>

class Glossary;

// All keys by which the game asks for its assets, and what answers each.
class AssetCatalogue {
public:
    static constexpr const char* path = "content/catalogue/catalogue.tsv";

    enum class Label {
        None,
        Pooled,  // comes and goes in numbers
        Alone,   // there is only one
    };
    struct Entry {
        std::string key;   // "Sound/Hit_Rock.prefab"
        std::string kind;  // "sound", "screen", "settings"
        Label label = Label::None;
        std::filesystem::path file;  // empty if it needs none
    };

    // Whoever checks it has a glossary, which is told of each wrong line.
    explicit AssetCatalogue(Glossary* glossary = nullptr);

    const Entry* Find(const std::string& key) const;
    std::vector<const Entry*> OfKind(const std::string& kind) const;

private:
    std::vector<Entry> entries;
    std::unordered_map<std::string, std::size_t> places;
};
