/*
 * Makes the object enabled last the one that SoundStage hears from.
 */
#include "engine/AudioListener.h"

#include "engine/SoundStage.h"

static const Registered<AudioListener> registeredAudioListener;

void AudioListener::OnEnable() { Service<SoundStage>().ears = Object(); }
