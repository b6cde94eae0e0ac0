/*
 * Reads and writes the settings of the device in Preferences, each under a fixed key. The named
 * getters and setters go through Load and Save, which choose the Preferences call by type at
 * compile time, so a key must be read with the type it was saved with. No value is kept here: a
 * getter asks Preferences anew at each call.
 */
#pragma once
#include "engine/Preferences.h"
#include "kit/CollectionExtensions.h"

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

    // Tells a stored level from none at all; ApplyStartupQuality recommends one only in the latter
    // case.
    bool HasGraphicsQualityLevel() const { return HasKey(qualityKey); }
    int GetGraphicsQualityLevel(int otherwise) const { return Load(qualityKey, otherwise); }
    void SetGraphicsQualityLevel(int level) { Save(qualityKey, level); }
    bool GetGraphicsQualityAutoInitialized(bool otherwise = false) const { return Load(autoQualityKey, otherwise); }
    void SetGraphicsQualityAutoInitialized(bool initialized) { Save(autoQualityKey, initialized); }

    bool HasKey(const std::string& key) const { return preferences.Has(key); }
    void Delete(const std::string& key) { preferences.Delete(key); }
    void Clear() {  // all of the above; whoever has a key of his own keeps it
        // A new key has to be added here too, or Clear leaves it behind. With the quality level
        // gone, ApplyStartupQuality goes by the device again.
        for (const char* key : {sfxKey, musicKey, hapticKey, qualityKey, autoQualityKey}) Delete(key);
    }

    // Truth values, whole numbers of 32 or 64 bits, other numbers, and texts.
    template <class T> T Load(const std::string& key, T otherwise) const {
        // The type must match exactly: a double or an unsigned number fits none of the numeric
        // branches and falls to the text one. Truth values are whole numbers in Preferences, and
        // whatever isn't 0 reads as true.
        if constexpr (std::same_as<T, bool>)
            return preferences.GetInt(key, otherwise) != 0;
        else if constexpr (std::same_as<T, int>)
            return preferences.GetInt(key, otherwise);
        else if constexpr (std::same_as<T, float>)
            return preferences.GetFloat(key, otherwise);
        else if constexpr (std::same_as<T, std::int64_t>)
            return LongValue(preferences.GetString(key, ""), otherwise);
        else
            return preferences.GetString(key, otherwise);
    }
    // Mirrors Load branch by branch, so both must change together. Numbers of 64 bits go as text,
    // because 5000000000 doesn't fit into an int of 32 bits.
    template <class T> void Save(const std::string& key, const T& value) {
        if constexpr (std::same_as<T, bool> || std::same_as<T, int>)
            preferences.SetInt(key, value);
        else if constexpr (std::same_as<T, float>)
            preferences.SetFloat(key, value);
        else if constexpr (std::same_as<T, std::int64_t>)
            preferences.SetString(key, std::to_string(value));
        else
            preferences.SetString(key, value);
    }

private:
    // Settings are found again by these names: after a renaming, the value stored before is no
    // longer read.
    static constexpr const char* sfxKey = "setting_sfx_enabled";
    static constexpr const char* musicKey = "setting_music_enabled";
    static constexpr const char* hapticKey = "setting_haptic_enabled";
    static constexpr const char* qualityKey = "setting_graphics_quality_level";
    static constexpr const char* autoQualityKey = "setting_graphics_quality_auto_initialized";

    Preferences& preferences;
};
