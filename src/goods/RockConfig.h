#pragma once
#include "data/names/MineToolType.h"
#include "engine/Animate.h"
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

    std::vector<float> hitEmissionColor{0.8392f, 0.8392f, 0.8392f, 0.2f};  // red, green, blue, and how much of it
    float hitEmissionIntensity = 2;
    float hitEmissionDuration = 0.08f;

    RockKnockbackType knockbackType = RockKnockbackType::Direct;
    float knockbackDistance = 0.2f;
    float knockbackDuration = 0.08f;
    Ease knockbackEase = OutQuad;
    float returnDuration = 0.12f;
    Ease returnEase = InOutQuad;
    Vector3 squashScale{1.2f, 0.8f, 1.2f};
    float squashDuration = 0.08f;
    Ease squashEase = OutQuad;
    Vector3 stretchScale{0.9f, 1.1f, 0.9f};
    float stretchDuration = 0.12f;
    Ease stretchEase = InOutQuad;

    float coreMaxSpreadDistance = 1;
    float coreBreakDelay = 2;
    float coreBreakForce = 0.75f;
    RockBreakType coreBreakType = RockBreakType::Explosion;
    float subBreakForce1 = 5, subBreakForce2 = 5, subBreakForce3 = 5;
    float subBreakUpForce1 = 3, subBreakUpForce2 = 3, subBreakUpForce3 = 3;
    float subDeactiveDelay1 = 2, subDeactiveDelay2 = 2, subDeactiveDelay3 = 2;

    float lowHpThreshold = 0.3f;  // of all hit points; below, a rock gives more
    float lowHpKnockbackMultiplier = 1.5f;
    float lowHpSquashStretchMultiplier = 1.5f;
};

const RockConfig& GetRockConfig(ResourceService& resources);
