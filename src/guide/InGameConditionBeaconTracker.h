#pragma once
#include "beacons/UnlockBeaconBase.h"
#include "engine/Event.h"
#include "engine/OrderedMap.h"
#include "guide/UnlockBeaconData.h"

class ResourceService;
class UserCacheService;

// Shows pads when their time has come, and does what they promise when they are paid. Nothing of this is saved: at each
// start, what the player has reached says which pads are there.
class InGameConditionBeaconTracker {
public:
    InGameConditionBeaconTracker(InGameOrder& order, UserCacheService& user, ResourceService& resources,
                                 const InGameConditionContext& player);

    // With all pads of the world. Those that the player can see already are shown at once.
    void Initialize(OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> allPads);
    void Clear();

    bool Activate(UnlockBeacon beacon);         // false if there is no such pad, or it asks for what is not allowed
    void NotifyCompleted(UnlockBeacon beacon);  // it is paid

    UnlockBeaconBase* Find(UnlockBeacon beacon) const;
    const UnlockBeaconData* DataOf(UnlockBeacon beacon) const { return prices.TryGet(beacon); }

private:
    enum class Stage { Waiting, Shown, Done };
    struct Tracked {
        const ConditionalBeaconData* data;
        Stage stage = Stage::Waiting;
    };
    void LookAgain();
    void Show(const ConditionalBeaconData& data);
    void SendActive(UnlockBeacon beacon);
    void Request(const std::vector<NextCommand>& commands);

    InGameOrder& order;
    UserCacheService& user;
    const InGameConditionContext& player;
    const UnlockBeaconDataGroupSO& prices;
    const ConditionalUnlockDataGroupSO& standalone;
    const ConditionalUnlockDataGroupSO& byLevel;

    OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> pads;
    std::vector<Tracked> tracked;
    std::vector<Subscription> subscriptions;
    bool isLooking = false;
    bool hasToLookAgain = false;
};
