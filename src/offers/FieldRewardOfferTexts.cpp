/*
 * Turns the row of a reward into a short text and a type, from which a colour can be chosen.
 * BuffDetailsOf follows the tables from the reward through its time pass to the effects of the
 * buff, and the public methods build on its list. If the list is empty, the reward counts as no
 * buff, and the amount from the caller may be shown instead.
 */
#include "offers/FieldRewardOfferTexts.h"

#include <algorithm>

#include "data/DesignData.h"
#include "data/tables/BuffData.h"
#include "data/tables/BuffDetailData.h"
#include "data/tables/ReceiveData.h"
#include "data/tables/TimePassData.h"
#include "engine/Format.h"

using enum FieldRewardOfferRewardValueType;

static FieldRewardOfferRewardValue AmountOf(int amount) {
    if (amount <= 0) return {};
    return {Format("{0:N0}", {amount}), Amount};
}

static FieldRewardOfferRewardValue ValueOf(const BuffDetailData& detail) {
    switch (detail.ValueMode) {
        case BuffValueMode::Add:
        case BuffValueMode::Override: return AmountOf(detail.Value);
        // The value counts tenths of a percent: 1500 gives "150%" and 1255 gives "125.5%".
        // Dividing by 10.0 instead of 10 keeps the fraction.
        case BuffValueMode::Multiply: return {Format("{0:0.##}%", {detail.Value / 10.0}), Multiplier};
        case BuffValueMode::Unlimited: return {"∞", Unlimited};
        default: return {};
    }
}

// Empty if the reward is no buff.
std::vector<const BuffDetailData*> FieldRewardOfferTexts::BuffDetailsOf(int receiveID) const {
    std::vector<const BuffDetailData*> details;
    const ReceiveData* reward = design.GetReceiveData(receiveID);
    if (!reward || reward->ItemType != TradableItemType::TimePass) return details;
    const TimePassData* pass = design.GetTimePassData(reward->Value1);
    // Any missing link leaves the list empty instead of failing, and so does a pass of another
    // type than InstantBuff.
    const BuffData* buff = pass && pass->Type == TimePassType::InstantBuff ? design.GetBuffData(pass->Value) : nullptr;
    if (buff)
        for (const int id : buff->BuffKey)
            if (const BuffDetailData* detail = design.GetBuffDetailData(id)) details.push_back(detail);
    return details;
}

bool FieldRewardOfferTexts::IsBuff(int receiveID) const { return !BuffDetailsOf(receiveID).empty(); }

int FieldRewardOfferTexts::GetBuffDuration(int receiveID) const {
    // IsBuff is true only if BuffDetailsOf has found this row, so the pointer can't be null here.
    return IsBuff(receiveID) ? design.GetReceiveData(receiveID)->Value2 : 0;
}

// Of several effects, the one that multiplies says most.
FieldRewardOfferRewardValue FieldRewardOfferTexts::GetRewardValue(int receiveID, int amount) const {
    if (const auto details = BuffDetailsOf(receiveID); !details.empty()) {
        const auto multiplier = std::ranges::find(details, BuffValueMode::Multiply, &BuffDetailData::ValueMode);
        return ValueOf(multiplier == details.end() ? *details.front() : **multiplier);
    }
    const ReceiveData* reward = design.GetReceiveData(receiveID);
    // A time pass that gets this far has no effects to show, and its amount isn't shown in their
    // place.
    if (!reward || reward->ItemType == TradableItemType::TimePass) return {};
    return AmountOf(amount);
}

FieldRewardOfferRewardValue FieldRewardOfferTexts::GetDescValue(int receiveID, int amount) const {
    // The first effect counts here, even if a later one multiplies: with Add 5 before Multiply
    // 1500 this says "5", while GetRewardValue says "150%".
    if (const auto details = BuffDetailsOf(receiveID); !details.empty()) return ValueOf(*details.front());
    const ReceiveData* reward = design.GetReceiveData(receiveID);
    const auto isOf = [&](TradableItemType type) { return reward && reward->ItemType == type; };
    return isOf(TradableItemType::ContextGold) || isOf(TradableItemType::HandProduct) ? AmountOf(amount)
                                                                                      : FieldRewardOfferRewardValue();
}
