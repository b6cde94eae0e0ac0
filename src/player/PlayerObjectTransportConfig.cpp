#include "player/PlayerObjectTransportConfig.h"

static const Registered<PlayerObjectTransportConfig> registeredPlayerObjectTransportConfig;

void PlayerObjectTransportConfig::Authored(Fields& field) {
    field("giveSound", giveSound);
    field("takeSound", takeSound);
    field("takeHaptic", takeHaptic);
    field("giveMoveDuration", giveMoveDuration);
    field("oreStandTakeMoveStartDuration", oreStand.takeMoveStartDuration);
    field("oreStandTakeMoveEndDuration", oreStand.takeMoveEndDuration);
    field("oreStandTakeJumpPower", oreStand.takeJumpPower);
    field("oreStandTakeSpinYMin", oreStand.takeSpinYMin);
    field("oreStandTakeSpinYMax", oreStand.takeSpinYMax);
    field("outputStandTakeMoveStartDuration", outputStand.takeMoveStartDuration);
    field("outputStandTakeMoveEndDuration", outputStand.takeMoveEndDuration);
    field("outputStandTakeJumpPower", outputStand.takeJumpPower);
    field("outputStandTakeSpinYMin", outputStand.takeSpinYMin);
    field("outputStandTakeSpinYMax", outputStand.takeSpinYMax);
}
