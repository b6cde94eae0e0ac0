#pragma once
#include "data/names/BuffEffectType.h"
#include "data/names/BuffValueMode.h"

// One effect of a buff.
struct BuffDetailData {
    int ID = 0;
    BuffEffectType EffectType = BuffEffectType::None;
    BuffValueMode ValueMode = BuffValueMode::None;
    int Value = 0;  // to multiply with, it is a permille

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("EffectType", EffectType);
        column("ValueMode", ValueMode);
        column("Value", Value);
    }
};
