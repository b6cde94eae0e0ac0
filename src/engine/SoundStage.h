#pragma once
#include <set>
#include <string>

#include "engine/Ref.h"

class AudioSource;

// All that could be heard in a game, and where its ears are. Speakers play it; without any, nobody misses them.
struct SoundStage {
    std::vector<AudioSource*> sources;  // that are on; most of them are silent
    Ref<SceneObject> ears;              // none: everything seems to come from the middle of the world
    Vector3 ahead{0, 0, 1};             // where they look: upwards in the picture
    std::set<std::string> ready;        // clips that somebody wants read before they are played
};
