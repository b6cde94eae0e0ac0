#pragma once
#include "data/names/MineToolType.h"
#include "goods/HitReaction.h"
#include "services/EffectParam.h"

class ResourceService;

NAMED_ENUM(RockKnockbackType, Direct = 0, Radial = 1);  // as the blow goes, or away from whoever struck it
NAMED_ENUM(RockBreakType, Explosion = 0, Pickaxe = 1);

// What a tool's blow looks like.
struct RockHitSetting {
    void Authored(Fields& field);

    MineToolType type = MineToolType::None;
    EffectData hitEffect;
    float cameraShakeDuration = 0;  // s
    float cameraShakeStrength = 0;
};

// How rocks take blows and fall apart: "Data/RockConfig.asset". Times are in seconds, lengths in metres.
struct RockConfig {
    void Authored(Fields& field);
    const RockHitSetting& GetHitSetting(MineToolType type) const;

    std::vector<RockHitSetting> hitSettings;
    RockHitSetting fallbackHitSetting;

    HitReaction hit;  // its fields stand among these
    RockKnockbackType knockbackType = RockKnockbackType::Direct;

    // How it breaks. The stone around its core breaks off phase by phase (sub 1, 2 and 3), the core with its ore last.
    // A piece starts with force / pieceMass, in m/s: with too much it lands in the next rock, with too little the rock
    // just sinks down. What lies too long is in the miner's way; what is gone too soon has hardly been seen.
    float coreMaxSpreadDistance = 1;  // before it breaks; more than half its size, and the ore floats beside the rock
    float coreBreakDelay = 2;         // until it is gone, and the rock with it
    float coreBreakForce = 0.75f;
    RockBreakType coreBreakType = RockBreakType::Explosion;
    float subBreakForce1 = 5, subBreakForce2 = 5, subBreakForce3 = 5;           // to the side
    float subBreakUpForce1 = 3, subBreakUpForce2 = 3, subBreakUpForce3 = 3;     // up; without, pieces slide
    float subDeactiveDelay1 = 2, subDeactiveDelay2 = 2, subDeactiveDelay3 = 2;  // until they are gone
    float pieceMass = 2;                                                        // kg
    float pieceGravity = 16;    // m/s²; more than real, or they look as light as cork
    float pieceFading = 0.25f;  // in which it shrinks at the end; at 0, it vanishes in one frame

    float lowHpThreshold = 0.3f;  // of all hit points; below, a rock gives more
    float lowHpKnockbackMultiplier = 1.5f;
    float lowHpSquashStretchMultiplier = 1.5f;
};

const RockConfig& GetRockConfig(ResourceService& resources);
