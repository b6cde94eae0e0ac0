#include "services/SoundParam.h"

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
