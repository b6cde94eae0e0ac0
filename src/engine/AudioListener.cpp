#include "engine/AudioListener.h"

#include "engine/SoundStage.h"

static const Registered<AudioListener> registered;

void AudioListener::OnEnable() { Service<SoundStage>().ears = Object(); }
