/*
 * Gives each kind of experience an ID, by which `PointData` rows refer to it.
 */
#pragma once
#include "data/names/ExpType.h"
#include "engine/FieldNeeds.h"

// A kind of experience.
struct ExpData {
    int ID = 0;
    ExpType Type = ExpType::None;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Type", Type, Required, Once);
    }
};
