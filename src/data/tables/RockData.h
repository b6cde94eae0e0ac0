#pragma once
#include <string>

#include "data/names/RockType.h"
#include "engine/FieldNeeds.h"

// A kind of rock.
struct RockData {
    int ID = 0;
    ::RockType RockType = ::RockType::None;
    std::string Visual;   // begins the keys of its looks: "Rock/Copper01"; empty: it has none
    int StatusID = 0;     // the `StatusData` with its hit points
    int DropID = 0;       // the group of `RockDropData` that falls out
    int Exp = 0;          // for whoever breaks it
    std::string Summary;  // notes of the designers
    std::string Abbreviation;
    std::string ColorCode;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("RockType", RockType, Required);
        column("Visual", Visual, AnAsset.In("", "_Simple.prefab"), AnAsset.In("", "_Detail.prefab"));
        column("StatusID", StatusID);
        column("DropID", DropID, Noun{"RockDropData"});
        column("Exp", Exp, From(0));
        column("Summary", Summary);
        column("Abbreviation", Abbreviation);
        column("ColorCode", ColorCode);
    }
};
