#pragma once
#include <memory>

#include "engine/Component.h"
#include "engine/Ease.h"

// How a sound gets softer with the distance: as in nature, evenly, or as a curve says.
enum class RolloffMode { Logarithmic = 0, Linear = 1, Custom = 2 };

// Sounds that somebody makes louder or softer together.
struct AudioMixerGroup {
    float volume = 1;
};

// Plays a clip where its object is. Its time goes by the game's clock, whether or not anybody can hear it.
class AudioSource final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame(float seconds) override;

    void Play() { isPlaying = true; }
    void PlayDelayed(float seconds);  // from its beginning
    void Pause() { isPlaying = false; }
    void Stop();
    bool IsPlaying() const { return isPlaying; }

    // What is left of it for ears so far away, without the volume of its group.
    float VolumeAt(float distance) const;

    std::string clip;  // "Hit_Rock"
    float length = 0;  // s, of the clip
    float time = 0;    // s; below 0, it is still to begin
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool isMuted = false;  // it goes on without being heard
    int priority = 128;    // of very many, only those with the highest are heard
    std::shared_ptr<const AudioMixerGroup> group;

    float spatialBlend = 0;   // 0: it is as loud everywhere. 1: it comes from where it is
    float minDistance = 6;    // m; nearer, it doesn't get louder
    float maxDistance = 500;  // m; further away, it doesn't get softer
    RolloffMode rolloffMode = RolloffMode::Logarithmic;
    Curve rolloff;           // for Custom: the volume at a share of the greatest distance
    float spread = 0;        // degrees around the ears from which it seems to come
    float dopplerLevel = 0;  // how much higher it sounds as it comes near: 1 is natural

private:
    bool isPlaying = false;
};
