#pragma once

// What a miner or a rock is able to do and to bear.
struct StatusData {
    int ID = 0;
    int MaxHp = 0;
    int Defense = 0;
    float MoveSpeed = 0;
    int DiggingPower = 0;
    float DiggingSpeed = 0;
    int BackpackCapacity = 0;
    int HandCapacity = 0;
    float PickupRadius = 0;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("MaxHp", MaxHp);
        column("Defense", Defense);
        column("MoveSpeed", MoveSpeed);
        column("DiggingPower", DiggingPower);
        column("DiggingSpeed", DiggingSpeed);
        column("BackpackCapacity", BackpackCapacity);
        column("HandCapacity", HandCapacity);
        column("PickupRadius", PickupRadius);
    }
};
