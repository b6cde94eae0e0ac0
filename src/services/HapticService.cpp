/*
 * Turns the haptic types of the game into motor patterns and passes them to the handler, if there
 * is one. PlayHaptic drops what comes too soon after the same pattern, and Preferences keeps
 * whether haptics are on.
 */
#include "services/HapticService.h"

static constexpr double minInterval = 0.15;  // s
static constexpr const char* enabledKey = "haptic_enabled";

void HapticData::Authored(Fields& field) {
    field("HapticType", HapticType);
    field("IgnoreDuplicated", IgnoreDuplicated);
}

static HapticPattern PatternOf(EHapticType type) {
    switch (type) {
        case EHapticType::LightImpact: return HapticPattern::LightImpact;
        case EHapticType::MediumImpact: return HapticPattern::MediumImpact;
        case EHapticType::HeavyImpact: return HapticPattern::HeavyImpact;
        case EHapticType::Success: return HapticPattern::Success;
        case EHapticType::Failure: return HapticPattern::Failure;
    }
    throw std::out_of_range("EHapticType '" + std::to_string(static_cast<int>(type)) + "'는 변환 대상이 아닙니다.");
}

HapticService::HapticService(const Scene& scene, Preferences& preferences, IHapticHandler* handler)
    : scene(scene), preferences(preferences), handler(handler), isEnabled(preferences.GetInt(enabledKey, 1) == 1) {}

void HapticService::SetEnabled(bool enabled) {
    isEnabled = enabled;
    preferences.SetInt(enabledKey, enabled);
}

bool HapticService::SwitchEnabled() {
    SetEnabled(!isEnabled);
    return isEnabled;
}

void HapticService::PlayHaptic(const HapticParam& param) {
    // This comes before the check of `isEnabled`, so a type without a pattern throws even while
    // haptics are off.
    const HapticPattern pattern = PatternOf(param.HapticType);
    if (!isEnabled) return;
    const double now = scene.Time().realNow;
    // After a LightImpact at 10.0 s, another at 10.1 s is dropped and one at 10.2 s plays: a
    // dropped one doesn't prolong the wait. Only the last pattern counts, so light, medium, light
    // in quick succession all play.
    if (!param.AllowDuplicated && lastType == pattern && now - lastPlayTime < minInterval) return;
    if (handler) handler->PlayHaptic(pattern);
    lastType = pattern;
    lastPlayTime = now;
}
