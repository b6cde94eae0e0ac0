/*
 * Loads the notice texts and the table of languages from two CSV files, then picks, fills in and
 * shows texts from them. LanguageOf turns the names a language may go by into the one used here,
 * which is the one FontOf and Show need.
 */
#include "services/NoticeTexts.h"

#include <algorithm>
#include <ranges>

#include "data/CSVLoader.h"
#include "engine/Files.h"
#include "engine/ui/Label.h"

NoticeTexts::NoticeTexts(const std::filesystem::path& folder) {
    // value() throws if a file can't be read, so no NoticeTexts comes about without both.
    const auto read = [&](const char* name) { return ParseCsv(ReadFile(folder / name).value()); };
    const CsvSheet sheet = read("notices.csv");
    // The first cell is the key of the text, and the heading of each further column is the
    // language of its cells.
    for (const std::vector<std::string>& row : sheet.rows)
        for (std::size_t i = 1; i < row.size(); ++i) texts.Add(row[0], sheet.columns[i], row[i]);
    const CsvSheet languages = read("languages.csv");
    const auto column = [&](const char* name) {
        return std::ranges::find(languages.columns, name) - languages.columns.begin();
    };
    for (std::vector<std::string> row : languages.rows) {
        // A row may be shorter than the header; the cells it lacks become empty and name nothing.
        row.resize(languages.columns.size());
        for (const char* name : {"ID", "language", "locale"})
            if (!row[column(name)].empty()) names.emplace(row[column(name)], row[0]);
        fonts[row[0]] = row[column("font")];
    }
}

std::string NoticeTexts::LanguageOf(const std::vector<std::string>& keys, const std::string& wanted) const {
    const auto name = names.find(wanted);
    const auto isWhole = [&](const std::string& key) { return texts.IsWhole(key, name->second); };
    // The check for end() must come first, because isWhole reads `name`. With no keys at all, a
    // known language passes.
    return name != names.end() && std::ranges::all_of(keys, isWhole) ? name->second : "en";
}

std::vector<std::string> NoticeTexts::Languages() const {
    const auto all = std::views::keys(fonts);
    return {all.begin(), all.end()};
}

std::string NoticeTexts::Say(const std::string& key, const std::string& language,
                             const std::vector<TextValue>& arguments) const {
    const std::string* text = texts.Find(key, language);
    // A text that isn't found shows as its key.
    return text ? Format(*text, arguments) : key;
}

void NoticeTexts::Show(Label& label, const std::string& key, const std::string& language,
                       const std::vector<TextValue>& arguments) const {
    label.Show(Say(key, language, arguments), FontOf(language));
}
