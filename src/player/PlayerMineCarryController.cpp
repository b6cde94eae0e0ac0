/*
 * Moves ore from the ground into the backpack, and from there into a cart. PickUpInteraction notes
 * a flight and Receive turns it into an inventory item on arrival, so the load is the inventory
 * plus `flights`. InteractionOreContainer throws one ore; when the pause in PlayerHands is over,
 * ContinueOreTransfer throws the next, and the transfer fields carry the state between throws. No
 * ore is picked up or kicked while a transfer lasts.
 */
#include "player/PlayerMineCarryController.h"

#include <algorithm>

#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TradeEvents.h"
#include "goods/Ore.h"
#include "kit/SceneUtilities.h"
#include "mine/OreContainer.h"
#include "player/PlayerCarryInventory.h"
#include "player/PlayerHands.h"
#include "player/PlayerMineCarryActor.h"
#include "player/PlayerMiningConfig.h"
#include "player/PlayerVisual.h"
#include "services/SoundService.h"
#include "shop/StackLayout.h"

PlayerMineCarryController::PlayerMineCarryController(PlayerVisual& visual, PlayerMineCarryActor& view,
                                                     const StackLayout& layout, const PlayerMiningConfig& config,
                                                     PlayerCarryInventory& inventory, PlayerHands& hands,
                                                     PlayerServices services)
    : visual(visual),
      view(view),
      layout(layout),
      config(config),
      inventory(inventory),
      hands(hands),
      services(services) {}

PlayerMineCarryController::~PlayerMineCarryController() {
    // A flight's `onArrived` holds `this`, so none may go on after the controller is gone.
    for (Flight& flight : flights) flight.run.Stop();
}

bool PlayerMineCarryController::CanAutoCollect() const {
    // The target is cleared when the last ore is thrown, but the hands are still busy for one more
    // pause, so both are asked.
    return isAwake && !transferTarget && !hands.IsTransferringMineOre();
}

// Ore in flight is not in the inventory yet, but its places are taken.
bool PlayerMineCarryController::HasRoom() const { return inventory.HasRoomFor(static_cast<int>(flights.size())); }

bool PlayerMineCarryController::PickUpInteraction(Ore& ore) {
    if (!ore.CanPickUp() || !CanAutoCollect() || !HasRoom()) return false;
    // With 3 ores stored and 2 in flight, the new one gets slot 5, counted from 0. This must be
    // read before the flight is added, or the ore would count itself.
    const int slot = inventory.Count() + static_cast<int>(flights.size());
    flights.push_back({&ore, {}});
    RefreshView(false);
    ore.ToIdle();
    ore.MarkMinePlayerCarry();
    services.order.OnMineOrePicked(ore);
    PlayCollectSound();

    const float heading = services.random.Between(config.oreTakeSpinMin, config.oreTakeSpinMax);
    const Running run = AttachTo(ore.Object(), visual.CarryAnchor(),
                                 {.offset = layout.GetLocalPos(slot),
                                  .duration = config.oreTakeMoveDuration,
                                  .jumpPower = config.oreTakeJumpPower,
                                  .spin = Vector3{0, heading, 0},
                                  .onArrived = [this, &ore] { Receive(ore); }});
    // Looked up anew: if the ore arrived within AttachTo, Receive has already removed its flight,
    // and there is no run to keep.
    const auto flight = std::ranges::find(flights, &ore, &Flight::ore);
    if (flight != flights.end()) flight->run = run;
    // Holds back kicks and the cart for this time, but not the next pickup, since CanAutoCollect
    // does not ask about trading.
    hands.Trade(config.oreTakeMoveDuration);
    return true;
}

// The ore is in the backpack. What finds no place that can be seen is there all the same.
void PlayerMineCarryController::Receive(Ore& ore) {
    // Goes before the push, so that the gauge does not count the ore both as flying and as stored.
    std::erase_if(flights, [&](const Flight& flight) { return flight.ore == &ore; });
    ore.ToIdle();
    // Before the push, the count is the index of this ore's own place.
    const bool isVisible = layout.IsWithinVisualLimit(inventory.Count());
    ore.SetCarryStackVisible(isVisible);
    if (isVisible) ore.Object().scene.Run(PunchScale(ore.Object(), {config.oreTakePunchScale, 0.1f, 4, 0.5f}));
    inventory.Push(ore);
    RefreshView(false);
    if (!inventory.IsFullBackpack()) return;
    services.sounds.PlaySoundEffect({.Key = "Backpack_Full", .Volume = 1});
    services.order.SendInGameEvent(MasterEvent(MasterEventType::BackpackFull));
    services.order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::BackpackCapacityFull));
}

void PlayerMineCarryController::Interaction(Ore& ore) {
    if (!PickUpInteraction(ore)) TryKick(ore);
}

void PlayerMineCarryController::TryKick(Ore& ore) {
    // Interaction comes here after any refused pickup; HasRoom leaves only a full backpack as a
    // reason to kick.
    if (!ore.CanKick() || !CanAutoCollect() || hands.IsTrading() || HasRoom()) return;
    const Placement& self = visual.Object().World();
    const Vector3 way = ore.Object().WorldPosition() - self.at;
    const Vector3 direction = {way.x, 0, way.z};
    // Ore closer than 0.01 in the plan gives no usable direction. A positive dot product means it
    // lies in the half before him.
    if (Dot(direction, direction) > 1e-4f && Dot(direction, self.forward) > 0) ore.Kick(direction);
}

void PlayerMineCarryController::InteractionOreContainer(OreContainer& oreContainer) {
    if (!isAwake || hands.IsTrading() || hands.IsTransferringMineOre()) return;
    // A transfer stays with its first cart; another one is ignored until it ends.
    if (transferTarget && transferTarget.Get() != &oreContainer) return;
    if (!transferTarget || transferRemain <= 0) {
        if (!inventory.HasAny()) return EndOreTransfer();
        transferTarget = oreContainer;
        // Fixes the number of throws at the start. It counts everything carried, not just ore, so
        // the transfer can also end earlier, when TryPop finds no more ore.
        transferRemain = inventory.Count();
        transferIndex = 0;
    }
    const auto isOre = [](const IObject& object) { return dynamic_cast<const Ore*>(&object) != nullptr; };
    const auto [object, fromMid] = inventory.TryPop(isOre);
    if (!object) return EndOreTransfer();
    // Ore beyond the visual limit was hidden in the backpack and has to be seen when it is thrown.
    dynamic_cast<Ore&>(*object).SetCarryStackVisible(true);
    // With giveAccelCount 5, the throws 0, 2 and 4 get 0, 0.5 and 1, and later ones stay at 1. A
    // count below 2 means full speed from the start and keeps the divisor above zero.
    const float ratio =
        config.giveAccelCount < 2
            ? 1
            : std::min(static_cast<float>(transferIndex) / static_cast<float>(config.giveAccelCount - 1), 1.0f);
    const bool isTaken = oreContainer.TryTake(*object, ratio, nullptr);
    // Has to follow each pop: a refused ore is handed back to the inventory, a taken one leaves
    // null.
    inventory.RestoreGiveBuffer(isTaken ? nullptr : object);
    if (!isTaken) return EndOreTransfer();

    --transferRemain;
    ++transferIndex;
    if (transferRemain <= 0) EndOreTransfer();
    RefreshView(false);
    PlayCollectSound();
    // Goes evenly from giveInterval to giveMinInterval: between 0.2 s and 0.1 s, a ratio of 0.5
    // gives 0.15 s.
    const float interval = config.giveInterval + ratio * (config.giveMinInterval - config.giveInterval);
    hands.TransferMineOre(interval, [this] {
        // The hands must be idle first, or InteractionOreContainer would return at once and the
        // chain would break.
        hands.ToIdle();
        ContinueOreTransfer();
    });
    services.order.SendInGameEvent(MineEvent(MineEventType::InsertOreToContainer, 1));
}

void PlayerMineCarryController::ContinueOreTransfer() {
    if (transferTarget && transferRemain > 0 && inventory.HasAny()) {
        InteractionOreContainer(*transferTarget);
    } else {
        EndOreTransfer();
    }
}

void PlayerMineCarryController::EndOreTransfer() {
    transferTarget = {};
    transferRemain = transferIndex = 0;
}

std::vector<Ore*> PlayerMineCarryController::ReturnCarriedOreList() {
    // Lands what still flies, so that it is handed over too. Receive erases the flight, which ends
    // the loop; the run is stopped before that, so the ore cannot arrive a second time.
    while (!flights.empty()) {
        Ore& ore = *flights.front().ore;
        flights.front().run.Stop();
        Receive(ore);
    }
    std::vector<Ore*> ores = inventory.ReturnCarriedOreList();
    for (Ore* ore : ores) {
        ore->Object().SetScale({1, 1, 1});
        ore->SetCarryStackVisible(true);
    }
    RefreshView(false);
    return ores;
}

void PlayerMineCarryController::AlignLoad() {
    // Counts ore only, so a weapon between two ores leaves no gap.
    int slot = 0;
    for (IObject* object : inventory.Items()) {
        auto* ore = dynamic_cast<Ore*>(object);
        if (!ore) continue;  // weapons stay on his arms
        ore->Object().SetParent(visual.CarryAnchor());
        ore->Object().SetPosition(layout.GetLocalPos(slot));
        ore->SetCarryStackVisible(layout.IsWithinVisualLimit(slot++));
    }
}

void PlayerMineCarryController::RefreshView(bool immediate) {
    if (inventory.IsBackpackUnlimited()) {
        view.ShowUnlimited();
    } else {
        const int incoming = static_cast<int>(flights.size());
        // With 3 stored, 2 flying and room for 10, the gauge says 5/10. The minimum of 1 keeps
        // ShowLoad from dividing by zero.
        view.ShowLoad(inventory.Count() + incoming, std::max(inventory.BackpackCapacity(), 1));
    }
    if (isAwake) {
        view.FadeIn(immediate);
    } else {
        view.FadeOut(immediate);
    }
}

void PlayerMineCarryController::PlayCollectSound() const {
    services.sounds.PlaySoundEffect({.Key = "Item_Collect", .Volume = 1});
}
