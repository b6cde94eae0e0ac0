#pragma once
#include <cstdint>
#include <span>
#include <string>

#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "shop/SpecialOreOrderPicker.h"

class DesignData;
class IObject;
class UserCacheService;

// One thing that a big buyer wants, as his bubble and his popup show it.
struct BigBuyerOrderSlotInfo {
    std::string icon;
    std::string nameKey;
    int currentQuantity = 0;
    int requiredQuantity = 0;
};

// What a big buyer came for, how long he waits for it, and what he pays. All that he ever gets is of one sort, weapons
// of one type or else ore; so what he has received is told by its ores, in the order in which it came.
class SpecialCustomerIntentBase {
public:
    using Received = std::span<const OreType>;

    explicit SpecialCustomerIntentBase(float waitTime) : WaitTime(waitTime) {}
    virtual ~SpecialCustomerIntentBase() = default;

    virtual bool IsForOre() const = 0;
    virtual bool Accepts(const IObject& object, Received received) const = 0;
    virtual bool IsFullyFulfilled(Received received) const = 0;
    virtual std::vector<BigBuyerOrderSlotInfo> GetSlots(Received received) const = 0;

    // In gold: for a complete order, and for what he has when his time is up.
    virtual std::int64_t GetReward() const = 0;
    virtual std::int64_t GetTimeoutReward(Received received) const = 0;

    const float WaitTime;  // s, from when he stands at his place
};

// So many weapons of one type, of whatever metal. He pays what they cost in the shop at that moment, and a bonus if he
// gets them all.
class SpecialCustomerIntentForProduct final : public SpecialCustomerIntentBase {
public:
    SpecialCustomerIntentForProduct(const DesignData& design, const UserCacheService& user, ProductType productType,
                                    int level, int requiredQuantity, float waitTime)
        : SpecialCustomerIntentBase(waitTime),
          Product(productType),
          Level(level),
          RequiredQuantity(requiredQuantity),
          design(design),
          user(user) {}

    bool IsForOre() const override { return false; }
    bool Accepts(const IObject& object, Received received) const override;
    bool IsFullyFulfilled(Received received) const override { return std::ssize(received) >= RequiredQuantity; }
    std::vector<BigBuyerOrderSlotInfo> GetSlots(Received received) const override;
    std::int64_t GetReward() const override { return PriceOf(RequiredQuantity, true); }
    std::int64_t GetTimeoutReward(Received received) const override {
        return PriceOf(std::ssize(received), IsFullyFulfilled(received));
    }

    const ProductType Product;
    const int Level;  // of the weapon on the pictures
    const int RequiredQuantity;

private:
    std::int64_t PriceOf(std::int64_t count, bool hasBonus) const;

    const DesignData& design;
    const UserCacheService& user;
};

// Ores of several kinds. Here, rare ore is something else than its metal.
class SpecialCustomerIntentForOre final : public SpecialCustomerIntentBase {
public:
    SpecialCustomerIntentForOre(std::vector<SpecialOreRequirement> requirements, float waitTime)
        : SpecialCustomerIntentBase(waitTime), Requirements(std::move(requirements)) {}

    bool IsForOre() const override { return true; }
    bool Accepts(const IObject& object, Received received) const override;
    bool IsFullyFulfilled(Received received) const override;
    std::vector<BigBuyerOrderSlotInfo> GetSlots(Received received) const override;
    std::int64_t GetReward() const override;
    std::int64_t GetTimeoutReward(Received received) const override;

    const std::vector<SpecialOreRequirement> Requirements;
};
