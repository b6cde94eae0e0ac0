#pragma once
#include "engine/FieldNeeds.h"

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
        column("MaxHp", MaxHp, MoreThan(0));
        column("Defense", Defense, From(0));
        column("MoveSpeed", MoveSpeed, From(0));
        column("DiggingPower", DiggingPower, From(0));
        column("DiggingSpeed", DiggingSpeed, From(0));
        column("BackpackCapacity", BackpackCapacity, From(0));
        column("HandCapacity", HandCapacity, From(0));
        column("PickupRadius", PickupRadius, From(0));
    }
};
