#include "guide/WhatComesFirst.h"

#include "beacons/GoldBeacon.h"
#include "contract/IPlayerActor.h"
#include "contract/InGameOrder.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/PlaygroundType.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "mine/OreContainer.h"
#include "mine/TeleportCave.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/TrainingCenter.h"

// He can do nothing at the cart without ore, and is called home when his backpack is full.
static bool IsToDig(const IPlayerActor& miner, const SceneObject& aim) {
    if (aim.FindInParents<TeleportCave>()) return !miner.HasFullBackpack();
    const auto* cart = aim.FindInParents<OreContainer>();
    return cart && !cart->HasStoredOre() && !miner.HasCarriedObject();
}

SceneObject* FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, PlaceType aim) {
    SceneObject* target = order.GetGuideFocusTarget(aim);
    if (order.CurrentPlaygroundType() != PlaygroundType::OnGround)
        return target && IsToDig(miner, *target) ? nullptr : target;

    using enum PlaceType;
    const SceneObject* anvil = order.GetGuideFocusTarget(CraftPosition_Sword);
    const auto* forge = anvil ? anvil->FindInParents<CraftMakingStand>() : nullptr;
    const SceneObject* ore = order.GetGuideFocusTarget(OreStand_Bronze);
    if (!forge || !ore) return target;
    const bool hasWeapon = miner.HasCarriedProduct(), hasOre = miner.HasCarriedObject() && !hasWeapon;
    PlaceType first = aim;
    if (first == DisplayStand_Sword_01 && !hasWeapon) first = OutputStand_Sword;
    if (first == OutputStand_Sword && (hasOre || !forge->OutputStand().HasProduct())) first = CraftPosition_Sword;
    if (first == CraftPosition_Sword && (hasOre || !(forge->HasOre() || forge->MaterialStand().HasMaterial())))
        first = MaterialStand_Sword;
    if (first == MaterialStand_Sword && !hasOre) first = OreStand_Bronze;
    if (first == OreStand_Bronze && !ore->Need<OreStand>().HasMaterial()) first = Entrance_Bronze;
    return first == aim ? target : order.GetGuideFocusTarget(first);
}

static bool IsHired(const InGameConditionBeaconTracker& pads, PlaceType worker) {
    return pads.FindBuilderOf(worker) == UnlockBeacon::None;
}

// What waits in town for his own hands: ore until there is a smith, and swords.
static int CountWork(InGameOrder& order, const InGameConditionBeaconTracker& pads) {
    const CraftOutputStand* table = order.GetOutputStand(ProductType::Sword);
    if (!table) return 0;
    if (IsHired(pads, PlaceType::Worker_Sword)) return table->Count();
    const OreStand* yard = order.GetBestTakableOreStand();
    const auto* forge = table->Object().FindInParents<CraftMakingStand>();
    return table->Count() + forge->MaterialStand().MaterialCount() + (yard ? yard->Count() : 0);
}

// Customers find nothing, and nobody else can change that.
static bool HasToFillTheShelf(InGameOrder& order, const IPlayerActor& miner, const InGameConditionBeaconTracker& pads) {
    const SceneObject* shelf = order.GetGuideFocusTarget(PlaceType::DisplayStand_Sword_01);
    return shelf && shelf->IsActive() && shelf->Need<DisplayStand>().Size() == 0 &&
           (!IsHired(pads, PlaceType::Worker_Sword) || miner.HasCarriedProduct() || CountWork(order, pads) > 0);
}

// He has dug enough: as much as he can carry at once, there or on his back.
static bool IsWorthTheWayHome(InGameOrder& order, const IPlayerActor& miner, const InGameConditionBeaconTracker& pads) {
    return miner.HasFullBackpack() ||
           static_cast<float>(CountWork(order, pads)) >= order.GetPlayerUpgradeValue(PlayerUpgradeType::HandCapacity);
}

SceneObject* FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, const InGameConditionBeaconTracker& pads,
                                UnlockBeacon aim) {
    SceneObject* target = order.GetGuideFocusTarget(aim);
    const UnlockBeaconBase* pad = pads.Find(aim);
    const int missing = pad ? pad->MissingMoney() : 0;
    if (missing <= 0) return target;
    const int sales = order.GetCashCounter() ? order.GetCashCounter()->Gold().StoredGold() : 0;
    const int trainings = order.GetTrainingCenter() ? order.GetTrainingCenter()->Gold().StoredGold() : 0;
    if (missing <= sales + trainings)
        return order.GetGuideFocusTarget(sales >= trainings ? PlaceType::GoldBeacon_CashCounter
                                                            : PlaceType::GoldBeacon_TrainingCenter);
    if (IsHired(pads, PlaceType::Worker_Display_01)) return target;  // others earn for him
    constexpr PlaceType shelf = PlaceType::DisplayStand_Sword_01;
    if (order.CurrentPlaygroundType() == PlaygroundType::OnGround)
        return HasToFillTheShelf(order, miner, pads) ? FindWhatComesFirst(order, miner, shelf) : target;
    if (IsWorthTheWayHome(order, miner, pads)) return order.GetGuideFocusTarget(shelf);
    return target && target->FindInParents<TeleportCave>() ? nullptr : target;
}
