/*
 * Holds one buff as a table row: how it looks, and the keys of the effects that it is made of.
 * `Columns` ties each field to its column by a literal name, so renaming one means changing both.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/FieldNeeds.h"

// A buff of the miner.
struct BuffData {
    int ID = 0;
    std::vector<int> BuffKey;  // its `BuffDetailData`
    std::string IconKey;
    std::string BackgroundKey;
    bool ShowValue = false;  // also as a number

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("BuffKey", BuffKey, Noun{"BuffDetailData"});
        column("IconKey", IconKey, Required, AnIcon.In("BuffIcon/"));
        column("BackgroundKey", BackgroundKey, Required, AnIcon.In("BuffIcon/"));
        column("ShowValue", ShowValue);
    }
};
