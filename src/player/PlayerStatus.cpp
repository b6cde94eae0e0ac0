/*
 * Works out the miner's abilities anew at each question: base plus upgrade, then the buff on that
 * sum. Upgrades and buffs are only stored when they arrive, so their order doesn't matter.
 * Initialize replaces the base and leaves both as they are.
 */
#include "player/PlayerStatus.h"

#include "data/BuffValueCalculator.h"
#include "data/ConstantValue.h"

void PlayerStatus::Initialize(const StatusData& data) {
    base = data;
    EntityStatus::Initialize(data.MaxHp, data.Defense);
}

// The value replaces the former upgrade and is not added to it, so it has to be the whole bonus.
// Capacities lose their fraction: 2.9 counts as 2.
void PlayerStatus::ApplyUpgrade(PlayerUpgradeType upgradeType, float value) {
    switch (upgradeType) {
        case PlayerUpgradeType::MoveSpeed: upgradeMoveSpeed = value; break;
        case PlayerUpgradeType::BackpackCapacity: upgradeBackpackCapacity = static_cast<int>(value); break;
        case PlayerUpgradeType::HandCapacity: upgradeHandCapacity = static_cast<int>(value); break;
        case PlayerUpgradeType::PickupRadius: upgradePickupRadius = value; break;
        default: break;  // digging is up to the tool
    }
}

void PlayerStatus::SetToolUpgrade(int diggingPower, float diggingSpeed) {
    upgradeDiggingPower = diggingPower;
    upgradeDiggingSpeed = diggingSpeed;
}

// One slot per effect: a second buff of the same kind replaces the first. Only the pointer is
// kept, so the data has to outlive the buff.
void PlayerStatus::ApplyBuff(BuffEffectType effectType, const BuffDetailData* data) {
    buffs[static_cast<int>(effectType)] = data;
}

template <class Number> Number PlayerStatus::Buffed(BuffEffectType effectType, Number sum) const {
    return BuffValueCalculator::Apply(buffs[static_cast<int>(effectType)], sum);
}

// He is quicker than his table says.
float PlayerStatus::MoveSpeed() const {
    // The constant comes last, so it scales what the buff adds as well.
    return Buffed(BuffEffectType::MoveSpeed, base.MoveSpeed + upgradeMoveSpeed) * ConstantValue::PLAYER_MOVE_CONST;
}

int PlayerStatus::DiggingPower() const {
    return Buffed(BuffEffectType::DiggingPower, base.DiggingPower + upgradeDiggingPower);
}

float PlayerStatus::DiggingSpeed() const {
    return Buffed(BuffEffectType::DiggingSpeed, base.DiggingSpeed + upgradeDiggingSpeed);
}

int PlayerStatus::BackpackCapacity() const {
    return Buffed(BuffEffectType::BackpackCapacity, base.BackpackCapacity + upgradeBackpackCapacity);
}

int PlayerStatus::HandCapacity() const {
    return Buffed(BuffEffectType::HandCapacity, base.HandCapacity + upgradeHandCapacity);
}

float PlayerStatus::PickupRadius() const {
    return Buffed(BuffEffectType::PickupRadius, base.PickupRadius + upgradePickupRadius);
}
