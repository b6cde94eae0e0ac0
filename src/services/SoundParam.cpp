#include "services/SoundParam.h"

static const Registered<SoundEffectDataSO> registeredSoundEffectDataSO;

void MusicData::Authored(Fields& field) {
    field("key", key);
    field("volume", volume);
    field("offsetTime", offsetTime);
    field("fadeInTime", fadeInTime);
    field("fadeOutTime", fadeOutTime);
    field("pitch", pitch);
    field("isLoop", isLoop);
}

MusicParam MusicData::ToParam() const {
    return {.Key = key,
            .Volume = volume,
            .OffsetTime = offsetTime,
            .FadeInTime = fadeInTime,
            .FadeOutTime = fadeOutTime,
            .Pitch = pitch,
            .IsLoop = isLoop};
}

void SoundEffectData::Authored(Fields& field) {
    field("key", key);
    field("volume", volume);
    field("pitch", pitch);
    field("offsetTime", offsetTime);
    field("delay", delay);
}

SoundEffectParam SoundEffectData::ToParam(SceneObject* origin) const {
    return {.Key = key, .Volume = volume, .OffsetTime = offsetTime, .Delay = delay, .Pitch = pitch, .Origin = origin};
}
