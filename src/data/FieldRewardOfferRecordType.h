#pragma once
#include "engine/EnumNames.h"

// What happened to an offer that stands in the field. Saves count these by number.
enum class FieldRewardOfferRecordType {
    None = 0,
    Spawned = 1,
    PopupOpened = 2,
    PopupClosed = 3,
    OfferTry = 4,
    OfferCompleted = 5,
    Expired = 6,
};

constexpr auto NamesOf(FieldRewardOfferRecordType) {
    return std::to_array<EnumName<FieldRewardOfferRecordType>>({
        {FieldRewardOfferRecordType::None, "None"},
        {FieldRewardOfferRecordType::Spawned, "Spawned"},
        {FieldRewardOfferRecordType::PopupOpened, "PopupOpened"},
        {FieldRewardOfferRecordType::PopupClosed, "PopupClosed"},
        {FieldRewardOfferRecordType::OfferTry, "OfferTry"},
        {FieldRewardOfferRecordType::OfferCompleted, "OfferCompleted"},
        {FieldRewardOfferRecordType::Expired, "Expired"},
    });
}
