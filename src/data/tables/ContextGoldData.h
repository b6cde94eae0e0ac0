#pragma once
#include <string>

#include "data/names/ContextGoldType.h"
#include "engine/FieldNeeds.h"

// Gold whose amount is taken from the situation when it is given.
struct ContextGoldData {
    int ID = 0;
    ContextGoldType Type = ContextGoldType::None;
    std::string IconKey;
    std::string NameLocaleKey;  // keys of texts
    std::string DescLocaleKey;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Type", Type, Required);
        column("IconKey", IconKey, Required, AnIcon);
        column("NameLocaleKey", NameLocaleKey, Required, AText);
        column("DescLocaleKey", DescLocaleKey, Required, AText.With(1));
    }
};
