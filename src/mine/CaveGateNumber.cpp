/*
 * Hides the number parts from "room2" up except the one asked for, and recolours the chalk if lit;
 * with roomNo 1, all of them are hidden.
 */
#include "mine/CaveGateNumber.h"

#include "data/tuning/MineLayoutDesignData.h"
#include "engine/graphics/Visual.h"

static const Registered<CaveGateNumber> registeredCaveGateNumber;

void CaveGateNumber::Show(int roomNo, bool isLit) {
    LookOptions options;
    for (int other = 2; other <= MineLayoutDesignData::MaxSupportedRoomCount; ++other)
        if (other != roomNo) options.hidden.insert("room" + std::to_string(other));
    if (isLit) options.colours = {{"chalk", "emberLight"}};
    auto& visual = Object().Need<Visual>();
    visual.Show(visual.Model(), options);
}
