#pragma once
#include "engine/EnumNames.h"

// The metals, what is special of each, and stone.
NAMED_ENUM(OreType, None = 0, Bronze = 1, Silver = 2, Gold = 3, SpecialBronze = 4, SpecialSilver = 5, SpecialGold = 6,
           Stone = 7);

constexpr bool IsSpecial(OreType type) { return type >= OreType::SpecialBronze && type <= OreType::SpecialGold; }

// The metal of a special ore; everything else is its own base.
constexpr OreType ToBaseType(OreType type) { return IsSpecial(type) ? OreType(int(type) - 3) : type; }

// The template of such an ore's look.
inline std::string GetResourceKey(OreType type) { return "Ore/Ore" + ToText(ToBaseType(type)) + ".prefab"; }
