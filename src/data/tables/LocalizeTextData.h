#pragma once
#include <string>

#include "engine/FieldNeeds.h"

// A text in all languages of the game.
struct LocalizeTextData {
    std::string ID;
    std::string en, kr, jp;

    // Languages are called as the columns are. Who speaks another one reads English.
    const std::string& GetText(std::string_view language) const {
        return language == "kr" ? kr : language == "jp" ? jp : en;
    }

    const std::string& Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("en", en, Required);
        column("kr", kr, Required);
        column("jp", jp, Required);
    }
};
