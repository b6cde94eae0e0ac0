#pragma once
#include "data/names/MineType.h"
#include "data/names/OreType.h"
#include "data/names/PlaygroundType.h"

// A mine can also be named by where the miner then is, and by its ore. Each counts them in the same order, but from
// another number.

constexpr MineType MineOf(PlaygroundType playground) {
    return playground > PlaygroundType::OnGround ? MineType(int(playground) - 1) : MineType::None;
}

// Of stone, there is none.
constexpr MineType MineOf(OreType ore) {
    const OreType metal = ToBaseType(ore);
    return metal >= OreType::Bronze && metal <= OreType::Gold ? MineType(int(metal) - 1) : MineType::None;
}

constexpr PlaygroundType PlaygroundOf(MineType mine) { return PlaygroundType(int(mine) + 1); }

constexpr OreType OreOf(MineType mine) { return OreType(int(mine) + 1); }
