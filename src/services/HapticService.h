#pragma once
#include "engine/EHapticType.h"
#include "engine/Fields.h"
#include "engine/Preferences.h"
#include "engine/Scene.h"

// What a phone can do with its motor.
enum class HapticPattern { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact };

// What shakes.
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

// The same in the fields of an object.
struct HapticData {
    EHapticType HapticType = EHapticType::LightImpact;
    bool IgnoreDuplicated = false;  // shakes also right after one of the same type

    void Authored(Fields& field);
    HapticParam ToParam() const { return {HapticType, IgnoreDuplicated}; }
};

// Lets the phone shake when something happens, but not again and again.
class HapticService {
public:
    explicit HapticService(const Scene& scene, Preferences& preferences, IHapticHandler* handler = nullptr);

    // Kept for the next start.
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);
    bool SwitchEnabled();  // what it is now

    void PlayHaptic(const HapticParam& param);

private:
    const Scene& scene;
    Preferences& preferences;
    IHapticHandler* handler;
    bool isEnabled;
    std::optional<HapticPattern> lastType;
    double lastPlayTime = 0;
};
