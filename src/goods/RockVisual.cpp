/*
 * Plays the reaction of a rock to a blow and builds the keys of its two looks. The reaction
 * depends on the last ratio that OnHpChanged was given, so a caller that wants a blow to count
 * towards it reports the hit points before calling OnHit.
 */
#include "goods/RockVisual.h"

#include <algorithm>

#include "engine/graphics/Visual.h"
#include "goods/RockConfig.h"
#include "services/ResourceService.h"

void RockVisual::OnCreate() {
    visual = &Object().Need<Visual>();
    config = &GetRockConfig(Service<ResourceService>());
}

void RockVisual::OnHit(const SceneObject& attacker) {
    const bool isLow = ratio <= config->lowHpThreshold;
    // Radial pushes the rock straight away from the attacker; otherwise it goes the way the
    // attacker faces, wherever he stands.
    const Vector3 way = config->knockbackType == RockKnockbackType::Radial
                            ? Object().WorldPosition() - attacker.WorldPosition()
                            : attacker.World().forward;
    // A new blow replaces the reaction that still runs, so two of them never move the rock at
    // once.
    reaction.Stop();
    reaction = Run(config->hit.Play(*visual, way, isLow ? config->lowHpKnockbackMultiplier : 1,
                                    isLow ? config->lowHpSquashStretchMultiplier : 1));
}

void RockVisual::CleanUp() {
    reaction.Stop();
    // The next rock that uses this look starts at full strength and not with the weak rock's
    // stronger reaction.
    ratio = 1;
}

Vector3 RockVisual::IgnitePosition() { return visual->PlaceOf("ignitePosition").at; }

static std::string WithSuffix(const std::string& baseKey, const char* suffix) {
    // A blank key, or one that already ends in ".prefab" in any case, gives an empty result. The
    // lower-case copy serves this test alone; the result keeps the letters of the key.
    const bool isBlank = std::ranges::all_of(baseKey, [](unsigned char letter) { return std::isspace(letter); });
    std::string lower = baseKey;
    std::ranges::transform(lower, lower.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return isBlank || lower.ends_with(".prefab") ? "" : baseKey + suffix;
}

std::string GetSimpleRockKey(const std::string& baseKey) { return WithSuffix(baseKey, "_Simple.prefab"); }
std::string GetDetailRockKey(const std::string& baseKey) { return WithSuffix(baseKey, "_Detail.prefab"); }
