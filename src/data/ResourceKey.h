#pragma once
#include "data/AssetKeys.h"
#include "data/names/ContentsUnlockPopupType.h"
#include "data/names/MineToolType.h"
#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "data/names/UnlockBeacon.h"

// The keys by which assets are asked for: patterns for `Format`, and one constant for each asset, which the build makes
// from catalogue.tsv: "Furniture/CashCounter.prefab" is FURNITURE_CASHCOUNTER. Keys stay as they were first written,
// odd ones, too: "Dynamitel_Beacon" is the pad of the dynamite.
struct ResourceKey : AssetKeys {
    static std::string GetWeaponIcon(ProductType productType, OreType oreType, int level);
    static std::string GetWorkerUpgradeIcon(std::string_view iconName);     // no name, no key
    static std::string GetFieldRewardOfferIcon(std::string_view iconName);  // likewise
    static std::string GetUnlockAreaIcon(std::string_view iconName);
    static std::string GetContentsUnlockIcon(ContentsUnlockPopupType type);
    static std::string GetMineToolUnlockIcon(MineToolType type);
    static std::string GetUnlockBeaconIcon(UnlockBeacon beacon);
    static std::string_view GetUnlockBeaconMark(UnlockBeacon beacon);  // tells it from others with its icon; or nothing
    static std::string_view GetUnlockBeaconTitle(UnlockBeacon beacon);  // the key of a text

    static constexpr const char* UI_FORMAT = "UI/{0}.prefab";                      // the screen
    static constexpr const char* ATLAS_FORMAT = "Atlas/{0}.spriteatlasv2";         // an `AtlasTarget`
    static constexpr const char* PRODUCT_VISUAL_FORMAT = "Weapons/{0}{1}.prefab";  // a `ProductType`, its level
    static constexpr const char* PRODUCT_MATERIAL_FORMAT = "Materials/Weapon/Weapon_{0}.mat";  // the metal
    static constexpr const char* PRODUCT_OUTLINE_FILL_MATERIAL_FORMAT = "Materials/Weapon/Weapon_{0}_Outline_Fill.mat";
    static constexpr const char* PRODUCT_OUTLINE_MASK_MATERIAL_FORMAT = "Materials/Weapon/Weapon_{0}_Outline_Mask.mat";
    static constexpr const char* ORE_VISUAL_FORMAT = "Ore/Ore{0}.prefab";  // the metal, or stone
    static constexpr const char* HUMAN_FORMAT = "Human/Human{0}.prefab";   // 1 to 6
    static constexpr const char* ORE_ICON_FORMAT = "OreIcon/{0}.png";      // an `OreType`

    // What exists once in the scene.
    static constexpr const char* ALONE_CAMERA = "MainCamera";
    static constexpr const char* ALONE_MAINLIGHT = "DirectionLight";

    static constexpr const char* FIELD_REWARD_OFFER_OBJECT = "FieldRewardOffer/FieldRewardOfferObject.prefab";
};
