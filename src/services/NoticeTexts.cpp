#include "services/NoticeTexts.h"

#include <algorithm>

#include "data/CSVLoader.h"
#include "engine/Files.h"
#include "engine/ui/Label.h"

NoticeTexts::NoticeTexts(const std::filesystem::path& folder) {
    texts.Load(folder / "notices.csv");
    const CsvSheet languages = ParseCsv(ReadFile(folder / "languages.csv").value());
    const auto font = std::ranges::find(languages.columns, "font") - languages.columns.begin();
    for (const std::vector<std::string>& row : languages.rows)
        if (std::ssize(row) > font && !row[font].empty()) fonts[row[0]] = row[font];
}

std::string NoticeTexts::LanguageOf(const std::vector<std::string>& keys, const std::string& wanted) const {
    return fonts.contains(wanted) ? LanguageOfMail(keys, wanted) : "en";
}

std::string NoticeTexts::LanguageOfMail(const std::vector<std::string>& keys, const std::string& wanted) const {
    const auto isWhole = [&](const std::string& key) { return texts.IsWhole(key, wanted); };
    return std::ranges::all_of(keys, isWhole) ? wanted : "en";
}

std::string NoticeTexts::Say(const std::string& key, const std::string& language,
                             const std::vector<TextValue>& arguments) const {
    const std::string* text = texts.Find(key, language);
    return text ? Format(*text, arguments) : key;
}

void NoticeTexts::Show(Label& label, const std::string& key, const std::string& language,
                       const std::vector<TextValue>& arguments) const {
    label.Show(Say(key, language, arguments), fonts.at(language));
}
