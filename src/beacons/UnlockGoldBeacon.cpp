#include "beacons/UnlockGoldBeacon.h"

#include "contract/InGameOrder.h"
#include "contract/TradeEvents.h"

static const Registered<UnlockGoldBeacon> registeredUnlockGoldBeacon;

// It may have become cheaper than what has been paid: then all is asked for again.
void UnlockGoldBeacon::OnSetPayment() {
    isFieldRewardOfferRequested = false;
    if (IsPaid()) ForgetProgress();
}

void UnlockGoldBeacon::OnBeaconUpdate(float seconds) {
    ShowCoinStream(Wallet() > 0);
    if (!tradingPlayer) return;
    PayMoney(seconds);
    if (!IsCompleted()) AskForHelp();
}

// Nearly there, and not a coin left: an offer may appear.
void UnlockGoldBeacon::AskForHelp() {
    constexpr int mostPercentLeft = 20;
    if (isFieldRewardOfferRequested || Wallet() > 0 ||
        std::int64_t{RemainingAmount()} * 100 > std::int64_t{RequiredPaymentAmount()} * mostPercentLeft)
        return;
    isFieldRewardOfferRequested = true;
    order->SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::UnlockGoldBeaconInsufficient, 1));
}
