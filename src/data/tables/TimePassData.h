#pragma once
#include <string>

#include "data/names/TimePassType.h"
#include "engine/FieldNeeds.h"

// An effect that a reward switches on for a while.
struct TimePassData {
    int ID = 0;
    TimePassType Type = TimePassType::None;
    int Value = 0;  // the `BuffData` to switch on
    std::string IconKey;
    std::string NameLocaleKey;  // keys of texts
    std::string DescLocaleKey;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Type", Type, Required);
        column("Value", Value, Noun{"BuffData"});
        column("IconKey", IconKey, Required, AnIcon.In("BuffIcon/"));
        column("NameLocaleKey", NameLocaleKey, Required, AText);
        column("DescLocaleKey", DescLocaleKey, Required, AText.With(1));
    }
};
