/*
 * Describes a cheat as plain data: what to do, with which values, and what came of it. The numbers
 * of the targets carry meaning, because CheatActions uses them as an index into a table of places
 * and compares them to tell material from output and stands from gold. Inserting or reordering a
 * target means changing that code as well.
 */
#pragma once
#include "data/ItemOrder.h"
#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "data/names/UserProgressRecordType.h"
#include "engine/EnumNames.h"
#include "engine/Fields.h"

// The names matter as much as the numbers: CheatConsole finds an action's texts by its name and
// refuses to load if one has none.
NAMED_ENUM(CheatAction, AddGold = 0, AddSpecialOre = 1, AddExp = 2, FillExpToNextLevel = 3, AddGoldBeacon = 4,
           BreakCurrentMineRocks = 5, ReleaseCurrentMineOres = 6, AddOre = 7, FillOreToMax = 8, AddProduct = 9,
           FillProductToMax = 10, BreakAllDummies = 11, ForceSpawnSpecialCustomerForProduct = 12,
           DespawnSpecialCustomerForProduct = 13, ForceSpawnSpecialCustomerForOre = 14,
           DespawnSpecialCustomerForOre = 15, Consume = 16, Receive = 17, AddUserProgressRecord = 18,
           ResetGuideQuest = 19, SpawnFieldRewardOffer = 20, SendAnalyticsUserState = 21);

// A stand or a pile of gold in the town.
NAMED_ENUM(CheatTarget, None = 0, Mine1OreStand = 1, Mine2OreStand = 2, Mine3OreStand = 3, SwordMaterial = 4,
           AxeMaterial = 5, HammerMaterial = 6, SwordOutput = 7, AxeOutput = 8, HammerOutput = 9, SwordDisplay1 = 10,
           SwordDisplay2 = 11, AxeDisplay1 = 12, AxeDisplay2 = 13, HammerDisplay1 = 14, HammerDisplay2 = 15,
           CashCounterGoldBeacon = 16, TrainingCenterGoldBeacon = 17);

// What a developer wants of the game. Each action reads only some of the fields.
struct CheatCommand {
    // Only the action is required; absent fields keep their defaults. The item order and the offer
    // number are not read here, so code has to set them.
    void Authored(Fields& field) {
        field("action", action, Required);
        field("amount", amount);
        field("target", target);
        field("oreType", oreType);
        field("productType", productType);
        field("userProgressRecord", userProgressRecord);
    }

    // Starts as AddGold, the action numbered 0. With the default amount of 0 such an untouched
    // command is refused.
    CheatAction action{};
    int amount = 0;
    CheatTarget target = CheatTarget::None;
    OreType oreType = OreType::Bronze;  // of a weapon: what it is made of; None: whatever suits the player's level
    ProductType productType = ProductType::Sword;
    ItemOrder itemOrder = {};
    UserProgressRecordType userProgressRecord = UserProgressRecordType::RockBreakCount;
    int fieldRewardOfferID = 0;
};

// Look at `succeeded` to tell the outcome, not at the amount: breaking dummies where none is
// active succeeds with 0.
struct CheatActionResult {
    static CheatActionResult Success(int appliedAmount) { return {true, appliedAmount}; }
    static CheatActionResult Unavailable() { return {}; }

    bool succeeded = false;
    int appliedAmount = 0;
};
