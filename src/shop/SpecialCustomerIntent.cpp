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

int SpecialCustomerIntentForProduct::CountMissing(ProductType type, Received received) const {
    return type == Product ? std::max(0, RequiredQuantity - static_cast<int>(received.size())) : 0;
}

bool SpecialCustomerIntentForProduct::Accepts(const IObject& object, Received received) const {
    const auto* product = dynamic_cast<const ::Product*>(&object);
    return product && CountMissing(product->Type(), received) > 0;
}

std::vector<BigBuyerOrderSlotInfo> SpecialCustomerIntentForProduct::GetSlots(Received received) const {
    const auto icon = [this](OreType metal) {
        return ResourceService::GetSprite(ResourceKey::GetWeaponIcon(Product, metal, Level));
    };
    const std::string name = LocalizeTextKeyHelper::GetWeaponNameKey(Product);
    return {{icon(OreType::Bronze),
             name,
             static_cast<int>(received.size()),
             RequiredQuantity,
             {icon(OreType::Silver), icon(OreType::Gold)}}};
}

std::int64_t SpecialCustomerIntentForProduct::PriceOf(std::int64_t count, bool hasBonus) const {
    const WeaponUpgradeData* weapon = user.GetWeaponUpgradeData(Product);
    const std::int64_t price = weapon ? count * weapon->SellPrice : 0;
    const float bonus = design.GetCustomerConfig()->bonusMultiplier * static_cast<float>(price);
    return hasBonus ? price + static_cast<std::int64_t>(bonus) : price;
}

OreType SpecialCustomerIntentForOre::WantedAs(OreType type) const {
    return std::ranges::count(Requirements, type, &SpecialOreRequirement::oreType) > 0 ? type : ToBaseType(type);
}

int SpecialCustomerIntentForOre::CountReceived(OreType wanted, Received received) const {
    return static_cast<int>(std::ranges::count(received, wanted, [this](OreType ore) { return WantedAs(ore); }));
}

int SpecialCustomerIntentForOre::CountMissing(OreType type, Received received) const {
    int quantity = 0;
    for (const SpecialOreRequirement& wanted : Requirements)
        if (wanted.oreType == type) quantity = std::max(quantity, wanted.quantity);
    return std::max(0, quantity - CountReceived(type, received));
}

bool SpecialCustomerIntentForOre::Accepts(const IObject& object, Received received) const {
    const auto* ore = dynamic_cast<const Ore*>(&object);
    return ore && CountMissing(WantedAs(ore->Type()), received) > 0;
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
    for (const SpecialOreRequirement& wanted : Requirements)
        gold += std::int64_t{wanted.quantity} * wanted.price * wanted.bonusMultiplier;
    return gold;
}

std::int64_t SpecialCustomerIntentForOre::GetTimeoutReward(Received received) const {
    const bool hasBonus = IsFullyFulfilled(received);
    std::int64_t gold = 0;
    for (const OreType ore : received) {
        const auto wanted = std::ranges::find(Requirements, WantedAs(ore), &SpecialOreRequirement::oreType);
        if (wanted != Requirements.end())
            gold += std::int64_t{wanted->price} * (hasBonus ? wanted->bonusMultiplier : 1);
    }
    return gold;
}

static const CodeTexts namesOfOres([](const CodeTexts::Tell& tell) {
    for (const auto& [ore, name] : NamesOf(OreType{}))
        if (ore != OreType::None) tell(std::string(name), 0);
});
