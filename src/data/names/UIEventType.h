#pragma once
#include "engine/EnumNames.h"

// What the player did on a screen. Saves count these by number.
NAMED_ENUM(UIEventType, ConfirmPopup = 0, OpenWeaponUpgrade = 1, UpgradeEquipment = 2, TrainingCenterButton = 3,
           OpenPlayerUpgrade = 4, UpgradePlayer = 5, ToDoGuideButton = 6, OreStandButton = 7, ShopButton = 8,
           OpenWorkerUpgrade = 9, UpgradeWorker = 10, OpenFacilityUpgrade = 11, UpgradeFacility = 12,
           CloseFacilityUpgrade = 13, CloseWeaponUpgrade = 14, CloseWorkerUpgrade = 15, OpenBigBuyerPopup = 16,
           CloseBigBuyerPopup = 17, ClickTutorialGuide = 18, ShowBottomUI = 19, HideBottomUI = 20,
           ActiveTrainingDummyRepairAlert = 21, OpenWorkbench = 22, CloseWorkbench = 23, UpgradeMineTool = 24,
           OpenDynamiteUpgrade = 25, UpgradeDynamite = 26, CloseDynamiteUpgrade = 27, OpenMineTool = 28,
           FocusMineToolHammer = 29, EquipMineTool = 30, CloseMineTool = 31);
