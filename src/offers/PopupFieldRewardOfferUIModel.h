#pragma once
#include <functional>

#include "data/names/TokenType.h"
#include "engine/Tasks.h"
#include "services/UIPresenterBase.h"

class Widget;

// What an offer says of itself once the miner has walked into it, and whom it tells what the player decides.
struct PopupFieldRewardOfferUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupFieldRewardOfferUI; }

    std::string nameKey;  // keys of texts
    std::string descKey;
    std::string descValue;  // for the description; may be empty
    std::string iconKey;    // may be empty
    TokenType claimType = TokenType::None;
    int buffDuration = 0;  // s; 0: it is no buff
    bool isUnlimited = false;

    // The reward flies from the widget. Whoever gives it closes the popup; if this ends and it is still open, nothing
    // was given, and the player may try again.
    std::function<Running(Widget& rewardAnchor)> ConfirmRequested;
    std::function<void()> CloseRequested;
};
