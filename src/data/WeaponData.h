#pragma once
#include <string>

// A weapon. Its steps: `WeaponUpgradeData`.
struct WeaponData {
    int ID = 0;           // see `ConstantValue::EquipID`
    std::string NameKey;  // the key of a text

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("NameKey", NameKey);
    }
};
