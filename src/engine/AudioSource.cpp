#include "engine/AudioSource.h"

#include <cmath>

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
