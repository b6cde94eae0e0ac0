/*
 * Keeps the chosen language as a number in the preferences and looks up words in the column of the
 * table that belongs to it.
 */
#include "install/AppLanguage.h"

SystemLanguage AppLanguage::Language() const {
    const SystemLanguage language{preferences.GetInt("ka_l", static_cast<int>(DEFAULT_LAN))};
    // A stored number that is no known language counts as the default.
    return IsDefined(language) ? language : DEFAULT_LAN;
}

void AppLanguage::SetLanguage(SystemLanguage language) {
    // Choosing the current language again must not raise the flag of a change.
    if (language == Language()) return;
    preferences.SetInt("ka_l", static_cast<int>(language));
    SetIsChangedLanguage(true);
}

std::string AppLanguage::Locale(const std::string& key, std::initializer_list<TextValue> parameters) const {
    using Word = struct Locale;
    static constexpr std::pair<SystemLanguage, std::string Word::*> columns[] = {
        {SystemLanguage::English, &Word::en},    {SystemLanguage::ChineseSimplified, &Word::zh_simp},
        {SystemLanguage::Japanese, &Word::ja},   {SystemLanguage::ChineseTraditional, &Word::zh_trad},
        {SystemLanguage::Korean, &Word::ko},     {SystemLanguage::German, &Word::de},
        {SystemLanguage::French, &Word::fr},     {SystemLanguage::Spanish, &Word::es},
        {SystemLanguage::Portuguese, &Word::po}, {SystemLanguage::Arabic, &Word::ar},
        {SystemLanguage::Italian, &Word::it},    {SystemLanguage::Turkish, &Word::tu},
        {SystemLanguage::Thai, &Word::th},       {SystemLanguage::Indonesian, &Word::id_},
        {SystemLanguage::Russian, &Word::ru}};
    if (key.empty()) return {};
    const Word* word = dataBase.Get<Word>(key);
    if (!word) {
        log.Info("<color=#FF0000>Not Found : " + key + "</color>");
        return key;
    }
    // The key stays as the text if no column belongs to the language.
    std::string text = key;
    for (const auto& [language, column] : columns)
        if (language == Language()) text = word->*column;
    // Tables write a line break as a backslash and an n; these two characters become one real
    // break.
    for (std::size_t place = 0; (place = text.find("\\n", place)) != text.npos;) text.replace(place, 2, "\n");
    // Without parameters Format is left out, so braces in the word stay as they are.
    return parameters.size() ? Format(text, parameters) : text;
}
