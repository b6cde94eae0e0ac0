/*
 * Reads the settings of music and effects from content, with the range that each value must keep,
 * and turns them into the requests that the sound code takes. Callbacks are not part of content,
 * so ToParam leaves them empty.
 */
#include "services/SoundParam.h"

static const Registered<SoundEffectDataSO> registeredSoundEffectDataSO;

void MusicData::Authored(Fields& field) {
    field("key", key, ASound);
    field("volume", volume, From(0, 1));
    field("offsetTime", offsetTime);
    field("fadeInTime", fadeInTime, AWhile);
    field("fadeOutTime", fadeOutTime, AWhile);
    field("pitch", pitch, MoreThan(0));
    field("isLoop", isLoop);
}

MusicParam MusicData::ToParam() const {
    // Named initializers must stand in the order of the struct's fields, or this does not compile.
    return {.Key = key,
            .Volume = volume,
            .OffsetTime = offsetTime,
            .FadeInTime = fadeInTime,
            .FadeOutTime = fadeOutTime,
            .Pitch = pitch,
            .IsLoop = isLoop};
}

void SoundEffectData::Authored(Fields& field) {
    field("key", key, ASound);
    field("volume", volume, From(0, 1));
    field("pitch", pitch, MoreThan(0));
    field("offsetTime", offsetTime);
    field("delay", delay, AMoment);
}

SoundEffectParam SoundEffectData::ToParam(SceneObject* origin) const {
    return {.Key = key, .Volume = volume, .OffsetTime = offsetTime, .Delay = delay, .Pitch = pitch, .Origin = origin};
}
