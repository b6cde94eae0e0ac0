#pragma once
#include <string>

#include "data/names/CurrencyType.h"
#include "engine/FieldNeeds.h"

// One kind of money. Saves keep the amounts by `ID`.
struct CurrencyData {
    int ID = 0;
    CurrencyType Type = CurrencyType::None;
    std::string IconKey;
    std::string NameLocaleKey;  // keys of texts
    std::string DescLocaleKey;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Type", Type, Required, Once);
        column("IconKey", IconKey, Required, AnIcon);
        column("NameLocaleKey", NameLocaleKey, Required, AText);
        column("DescLocaleKey", DescLocaleKey, Required, AText);
    }
};
