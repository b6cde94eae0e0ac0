/*
 * Reads the prices and rewards of pads from content, complains about entries that can't work, and
 * finds the entry of a pad.
 */
#include "guide/UnlockBeaconData.h"

#include <algorithm>

#include "contract/GameNouns.h"

static const Registered<UnlockBeaconDataGroupSO> registeredUnlockBeaconDataGroupSO;
static const Registered<ConditionalUnlockDataGroupSO> registeredConditionalUnlockDataGroupSO;

void UnlockBeaconData::Authored(Fields& field) {
    field("_beacon", beacon, Once);
    int requireGold = 0;  // an old price, that only counts without `_payment`
    field("_requireGold", requireGold, From(0));
    // Below any real price, so that a missing `_payment` can be told from one that costs 0. With
    // `_requireGold` 50 and no `_payment`, the amount becomes 50.
    payment.amount = -1;
    field("_payment", payment);
    if (payment.amount < 0) {
        field.Need(requireGold != 0, "it has no price");
        payment.amount = std::max(requireGold, 0);
    }
    field.Need(payment.IsAllowedFor(beacon), ToText(beacon) + " takes no " + ToText(payment.type));
    field("_completeExp", completeExp, From(0));
    field("_completeCommands", completeCommands);
    field.Need(!completeCommands.empty(), "whoever pays gets nothing");
}

void ConditionalBeaconData::Authored(Fields& field) {
    field("requireCondition", requireCondition);
    field("completeCondition", completeCondition);
    field("_beacon", beacon, Required, APad, Once.AmongAll("pads that show by themselves"));
    field("_requireLevel", requireLevel, From(0));
    field("_completeCommands", completeCommands);
}

const UnlockBeaconData* UnlockBeaconDataGroupSO::TryGet(UnlockBeacon beacon) const {
    // Searched from the back, so the later of two entries wins.
    const auto found =
        std::find_if(datas.rbegin(), datas.rend(), [&](const UnlockBeaconData& data) { return data.beacon == beacon; });
    // None gets no entry, even if one in the list was left at that default.
    return beacon == UnlockBeacon::None || found == datas.rend() ? nullptr : &*found;
}
