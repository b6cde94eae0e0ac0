#pragma once
#include "player/PlayerStates.h"

// What the miner's hands are busy with, whatever his body does. While they are, other things have to wait.
class PlayerHands {
public:
    void ToIdle() { machine.ChangeState(nullptr); }
    void Tick(float deltaTime) const { machine.Tick(deltaTime); }

    // He takes or gives something. It paces him: the next thing has to wait.
    void Trade(float duration);
    bool IsTrading() const { return machine.CurrentState() == &trade; }

    // He throws an ore into the cart. Then `onComplete` goes on with the next one.
    void TransferMineOre(float duration, std::function<void()> onComplete);
    bool IsTransferringMineOre() const { return machine.CurrentState() == &mineOreTransfer; }

    // He pays a pad, as long as he stands on it.
    void TradeWith(UnlockBeaconBase& newBeacon);
    UnlockBeaconBase* TradedBeacon() const { return machine.CurrentState() == &beaconTrade ? beacon : nullptr; }

    bool AreFree() const { return !machine.CurrentState(); }

private:
    StateMachine machine;
    PlayerTimedState trade;
    PlayerTimedState mineOreTransfer;
    IState beaconTrade;
    UnlockBeaconBase* beacon = nullptr;
};
