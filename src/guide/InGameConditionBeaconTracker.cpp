/*
 * Decides when pads appear and what follows from it. Initialize collects the authored entries that
 * have a pad here and are not complete yet; after that, a change of places, rocks or level makes
 * LookAgain move them from Waiting over Shown to Done. Showing sets the target of the pad and then
 * sends an Active event, while completing sends the commands of the entry. NotifyCompleted is a
 * path of its own: it gives what the price data of a pad promises and leaves the stages alone.
 */
#include "guide/InGameConditionBeaconTracker.h"

#include "beacons/UnlockLevelBeacon.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/InGameOrder.h"
#include "engine/AtExit.h"
#include "save/UserCacheService.h"
#include "services/NeedSettings.h"

InGameConditionBeaconTracker::InGameConditionBeaconTracker(InGameOrder& order, UserCacheService& user,
                                                           ResourceService& resources,
                                                           const InGameConditionContext& player)
    : order(order),
      user(user),
      player(player),
      prices(NeedSettings<UnlockBeaconDataGroupSO>(resources, "Data/UnlockBeaconDataGroup.asset")),
      standalone(NeedSettings<ConditionalUnlockDataGroupSO>(resources, "Data/StandAloneUnlockDataGroup.asset")),
      byLevel(NeedSettings<ConditionalUnlockDataGroupSO>(resources, "Data/LevelUnlockDataGroup.asset")) {}

void InGameConditionBeaconTracker::Initialize(OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> allPads) {
    // Drops the old subscriptions first, so that a second call does not listen twice.
    Clear();
    pads = std::move(allPads);
    // An entry that is complete already is left out, so its commands are not sent again at each
    // start.
    for (const auto* group : {&standalone, &byLevel})
        for (const ConditionalBeaconData& data : group->datas)
            if (Find(data.beacon) && !(data.completeCondition && data.completeCondition->IsSatisfied(player)))
                tracked.push_back({&data});
    subscriptions.push_back(user.OnPlacesChanged.Subscribe([this](PlaceType, int, int) { LookAgain(); }));
    subscriptions.push_back(user.OnRocksChanged.Subscribe([this](MineType, int) { LookAgain(); }));
    subscriptions.push_back(user.OnLevelChanged.Subscribe([this](int, int) { LookAgain(); }));
    // Comes after the subscriptions, so that a change caused by the first commands is noticed too.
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
    // Set before the test below: a call from inside the loop leaves this mark and returns, and the
    // outer call then takes another round.
    hasToLookAgain = true;
    if (std::exchange(isLooking, true)) return;
    const AtExit stop([this] { isLooking = false; });
    const auto holds = [this](const auto& condition) { return condition->IsSatisfied(player); };
    const auto isDue = [&](const ConditionalBeaconData& data) {
        const bool isBegun = user.GetUnlockPaymentProgress(data.beacon) > 0;  // when it asked for something else
        return !data.requireCondition || isBegun || holds(data.requireCondition);
    };
    // The mark is taken down before the round, not after it; otherwise a change during the round
    // would be lost.
    while (std::exchange(hasToLookAgain, false)) {
        for (std::size_t i = 0; i < tracked.size(); ++i) {
            const ConditionalBeaconData& data = *tracked[i].data;
            if (tracked[i].stage != Stage::Waiting || !isDue(data)) continue;
            // Set before Show, because what Show sets off can lead back here, and the entry must
            // not be shown twice.
            tracked[i].stage = Stage::Shown;
            Show(data);
        }
        // A pass of its own, so an entry can be shown and completed in the same round. Without a
        // complete condition it stays Shown.
        for (std::size_t i = 0; i < tracked.size(); ++i) {
            const ConditionalBeaconData& data = *tracked[i].data;
            if (tracked[i].stage != Stage::Shown || !data.completeCondition || !holds(data.completeCondition)) continue;
            tracked[i].stage = Stage::Done;
            Request(data.completeCommands);
        }
    }
}

void InGameConditionBeaconTracker::Show(const ConditionalBeaconData& data) {
    auto* pad = dynamic_cast<UnlockLevelBeacon*>(Find(data.beacon));
    const UnlockBeaconData* price = DataOf(data.beacon);
    // Other pads go through Activate, which refuses if there is no price. A level pad is shown
    // even then, with a default payment.
    if (!pad) {
        Activate(data.beacon);
        return;
    }
    pad->SetTarget(data.beacon, data.requireLevel, price ? price->payment : UnlockPayment());
    SendActive(data.beacon);
}

bool InGameConditionBeaconTracker::Activate(UnlockBeacon beacon) {
    UnlockBeaconBase* pad = Find(beacon);
    const UnlockBeaconData* data = DataOf(beacon);
    // All checks come before SetTarget, so a refusal leaves the pad as it was and sends no event.
    if (!pad || !data || !data->payment.IsAllowedFor(beacon)) return false;
    pad->SetTarget(beacon, data->payment);
    SendActive(beacon);
    return true;
}

void InGameConditionBeaconTracker::SendActive(UnlockBeacon beacon) {
    order.SendInGameEvent(UnlockBeaconEvent(beacon, UnlockBeaconEventType::Active));
}

void InGameConditionBeaconTracker::NotifyCompleted(UnlockBeacon beacon) {
    const UnlockBeaconData* data = DataOf(beacon);
    // Without price data there is nothing to give. A missing pad is no obstacle: the experience is
    // then given without a position.
    if (!data) return;
    const UnlockBeaconBase* pad = Find(beacon);
    order.GiveExpToPlayer(data->completeExp, pad ? std::optional(pad->Object().WorldPosition()) : std::nullopt);
    Request(data->completeCommands);
}

void InGameConditionBeaconTracker::Request(const std::vector<NextCommand>& commands) {
    for (const NextCommand& command : commands)
        if (command) order.RequestInGameCommand(command);
}
