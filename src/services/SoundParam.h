#pragma once
#include "engine/Fields.h"
#include "engine/Ref.h"

// Asks for a sound. One without a volume is silent.
struct SoundEffectParam {
    std::string_view Key;  // "Hit_Rock"; read at once
    float Volume = 0;      // 0 to 1
    float OffsetTime = 0;  // s into the clip
    float Delay = 0;       // s
    float Pitch = 1;
    std::function<void()> OnBeginPlay = {};
    std::function<void()> OnEndPlay = {};
    Ref<SceneObject> Origin = {};  // where it comes from; empty: from everywhere
};

struct MusicParam {
    std::string Key;
    float Volume = 0;
    float OffsetTime = 0;   // s
    float FadeInTime = 0;   // s
    float FadeOutTime = 0;  // s
    float Pitch = 1;
    bool IsLoop = false;
};

// The same in content.
struct MusicData {
    std::string key;
    float volume = 0;
    float offsetTime = 0;
    float fadeInTime = 0;
    float fadeOutTime = 0;
    float pitch = 1;
    bool isLoop = false;

    void Authored(Fields& field);
    MusicParam ToParam() const;
};

// A sound in the fields of an object.
struct SoundEffectData {
    std::string key;
    float volume = 0;
    float pitch = 1;
    float offsetTime = 0;
    float delay = 0;

    void Authored(Fields& field);
    SoundEffectParam ToParam(SceneObject* origin = nullptr) const;
};

// A sound that several play, with a file of its own.
struct SoundEffectDataSO final : SoundEffectData {};
