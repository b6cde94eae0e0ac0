#pragma once
#include "data/names/PlaceType.h"
#include "data/names/ProductType.h"

// Each weapon has a forge, a smith and two shelves of its own; what is no weapon has none.

constexpr PlaceType PlaceOfWeapon(ProductType weapon, PlaceType ofSword, int placesEach = 1) {
    return weapon != ProductType::None && IsDefined(weapon) ? PlaceType(int(ofSword) + placesEach * int(weapon))
                                                            : PlaceType::None;
}

constexpr PlaceType ForgeOf(ProductType weapon) { return PlaceOfWeapon(weapon, PlaceType::Workbench_Sword); }
constexpr PlaceType SmithOf(ProductType weapon) { return PlaceOfWeapon(weapon, PlaceType::Worker_Sword); }
constexpr std::array<PlaceType, 2> ShelvesOf(ProductType weapon) {
    return {PlaceOfWeapon(weapon, PlaceType::DisplayStand_Sword_01, 2),
            PlaceOfWeapon(weapon, PlaceType::DisplayStand_Sword_02, 2)};
}

// What is forged or sold there. Elsewhere, a sword.
constexpr ProductType WeaponAt(PlaceType place) {
    for (const ProductType weapon : {ProductType::Axe, ProductType::Hammer})
        if (place == ForgeOf(weapon) || std::ranges::count(ShelvesOf(weapon), place)) return weapon;
    return ProductType::Sword;
}
