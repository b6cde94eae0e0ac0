/*
 * Advances the clock of a sound source and works out its loudness at a distance; SoundStage lists
 * the source from OnEnable to OnDisable.
 */
#include "engine/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/SoundStage.h"

void AudioSource::OnEnable() { Service<SoundStage>().sources.push_back(this); }

void AudioSource::OnDisable() { std::erase(Service<SoundStage>().sources, this); }

void AudioSource::OnFrame(float seconds) {
    if (!isPlaying) return;
    // Pitch doesn't shorten the delay, only the clip itself.
    time += time < 0 ? seconds : seconds * pitch;
    if (time < length) return;
    // The remainder keeps the rhythm: 2.3 s in a loop of 2 s go on at 0.3 s.
    if (loop && length > 0)
        time = std::fmod(time, length);
    else
        Stop();
}

void AudioSource::PlayDelayed(float seconds) {
    time = -std::max(seconds, 0.0f);
    isPlaying = true;
}

void AudioSource::Stop() {
    isPlaying = false;
    time = 0;
}

float AudioSource::VolumeAt(float distance) const {
    const float nearest = std::max(minDistance, 0.01f);
    const float range = std::max(maxDistance, nearest);
    const float counted = std::clamp(distance, nearest, range);
    // Logarithmic with minDistance 6 leaves 0.5 at 12 m.
    const float left = rolloffMode == RolloffMode::Logarithmic ? nearest / counted
                       : rolloffMode == RolloffMode::Custom    ? std::clamp(rolloff.At(counted / range), 0.0f, 1.0f)
                       : range > nearest                       ? (range - counted) / (range - nearest)
                                                               : 1;
    // Blends towards full volume: left 0.5 with spatialBlend 0.5 gives 0.75.
    return std::max(volume, 0.0f) * (1 + (left - 1) * spatialBlend);
}
