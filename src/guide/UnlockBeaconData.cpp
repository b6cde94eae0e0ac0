#include "guide/UnlockBeaconData.h"

#include <algorithm>

static const Registered<UnlockBeaconDataGroupSO> registeredUnlockBeaconDataGroupSO;
static const Registered<ConditionalUnlockDataGroupSO> registeredConditionalUnlockDataGroupSO;

void UnlockBeaconData::Authored(Fields& field) {
    field("_beacon", beacon);
    field("_requireGold", payment.amount);  // an old price, that only counts without `_payment`
    field("_payment", payment);
    field("_completeExp", completeExp);
    field("_completeCommands", completeCommands);
    payment.amount = std::max(payment.amount, 0);
}

void ConditionalBeaconData::Authored(Fields& field) {
    field("requireCondition", requireCondition);
    field("completeCondition", completeCondition);
    field("_beacon", beacon);
    field("_requireLevel", requireLevel);
    field("_completeCommands", completeCommands);
}

const UnlockBeaconData* UnlockBeaconDataGroupSO::TryGet(UnlockBeacon beacon) const {
    const auto found =
        std::find_if(datas.rbegin(), datas.rend(), [&](const UnlockBeaconData& data) { return data.beacon == beacon; });
    return beacon == UnlockBeacon::None || found == datas.rend() ? nullptr : &*found;
}
