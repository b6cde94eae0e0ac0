#pragma once
#include "engine/Fields.h"

// Player/Config/PlayerConfig.asset
struct PlayerConfig {
    void Authored(Fields& field);

    float repairTime = 4;  // s, for a training dummy
};
