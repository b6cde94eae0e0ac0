#pragma once
#include "engine/FieldNeeds.h"

// One step of a weapon.
struct WeaponUpgradeData {
    int ID = 0;              // the `WeaponData`
    int Step = 0;            // from 0
    int Level = 0;           // how it looks, from 1
    int UpgradeCount = 0;    // how many steps of this look there have been
    int UpgradeCost = 0;     // gold for the step from this one to the next
    int SellPrice = 0;       // gold for one weapon
    int TrainingPrice = 0;   // gold for one training with it
    float CraftingTime = 0;  // s
    int AttackPower = 0;     // added to that of the customer who trains with it

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Step", Step);
        column("Level", Level, From(1));
        column("UpgradeCount", UpgradeCount, From(0));
        column("UpgradeCost", UpgradeCost, From(0));
        column("SellPrice", SellPrice, MoreThan(0));
        column("TrainingPrice", TrainingPrice, From(0));
        column("CraftingTime", CraftingTime, MoreThan(0));
        column("AttackPower", AttackPower, From(0));
    }
};
