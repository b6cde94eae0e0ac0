#pragma once
#include <string>

#include "data/names/PointType.h"
#include "engine/FieldNeeds.h"

// Points that a reward can give.
struct PointData {
    int ID = 0;
    PointType Type = PointType::None;
    int Value = 0;  // the `ExpData` that they add to
    std::string IconKey;
    std::string NameLocaleKey;  // keys of texts
    std::string DescLocaleKey;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Type", Type, Required, Once);
        column("Value", Value, Noun{"ExpData"});
        column("IconKey", IconKey, Required, AnIcon);
        column("NameLocaleKey", NameLocaleKey, Required, AText);
        column("DescLocaleKey", DescLocaleKey, Required, AText);
    }
};
