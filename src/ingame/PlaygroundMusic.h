#pragma once
#include "services/SoundParam.h"

// What plays where the miner is.
struct PlaygroundMusic {
    void Authored(Fields& field);

    MusicData town;
    MusicData mine;
};
