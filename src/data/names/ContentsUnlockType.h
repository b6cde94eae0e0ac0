#pragma once
#include "engine/EnumNames.h"

// Features and parts of screens that open step by step.
NAMED_ENUM(ContentsUnlockType, None = 0, WeaponUpgrade = 1, ViewTrainingCenter = 2, PlayerUpgrade = 3, ToDoGuide = 4,
           CustomerManager = 5, CustomerOrder = 6, DisplayStandUpgrade = 7, WorkerUpgrade = 8, ViewOreStand = 9,
           ViewShop = 10, ViewMineProgressBar = 11, TrainingDummyUpgrade = 12, SpecialCustomerManager = 13, Mining = 14,
           ExitMine = 15, GuideQuest = 16, MineTool = 17);
