/*
 * Carries one sound from its start to its end on the AudioSource of the same object. Initialize
 * clears what the last use left and copies the request; then Play or FadeIn starts it, and Tick
 * counts down the delay, moves the fade and notices the end. Stop only marks the sound as
 * finished: its owner must look for that and clear it for the next use.
 */
#include "services/SoundBehaviour.h"

#include <algorithm>

#include "engine/Scene.h"

static constexpr int musicPriority = 200;

void SoundBehaviour::Initialize(const SoundEffectParam& param) {
    Clear();
    key = param.Key;
    baseVolume = param.Volume;
    offsetTime = param.OffsetTime;
    delay = param.Delay;
    pitch = param.Pitch;
    onBeginPlay = param.OnBeginPlay;
    onEndPlay = param.OnEndPlay;
    Source().spatialBlend = param.Origin ? 1 : 0;
    if (param.Origin) Object().SetWorldPosition(param.Origin->WorldPosition());
}

void SoundBehaviour::Initialize(const MusicParam& param) {
    Clear();
    key = param.Key;
    baseVolume = param.Volume;
    offsetTime = param.OffsetTime;
    pitch = param.Pitch;
    isLoop = param.IsLoop;
    fadeInTime = param.FadeInTime;
    fadeOutTime = param.FadeOutTime;
    Source().spatialBlend = 0;
    Source().priority = musicPriority;
}

void SoundBehaviour::SetVolumeScale(float scale) {
    volumeScale = std::clamp(scale, 0.0f, 1.0f);
    ShowVolume();
}

void SoundBehaviour::ShowVolume() { Source().volume = baseVolume * volumeScale * fade; }

void SoundBehaviour::Play() {
    // With a delay left nothing sounds yet: Tick counts it down and then calls Begin.
    if (delay <= 0) Begin();
}

void SoundBehaviour::Begin() {
    delay = 0;
    ShowVolume();
    AudioSource& source = Source();
    source.pitch = pitch;
    // An offset below 0 or past the end starts at 0: 5 s into a clip of 3 s is its beginning.
    source.time = offsetTime < source.length ? std::max(offsetTime, 0.0f) : 0;
    source.loop = isLoop;
    source.Play();
    if (onBeginPlay) Object().scene.Guard(onBeginPlay);
}

void SoundBehaviour::FadeIn() {
    fade = fadeInTime > 0 ? 0 : 1;
    fadeSpeed = fadeInTime > 0 ? 1 / fadeInTime : 0;
    Begin();
}

void SoundBehaviour::FadeOut() {
    if (fadeOutTime <= 0) return Stop();
    // Goes on from the fade reached so far: at 0.5, with 2 s to fade, the speed is -0.25 a second,
    // without a jump in volume.
    fadeSpeed = -fade / fadeOutTime;
    if (fade <= 0) Stop();
}

void SoundBehaviour::Stop() {
    // So onEndPlay runs once, however often the sound is stopped.
    if (isFinished) return;
    isFinished = true;
    delay = 0;
    Source().Stop();
    if (onEndPlay) Object().scene.Guard(onEndPlay);
}

void SoundBehaviour::Clear() {
    Source().Stop();
    key.clear();
    onBeginPlay = onEndPlay = {};
    delay = fadeInTime = fadeOutTime = fadeSpeed = 0;
    fade = 1;
    isLoop = isFinished = false;
}

void SoundBehaviour::Tick(float deltaTime) {
    if (isFinished) return;
    if (delay > 0) {
        delay -= deltaTime;
        if (delay <= 0) Begin();
        return;
    }
    if (fadeSpeed != 0) {
        fade = std::clamp(fade + fadeSpeed * deltaTime, 0.0f, 1.0f);
        ShowVolume();
        if (fade <= 0) return Stop();
        if (fade >= 1) fadeSpeed = 0;
    }
    if (!isLoop && fadeSpeed >= 0 && !Source().IsPlaying()) Stop();
}
