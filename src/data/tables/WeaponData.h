#pragma once
#include <string>

#include "data/names/WeaponPlaces.h"
#include "engine/FieldNeeds.h"

// A weapon. Its steps: `WeaponUpgradeData`.
struct WeaponData {
    int ID = 0;           // see `ConstantValue::EquipID`
    std::string NameKey;  // the key of a text

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("NameKey", NameKey, Required, AText);
    }
};

// The forge that makes a weapon; None if there is no such weapon.
constexpr PlaceType GetWeaponWorkbenchPlaceType(int weaponID) { return ForgeOf(ProductType(weaponID - 1)); }
