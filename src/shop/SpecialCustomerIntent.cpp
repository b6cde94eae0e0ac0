/*
 * Answers for an order of weapons or of ore: whether an object still fits, what is shown of the
 * progress, and what is paid. The intents keep no count themselves; the caller passes in the ores
 * received so far, and progress is worked out anew from that list. A weapon order needs just its
 * length, an ore order counts it per ore.
 */
#include "shop/SpecialCustomerIntent.h"

#include <algorithm>

#include "data/DesignData.h"
#include "data/LocalizeTextKeyHelper.h"
#include "data/ResourceKey.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/ui/CodeTexts.h"
#include "goods/Ore.h"
#include "goods/Product.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

bool SpecialCustomerIntentForProduct::Accepts(const IObject& object, Received received) const {
    const auto* product = dynamic_cast<const ::Product*>(&object);
    return product && product->Type() == Product && !IsFullyFulfilled(received);
}

std::vector<BigBuyerOrderSlotInfo> SpecialCustomerIntentForProduct::GetSlots(Received received) const {
    const std::string icon = ResourceService::GetSprite(ResourceKey::GetWeaponIcon(Product, OreType::Bronze, Level));
    const std::string name = LocalizeTextKeyHelper::GetWeaponNameKey(Product);
    return {{icon, name, static_cast<int>(received.size()), RequiredQuantity}};
}

std::int64_t SpecialCustomerIntentForProduct::PriceOf(std::int64_t count, bool hasBonus) const {
    const WeaponUpgradeData* weapon = user.GetWeaponUpgradeData(Product);
    // An unknown weapon is worth 0. With 4 weapons at 50 and a bonusMultiplier of 0.5, the price
    // is 200 and the bonus 100, so a full order pays 300; the cast drops any fraction of gold.
    const std::int64_t price = weapon ? count * weapon->SellPrice : 0;
    const float bonus = design.GetCustomerConfig()->bonusMultiplier * static_cast<float>(price);
    return hasBonus ? price + static_cast<std::int64_t>(bonus) : price;
}

static int CountReceived(OreType oreType, SpecialCustomerIntentBase::Received received) {
    return static_cast<int>(std::ranges::count(received, oreType));
}

bool SpecialCustomerIntentForOre::Accepts(const IObject& object, Received received) const {
    const auto* ore = dynamic_cast<const Ore*>(&object);
    // Each ore has its own limit: once 3 of 3 bronze are there, a fourth is refused even while
    // another ore is still wanted.
    return ore && std::ranges::any_of(Requirements, [&](const SpecialOreRequirement& wanted) {
               return wanted.oreType == ore->Type() && CountReceived(wanted.oreType, received) < wanted.quantity;
           });
}

bool SpecialCustomerIntentForOre::IsFullyFulfilled(Received received) const {
    return std::ranges::all_of(Requirements, [&](const SpecialOreRequirement& wanted) {
        return CountReceived(wanted.oreType, received) >= wanted.quantity;
    });
}

std::vector<BigBuyerOrderSlotInfo> SpecialCustomerIntentForOre::GetSlots(Received received) const {
    std::vector<BigBuyerOrderSlotInfo> slots;
    for (const SpecialOreRequirement& wanted : Requirements) {
        const std::string name = ToText(wanted.oreType);
        slots.push_back({"OreIcon/" + name, name, CountReceived(wanted.oreType, received), wanted.quantity});
    }
    return slots;
}

std::int64_t SpecialCustomerIntentForOre::GetReward() const {
    std::int64_t gold = 0;
    // Widened to 64 bits before multiplying, so that the product does not overflow an int. The
    // multiplier is the whole factor here, not an extra as for weapons: 3 ores at 10 with 2 pay
    // 60.
    for (const SpecialOreRequirement& wanted : Requirements)
        gold += std::int64_t{wanted.quantity} * wanted.price * wanted.bonusMultiplier;
    return gold;
}

std::int64_t SpecialCustomerIntentForOre::GetTimeoutReward(Received received) const {
    const bool hasBonus = IsFullyFulfilled(received);
    std::int64_t gold = 0;
    for (const OreType ore : received) {
        // Pays piece by piece: 2 of those 3 bring 20, all 3 bring 60 as in GetReward. An ore
        // outside the order brings nothing.
        const auto wanted = std::ranges::find(Requirements, ore, &SpecialOreRequirement::oreType);
        if (wanted != Requirements.end())
            gold += std::int64_t{wanted->price} * (hasBonus ? wanted->bonusMultiplier : 1);
    }
    return gold;
}

static const CodeTexts namesOfOres([](const CodeTexts::Tell& tell) {
    for (const auto& [ore, name] : NamesOf(OreType{}))
        if (ore != OreType::None) tell(std::string(name), 0);
});
