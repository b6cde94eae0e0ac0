/*
 * A plain value that tells which record an event raises, by how much and for which product.
 */
#pragma once
#include <cstdint>

#include "data/names/ProductType.h"
#include "data/names/UserProgressRecordType.h"

// How an event counts for the player's lifetime records.
struct InGameEventRecord {
    UserProgressRecordType Type = UserProgressRecordType::None;
    ProductType Product = ProductType::None;
    std::int64_t Amount = 0;

    // An amount of 0 or less is no record, even with a type.
    bool HasRecord() const { return Type != UserProgressRecordType::None && Amount > 0; }
    bool HasProduct() const { return HasRecord() && Product != ProductType::None; }

    bool operator==(const InGameEventRecord&) const = default;
};
