#pragma once
#include "engine/Preferences.h"

// The settings of this device. They outlive the player's saves.
class LocalCacheService {
public:
    explicit LocalCacheService(Preferences& preferences) : preferences(preferences) {}

    bool GetSfxEnabled(bool otherwise = true) const { return Load(sfxKey, otherwise); }
    void SetSfxEnabled(bool enabled) { Save(sfxKey, enabled); }
    bool GetMusicEnabled(bool otherwise = true) const { return Load(musicKey, otherwise); }
    void SetMusicEnabled(bool enabled) { Save(musicKey, enabled); }
    bool GetHapticEnabled(bool otherwise = true) const { return Load(hapticKey, otherwise); }
    void SetHapticEnabled(bool enabled) { Save(hapticKey, enabled); }

    bool HasGraphicsQualityLevel() const { return preferences.Has(qualityKey); }
    int GetGraphicsQualityLevel(int otherwise) const { return preferences.GetInt(qualityKey, otherwise); }
    void SetGraphicsQualityLevel(int level) { preferences.SetInt(qualityKey, level); }
    void SetGraphicsQualityAutoInitialized(bool initialized) { Save(autoQualityKey, initialized); }

private:
    static constexpr const char* sfxKey = "setting_sfx_enabled";
    static constexpr const char* musicKey = "setting_music_enabled";
    static constexpr const char* hapticKey = "setting_haptic_enabled";
    static constexpr const char* qualityKey = "setting_graphics_quality_level";
    static constexpr const char* autoQualityKey = "setting_graphics_quality_auto_initialized";

    bool Load(const char* key, bool otherwise) const { return preferences.GetInt(key, otherwise) != 0; }
    void Save(const char* key, bool value) { preferences.SetInt(key, value); }

    Preferences& preferences;
};
