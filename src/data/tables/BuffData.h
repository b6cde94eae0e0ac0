#pragma once
#include <string>
#include <vector>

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
        column("BuffKey", BuffKey);
        column("IconKey", IconKey);
        column("BackgroundKey", BackgroundKey);
        column("ShowValue", ShowValue);
    }
};
