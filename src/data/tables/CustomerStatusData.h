#pragma once

// What customers are able to do. The game reads row 1.
struct CustomerStatusData {
    int ID = 0;
    int MaxHealth = 0;
    int Defense = 0;
    int AttackPower = 0;
    float AttackSpeed = 0;  // hits a second

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("MaxHealth", MaxHealth);
        column("Defense", Defense);
        column("AttackPower", AttackPower);
        column("AttackSpeed", AttackSpeed);
    }
};
