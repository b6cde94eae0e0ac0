/*
 * Moves one object at a time between the carried pile and a holder: ore stands and output stands
 * fill it, other holders are given what they want. Interaction and Tick both end in TradeWith, and
 * the trading state of the hands spaces the moves that they ask for. A taken object enters the
 * inventory at once, flies to its place in the pile and is handed to the sway when it lands.
 * Whoever moves an object in another way first has to end its flight.
 */
#include "player/PlayerObjectTransport.h"

#include <algorithm>
#include <ranges>

#include "contract/InGameOrder.h"
#include "contract/MinerEvents.h"
#include "contract/TradeEvents.h"
#include "goods/ObjectProperties.h"
#include "goods/Product.h"
#include "kit/SceneUtilities.h"
#include "player/PlayerActor.h"
#include "player/PlayerCarryInventory.h"
#include "player/PlayerHands.h"
#include "player/PlayerObjectTransportConfig.h"
#include "player/PlayerStackSway.h"
#include "services/HapticService.h"
#include "services/SoundService.h"
#include "shop/CraftMaterialStand.h"
#include "shop/CraftOutputStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/TrashCan.h"

// How a weapon lies on his arms.
static constexpr Vector3 weaponPosition = {-0.2125f, 0, 0};
static constexpr Vector3 weaponRotation = {0, -90, -25};

// What a holder would take, as long as it has room.
static bool CanGive(const IObjectHolder& holder, const IObject& object) {
    if (dynamic_cast<const CraftMaterialStand*>(&holder)) return ObjectOnlyMaterial().IsSatisfied(object);
    if (const auto* display = dynamic_cast<const DisplayStand*>(&holder)) {
        const auto* product = dynamic_cast<const Product*>(&object);
        return product && product->Type() == display->Type();
    }
    if (const auto* buyer = dynamic_cast<const SpecialCustomerEntity*>(&holder)) return buyer->CanAccept(object);
    // A bin takes anything; a holder of a kind not named here gets nothing.
    return dynamic_cast<const TrashCan*>(&holder);
}

PlayerObjectTransport::PlayerObjectTransport(PlayerActor& actor, const PlayerObjectTransportConfig& config,
                                             PlayerCarryInventory& inventory, PlayerStackSway& sway, PlayerHands& hands,
                                             PlayerServices services, std::function<void()> showLoad)
    : actor(actor),
      config(config),
      inventory(inventory),
      sway(sway),
      hands(hands),
      services(services),
      showLoad(std::move(showLoad)) {}

PlayerObjectTransport::~PlayerObjectTransport() {
    // The landing callbacks hold a pointer to this object, so no flight may go on after it is
    // gone.
    for (Flight& flight : flights) flight.run.Stop();
}

// From his first touch on, a table fills his hands: one thing after another, until they are full or it has nothing more
// to give. Everything else empties them in the same way, until he has nothing more for it. That goes on if he walks on,
// too, until he touches the next thing.
void PlayerObjectTransport::InteractionEnter(IObjectHolder& holder) { interactedHolder = holder; }

void PlayerObjectTransport::Tick(float deltaTime) {
    // The timer goes first, so one that Give starts in this tick begins to count in the next.
    TickCanNotDisplayProduct(deltaTime);
    // Once TradeWith returns false, Tick lets go of the holder; a new InteractionEnter is needed
    // before it trades there again.
    if (interactedHolder && !TradeWith(*interactedHolder)) interactedHolder = {};
}

// As long as he touches it, he also gets what comes later.
void PlayerObjectTransport::Interaction(IObjectHolder& holder) { TradeWith(holder); }

bool PlayerObjectTransport::TradeWith(IObjectHolder& holder) {
    if (dynamic_cast<OreStand*>(&holder)) return Take(holder, config.oreStand);
    if (dynamic_cast<CraftOutputStand*>(&holder)) return Take(holder, config.outputStand);
    return Give(holder);
}

bool PlayerObjectTransport::Take(IObjectHolder& holder, const TakeFlight& flight) {
    // Full hands end the trade, whereas a pause between two objects returns true to keep it alive.
    // True therefore does not mean that something has moved.
    if (inventory.IsFullHand()) return false;
    if (hands.IsTrading()) return true;
    IObject* object = holder.Give(ObjectAll(), nullptr);
    if (!object) return false;
    inventory.Push(*object);
    showLoad();

    // A cast to a reference throws if it fails. TradeWith sends nothing but ore stands and output
    // stands here, and both have to be furniture.
    const PlaceType place = dynamic_cast<const FurnitureBase&>(holder).Place();
    if (auto* ore = dynamic_cast<Ore*>(object)) ore->SetMisplaced(MisplacedOreState::PlayerTownCarry, place);
    if (auto* weapon = dynamic_cast<Product*>(object))
        weapon->SetMisplaced(MisplacedProductState::PlayerTransportCarry, place);
    const auto* forge = dynamic_cast<const CraftOutputStand*>(&holder);
    if (forge && (inventory.IsFullHand() || !forge->HasProduct()))
        services.order.SendInGameEvent(MasterEvent(MasterEventType::CraftOutputStandGiveComplete));
    object->Correction(weaponPosition, weaponRotation);
    // The object has to be in the inventory by now, because the flight aims at the last index:
    // with three carried, that is 2.
    FlyOntoPile(*object, flight);
    if (inventory.IsFullHand())
        services.order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::HandCapacityFull));
    services.sounds.PlaySoundEffect(config.takeSound.ToParam());
    services.haptics.PlayHaptic(config.takeHaptic.ToParam());
    // This pause may be much shorter than the flight. With the defaults of 0.035 s and 0.4 s,
    // about eleven objects can be in the air at once.
    hands.Trade(flight.takeMoveEndDuration);
    return true;
}

void PlayerObjectTransport::FlyOntoPile(IObject& object, const TakeFlight& flight) {
    const float heading = services.random.Between(flight.takeSpinYMin, flight.takeSpinYMax);
    // The flight is ended before the sway gets the object, so that two things do not move it at
    // once. The object is held by reference and has to live until its flight has ended.
    const auto land = [this, &object] {
        EndFlight(object);
        sway.Settle(object);
    };
    flights.push_back({&object, AttachTo(object.Transform(), actor.CarryAnchor(),
                                         {.offset = inventory.GetLocalOffset(inventory.Count() - 1),
                                          .duration = flight.takeMoveStartDuration,
                                          .jumpPower = flight.takeJumpPower,
                                          .spin = Vector3{0, heading, 0},
                                          .onArrived = land})});
}

void PlayerObjectTransport::EndFlight(const IObject& object) {
    const auto flight = std::ranges::find(flights, &object, &Flight::object);
    // An object that has landed has no entry, so this may be called for the whole pile.
    if (flight == flights.end()) return;
    // The run is copied because erasing destroys the entry and makes the iterator invalid. The
    // entry is gone before the stop, which matters as this is also called from the flight's own
    // landing callback.
    Running run = flight->run;
    flights.erase(flight);
    run.Stop();
}

bool PlayerObjectTransport::Give(IObjectHolder& holder) {
    if (!inventory.HasAny()) return false;
    if (hands.IsTrading()) return true;
    const auto isWanted = [&](const IObject& object) { return CanGive(holder, object); };
    auto* display = dynamic_cast<DisplayStand*>(&holder);
    // A full display stand ends the trade but starts the timer, which runs on after Tick has let
    // go of the stand.
    if (display && display->IsFull() && inventory.Has(isWanted)) {
        if (!canNotDisplayTimer && !isCanNotDisplayEventSent) canNotDisplayTimer = 0;
        return false;
    }
    const auto [object, fromMid] = inventory.TryPop(isWanted);
    if (!object) return false;

    // The object may still be on its way to the pile; its flight would otherwise pull it there
    // after the holder has it.
    EndFlight(*object);
    auto* ore = dynamic_cast<Ore*>(object);
    if (ore) ore->SetCarryStackVisible(true);
    sway.Forget(*object);
    // If the holder refuses, the object goes back to the inventory. Its flight and sway have
    // already ended, so the pile has to be aligned to put it in place again. The load is the same
    // as before, so showLoad is not needed.
    if (!holder.TryTake(*object, nullptr)) {
        inventory.RestoreGiveBuffer(object);
        AlignCarryStack();
        return false;
    }
    object->Correction({}, {});
    inventory.RestoreGiveBuffer();

    const auto* material = dynamic_cast<CraftMaterialStand*>(&holder);
    if (material && (!material->HasSpace() || !inventory.Has(isWanted)))
        services.order.SendInGameEvent(MasterEvent(MasterEventType::CraftMaterialStandGiveComplete));
    // Checked after the handover, so the last object counts. With three fitting products and room
    // for two, the second one fills the stand and sends the event; the next Give finds it full and
    // may start the timer.
    if (display && (display->IsFull() || !inventory.Has(isWanted)))
        services.order.SendInGameEvent(MasterEvent(MasterEventType::DisplayStandGiveComplete));
    // Taking the top object leaves the others in place; one from the middle leaves a gap to close.
    if (fromMid) AlignCarryStack();
    showLoad();
    services.sounds.PlaySoundEffect(config.giveSound.ToParam());
    hands.Trade(config.giveMoveDuration);
    return true;
}

// Everything to its place in the pile, at once.
void PlayerObjectTransport::AlignCarryStack() {
    sway.StopStackItemSwayImmediate();
    int index = 0;
    for (IObject* object : inventory.Items()) {
        // A flight still under way would carry the object on to the offset it had at its start.
        EndFlight(*object);
        object->Transform().SetParent(actor.CarryAnchor());
        object->Transform().SetPosition(inventory.GetLocalOffset(index++));
        sway.Settle(*object);
    }
}

// In a mine, the ore on his back will leave him first.
void PlayerObjectTransport::ReceiveProducts(std::span<Product* const> products) {
    // Each product goes below the ones before it, so the span is walked backwards: of A, B and C,
    // C goes in first and A last, which keeps A lowest.
    for (Product* product : products | std::views::reverse) {
        inventory.PushBelow(*product);
        product->SetMisplaced(MisplacedProductState::PlayerTransportCarry, PlaceType::None);
        product->Correction(weaponPosition, weaponRotation);
        // AlignCarryStack sets parent and position but no rotation, so that is cleared here.
        product->Object().SetRotation({});
    }
    if (products.empty()) return;
    AlignCarryStack();
    showLoad();
}

void PlayerObjectTransport::TickCanNotDisplayProduct(float deltaTime) {
    constexpr float delay = 2;
    // Empty hands end the load: a running timer is dropped, and the next load may be told again.
    if (!inventory.HasAny()) {
        canNotDisplayTimer.reset();
        isCanNotDisplayEventSent = false;
    }
    if (!canNotDisplayTimer) return;
    *canNotDisplayTimer += deltaTime;
    if (*canNotDisplayTimer < delay) return;
    // With the timer gone and the flag set, Give cannot start it again until his hands have been
    // empty.
    canNotDisplayTimer.reset();
    isCanNotDisplayEventSent = true;
    services.order.SendInGameEvent(CanNotDisplayProduct());
}
