#include "data/tuning/GameConfig.h"

static const Registered<GameConfig> registeredGameConfig;

void GameConfig::Authored(Fields& field) {
    field("misplacedOreProductRestore", misplacedOreProductRestore);
    field("displayWorkerReturnCarryTimeout", displayWorkerReturnCarryTimeout);
    field("displayStandIntentThreshold", displayStandIntentThreshold);
    field("facilityUpgradeZoomFieldOfView", facilityUpgradeZoomFieldOfView);
    field("facilityUpgradeViewThreshold", facilityUpgradeViewThreshold);
    field("facilityUpgradeFocusOffset", facilityUpgradeFocusOffset);
    field("facilityUpgradeCameraDuration", facilityUpgradeCameraDuration);
    field("goldCountUpAnimation", goldCountUpAnimation);
    field("goldCountUpDelay", goldCountUpDelay);
    field("trainingDummyRepairAlertDelay", trainingDummyRepairAlertDelay);
    field("guideQuestAutoClaimReward", guideQuestAutoClaimReward);
    field("townCameraViewPreset", townCameraViewPreset);
    field("mineCameraViewPreset", mineCameraViewPreset);
    field("townLightRotation", townLightRotation);
    field("mineLightRotation", mineLightRotation);
}
