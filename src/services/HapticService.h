#pragma once
#include "engine/Scene.h"

enum class EHapticType { LightImpact, MediumImpact, HeavyImpact, Success, Failure };

// What a phone can do with its motor.
enum class HapticPattern { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact };

// The motor of a device. Computers have none.
class IHapticHandler {
public:
    virtual ~IHapticHandler() = default;
    virtual void PlayHaptic(HapticPattern pattern) = 0;
};

struct HapticParam {
    EHapticType HapticType = EHapticType::LightImpact;
    bool AllowDuplicated = false;  // also right after one of the same type

    static HapticParam Light() { return {EHapticType::LightImpact}; }
    static HapticParam Medium() { return {EHapticType::MediumImpact}; }
    static HapticParam Heavy() { return {EHapticType::HeavyImpact}; }
    static HapticParam ForceLight() { return {EHapticType::LightImpact, true}; }
    static HapticParam ForceMedium() { return {EHapticType::MediumImpact, true}; }
    static HapticParam ForceHeavy() { return {EHapticType::HeavyImpact, true}; }
};

// Lets the phone shake when something happens, but not again and again.
class HapticService {
public:
    explicit HapticService(const Scene& scene, IHapticHandler* handler = nullptr) : scene(scene), handler(handler) {}

    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled) { isEnabled = enabled; }

    void PlayHaptic(const HapticParam& param);

private:
    const Scene& scene;
    IHapticHandler* handler;
    bool isEnabled = true;
    std::optional<HapticPattern> lastType;
    double lastPlayTime = 0;
};
