#include "guide/InGameConditionBeaconTracker.h"

#include "ingame/contract/GuidanceEvents.h"
#include "ingame/contract/InGameOrder.h"
#include "save/UserCacheService.h"
#include "shell/ResourceService.h"

template <class T> static const T& Read(ResourceService& resources, const char* key) {
    const T* asset = resources.Load<T>(key);
    if (!asset) throw std::runtime_error(std::string("There is no ") + key + ".");
    return *asset;
}

InGameConditionBeaconTracker::InGameConditionBeaconTracker(InGameOrder& order, UserCacheService& user,
                                                           ResourceService& resources,
                                                           const InGameConditionContext& player)
    : order(order),
      user(user),
      player(player),
      prices(Read<UnlockBeaconDataGroupSO>(resources, "Data/UnlockBeaconDataGroup.asset")),
      standalone(Read<ConditionalUnlockDataGroupSO>(resources, "Data/StandAloneUnlockDataGroup.asset")),
      byLevel(Read<ConditionalUnlockDataGroupSO>(resources, "Data/LevelUnlockDataGroup.asset")) {}

void InGameConditionBeaconTracker::Initialize(OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> allPads) {
    Clear();
    pads = std::move(allPads);
    for (const auto* group : {&standalone, &byLevel})
        for (const ConditionalBeaconData& data : group->datas)
            if (Find(data.beacon) && !(data.completeCondition && data.completeCondition->IsSatisfied(player)))
                tracked.push_back({&data});
    subscriptions.push_back(user.OnPlacesChanged.Subscribe([this](PlaceType, int, int) { LookAgain(); }));
    subscriptions.push_back(user.OnRocksChanged.Subscribe([this](MineType, int) { LookAgain(); }));
    subscriptions.push_back(user.OnLevelChanged.Subscribe([this](int, int) { LookAgain(); }));
    LookAgain();
}

void InGameConditionBeaconTracker::Clear() {
    subscriptions.clear();
    tracked.clear();
    pads = {};
}

UnlockBeaconBase* InGameConditionBeaconTracker::Find(UnlockBeacon beacon) const {
    const Ref<UnlockBeaconBase>* pad = pads.Find(beacon);
    return pad ? pad->Get() : nullptr;
}

// What a pad has opened can change more, while this still looks; so it looks once more afterwards.
void InGameConditionBeaconTracker::LookAgain() {
    hasToLookAgain = true;
    if (std::exchange(isLooking, true)) return;
    while (std::exchange(hasToLookAgain, false)) {
        for (std::size_t i = 0; i < tracked.size(); ++i) {
            const ConditionalBeaconData& data = *tracked[i].data;
            const auto holds = [&](const auto& condition) { return !condition || condition->IsSatisfied(player); };
            if (tracked[i].stage == Stage::Waiting && holds(data.requireCondition)) {
                tracked[i].stage = Stage::Shown;
                Show(data.beacon, data.requireLevel);
            } else if (tracked[i].stage == Stage::Shown && data.completeCondition && holds(data.completeCondition)) {
                tracked[i].stage = Stage::Done;
                Request(data.completeCommands);
            }
        }
    }
    isLooking = false;
}

bool InGameConditionBeaconTracker::Activate(UnlockBeacon beacon) { return Show(beacon, 0); }

bool InGameConditionBeaconTracker::Show(UnlockBeacon beacon, int requiredLevel) {
    UnlockBeaconBase* pad = Find(beacon);
    const UnlockBeaconData* data = DataOf(beacon);
    if (!pad || !data || !data->payment.IsAllowedFor(beacon)) return false;
    pad->SetTarget(beacon, data->payment, requiredLevel);
    order.SendInGameEvent(UnlockBeaconEvent(beacon, UnlockBeaconEventType::Active));
    return true;
}

void InGameConditionBeaconTracker::NotifyCompleted(UnlockBeacon beacon) {
    const UnlockBeaconData* data = DataOf(beacon);
    if (!data) return;
    order.GiveExpToPlayer(data->completeExp);
    Request(data->completeCommands);
}

void InGameConditionBeaconTracker::Request(const std::vector<NextCommand>& commands) {
    for (const NextCommand& command : commands)
        if (command) order.RequestInGameCommand(command);
}
