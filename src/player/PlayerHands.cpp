/*
 * Sets up each kind of work before the machine changes to it, so that a state begins with its own
 * duration or beacon.
 */
#include "player/PlayerHands.h"

void PlayerHands::Trade(float duration) {
    trade.Begin(duration, [this] { ToIdle(); });
    machine.ChangeState(&trade);
}

void PlayerHands::TransferMineOre(float duration, std::function<void()> onComplete) {
    mineOreTransfer.Begin(duration, std::move(onComplete));
    machine.ChangeState(&mineOreTransfer);
}

void PlayerHands::TradeWith(UnlockBeaconBase& newBeacon) {
    beacon = &newBeacon;
    machine.ChangeState(&beaconTrade);
}
