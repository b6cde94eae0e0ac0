#pragma once
#include "beacons/UnlockPayment.h"
#include "contract/InGameCommand.h"
#include "contract/InGameCondition.h"

// What one pad costs, and what happens when it is paid.
struct UnlockBeaconData {
    void Authored(Fields& field);

    UnlockBeacon beacon = UnlockBeacon::None;
    UnlockPayment payment;
    int completeExp = 0;
    std::vector<NextCommand> completeCommands;
};

// A pad that shows by itself when something has been reached. Once `completeCondition` holds, it is of no use any more.
struct ConditionalBeaconData {
    void Authored(Fields& field);

    std::shared_ptr<const InGameCondition> requireCondition;
    std::shared_ptr<const InGameCondition> completeCondition;
    UnlockBeacon beacon = UnlockBeacon::None;
    int requireLevel = 0;  // of the player, before he can pay it
    std::vector<NextCommand> completeCommands;
};

// "Data/UnlockBeaconDataGroup.asset", "Data/StandAloneUnlockDataGroup.asset", "Data/LevelUnlockDataGroup.asset"
struct UnlockBeaconDataGroupSO {
    void Authored(Fields& field) { field("_datas", datas); }
    const UnlockBeaconData* TryGet(UnlockBeacon beacon) const;  // of two, the later one

    std::vector<UnlockBeaconData> datas;
};
struct ConditionalUnlockDataGroupSO {
    void Authored(Fields& field) { field("_datas", datas); }
    std::vector<ConditionalBeaconData> datas;
};
