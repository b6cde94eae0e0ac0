/*
 * Reads how rocks take blows and fall apart, and finds the look of a blow for a given tool. The
 * settings for each tool are a list with a fallback, so a tool without an entry still has an
 * effect and a camera shake to use.
 */
#include "goods/RockConfig.h"

#include "kit/FieldLimits.h"
#include "services/NeedSettings.h"

static const Registered<RockConfig> registeredRockConfig;

void RockHitSetting::Authored(Fields& field) {
    // These keys begin with a capital, unlike those of RockConfig, and have to match the asset as
    // they are.
    field("Type", type);
    field("HitEffect", hitEffect);
    field("CameraShakeDuration", cameraShakeDuration, AMoment);
    field("CameraShakeStrength", cameraShakeStrength);
}

void RockConfig::Authored(Fields& field) {
    field("hitSettings", hitSettings);
    field("fallbackHitSetting", fallbackHitSetting);
    // Reads from the same set of fields, not from a group of its own, so no name in HitReaction
    // may also be used here.
    hit.Authored(field);
    field("knockbackType", knockbackType);
    field("coreMaxSpreadDistance", coreMaxSpreadDistance, From(0, 100));
    field("coreBreakDelay", coreBreakDelay, AMoment);
    field("coreBreakForce", coreBreakForce, From(0));
    field("coreBreakType", coreBreakType);
    field("subBreakForce1", subBreakForce1);
    field("subBreakForce2", subBreakForce2);
    field("subBreakForce3", subBreakForce3);
    field("subBreakUpForce1", subBreakUpForce1);
    field("subBreakUpForce2", subBreakUpForce2);
    field("subBreakUpForce3", subBreakUpForce3);
    field("subDeactiveDelay1", subDeactiveDelay1);
    field("subDeactiveDelay2", subDeactiveDelay2);
    field("subDeactiveDelay3", subDeactiveDelay3);
    // Force is divided by this mass, so it must stay above zero. At the limit of 0.01, a force of
    // 5 would already mean 500 m/s.
    AtLeast(field, "pieceMass", pieceMass, 0.01f);
    field("pieceGravity", pieceGravity, From(0));
    field("pieceFading", pieceFading, MoreThan(0));
    // A share, hence 0 to 1: at 0.3, a rock with 50 hit points gives more once it has fewer than
    // 15.
    field("lowHpThreshold", lowHpThreshold, From(0, 1));
    field("lowHpKnockbackMultiplier", lowHpKnockbackMultiplier);
    field("lowHpSquashStretchMultiplier", lowHpSquashStretchMultiplier);
}

const RockHitSetting& RockConfig::GetHitSetting(MineToolType type) const {
    // The first entry for a tool wins, and a second one for the same tool has no effect. The
    // result refers into this config and is valid only as long as the config and its list stay
    // unchanged.
    const auto found = std::ranges::find(hitSettings, type, &RockHitSetting::type);
    return found == hitSettings.end() ? fallbackHitSetting : *found;
}

const RockConfig& GetRockConfig(ResourceService& resources) {
    return NeedSettings<RockConfig>(resources, "Data/RockConfig.asset");
}
