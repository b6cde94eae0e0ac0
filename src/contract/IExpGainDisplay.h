#pragma once

// Shows the player that he has gained experience. It stands on the screen; the miner tells it.
class IExpGainDisplay {
public:
    virtual void PlayExpGain(int gain) = 0;

protected:
    ~IExpGainDisplay() = default;
};
