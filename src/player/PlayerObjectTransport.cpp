#include "player/PlayerObjectTransport.h"

#include <algorithm>
#include <ranges>

#include "contract/InGameOrder.h"
#include "contract/MinerEvents.h"
#include "contract/TradeEvents.h"
#include "data/names/PlaceType.h"
#include "goods/ObjectProperties.h"
#include "goods/Product.h"
#include "kit/SceneUtilities.h"
#include "player/PlayerActor.h"
#include "player/PlayerCarryInventory.h"
#include "player/PlayerHands.h"
#include "player/PlayerObjectTransportConfig.h"
#include "player/PlayerStackSway.h"
#include "save/UserCacheService.h"
#include "services/HapticService.h"
#include "services/SoundService.h"
#include "services/UIService.h"
#include "shop/CraftMaterialStand.h"
#include "shop/CraftOutputStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/TrashCan.h"

// How a weapon lies on his arms.
static constexpr Vector3 weaponPosition = {-0.2125f, 0, 0};
static constexpr Vector3 weaponRotation = {0, -90, -25};

static constexpr float breather = 8;  // s

// What a holder would take, as long as it has room. An ore table takes back what it gave.
static bool CanGive(const IObjectHolder& holder, const IObject& object) {
    if (const auto* table = dynamic_cast<const OreStand*>(&holder)) {
        const auto* ore = dynamic_cast<const Ore*>(&object);
        return ore && ore->Address() == GoodsAddress::At(table->Place());
    }
    if (dynamic_cast<const CraftMaterialStand*>(&holder)) return ObjectOnlyMaterial().IsSatisfied(object);
    if (const auto* display = dynamic_cast<const DisplayStand*>(&holder)) {
        const auto* product = dynamic_cast<const Product*>(&object);
        return product && product->Type() == display->Type();
    }
    if (const auto* buyer = dynamic_cast<const SpecialCustomerEntity*>(&holder)) return buyer->CanAccept(object);
    return dynamic_cast<const TrashCan*>(&holder);
}

// Where goods come from.
static bool IsSource(const IObjectHolder& holder) {
    return dynamic_cast<const OreStand*>(&holder) || dynamic_cast<const CraftOutputStand*>(&holder);
}

static bool HasGoods(const IObjectHolder& source) {
    if (const auto* ores = dynamic_cast<const OreStand*>(&source)) return ores->Count() > 0;
    const auto* weapons = dynamic_cast<const CraftOutputStand*>(&source);
    return weapons && weapons->HasProduct();
}

PlayerObjectTransport::PlayerObjectTransport(PlayerActor& actor, const PlayerObjectTransportConfig& config,
                                             PlayerCarryInventory& inventory, PlayerStackSway& sway, PlayerHands& hands,
                                             PlayerServices services, Mind mind)
    : actor(actor),
      config(config),
      inventory(inventory),
      sway(sway),
      hands(hands),
      services(services),
      mind(std::move(mind)) {}

PlayerObjectTransport::~PlayerObjectTransport() {
    for (Flight& flight : flights) flight.run.Stop();
}

void PlayerObjectTransport::InteractionEnter(IObjectHolder& holder) {
    if (!IsSource(holder)) interactedHolder = holder;
}

void PlayerObjectTransport::Interaction(IObjectHolder& holder) {
    if (const auto* table = dynamic_cast<const OreStand*>(&holder)) {
        constexpr float untilHeHasLeft = 0.5f, thought = 1;  // s
        atOreTable = untilHeHasLeft;
        const bool bringsBack = BringsBack(*table);
        if (bringsBack && mind.hasStopped() && restsFor > thought) {
            oreDeal = OreDeal::PutsBack;
            interactedHolder = holder;
        }
        if (bringsBack || oreDeal == OreDeal::PutsBack) return;
    }
    if (IsSource(holder)) {
        if (hasServedBuyer || (IsOnHisWayToBuyer() && CountForBuyer(holder) == 0) || WouldBeStuckWith(holder)) return;
        if (HasGoods(holder) && !inventory.IsFullHand()) Offer();
        if (isPassing || restsFor < RestBefore(holder)) return;
    }
    if (TradeWith(holder) && IsSource(holder)) interactedHolder = holder;
}

// Where others carry, he has hardly come for it: perhaps he is on his way to a mine, which wants free hands.
float PlayerObjectTransport::RestBefore(const IObjectHolder& source) const {
    constexpr float aRest = 2, aLongRest = 4;
    constexpr float aBump = 1.5f;  // whoever is pushed against it for longer means it
    const float rest = !IsCarriedByOthers(source) ? 0 : LooksAt(source) ? aRest : aLongRest;
    return mind.hasStopped() ? rest : rest + aBump;
}

bool PlayerObjectTransport::IsCarriedByOthers(const IObjectHolder& source) const {
    const bool isOre = dynamic_cast<const OreStand*>(&source);
    const PlaceType worker = isOre ? PlaceType::Worker_OreSupport_01 : PlaceType::Worker_Display_01;
    return services.user.GetPlace(worker) > 0 && CountForBuyer(source) == 0;
}

bool PlayerObjectTransport::LooksAt(const IObjectHolder& holder) const {
    constexpr float roughly = 60;  // degrees
    const Placement& miner = actor.Object().World();
    const Vector3 way = dynamic_cast<const FurnitureBase&>(holder).Object().WorldPosition() - miner.at;
    return AngleBetween(miner.forward, {way.x, 0, way.z}) < roughly;
}

// With what nobody has room for, he could only go to the bin. While he carries everything himself, room comes in time;
// but not for ore if there is none at all.
bool PlayerObjectTransport::WouldBeStuckWith(const IObjectHolder& source) const {
    if (CountForBuyer(source) > 0) return false;
    const auto* weapons = dynamic_cast<const CraftOutputStand*>(&source);
    const int room = weapons ? services.order.CountRoomFor(weapons->Type()) : services.order.CountRoomForOre();
    return IsCarriedByOthers(source) ? room <= inventory.Count() : !weapons && room == 0;
}

// Unless he has come for more, because there was too little for him and a forge has room.
bool PlayerObjectTransport::BringsBack(const OreStand& table) const {
    if (oreDeal == OreDeal::Takes || table.IsFull() || (wantsMoreOre && !WouldBeStuckWith(table))) return false;
    return inventory.Has(
        [&](const IObject& object) { return CanGive(table, object) && !services.order.IsWantedByBigBuyer(object); });
}

bool PlayerObjectTransport::HasSomethingFor(const IObjectHolder& holder) const {
    if (const auto* table = dynamic_cast<const OreStand*>(&holder)) return BringsBack(*table);
    const auto* shelf = dynamic_cast<const DisplayStand*>(&holder);
    const auto* box = dynamic_cast<const CraftMaterialStand*>(&holder);
    if ((shelf && shelf->IsFull()) || (box && !box->HasSpace())) return false;
    return inventory.Has([&](const IObject& object) { return CanGive(holder, object); });
}

void PlayerObjectTransport::Offer() {
    constexpr float untilNextTouch = 0.1f;
    offered = untilNextTouch;
}

// How far he has really come: who bumps into a stand stands, wherever the thumb points.
void PlayerObjectTransport::WatchPace(float deltaTime) {
    constexpr float slow = 2;  // m/s
    const Vector3 place = actor.Object().WorldPosition();
    const Vector3 way = place - std::exchange(lastPlace, place);
    isPassing = std::hypot(way.x, way.z) > slow * deltaTime;
    const bool reads = actor.Service<UIService>().IsAnyPopupOpen();
    restsFor = isPassing || reads ? 0 : restsFor + deltaTime;
    if (isPassing) hasServedBuyer = false;
}

void PlayerObjectTransport::Tick(float deltaTime) {
    WatchPace(deltaTime);
    offered = std::max(offered - deltaTime, 0.0f);
    TickRefusal(deltaTime);
    if (interactedHolder && !TradeWith(*interactedHolder)) interactedHolder = {};
    atOreTable = std::max(atOreTable - deltaTime, 0.0f);
    if (atOreTable == 0 && !interactedHolder) oreDeal = OreDeal::None;
    if (std::exchange(hasLoad, inventory.HasAny()) && !hasLoad)
        services.order.SendInGameEvent(MasterEvent(MasterEventType::HandsEmpty));
}

bool PlayerObjectTransport::TradeWith(IObjectHolder& holder) {
    if (dynamic_cast<OreStand*>(&holder) && oreDeal != OreDeal::PutsBack) return Take(holder, config.oreStand);
    if (dynamic_cast<CraftOutputStand*>(&holder)) return Take(holder, config.outputStand);
    return Give(holder);
}

// Unless he rests: for a while he may only look where the buyer is.
bool PlayerObjectTransport::IsOnHisWayToBuyer() const {
    return restsFor < breather &&
           inventory.Has([this](const IObject& object) { return services.order.IsWantedByBigBuyer(object); });
}

int PlayerObjectTransport::CountForBuyer(const IObjectHolder& holder) const {
    if (const auto* table = dynamic_cast<const CraftOutputStand*>(&holder))
        return services.order.CountWeaponsForBigBuyer(table->Type());
    const auto* ores = dynamic_cast<const OreStand*>(&holder);
    return ores ? ores->CountForBigBuyer() : 0;
}

// What he took beyond that would only keep him out of the mines.
bool PlayerObjectTransport::HasAllForBuyer(const IObjectHolder& holder) const {
    const int wanted = CountForBuyer(holder);
    const auto* table = dynamic_cast<const CraftOutputStand*>(&holder);
    const auto isForHim = [&](const IObject* object) {
        if (!table) return services.order.IsWantedByBigBuyer(*object);
        const auto* product = dynamic_cast<const Product*>(object);  // he may still be on his way
        return product && product->Type() == table->Type();
    };
    return wanted > 0 && std::ranges::count_if(inventory.Items(), isForHim) >= wanted;
}

bool PlayerObjectTransport::Take(IObjectHolder& holder, const TakeFlight& flight) {
    if (inventory.IsFullHand() || HasAllForBuyer(holder) || WouldBeStuckWith(holder)) return false;
    if (hands.IsTrading()) return true;
    IObject* object = holder.Give(ObjectAll(), nullptr);
    if (!object) return false;
    inventory.Push(*object);
    mind.refreshLocomotionAnimation();

    if (const auto* stand = dynamic_cast<OreStand*>(&holder)) {
        if (auto* ore = dynamic_cast<Ore*>(object))
            ore->SetMisplaced(MisplacedOreState::PlayerTownCarry, stand->Place());
        oreDeal = OreDeal::Takes;
        wantsMoreOre = stand->Count() == 0 && !inventory.IsFullHand();
        if (inventory.IsFullHand() || stand->Count() == 0)
            services.order.SendInGameEvent(MasterEvent(MasterEventType::OreStandGiveComplete));
    }
    if (const auto* stand = dynamic_cast<CraftOutputStand*>(&holder)) {
        if (auto* product = dynamic_cast<Product*>(object))
            product->SetMisplaced(MisplacedProductState::PlayerTransportCarry, stand->Place());
        if (inventory.IsFullHand() || !stand->HasProduct())
            services.order.SendInGameEvent(MasterEvent(MasterEventType::CraftOutputStandGiveComplete));
    }
    object->Correction(weaponPosition, weaponRotation);
    FlyOntoPile(*object, flight);
    if (inventory.IsFullHand()) {
        mind.setCarryFullNoti(true);
        services.order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::HandCapacityFull));
    }
    services.sounds.PlaySoundEffect(config.takeSound.ToParam());
    services.haptics.PlayHaptic(config.takeHaptic.ToParam());
    hands.Trade(flight.takeMoveEndDuration);
    return true;
}

void PlayerObjectTransport::FlyOntoPile(IObject& object, const TakeFlight& flight) {
    const float heading = services.random.Between(flight.takeSpinYMin, flight.takeSpinYMax);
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
    if (flight == flights.end()) return;
    Running run = flight->run;
    flights.erase(flight);
    run.Stop();
}

bool PlayerObjectTransport::Give(IObjectHolder& holder) {
    if (!inventory.HasAny()) return false;
    if (hands.IsTrading()) return true;
    constexpr float regret = 1;  // s, in which he may walk on: what he throws away is gone
    if (dynamic_cast<const TrashCan*>(&holder) && restsFor < regret) return false;
    const auto* buyer = dynamic_cast<const SpecialCustomerEntity*>(&holder);
    const bool keepsForBuyer = restsFor < breather && !buyer;
    const auto isWanted = [&](const IObject& object) {
        return CanGive(holder, object) && !(keepsForBuyer && services.order.IsWantedByBigBuyer(object));
    };
    auto* display = dynamic_cast<DisplayStand*>(&holder);
    if (display && display->IsFull() && inventory.Has(isWanted)) {
        RefuseAt(*display);
        return false;
    }
    const auto [object, fromMid] = inventory.TryPop(isWanted);
    if (!object) return false;

    EndFlight(*object);
    auto* ore = dynamic_cast<Ore*>(object);
    if (ore) ore->SetCarryStackVisible(true);
    sway.Forget(*object);
    if (!holder.TryTake(*object, nullptr)) {
        inventory.RestoreGiveBuffer(object);
        AlignCarryStack();
        return false;
    }
    object->Correction({}, {});
    inventory.RestoreGiveBuffer();
    wantsMoreOre = false;
    if (buyer && !buyer->CanAccept(*object)) {
        hasServedBuyer = true;
        interactedHolder = {};
    }

    const auto* material = dynamic_cast<CraftMaterialStand*>(&holder);
    if (material && (!material->HasSpace() || !inventory.Has(isWanted)))
        services.order.SendInGameEvent(MasterEvent(MasterEventType::CraftMaterialStandGiveComplete));
    if (display && (display->IsFull() || !inventory.Has(isWanted)))
        services.order.SendInGameEvent(MasterEvent(MasterEventType::DisplayStandGiveComplete));
    if (fromMid) AlignCarryStack();
    mind.setCarryFullNoti(inventory.IsFullHand());
    mind.refreshLocomotionAnimation();
    services.sounds.PlaySoundEffect(config.giveSound.ToParam());
    hands.Trade(config.giveMoveDuration);
    return true;
}

// Everything to its place in the pile, at once.
void PlayerObjectTransport::AlignCarryStack() {
    sway.StopStackItemSwayImmediate();
    int index = 0;
    for (IObject* object : inventory.Items()) {
        EndFlight(*object);
        object->Transform().SetParent(actor.CarryAnchor());
        object->Transform().SetPosition(inventory.GetLocalOffset(index++));
        sway.Settle(*object);
    }
}

// In a mine, the ore on his back will leave him first.
void PlayerObjectTransport::ReceiveProducts(std::span<Product* const> products) {
    for (Product* product : products | std::views::reverse) {
        inventory.PushBelow(*product);
        product->SetMisplaced(MisplacedProductState::PlayerTransportCarry, PlaceType::None);
        product->Correction(weaponPosition, weaponRotation);
        product->Object().SetRotation({});
    }
    if (products.empty()) return;
    AlignCarryStack();
    mind.refreshLocomotionAnimation();
}

void PlayerObjectTransport::RefuseAt(DisplayStand& shelf) {
    if (refusal == Refusal::IsOver) return;
    fullShelf = shelf;
    if (refusal != Refusal::Begins) refusedSince = 0;
    if (refusal == Refusal::None) refusal = Refusal::Begins;
}

void PlayerObjectTransport::TickRefusal(float deltaTime) {
    constexpr float delay = 2;  // s
    refusedSince += deltaTime;
    const bool isTrue = inventory.HasAny() && fullShelf && fullShelf->IsFull() && refusedSince < breather;
    if (refusal == Refusal::Begins && isTrue && refusedSince >= delay) {
        refusal = Refusal::IsTold;
        refusedSince = 0;
        services.order.SendInGameEvent(CanNotDisplayProduct());
    } else if (refusal == Refusal::Begins && !isTrue) {
        refusal = Refusal::None;
    } else if (refusal == Refusal::IsTold && !isTrue) {
        refusal = fullShelf ? Refusal::IsOver : Refusal::None;
        services.order.SendInGameEvent(CanNotDisplayProductEnd());
    }
    if (!inventory.HasAny()) refusal = Refusal::None;
}
