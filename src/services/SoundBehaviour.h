#pragma once
#include "engine/AudioSource.h"
#include "services/SoundParam.h"

// One sound while it plays: it may begin late, and fade in and out. What is heard is the volume that was asked for,
// times that of all sounds of its kind, times the fade.
class SoundBehaviour final : public Component {
public:
    void Initialize(const SoundEffectParam& param);
    void Initialize(const MusicParam& param);
    void SetVolumeScale(float scale);

    void Play();
    void FadeIn();
    void FadeOut();
    void Stop();
    void Clear();

    const std::string& Key() const { return key; }
    bool IsFinished() const { return isFinished; }

    void Tick(float deltaTime);

    AudioSource& Source() const { return Object().Need<AudioSource>(); }

private:
    void Begin();
    void ShowVolume();

    std::string key;
    float baseVolume = 0;
    float volumeScale = 1;
    float offsetTime = 0;
    float delay = 0;  // s that are left
    float pitch = 1;
    bool isLoop = false;
    float fadeInTime = 0;
    float fadeOutTime = 0;
    std::function<void()> onBeginPlay;
    std::function<void()> onEndPlay;

    float fade = 1;       // the factor that it has reached...
    float fadeSpeed = 0;  // ...and how it changes in a second
    bool isFinished = false;
};
