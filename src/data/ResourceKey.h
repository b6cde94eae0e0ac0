#pragma once
#include "data/names/ContentsUnlockPopupType.h"
#include "data/names/MineToolType.h"
#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "data/names/UnlockBeacon.h"

// The keys by which assets are asked for: patterns for `Format`, and one constant for each asset, named after its key.
// Keys stay as they were first written, odd ones, too: "Dynamitel_Beacon" is the pad of the dynamite.
struct ResourceKey {
    static std::string GetWeaponIcon(ProductType productType, OreType oreType, int level);
    static std::string GetWorkerUpgradeIcon(std::string_view iconName);     // no name, no key
    static std::string GetFieldRewardOfferIcon(std::string_view iconName);  // likewise
    static std::string GetUnlockAreaIcon(std::string_view iconName);
    static std::string GetContentsUnlockIcon(ContentsUnlockPopupType type);
    static std::string GetMineToolUnlockIcon(MineToolType type);
    static std::string GetUnlockBeaconIcon(UnlockBeacon beacon);
    static std::string_view GetUnlockBeaconTitle(UnlockBeacon beacon);  // the key of a text

    static constexpr const char* UI_FORMAT = "UI/{0}.prefab";                      // the screen
    static constexpr const char* ATLAS_FORMAT = "Atlas/{0}.spriteatlasv2";         // an `AtlasTarget`
    static constexpr const char* PRODUCT_VISUAL_FORMAT = "Weapons/{0}{1}.prefab";  // a `ProductType`, level 1 to 3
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

    static constexpr const char* WEAPONS_AXE1 = "Weapons/Axe1.prefab";
    static constexpr const char* WEAPONS_AXE2 = "Weapons/Axe2.prefab";
    static constexpr const char* WEAPONS_AXE3 = "Weapons/Axe3.prefab";
    static constexpr const char* WEAPONS_HAMMER1 = "Weapons/Hammer1.prefab";
    static constexpr const char* WEAPONS_HAMMER2 = "Weapons/Hammer2.prefab";
    static constexpr const char* WEAPONS_HAMMER3 = "Weapons/Hammer3.prefab";
    static constexpr const char* WEAPONS_SWORD1 = "Weapons/Sword1.prefab";
    static constexpr const char* WEAPONS_SWORD2 = "Weapons/Sword2.prefab";
    static constexpr const char* WEAPONS_SWORD3 = "Weapons/Sword3.prefab";

    static constexpr const char* ATLAS_BUFFICON = "Atlas/BuffIcon.spriteatlasv2";
    static constexpr const char* ATLAS_DYNAMITEUPGRADEICON = "Atlas/DynamiteUpgradeIcon.spriteatlasv2";
    static constexpr const char* ATLAS_FACILITYUPGRADEICON = "Atlas/FacilityUpgradeIcon.spriteatlasv2";
    static constexpr const char* ATLAS_MINETOOLICON = "Atlas/MineToolIcon.spriteatlasv2";
    static constexpr const char* ATLAS_PLAYERUPGRADEICON = "Atlas/PlayerUpgradeIcon.spriteatlasv2";

    static constexpr const char* MATERIALS_WEAPON_WEAPON_BRONZE = "Materials/Weapon/Weapon_Bronze.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_BRONZE_OUTLINE_FILL =
        "Materials/Weapon/Weapon_Bronze_Outline_Fill.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_BRONZE_OUTLINE_MASK =
        "Materials/Weapon/Weapon_Bronze_Outline_Mask.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_GHOST = "Materials/Weapon/Weapon_Ghost.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_GOLD = "Materials/Weapon/Weapon_Gold.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_GOLD_OUTLINE_FILL =
        "Materials/Weapon/Weapon_Gold_Outline_Fill.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_GOLD_OUTLINE_MASK =
        "Materials/Weapon/Weapon_Gold_Outline_Mask.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_SILVER = "Materials/Weapon/Weapon_Silver.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_SILVER_OUTLINE_FILL =
        "Materials/Weapon/Weapon_Silver_Outline_Fill.mat";
    static constexpr const char* MATERIALS_WEAPON_WEAPON_SILVER_OUTLINE_MASK =
        "Materials/Weapon/Weapon_Silver_Outline_Mask.mat";

    static constexpr const char* PLAYER_PLAYER = "Player/Player.prefab";
    static constexpr const char* PLAYER_PLAYERFEEDBACKVIEW = "Player/PlayerFeedbackView.prefab";
    static constexpr const char* PLAYER_PLAYERVISUAL = "Player/PlayerVisual.prefab";
    static constexpr const char* PLAYER_CONFIG_MINERAILCONFIG = "Player/Config/MineRailConfig.asset";
    static constexpr const char* PLAYER_CONFIG_PLAYERCARRYCONFIG = "Player/Config/PlayerCarryConfig.asset";
    static constexpr const char* PLAYER_CONFIG_PLAYERCONFIG = "Player/Config/PlayerConfig.asset";
    static constexpr const char* PLAYER_CONFIG_PLAYEREXPEFFECTCONFIG = "Player/Config/PlayerExpEffectConfig.asset";
    static constexpr const char* PLAYER_CONFIG_PLAYERMININGCONFIG = "Player/Config/PlayerMiningConfig.asset";
    static constexpr const char* PLAYER_CONFIG_PLAYEROBJECTTRANSPORTCONFIG =
        "Player/Config/PlayerObjectTransportConfig.asset";

    static constexpr const char* FURNITURE_CASHCOUNTER = "Furniture/CashCounter.prefab";
    static constexpr const char* FURNITURE_CRAFTSTAND = "Furniture/CraftStand.prefab";
    static constexpr const char* FURNITURE_DISPLAYSTAND = "Furniture/DisplayStand.prefab";
    static constexpr const char* FURNITURE_DYNAMITEBOX = "Furniture/DynamiteBox.prefab";
    static constexpr const char* FURNITURE_MINETOOLMOCKUP_DRILL = "Furniture/MineToolMockup_Drill.prefab";
    static constexpr const char* FURNITURE_MINETOOLMOCKUP_HAMMER = "Furniture/MineToolMockup_Hammer.prefab";
    static constexpr const char* FURNITURE_MINETOOLMOCKUP_PICKAXE = "Furniture/MineToolMockup_Pickaxe.prefab";
    static constexpr const char* FURNITURE_ORECONTAINER = "Furniture/OreContainer.prefab";
    static constexpr const char* FURNITURE_ORESTAND = "Furniture/OreStand.prefab";
    static constexpr const char* FURNITURE_TRAININGAREA = "Furniture/TrainingArea.prefab";
    static constexpr const char* FURNITURE_TRAININGDUMMY = "Furniture/TrainingDummy.prefab";
    static constexpr const char* FURNITURE_TRASHCAN = "Furniture/TrashCan.prefab";
    static constexpr const char* FURNITURE_WORKBENCH = "Furniture/WorkBench.prefab";

    static constexpr const char* EFFECT_BUFF_ITEM_DRILL = "Effect/BUFF_ITEM_drill.prefab";
    static constexpr const char* EFFECT_BUFF_ITEM_HAMMER = "Effect/BUFF_ITEM_hammer.prefab";
    static constexpr const char* EFFECT_BUFF_ITEM_PICKAXE = "Effect/BUFF_ITEM_pickaxe.prefab";
    static constexpr const char* EFFECT_BUFF_RV_GREEN = "Effect/BUFF_RV_Green.prefab";
    static constexpr const char* EFFECT_BOOM = "Effect/Boom.prefab";
    static constexpr const char* EFFECT_DYNAMITE_FIRE = "Effect/Dynamite_Fire.prefab";
    static constexpr const char* EFFECT_EXPEFFECT = "Effect/ExpEffect.prefab";
    static constexpr const char* EFFECT_EXPLOSIONFIREBALLFIRE = "Effect/ExplosionFireballFire.prefab";
    static constexpr const char* EFFECT_MINEGLOW_BLUE = "Effect/MineGlow_Blue.prefab";
    static constexpr const char* EFFECT_NEW_DUMMY = "Effect/New_Dummy.prefab";
    static constexpr const char* EFFECT_NUKEEXPLOSIONFIRE = "Effect/NukeExplosionFire.prefab";
    static constexpr const char* EFFECT_NUKEEXPLOSIONFIRE_DYNAMITE = "Effect/NukeExplosionFire_Dynamite.prefab";
    static constexpr const char* EFFECT_ORECONTAINERBRAKETRAIL = "Effect/OreContainerBrakeTrail.prefab";
    static constexpr const char* EFFECT_ORECONTAINERMOVETRAIL = "Effect/OreContainerMoveTrail.prefab";
    static constexpr const char* EFFECT_POWER_BURST_V6 = "Effect/Power_Burst_V6.prefab";
    static constexpr const char* EFFECT_REPAIR_DUMMY = "Effect/Repair_Dummy.prefab";
    static constexpr const char* EFFECT_ROCKBREAKEFFECT = "Effect/RockBreakEffect.prefab";
    static constexpr const char* EFFECT_ROCK_LIGHT_BREAK = "Effect/Rock_Light_Break.prefab";
    static constexpr const char* EFFECT_ROCK_LIGHT_COPPER = "Effect/Rock_Light_Copper.prefab";
    static constexpr const char* EFFECT_ROCK_LIGHT_COPPER_LINE = "Effect/Rock_Light_Copper_Line.prefab";
    static constexpr const char* EFFECT_ROCK_LIGHT_GOLD = "Effect/Rock_Light_Gold.prefab";
    static constexpr const char* EFFECT_ROCK_LIGHT_SILVER = "Effect/Rock_Light_Silver.prefab";
    static constexpr const char* EFFECT_SCARECROWEXPLOSION = "Effect/ScarecrowExplosion.prefab";
    static constexpr const char* EFFECT_SMOKEEFFECT = "Effect/SmokeEffect.prefab";
    static constexpr const char* EFFECT_SMOKELOOP = "Effect/SmokeLoop.prefab";
    static constexpr const char* EFFECT_SMOKE_CLOUD_CENTER_SPRAY_CASH = "Effect/Smoke_Cloud_Center_Spray_Cash.prefab";
    static constexpr const char* EFFECT_SMOKE_CLOUD_MINE = "Effect/Smoke_Cloud_Mine.prefab";
    static constexpr const char* EFFECT_SWORDSLASHMINIWHITE = "Effect/SwordSlashMiniWhite.prefab";
    static constexpr const char* EFFECT_TINYSPARKLES_AXE = "Effect/Tinysparkles_Axe.prefab";
    static constexpr const char* EFFECT_TINYSPARKLES_CASH = "Effect/Tinysparkles_Cash.prefab";
    static constexpr const char* EFFECT_TINYSPARKLES_HAMMER = "Effect/Tinysparkles_Hammer.prefab";
    static constexpr const char* EFFECT_TINYSPARKLES_SWORD = "Effect/Tinysparkles_Sword.prefab";
    static constexpr const char* EFFECT_UPGRADESLOTEFFECT = "Effect/UpgradeSlotEffect.prefab";

    static constexpr const char* ROCK_COPPER01_DETAIL = "Rock/Copper01_Detail.prefab";
    static constexpr const char* ROCK_COPPER01_SIMPLE = "Rock/Copper01_Simple.prefab";
    static constexpr const char* ROCK_COPPER02_DETAIL = "Rock/Copper02_Detail.prefab";
    static constexpr const char* ROCK_COPPER02_SIMPLE = "Rock/Copper02_Simple.prefab";
    static constexpr const char* ROCK_GOLD01_DETAIL = "Rock/Gold01_Detail.prefab";
    static constexpr const char* ROCK_GOLD01_SIMPLE = "Rock/Gold01_Simple.prefab";
    static constexpr const char* ROCK_GOLD02_DETAIL = "Rock/Gold02_Detail.prefab";
    static constexpr const char* ROCK_GOLD02_SIMPLE = "Rock/Gold02_Simple.prefab";
    static constexpr const char* ROCK_IMMORTALROCK = "Rock/ImmortalRock.prefab";
    static constexpr const char* ROCK_ROCK = "Rock/Rock.prefab";
    static constexpr const char* ROCK_SILVER01_DETAIL = "Rock/Silver01_Detail.prefab";
    static constexpr const char* ROCK_SILVER01_SIMPLE = "Rock/Silver01_Simple.prefab";
    static constexpr const char* ROCK_SILVER02_DETAIL = "Rock/Silver02_Detail.prefab";
    static constexpr const char* ROCK_SILVER02_SIMPLE = "Rock/Silver02_Simple.prefab";
    static constexpr const char* ROCK_SPECIAL_DETAIL = "Rock/Special_Detail.prefab";
    static constexpr const char* ROCK_SPECIAL_SIMPLE = "Rock/Special_Simple.prefab";

    static constexpr const char* ORE_ORE = "Ore/Ore.prefab";
    static constexpr const char* ORE_OREBRONZE = "Ore/OreBronze.prefab";
    static constexpr const char* ORE_OREGOLD = "Ore/OreGold.prefab";
    static constexpr const char* ORE_ORESILVER = "Ore/OreSilver.prefab";
    static constexpr const char* ORE_ORESTONE = "Ore/OreStone.prefab";
    static constexpr const char* ORE_OREPHYSICSCONFIG = "Ore/OrePhysicsConfig.asset";

    static constexpr const char* OREICON_BRONZE = "OreIcon/Bronze.png";
    static constexpr const char* OREICON_GOLD = "OreIcon/Gold.png";
    static constexpr const char* OREICON_SILVER = "OreIcon/Silver.png";

    static constexpr const char* MINERAL_MINERAL = "Mineral/Mineral.prefab";

    static constexpr const char* DYNAMITE_DYNAMITE = "Dynamite/Dynamite.prefab";

    static constexpr const char* PRODUCT_MERGEPRODUCT = "Product/MergeProduct.prefab";
    static constexpr const char* PRODUCT_PRODUCT = "Product/Product.prefab";

    static constexpr const char* OBJECT_GOLD = "Object/Gold.prefab";

    static constexpr const char* BOMBBARREL_BOMBBARREL = "BombBarrel/BombBarrel.prefab";
    static constexpr const char* BOMBBARREL_BOMBBARRELVISUAL = "BombBarrel/BombBarrelVisual.prefab";

    static constexpr const char* BEACON_GOLDBEACON = "Beacon/GoldBeacon.prefab";
    static constexpr const char* BEACON_TELEPORTBEACON = "Beacon/TeleportBeacon.prefab";
    static constexpr const char* BEACON_UNLOCKBRONZEOREBEACON = "Beacon/UnlockBronzeOreBeacon.prefab";
    static constexpr const char* BEACON_UNLOCKGOLDBEACON = "Beacon/UnlockGoldBeacon.prefab";
    static constexpr const char* BEACON_UNLOCKGOLDOREBEACON = "Beacon/UnlockGoldOreBeacon.prefab";
    static constexpr const char* BEACON_UNLOCKLEVELBEACON = "Beacon/UnlockLevelBeacon.prefab";
    static constexpr const char* BEACON_UNLOCKSILVEROREBEACON = "Beacon/UnlockSilverOreBeacon.prefab";
    static constexpr const char* BEACON_UNLOCKSPECIALOREBEACON = "Beacon/UnlockSpecialOreBeacon.prefab";

    static constexpr const char* COMMONALONE_GUIDEFOCUSOBJECT = "CommonAlone/GuideFocusObject.prefab";

    static constexpr const char* CAVE_TELEPORTCAVE = "Cave/TeleportCave.prefab";
    static constexpr const char* CAVE_TELEPORTCAVEINSIDE = "Cave/TeleportCaveInside.prefab";

    static constexpr const char* CUSTOMER_CUSTOMER = "Customer/Customer.prefab";
    static constexpr const char* CUSTOMER_SPECIALCUSTOMER = "Customer/SpecialCustomer.prefab";

    static constexpr const char* HUMAN_HUMAN1 = "Human/Human1.prefab";
    static constexpr const char* HUMAN_HUMAN2 = "Human/Human2.prefab";
    static constexpr const char* HUMAN_HUMAN3 = "Human/Human3.prefab";
    static constexpr const char* HUMAN_HUMAN4 = "Human/Human4.prefab";
    static constexpr const char* HUMAN_HUMAN5 = "Human/Human5.prefab";
    static constexpr const char* HUMAN_HUMAN6 = "Human/Human6.prefab";
    static constexpr const char* HUMAN_SPECIAL_SPECIALHUMAN1 = "Human/Special/SpecialHuman1.prefab";

    static constexpr const char* MINETOOL_MINETOOL = "MineTool/MineTool.prefab";
    static constexpr const char* MINETOOL_MINETOOLVISUAL_DRILL = "MineTool/MineToolVisual_Drill.prefab";
    static constexpr const char* MINETOOL_MINETOOLVISUAL_HAMMER = "MineTool/MineToolVisual_Hammer.prefab";
    static constexpr const char* MINETOOL_MINETOOLVISUAL_PICKAXE = "MineTool/MineToolVisual_Pickaxe.prefab";
    static constexpr const char* MINETOOL_UNLOCKPICKUP_MINETOOLUNLOCKPICKUP =
        "MineTool/UnlockPickup/MIneToolUnlockPickup.prefab";
    static constexpr const char* MINETOOL_UNLOCKPICKUP_MINETOOLUNLOCKPICKUPVISUAL_DRILL =
        "MineTool/UnlockPickup/MineToolUnlockPickupVisual_Drill.prefab";
    static constexpr const char* MINETOOL_UNLOCKPICKUP_MINETOOLUNLOCKPICKUPVISUAL_HAMMER =
        "MineTool/UnlockPickup/MineToolUnlockPickupVisual_Hammer.prefab";
    static constexpr const char* MINETOOL_UNLOCKPICKUP_MINETOOLUNLOCKPICKUPVISUAL_PICKAXE =
        "MineTool/UnlockPickup/MineToolUnlockPickupVisual_Pickaxe.prefab";

    static constexpr const char* FIELDREWARDOFFER_MODELS_MODEL_BAGCAPACITY =
        "FieldRewardOffer/Models/Model_BagCapacity.prefab";
    static constexpr const char* FIELDREWARDOFFER_MODELS_MODEL_BRANNIC = "FieldRewardOffer/Models/Model_Brannic.prefab";
    static constexpr const char* FIELDREWARDOFFER_MODELS_MODEL_GOLDPACK =
        "FieldRewardOffer/Models/Model_GoldPack.prefab";
    static constexpr const char* FIELDREWARDOFFER_MODELS_MODEL_MAGNETBOOST =
        "FieldRewardOffer/Models/Model_MagnetBoost.prefab";
    static constexpr const char* FIELDREWARDOFFER_MODELS_MODEL_MININGBOOST =
        "FieldRewardOffer/Models/Model_MiningBoost.prefab";
    static constexpr const char* FIELDREWARDOFFER_MODELS_MODEL_SPEEDBOOST =
        "FieldRewardOffer/Models/Model_SpeedBoost.prefab";
    static constexpr const char* FIELDREWARDOFFER_MODELS_MODEL_SWORDPACK =
        "FieldRewardOffer/Models/Model_SwordPack.prefab";

    static constexpr const char* WEAPONICON_ICON_SWORD_BRONZE_1 = "WeaponIcon/Icon_Sword_Bronze_1.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_BRONZE_2 = "WeaponIcon/Icon_Sword_Bronze_2.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_BRONZE_3 = "WeaponIcon/Icon_Sword_Bronze_3.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_SILVER_1 = "WeaponIcon/Icon_Sword_Silver_1.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_SILVER_2 = "WeaponIcon/Icon_Sword_Silver_2.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_SILVER_3 = "WeaponIcon/Icon_Sword_Silver_3.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_GOLD_1 = "WeaponIcon/Icon_Sword_Gold_1.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_GOLD_2 = "WeaponIcon/Icon_Sword_Gold_2.png";
    static constexpr const char* WEAPONICON_ICON_SWORD_GOLD_3 = "WeaponIcon/Icon_Sword_Gold_3.png";
    static constexpr const char* WEAPONICON_ICON_AXE_BRONZE_1 = "WeaponIcon/Icon_Axe_Bronze_1.png";
    static constexpr const char* WEAPONICON_ICON_AXE_BRONZE_2 = "WeaponIcon/Icon_Axe_Bronze_2.png";
    static constexpr const char* WEAPONICON_ICON_AXE_BRONZE_3 = "WeaponIcon/Icon_Axe_Bronze_3.png";
    static constexpr const char* WEAPONICON_ICON_AXE_SILVER_1 = "WeaponIcon/Icon_Axe_Silver_1.png";
    static constexpr const char* WEAPONICON_ICON_AXE_SILVER_2 = "WeaponIcon/Icon_Axe_Silver_2.png";
    static constexpr const char* WEAPONICON_ICON_AXE_SILVER_3 = "WeaponIcon/Icon_Axe_Silver_3.png";
    static constexpr const char* WEAPONICON_ICON_AXE_GOLD_1 = "WeaponIcon/Icon_Axe_Gold_1.png";
    static constexpr const char* WEAPONICON_ICON_AXE_GOLD_2 = "WeaponIcon/Icon_Axe_Gold_2.png";
    static constexpr const char* WEAPONICON_ICON_AXE_GOLD_3 = "WeaponIcon/Icon_Axe_Gold_3.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_BRONZE_1 = "WeaponIcon/Icon_Hammer_Bronze_1.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_BRONZE_2 = "WeaponIcon/Icon_Hammer_Bronze_2.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_BRONZE_3 = "WeaponIcon/Icon_Hammer_Bronze_3.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_SILVER_1 = "WeaponIcon/Icon_Hammer_Silver_1.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_SILVER_2 = "WeaponIcon/Icon_Hammer_Silver_2.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_SILVER_3 = "WeaponIcon/Icon_Hammer_Silver_3.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_GOLD_1 = "WeaponIcon/Icon_Hammer_Gold_1.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_GOLD_2 = "WeaponIcon/Icon_Hammer_Gold_2.png";
    static constexpr const char* WEAPONICON_ICON_HAMMER_GOLD_3 = "WeaponIcon/Icon_Hammer_Gold_3.png";

    static constexpr const char* WORKERUPGRADEICON_ICON_CASHIER01 = "WorkerUpgradeIcon/Icon_Cashier01.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_CRAFT01 = "WorkerUpgradeIcon/Icon_Craft01.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_CRAFT02 = "WorkerUpgradeIcon/Icon_Craft02.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_CRAFT03 = "WorkerUpgradeIcon/Icon_Craft03.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_DISPLAY01 = "WorkerUpgradeIcon/Icon_Display01.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_DISPLAY02 = "WorkerUpgradeIcon/Icon_Display02.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_LOAD01 = "WorkerUpgradeIcon/Icon_Load01.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_LOAD02 = "WorkerUpgradeIcon/Icon_Load02.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_LOAD03 = "WorkerUpgradeIcon/Icon_Load03.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_REPAIR01 = "WorkerUpgradeIcon/Icon_Repair01.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_REPAIR02 = "WorkerUpgradeIcon/Icon_Repair02.png";
    static constexpr const char* WORKERUPGRADEICON_ICON_REPAIR03 = "WorkerUpgradeIcon/Icon_Repair03.png";

    static constexpr const char* FIELDREWARDOFFERICON_ICON_BUFFBAGCAPACITY =
        "FieldRewardOfferIcon/Icon_BuffBagCapacity.png";
    static constexpr const char* FIELDREWARDOFFERICON_ICON_BUFFGOLDPACK = "FieldRewardOfferIcon/Icon_BuffGoldPack.png";
    static constexpr const char* FIELDREWARDOFFERICON_ICON_BUFFHANDCAPACITY =
        "FieldRewardOfferIcon/Icon_BuffHandCapacity.png";
    static constexpr const char* FIELDREWARDOFFERICON_ICON_BUFFMAGNETBOOST =
        "FieldRewardOfferIcon/Icon_BuffMagnetBoost.png";
    static constexpr const char* FIELDREWARDOFFERICON_ICON_BUFFMININGBOOST =
        "FieldRewardOfferIcon/Icon_BuffMiningBoost.png";
    static constexpr const char* FIELDREWARDOFFERICON_ICON_BUFFSPEEDBOOST =
        "FieldRewardOfferIcon/Icon_BuffSpeedBoost.png";
    static constexpr const char* FIELDREWARDOFFERICON_ICON_BUFFSWORDPACK =
        "FieldRewardOfferIcon/Icon_BuffSwordPack.png";

    static constexpr const char* CONTENTSUNLOCKICON_AXE = "ContentsUnlockIcon/Axe.png";
    static constexpr const char* CONTENTSUNLOCKICON_BRONZEMINE = "ContentsUnlockIcon/BronzeMine.png";
    static constexpr const char* CONTENTSUNLOCKICON_GOLDMINE = "ContentsUnlockIcon/GoldMine.png";
    static constexpr const char* CONTENTSUNLOCKICON_HAMMER = "ContentsUnlockIcon/Hammer.png";
    static constexpr const char* CONTENTSUNLOCKICON_MINERAL = "ContentsUnlockIcon/Mineral.png";
    static constexpr const char* CONTENTSUNLOCKICON_SILVERMINE = "ContentsUnlockIcon/SilverMine.png";
    static constexpr const char* CONTENTSUNLOCKICON_SWORD = "ContentsUnlockIcon/Sword.png";
    static constexpr const char* CONTENTSUNLOCKICON_WEAPONUPGRADE = "ContentsUnlockIcon/WeaponUpgrade.png";

    static constexpr const char* MINETOOLUNLOCKICON_DRILL = "MineToolUnlockIcon/Drill.png";
    static constexpr const char* MINETOOLUNLOCKICON_DYNAMITE = "MineToolUnlockIcon/Dynamite.png";
    static constexpr const char* MINETOOLUNLOCKICON_HAMMER = "MineToolUnlockIcon/Hammer.png";
    static constexpr const char* MINETOOLUNLOCKICON_PICKAXE = "MineToolUnlockIcon/Pickaxe.png";

    static constexpr const char* UNLOCKAREA_BLACKSMITHWORKERICON = "UnlockArea/BlackSmithWorkerIcon.png";
    static constexpr const char* UNLOCKAREA_CARRIERWORKERICON = "UnlockArea/CarrierWorkerIcon.png";
    static constexpr const char* UNLOCKAREA_CARTUPGRADEICON = "UnlockArea/CartUpgradeIcon.png";
    static constexpr const char* UNLOCKAREA_DRILL_BEACON = "UnlockArea/Drill_Beacon.png";
    static constexpr const char* UNLOCKAREA_DYNAMITEL_BEACON = "UnlockArea/Dynamitel_Beacon.png";
    static constexpr const char* UNLOCKAREA_BRANNICICON = "UnlockArea/BrannicIcon.png";
    static constexpr const char* UNLOCKAREA_HAMMER_BEACON = "UnlockArea/Hammer_Beacon.png";
    static constexpr const char* UNLOCKAREA_MINEEXITICON = "UnlockArea/MineExitIcon.png";
    static constexpr const char* UNLOCKAREA_MINEICON = "UnlockArea/MineIcon.png";
    static constexpr const char* UNLOCKAREA_PICKAXE_BEACON = "UnlockArea/Pickaxe_Beacon.png";
    static constexpr const char* UNLOCKAREA_RECEPTIONICON = "UnlockArea/ReceptionIcon.png";
    static constexpr const char* UNLOCKAREA_REPAIRWORKERICON = "UnlockArea/RepairWorkerIcon.png";
    static constexpr const char* UNLOCKAREA_SWORDICON = "UnlockArea/SwordIcon.png";
    static constexpr const char* UNLOCKAREA_TABLEICON = "UnlockArea/TableIcon.png";
    static constexpr const char* UNLOCKAREA_TESTAREAICON = "UnlockArea/TestAreaIcon.png";

    static constexpr const char* DATA_CURRENCYCOLLECTINFOTABLE = "Data/CurrencyCollectInfoTable.asset";
    static constexpr const char* DATA_CUSTOMERCONFIG = "Data/CustomerConfig.asset";
    static constexpr const char* DATA_FIELDREWARDOFFEROBJECTCONFIG = "Data/FieldRewardOfferObjectConfig.asset";
    static constexpr const char* DATA_FIELDREWARDOFFERPLACEMENTCONFIG = "Data/FieldRewardOfferPlacementConfig.asset";
    static constexpr const char* DATA_FOCUSDIRECTIONSETTINGS = "Data/FocusDirectionSettings.asset";
    static constexpr const char* DATA_GAMECONFIG = "Data/GameConfig.asset";
    static constexpr const char* DATA_GOLDBEACONCONFIG = "Data/GoldBeaconConfig.asset";
    static constexpr const char* DATA_GUIDEQUESTCONFIG = "Data/GuideQuestConfig.asset";
    static constexpr const char* DATA_GUIDEQUESTDATAGROUP = "Data/GuideQuestDataGroup.asset";
    static constexpr const char* DATA_LEVELUNLOCKDATAGROUP = "Data/LevelUnlockDataGroup.asset";
    static constexpr const char* DATA_MINELAYOUTDESIGNDATA_BRONZE = "Data/MineLayoutDesignData_Bronze.asset";
    static constexpr const char* DATA_MINELAYOUTDESIGNDATA_GOLD = "Data/MineLayoutDesignData_Gold.asset";
    static constexpr const char* DATA_MINELAYOUTDESIGNDATA_SILVER = "Data/MineLayoutDesignData_Silver.asset";
    static constexpr const char* DATA_MINEROOMUNLOCKCAMERACONFIG = "Data/MineRoomUnlockCameraConfig.asset";
    static constexpr const char* DATA_ONBOARDINGSTEPDATAGROUP = "Data/OnboardingStepDataGroup.asset";
    static constexpr const char* DATA_ROCKCONFIG = "Data/RockConfig.asset";
    static constexpr const char* DATA_STANDALONEUNLOCKDATAGROUP = "Data/StandAloneUnlockDataGroup.asset";
    static constexpr const char* DATA_TRAININGDUMMYCONFIG = "Data/TrainingDummyConfig.asset";
    static constexpr const char* DATA_UNLOCKBEACONDATAGROUP = "Data/UnlockBeaconDataGroup.asset";
    static constexpr const char* DATA_ANIMATIONEVENT_CUSTOMER_ATTACKAXE =
        "Data/AnimationEvent/Customer/AttackAxe.asset";
    static constexpr const char* DATA_ANIMATIONEVENT_CUSTOMER_ATTACKHAMMER =
        "Data/AnimationEvent/Customer/AttackHammer.asset";
    static constexpr const char* DATA_ANIMATIONEVENT_CUSTOMER_ATTACKSWORD =
        "Data/AnimationEvent/Customer/AttackSword.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_BRONZEMINEROOM1CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_BronzeMineRoom1Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_EQUIPMENTUPGRADE =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_EquipmentUpgrade.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_FIXTRAININGDUMMY =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_FixTrainingDummy.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM1CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom1Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM2CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom2Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM3CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom3Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM4CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom4Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM5CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom5Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM6CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom6Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM7CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom7Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM8CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom8Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEROOM9CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineRoom9Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_GOLDMINEUNLOCKBEACON =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_GoldMineUnlockBeacon.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_HIRECASHIER =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_HireCashier.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_MINETOOLUNLOCKHAMMER =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_MIneToolUnlockHammer.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_MINETOOLUNLOCKDRILL =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_MineToolUnlockDrill.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_ORECONTAINER =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_OreContainer.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_PLAYERUPGRADE =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_PlayerUpgrade.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_SILVERMINEROOM1CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_SilverMineRoom1Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_SILVERMINEROOM2CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_SilverMineRoom2Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_SILVERMINEROOM3CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_SilverMineRoom3Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_SILVERMINEROOM4CLEAR =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_SilverMineRoom4Clear.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_SILVERMINEUNLOCKBEACON =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_SilverMineUnlockBeacon.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_SPECIALCUSTOMERNOTICEAPPROACHING =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_SpecialCustomerNoticeApproaching.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_SPECIALCUSTOMERNOTICESERVING =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_SpecialCustomerNoticeServing.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_TRASHCANGUIDE =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_TrashCanGuide.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_TRASHCANGUIDE_DISPLAYSTAND =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_TrashCanGuide_DisplayStand.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_VIEWTRAININGCENTER =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_ViewTrainingCenter.asset";
    static constexpr const char* DATA_ONBOARDING_SUBSTEPS_ONBOARDINGSUBSTEPDATA_WORKERUPGRADE =
        "Data/Onboarding/SubSteps/OnboardingSubStepData_WorkerUpgrade.asset";

    static constexpr const char* LAYOUT_MINE_MINELAYOUT = "Layout/Mine/MineLayout.prefab";
    static constexpr const char* LAYOUT_MINE_MINEROOM = "Layout/Mine/MineRoom.prefab";
    static constexpr const char* LAYOUT_MINE_PART_BROKENRAIL = "Layout/Mine/Part/BrokenRail.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CARTSPECTRUM = "Layout/Mine/Part/CartSpectrum.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEGATEBETWEENROOM = "Layout/Mine/Part/CaveGateBetweenRoom.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEWALL2GRIDSBACK = "Layout/Mine/Part/CaveWall2GridsBack.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEWALL2GRIDSFRONT = "Layout/Mine/Part/CaveWall2GridsFront.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEWALL3GRIDS = "Layout/Mine/Part/CaveWall3Grids.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEWALLBETWEENROOM = "Layout/Mine/Part/CaveWallBetweenRoom.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEWALLFIRSTWITHGATE =
        "Layout/Mine/Part/CaveWallFirstWithGate.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEWALLFIRSTWITHOUTGATE =
        "Layout/Mine/Part/CaveWallFirstWithoutGate.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVEWALLLAST = "Layout/Mine/Part/CaveWallLast.prefab";
    static constexpr const char* LAYOUT_MINE_PART_CAVE_TILE01 = "Layout/Mine/Part/Cave_tile01.prefab";
    static constexpr const char* LAYOUT_MINE_PART_NORMALRAIL = "Layout/Mine/Part/NormalRail.prefab";
    static constexpr const char* LAYOUT_TOWN_NAVMESH_GROUNDNAVMESH = "Layout/Town/NavMesh-GroundNavMesh.asset";
    static constexpr const char* LAYOUT_TOWN_TOWNLAYOUT = "Layout/Town/TownLayout.prefab";

    static constexpr const char* SOUND_BGM_MINE = "Sound/BGM_Mine.prefab";
    static constexpr const char* SOUND_BGM_TOWN = "Sound/BGM_Town.prefab";
    static constexpr const char* SOUND_BUTTON_CLICK = "Sound/Button_Click.prefab";
    static constexpr const char* SOUND_BUTTON_CLICK_BACK = "Sound/Button_Click_Back.prefab";
    static constexpr const char* SOUND_BUTTON_CLICK_UPGRADE = "Sound/Button_Click_Upgrade.prefab";
    static constexpr const char* SOUND_COLLECT_MONEY01 = "Sound/Collect_Money01.prefab";
    static constexpr const char* SOUND_COLLECT_MONEY02 = "Sound/Collect_Money02.prefab";
    static constexpr const char* SOUND_CONTENTS_UNLOCK = "Sound/Contents_Unlock.prefab";
    static constexpr const char* SOUND_CREATE_OBJECT = "Sound/Create_Object.prefab";
    static constexpr const char* SOUND_DUMMY_NEW = "Sound/Dummy_New.prefab";
    static constexpr const char* SOUND_DUMMY_REPAIR = "Sound/Dummy_Repair.prefab";
    static constexpr const char* SOUND_FOOTSTEP_MINE = "Sound/Footstep_Mine.prefab";
    static constexpr const char* SOUND_FOOTSTEP_ROCK = "Sound/Footstep_Rock.prefab";
    static constexpr const char* SOUND_FOOTSTEP_TOWN = "Sound/Footstep_Town.prefab";
    static constexpr const char* SOUND_FOOTSTEP_WOOD = "Sound/Footstep_Wood.prefab";
    static constexpr const char* SOUND_HIT_AXE = "Sound/Hit_Axe.prefab";
    static constexpr const char* SOUND_HIT_HAMMER = "Sound/Hit_Hammer.prefab";
    static constexpr const char* SOUND_HIT_ROCK = "Sound/Hit_Rock.prefab";
    static constexpr const char* SOUND_HIT_SWORD = "Sound/Hit_Sword.prefab";
    static constexpr const char* SOUND_INSERT_GOLD = "Sound/Insert_Gold.prefab";
    static constexpr const char* SOUND_ITEM_COLLECT = "Sound/Item_Collect.prefab";
    static constexpr const char* SOUND_PROCESS_ON_ANVIL = "Sound/Process_On_Anvil.prefab";
    static constexpr const char* SOUND_SFX_ACTION_METAL_CLICK = "Sound/sfx_action_metal_click.prefab";
    static constexpr const char* SOUND_SFX_ACTION_MINE_OPEN = "Sound/sfx_action_mine_open.prefab";
    static constexpr const char* SOUND_SFX_ACTION_WEAPON_POLISH4 = "Sound/sfx_action_weapon_polish4.prefab";
    static constexpr const char* SOUND_SFX_ACTION_WEAPON_POLISH5 = "Sound/sfx_action_weapon_polish5.prefab";
    static constexpr const char* SOUND_SFX_ACTION_WEAPON_POLISH6 = "Sound/sfx_action_weapon_polish6.prefab";
    static constexpr const char* SOUND_SFX_ACTION_WEAPON_POLISH7 = "Sound/sfx_action_weapon_polish7.prefab";
    static constexpr const char* SOUND_SFX_BOMB = "Sound/sfx_bomb.prefab";
    static constexpr const char* SOUND_SFX_DYNAMITE_FUSE = "Sound/sfx_dynamite_fuse.prefab";
    static constexpr const char* SOUND_SFX_GATHER_SPECIAL = "Sound/sfx_gather_special.prefab";
    static constexpr const char* SOUND_SFX_GATHER_SPECIAL_BREAK = "Sound/sfx_gather_special_break.prefab";
    static constexpr const char* SOUND_SFX_GATHER_SPECIAL_COLLECT = "Sound/sfx_gather_special_collect.prefab";
    static constexpr const char* SOUND_SFX_METAL_BRAKE = "Sound/sfx_metal_brake.prefab";
    static constexpr const char* SOUND_SFX_METAL_CLANK = "Sound/sfx_metal_clank.prefab";
    static constexpr const char* SOUND_SFX_START_CUSTOMER = "Sound/sfx_start_customer.prefab";
    static constexpr const char* SOUND_SFX_UI_PURCHASE_COMPLETE3 = "Sound/sfx_ui_purchase_complete3.prefab";
    static constexpr const char* SOUND_SFX_UI_SUCCESS_CREATE2 = "Sound/sfx_ui_success_create2.prefab";
    static constexpr const char* SOUND_SFX_WOODEN_BARREL = "Sound/sfx_wooden_barrel.prefab";

    static constexpr const char* UI_CURRENCYCOLLECTUI = "UI/CurrencyCollectUI.prefab";
    static constexpr const char* UI_DAMAGETEXTUI = "UI/DamageTextUI.prefab";
    static constexpr const char* UI_FLOATINGREWARDUI = "UI/FloatingRewardUI.prefab";
    static constexpr const char* UI_GUIDEJOYSTICKUI = "UI/GuideJoystickUI.prefab";
    static constexpr const char* UI_GUIDEMESSAGEUI = "UI/GuideMessageUI.prefab";
    static constexpr const char* UI_GUIDEQUESTUI = "UI/GuideQuestUI.prefab";
    static constexpr const char* UI_INGAMEUI = "UI/InGameUI.prefab";
    static constexpr const char* UI_INTROUI = "UI/IntroUI.prefab";
    static constexpr const char* UI_JOYSTICKUI = "UI/JoystickUI.prefab";
    static constexpr const char* UI_MINEUI = "UI/MineUI.prefab";
    static constexpr const char* UI_POPUPBIGBUYERUI = "UI/PopupBigBuyerUI.prefab";
    static constexpr const char* UI_POPUPCHEATUI = "UI/PopupCheatUI.prefab";
    static constexpr const char* UI_POPUPCONTENTSUNLOCKUI = "UI/PopupContentsUnlockUI.prefab";
    static constexpr const char* UI_POPUPDIALOGUI = "UI/PopupDialogUI.prefab";
    static constexpr const char* UI_POPUPDYNAMITEUPGRADEUI = "UI/PopupDynamiteUpgradeUI.prefab";
    static constexpr const char* UI_POPUPFACILITYUPGRADEUI = "UI/PopupFacilityUpgradeUI.prefab";
    static constexpr const char* UI_POPUPFIELDREWARDOFFERUI = "UI/PopupFieldRewardOfferUI.prefab";
    static constexpr const char* UI_POPUPMINETOOLUI = "UI/PopupMineToolUI.prefab";
    static constexpr const char* UI_POPUPMINETOOLUNLOCKUI = "UI/PopupMineToolUnlockUI.prefab";
    static constexpr const char* UI_POPUPPLAYERUPGRADEUI = "UI/PopupPlayerUpgradeUI.prefab";
    static constexpr const char* UI_POPUPSETTINGUI = "UI/PopupSettingUI.prefab";
    static constexpr const char* UI_POPUPWEAPONUPGRADEUI = "UI/PopupWeaponUpgradeUI.prefab";
    static constexpr const char* UI_POPUPWORKBENCHUI = "UI/PopupWorkbenchUI.prefab";
    static constexpr const char* UI_POPUPWORKERUPGRADEUI = "UI/PopupWorkerUpgradeUI.prefab";
    static constexpr const char* UI_SCENETRANSITIONUI = "UI/SceneTransitionUI.prefab";
    static constexpr const char* UI_TITLEUI = "UI/TitleUI.prefab";
    static constexpr const char* UI_TOASTMESSAGEUI = "UI/ToastMessageUI.prefab";
    static constexpr const char* UI_TOUCHBLOCKERUI = "UI/TouchBlockerUI.prefab";
    static constexpr const char* UI_TUTORIALGUIDEUI = "UI/TutorialGuideUI.prefab";
    static constexpr const char* UI_SLOT_BIGBUYERSLOTUI = "UI/Slot/BigBuyerSlotUI.prefab";
    static constexpr const char* UI_SLOT_DYNAMITEUPGRADESLOTUI = "UI/Slot/DynamiteUpgradeSlotUI.prefab";
    static constexpr const char* UI_SLOT_FACILITYUPGRADESLOTUI = "UI/Slot/FacilityUpgradeSlotUI.prefab";
    static constexpr const char* UI_SLOT_PLAYERUPGRADESLOTUI = "UI/Slot/PlayerUpgradeSlotUI.prefab";
    static constexpr const char* UI_SLOT_SUBTABSLOTUI = "UI/Slot/SubTabSlotUI.prefab";
    static constexpr const char* UI_SLOT_WEAPONUPGRADESLOTUI = "UI/Slot/WeaponUpgradeSlotUI.prefab";
    static constexpr const char* UI_SLOT_WORKBENCHSLOTUI = "UI/Slot/WorkbenchSlotUI.prefab";
    static constexpr const char* UI_SLOT_WORKERUPGRADESLOTUI = "UI/Slot/WorkerUpgradeSlotUI.prefab";
    static constexpr const char* UI__PARTS_COLLECTICONEXP = "UI/_Parts/CollectIconExp.prefab";
    static constexpr const char* UI__PARTS_COLLECTICONGOLD = "UI/_Parts/CollectIconGold.prefab";
    static constexpr const char* UI__PARTS_COLLECTICONSPECIALORE = "UI/_Parts/CollectIconSpecialOre.prefab";
    static constexpr const char* UI__PARTS_PARTUI_GAUGE = "UI/_Parts/PartUI_Gauge.prefab";
    static constexpr const char* UI__PARTS_PARTUI_UPGRADELOCK = "UI/_Parts/PartUI_UpgradeLock.prefab";
    static constexpr const char* UI__PARTS_UPGRADEVIEW = "UI/_Parts/UpgradeView.prefab";

    static constexpr const char* FONT_FONTDATA_ENGLISH = "Font/FontData_English.asset";
    static constexpr const char* FONT_FONTDATA_JAPANESE = "Font/FontData_Japanese.asset";
    static constexpr const char* FONT_FONTDATA_KOREAN = "Font/FontData_Korean.asset";
};
