#pragma once
#include "engine/Component.h"

// Plays a clip where its object is. Its time goes by the game's clock, whether or not anybody can hear it.
class AudioSource final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame(float seconds) override;

    void Play() { isPlaying = true; }
    void Pause() { isPlaying = false; }
    void Stop();
    bool IsPlaying() const { return isPlaying; }

    std::string clip;  // "Hit_Rock"
    float length = 0;  // s, of the clip
    float time = 0;    // s
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool isSpatial = false;  // or else it is as loud everywhere

private:
    bool isPlaying = false;
};
