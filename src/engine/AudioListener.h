#pragma once
#include "engine/Component.h"

// The game is heard from where this object is: from the miner, not from the camera high above him.
class AudioListener final : public Component {
public:
    void OnEnable() override;
};
