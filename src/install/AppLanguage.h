#pragma once
#include "engine/Format.h"
#include "engine/Preferences.h"
#include "install/DataBase.h"
#include "install/SystemLanguage.h"

// The language of the framework's own words: menus of developers, notices. The game's texts follow the player's choice.
class AppLanguage {
public:
    static constexpr SystemLanguage DEFAULT_LAN = SystemLanguage::English;

    AppLanguage(Preferences& preferences, const DataBase& dataBase, const Log& log)
        : preferences(preferences), dataBase(dataBase), log(log) {}

    SystemLanguage Language() const;
    void SetLanguage(SystemLanguage language);
    bool IsChangedLanguage() const { return preferences.GetInt("ka_cl", 0) == 1; }
    void SetIsChangedLanguage(bool isChanged) { preferences.SetInt("ka_cl", isChanged); }

    // The word of that key in the table Locale, with values filled in. Without one, it is the key.
    std::string Locale(const std::string& key, std::initializer_list<TextValue> parameters = {}) const;

private:
    Preferences& preferences;
    const DataBase& dataBase;
    const Log& log;
};
