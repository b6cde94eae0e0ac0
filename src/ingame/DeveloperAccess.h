#pragma once
#include <functional>
#include <memory>

#include "ingame/InGameParts.h"

class BuffManager;
class FieldRewardOfferController;
class InGameConditionBeaconTracker;
class InGameScreens;
class OnboardingManager;
class SpecialCustomerManager;
class TradeOrders;

// What developers' tools may touch of the running game.
struct DeveloperAccess {
    InGameParts parts;
    TradeOrders& trade;
    SpecialCustomerManager& specialCustomers;
    FieldRewardOfferController& offers;
    BuffManager& buffs;
    const OnboardingManager& onboarding;
    const InGameConditionBeaconTracker& unlockBeacons;
    InGameScreens& screens;  // with the buttons that only developers see

    // The world ends and begins anew, as at a restart. In between, the save can be changed.
    std::function<void()> leaveWorld;
    std::function<void()> enterWorld;
};

// Whoever holds that. The in-game phase knows no tools: in a developer run it has a guest, who is made with it, ticked
// after everything else, and gone with it.
class DeveloperGuest {
public:
    virtual ~DeveloperGuest() = default;
    virtual void Tick() = 0;
};
using MakeDeveloperGuest = std::function<std::unique_ptr<DeveloperGuest>(const DeveloperAccess&)>;
