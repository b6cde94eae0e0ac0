#pragma once
#include <optional>

#include "engine/Vector3.h"

// Shows the player that he has gained experience. It stands on the screen; the miner tells it.
class IExpGainDisplay {
public:
    virtual void PlayExpGain(int gain, std::optional<Vector3> from) = 0;  // `from`: what has given it

protected:
    ~IExpGainDisplay() = default;
};
