#include "guide/WhatComesFirst.h"

#include "beacons/GoldBeacon.h"
#include "beacons/UnlockBeaconBase.h"
#include "contract/IPlayerActor.h"
#include "contract/InGameOrder.h"
#include "data/names/PlaceType.h"
#include "data/names/PlaygroundType.h"
#include "mine/OreContainer.h"
#include "mine/TeleportCave.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"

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

// Later, others work for him meanwhile.
static bool EarnsByHisOwnHands(InGameOrder& order) {
    const SceneObject* shelf = order.GetGuideFocusTarget(PlaceType::DisplayStand_Sword_01);
    const SceneObject* smith = order.GetGuideFocusTarget(PlaceType::Worker_Sword);
    return shelf && shelf->IsActive() && shelf->Need<DisplayStand>().Size() == 0 && !(smith && smith->IsActive());
}

SceneObject* FindWhatComesFirst(InGameOrder& order, const IPlayerActor& miner, UnlockBeacon aim) {
    SceneObject* target = order.GetGuideFocusTarget(aim);
    const auto* pad = target ? target->Find<UnlockBeaconBase>() : nullptr;
    if (!pad || order.CurrentPlaygroundType() != PlaygroundType::OnGround) return target;
    SceneObject* most = nullptr;
    int gold = 0, mostGold = 0;
    for (const PlaceType place : {PlaceType::GoldBeacon_CashCounter, PlaceType::GoldBeacon_TrainingCenter}) {
        SceneObject* heap = order.GetGuideFocusTarget(place);
        const int lying = heap && heap->IsActive() ? heap->Need<GoldBeacon>().StoredGold() : 0;
        gold += lying;
        if (lying > mostGold) {
            most = heap;
            mostGold = lying;
        }
    }
    const int missing = pad->MissingMoney();
    if (missing > 0 && missing <= gold) return most;
    return missing > 0 && EarnsByHisOwnHands(order) ? FindWhatComesFirst(order, miner, PlaceType::DisplayStand_Sword_01)
                                                    : target;
}
