#include "engine/AudioSource.h"

#include <cmath>

#include "engine/SoundStage.h"

void AudioSource::OnEnable() { Service<SoundStage>().sources.push_back(this); }

void AudioSource::OnDisable() { std::erase(Service<SoundStage>().sources, this); }

void AudioSource::OnFrame(float seconds) {
    if (!isPlaying) return;
    time += seconds * pitch;
    if (time < length) return;
    if (loop && length > 0)
        time = std::fmod(time, length);
    else
        Stop();
}

void AudioSource::Stop() {
    isPlaying = false;
    time = 0;
}
