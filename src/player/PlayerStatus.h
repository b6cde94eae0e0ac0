#pragma once
#include <array>

#include "data/names/BuffEffectType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/tables/StatusData.h"
#include "goods/EntityStatus.h"

struct BuffDetailData;

// What the miner can do. Each ability has a base from the tables, an upgrade on top, and a buff that changes the sum
// while it lasts.
class PlayerStatus : public EntityStatus {
public:
    void Initialize(const StatusData& data);
    void ApplyUpgrade(PlayerUpgradeType upgradeType, float value);
    void SetToolUpgrade(int diggingPower, float diggingSpeed);
    void ApplyBuff(BuffEffectType effectType, const BuffDetailData* data);  // nullptr: it has ended

    float MoveSpeed() const;     // m/s
    int DiggingPower() const;    // damage of a blow
    float DiggingSpeed() const;  // blows per second
    int BackpackCapacity() const;
    int HandCapacity() const;
    float PickupRadius() const;  // m

private:
    template <class Number> Number Buffed(BuffEffectType effectType, Number sum) const;

    StatusData base;
    float upgradeMoveSpeed = 0;
    int upgradeDiggingPower = 0;
    float upgradeDiggingSpeed = 0;
    int upgradeBackpackCapacity = 0;
    int upgradeHandCapacity = 0;
    float upgradePickupRadius = 0;
    std::array<const BuffDetailData*, NamesOf(BuffEffectType{}).size()> buffs{};
};
