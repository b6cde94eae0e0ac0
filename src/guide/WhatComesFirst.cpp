/*
 * Finds the place to which the player should be led now, given where he finally has to go. For a
 * plain place it walks back along the making of a sword until it meets something he can do; for a
 * pad it looks for the quickest way to the missing money, and uses the first search for the
 * details. FindWhereToUnload then corrects a step that would send him off with things in his
 * hands. A step without a target means that he is shown nothing.
 */
#include "guide/WhatComesFirst.h"

#include "beacons/GoldBeacon.h"
#include "contract/IPlayerActor.h"
#include "contract/InGameOrder.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/PlaygroundType.h"
#include "data/names/WeaponPlaces.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "mine/OreContainer.h"
#include "mine/TeleportCave.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/TrainingCenter.h"
#include "shop/TrainingDummy.h"
#include "shop/TrashCan.h"

// He can do nothing at the cart without ore, and is called home when his backpack is full.
static bool IsToDig(const IPlayerActor& miner, const SceneObject& aim) {
    // At the cave, only a full backpack gives him a reason to go; until then he should dig.
    if (aim.FindInParents<TeleportCave>()) return !miner.HasFullBackpack();
    const auto* cart = aim.FindInParents<OreContainer>();
    return cart && !cart->HasStoredOre() && !miner.HasCarriedObject();
}

FirstStep FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, PlaceType aim) {
    SceneObject* target = order.GetGuideFocusTarget(aim);
    if (order.CurrentPlaygroundType() != PlaygroundType::OnGround)
        return {target && IsToDig(miner, *target) ? nullptr : target};

    using enum PlaceType;
    const SceneObject* anvil = order.GetGuideFocusTarget(CraftPosition_Sword);
    const auto* forge = anvil ? anvil->FindInParents<CraftMakingStand>() : nullptr;
    const SceneObject* ore = order.GetGuideFocusTarget(OreStand_Bronze);
    // Without a forge or an ore stand the chain can't be followed, so the aim stays as it is.
    if (!forge || !ore) return {target};
    // He carries either products or ore, so what isn't a product counts as ore.
    const bool hasWeapon = miner.HasCarriedProduct(), hasOre = miner.HasCarriedObject() && !hasWeapon;
    // The checks go from the shelf back to the mine, and each looks at the result of the one
    // before, so their order matters. With empty hands and nothing at the forge or the ore stand,
    // the shelf leads back to the entrance of the mine. With ore in his hands, it stops at the
    // forge's material stand.
    PlaceType first = aim;
    if (first == DisplayStand_Sword_01 && !hasWeapon) first = OutputStand_Sword;
    if (first == OutputStand_Sword && (hasOre || !forge->OutputStand().HasProduct())) first = CraftPosition_Sword;
    if (first == CraftPosition_Sword && (hasOre || !(forge->HasOre() || forge->MaterialStand().HasMaterial())))
        first = MaterialStand_Sword;
    if (first == MaterialStand_Sword && !hasOre) first = OreStand_Bronze;
    if (first == OreStand_Bronze && !ore->Need<OreStand>().HasMaterial()) first = Entrance_Bronze;
    return {first == aim ? target : order.GetGuideFocusTarget(first)};
}

static bool Has(const InGameConditionBeaconTracker& pads, PlaceType workerOrThing) {
    // True if no pad is left that would build it.
    return pads.FindBuilderOf(workerOrThing) == UnlockBeacon::None;
}

// What waits in town for his own hands: ore until there is a smith, and swords.
static int CountWork(InGameOrder& order, const InGameConditionBeaconTracker& pads) {
    const CraftOutputStand* table = order.GetOutputStand(ProductType::Sword);
    if (!table) return 0;
    // Once there is a smith, only finished swords still need the player.
    if (Has(pads, PlaceType::Worker_Sword)) return table->Count();
    const OreStand* yard = order.GetBestTakableOreStand();
    const auto* forge = table->Object().FindInParents<CraftMakingStand>();
    // 2 swords, 3 pieces of material and 4 of ore make 9.
    return table->Count() + forge->MaterialStand().MaterialCount() + (yard ? yard->Count() : 0);
}

// Nobody else can do it. Out of a mine, or while customers still find something, as much has to wait as he can carry at
// once.
static bool HasToFillTheShelf(InGameOrder& order, const IPlayerActor& miner, const InGameConditionBeaconTracker& pads) {
    const bool isInTown = order.CurrentPlaygroundType() == PlaygroundType::OnGround;
    if (isInTown && miner.HasCarriedProduct()) return true;  // if it is full, customers soon make room
    const DisplayStand* shelf = order.GetAvailableDisplayStand(ProductType::Sword);
    if (!shelf) return false;
    const bool isEmpty = shelf->Size() == 0;
    const int work = CountWork(order, pads);
    // An empty shelf in town is worth a walk for a single piece.
    if (isInTown && isEmpty && work > 0) return true;
    // With a capacity of 10 and 6 pieces waiting, neither a stocked shelf in town nor an empty one
    // seen from the mine is enough. A stocked shelf never calls him out of the mine.
    return (isInTown || isEmpty) &&
           static_cast<float>(work) >= order.GetPlayerUpgradeValue(PlayerUpgradeType::HandCapacity);
}

static bool HasToServe(InGameOrder& order, const InGameConditionBeaconTracker& pads) {
    const CashCounter* counter = order.GetCashCounter();
    return counter && counter->HasCustomer() && !Has(pads, PlaceType::Worker_Cashier);
}

// It holds up all customers behind it. He needs free hands for it.
static const TrainingDummy* FindDummyToMend(InGameOrder& order, const IPlayerActor& miner,
                                            const InGameConditionBeaconTracker& pads) {
    // Once there is a repairer, dummies are none of the player's business.
    if (miner.HasCarriedObject() || Has(pads, PlaceType::Worker_Repairer_01)) return nullptr;
    const TrainingCenter* yard = order.GetTrainingCenter();
    return yard ? yard->FindBrokenDummy(order.GetPlayerPosition()) : nullptr;
}

FirstStep FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, const InGameConditionBeaconTracker& pads,
                             UnlockBeacon aim) {
    SceneObject* target = order.GetGuideFocusTarget(aim);
    const UnlockBeaconBase* pad = pads.Find(aim);
    // Without a pad nothing is missing, so the target is returned as it is.
    const int missing = pad ? pad->MissingMoney() : 0;
    const bool isInTown = order.CurrentPlaygroundType() == PlaygroundType::OnGround;
    // True while nobody else fills the sword shelf; the errands further down are meant for that
    // time.
    const bool earnsAlone = !Has(pads, PlaceType::Worker_Display_01);
    if (missing <= 0) return {target};
    if (!isInTown && !earnsAlone) return {};  // he knows that he has to dig
    const int sales = order.GetCashCounter() ? order.GetCashCounter()->Gold().StoredGold() : 0;
    const int trainings = order.GetTrainingCenter() ? order.GetTrainingCenter()->Gold().StoredGold() : 0;
    // Money that already lies there comes before any work. If 100 are missing, with 60 at the
    // counter and 50 at the training center, both together are enough, and he is sent to the
    // counter, which has more.
    if (missing <= sales + trainings)
        return {order.GetGuideFocusTarget(sales >= trainings ? PlaceType::GoldBeacon_CashCounter
                                                             : PlaceType::GoldBeacon_TrainingCenter),
                Errand::ToCollect};
    if (!earnsAlone) return {target};
    const TrainingDummy* broken = isInTown ? FindDummyToMend(order, miner, pads) : nullptr;
    if (broken) return {&broken->Object(), Errand::ToRepair};
    constexpr PlaceType shelf = PlaceType::DisplayStand_Sword_01;
    // Found out before the branches, as it counts in town and in the mine.
    const bool hasToFill = HasToFillTheShelf(order, miner, pads);
    // In town, a waiting customer comes before the shelf, and the shelf before digging.
    if (isInTown && HasToServe(order, pads))
        return {order.GetGuideFocusTarget(PlaceType::CashCounter_CashierPosition), Errand::ToSell};
    // The other search turns the shelf into whatever has to be done before it, such as fetching a
    // sword from the forge.
    if (isInTown && hasToFill) return {FindWhatComesFirst(order, miner, shelf).target, Errand::ToSell};
    if (isInTown) return {FindWhatComesFirst(order, miner, PlaceType::Entrance_Bronze).target, Errand::ToDig};
    // With a cart in the first room he can empty his backpack there; without one, a full backpack
    // means going home.
    const bool hasToCarry = miner.HasFullBackpack() && !Has(pads, PlaceType::OreContainer_Bronze_Room01);
    if (hasToFill || hasToCarry) return {order.GetGuideFocusTarget(shelf), Errand::ToSell};  // the way home
    return {};
}

// The nearest shelf or forge, unless a big buyer waits for it; else the table that the ore came from, else the bin.
// Room comes and goes everywhere, so he isn't called away from one that still takes something.
static SceneObject* FindTaker(InGameOrder& order, const IPlayerActor& miner, SceneObject* current) {
    const auto takes = [&](const SceneObject* thing) {
        // What is missing, inactive or can't hold objects takes nothing.
        const auto* holder = thing && thing->IsActive() ? thing->Find<IObjectHolder>() : nullptr;
        return holder && miner.HasSomethingFor(*holder);
    };
    // Asked before all others, so the arrow doesn't jump between two places while he walks.
    if (takes(current)) return current;
    for (SpecialCustomerEntity* buyer : {order.GetSpecialCustomer(), order.GetSpecialCustomerForOre()})
        if (buyer && takes(&buyer->Object())) return &buyer->Object();
    SceneObject* nearest = nullptr;
    const auto distance = [&](const SceneObject& thing) {
        return (thing.WorldPosition() - order.GetPlayerPosition()).Length();
    };
    const auto look = [&](SceneObject* thing) {
        // At the same distance, the one looked at first stays.
        if (takes(thing) && (!nearest || distance(*thing) < distance(*nearest))) nearest = thing;
    };
    for (const ProductType weapon : {ProductType::Sword, ProductType::Axe, ProductType::Hammer}) {
        for (const PlaceType shelf : ShelvesOf(weapon)) look(order.GetGuideFocusTarget(shelf));
        if (const CraftOutputStand* table = order.GetOutputStand(weapon))
            look(&table->Object().FindInParents<CraftMakingStand>()->MaterialStand().Object());
    }
    using enum PlaceType;
    // Here the order decides and not the distance: each is asked only while nothing has been
    // found, and the bin last.
    for (const PlaceType other : {OreStand_Bronze, OreStand_Silver, OreStand_Gold, TrashCan})
        if (!nearest) look(order.GetGuideFocusTarget(other));
    return nearest;
}

FirstStep FindWhereToUnload(InGameOrder& order, const IPlayerActor& miner, FirstStep step, SceneObject* current) {
    const bool isInTown = order.CurrentPlaygroundType() == PlaygroundType::OnGround;
    if (!isInTown || !step.target || !miner.HasCarriedObject()) return step;
    // Other steps already have a use for what he carries or were chosen with it in mind; only the
    // cave and the bin are replaced.
    if (!step.target->FindInParents<TeleportCave>() && !step.target->Find<TrashCan>()) return step;
    SceneObject* taker = FindTaker(order, miner, current);
    if (!taker) return step;
    // He now delivers something instead of digging, so that errand changes; the others keep their
    // meaning.
    return {taker, step.errand == Errand::ToDig ? Errand::ToSell : step.errand};
}
