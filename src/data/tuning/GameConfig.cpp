#include "data/tuning/GameConfig.h"

static const Registered<GameConfig> registeredGameConfig;

void GameConfig::Authored(Fields& field) {
    field("misplacedOreProductRestore", misplacedOreProductRestore);
    field("displayWorkerReturnCarryTimeout", displayWorkerReturnCarryTimeout, AWhile);
    field("displayStandIntentThreshold", displayStandIntentThreshold, From(0));
    field("facilityUpgradeZoomFieldOfView", facilityUpgradeZoomFieldOfView, MoreThan(0, 120));
    field("facilityUpgradeViewThreshold", facilityUpgradeViewThreshold, MoreThan(0));
    field("facilityUpgradeFocusOffset", facilityUpgradeFocusOffset);
    field("facilityUpgradeCameraDuration", facilityUpgradeCameraDuration, AMoment);
    field("goldCountUpAnimation", goldCountUpAnimation);
    field("goldCountUpDelay", goldCountUpDelay, AMoment);
    field("trainingDummyRepairAlertDelay", trainingDummyRepairAlertDelay, AWhile);
    field("guideQuestAutoClaimReward", guideQuestAutoClaimReward);
    field("townCameraViewPreset", townCameraViewPreset);
    field("mineCameraViewPreset", mineCameraViewPreset);
    field("townLightRotation", townLightRotation);
    field("mineLightRotation", mineLightRotation);
}
