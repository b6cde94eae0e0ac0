#include "goods/RockVisual.h"

#include <algorithm>

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/graphics/Visual.h"
#include "goods/RockConfig.h"
#include "services/ResourceService.h"

void RockVisual::OnCreate() {
    visual = &Object().Need<Visual>();
    config = &GetRockConfig(Service<ResourceService>());
}

void RockVisual::OnHit(const SceneObject& attacker) {
    const bool isLow = ratio <= config->lowHpThreshold;
    Vector3 away = config->knockbackType == RockKnockbackType::Radial
                       ? Object().WorldPosition() - attacker.WorldPosition()
                       : attacker.World().forward;
    away.y = 0;
    away = Dot(away, away) > 1e-4f ? Normalized(away) : Vector3{0, 0, -1};
    if (Object().Parent()) away = Normalized(Object().Parent()->World().OwnDirection(away));

    const float knock = config->knockbackDistance * (isLow ? config->lowHpKnockbackMultiplier : 1);
    reaction.Stop();
    reaction = Run(React(away * knock, isLow ? config->lowHpSquashStretchMultiplier : 1));
}

// It belongs where its rock is, so wherever this ends, it stands there again.
Task<> RockVisual::React(Vector3 push, float squash) {
    const AtExit standStill([this] {
        Object().SetPosition({});
        Object().SetScale({1, 1, 1});
        visual->Current().glow = {};
    });
    co_await All(Lean(push), Squeeze(squash), Flash());
}

Task<> RockVisual::Lean(Vector3 push) {
    co_await MoveTo(Object(), push, config->knockbackDuration, config->knockbackEase);
    co_await MoveTo(Object(), {}, config->returnDuration, config->returnEase);
}

Task<> RockVisual::Squeeze(float squash) {
    const Vector3 one = {1, 1, 1};
    const auto to = [&](Vector3 scale) { return one + (scale - one) * squash; };
    co_await ScaleTo(Object(), to(config->squashScale), config->squashDuration, config->squashEase);
    co_await ScaleTo(Object(), to(config->stretchScale), config->stretchDuration, config->stretchEase);
    co_await ScaleTo(Object(), one, config->stretchDuration, config->stretchEase);
}

Task<> RockVisual::Flash() {
    const auto& colour = config->hitEmissionColor;
    const Colour glow =
        Colour{colour.at(0), colour.at(1), colour.at(2)} * (colour.at(3) * config->hitEmissionIntensity);
    const auto show = [&](float share) { visual->Current().glow = glow * share; };
    co_await Animate(config->hitEmissionDuration, OutQuad, Clock::Game, show);
    co_await Animate(config->hitEmissionDuration, OutQuad, Clock::Game, [&](float share) { show(1 - share); });
}

void RockVisual::CleanUp() {
    reaction.Stop();
    ratio = 1;
}

Vector3 RockVisual::IgnitePosition() { return visual->PlaceOf("ignitePosition").at; }

static std::string WithSuffix(const std::string& baseKey, const char* suffix) {
    const bool isBlank = std::ranges::all_of(baseKey, [](unsigned char letter) { return std::isspace(letter); });
    std::string lower = baseKey;
    std::ranges::transform(lower, lower.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return isBlank || lower.ends_with(".prefab") ? "" : baseKey + suffix;
}

std::string GetSimpleRockKey(const std::string& baseKey) { return WithSuffix(baseKey, "_Simple.prefab"); }
std::string GetDetailRockKey(const std::string& baseKey) { return WithSuffix(baseKey, "_Detail.prefab"); }
