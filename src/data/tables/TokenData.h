#pragma once
#include <string>

#include "data/names/TokenCycle.h"
#include "data/names/TokenType.h"
#include "engine/FieldNeeds.h"

// A right to claim offers so and so often.
struct TokenData {
    int ID = 0;
    TokenType Type = TokenType::None;
    TokenCycle Cycle = TokenCycle::None;  // when the uses count from zero again
    int LimitAmount = 0;                  // uses in a cycle; below zero: no limit
    int CooldownSeconds = 0;              // from one use to the next
    std::string IconKey;
    std::string NameLocaleKey;  // keys of texts
    std::string DescLocaleKey;

    bool IsUnlimited() const { return LimitAmount < 0; }

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Type", Type, Required, Once);
        column("Cycle", Cycle);
        column("LimitAmount", LimitAmount);
        column("CooldownSeconds", CooldownSeconds, From(0));
        column("IconKey", IconKey, Required, AnIcon);
        column("NameLocaleKey", NameLocaleKey, Required, AText);
        column("DescLocaleKey", DescLocaleKey, Required, AText);
    }
};
