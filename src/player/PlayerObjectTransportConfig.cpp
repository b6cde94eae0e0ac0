/*
 * Ties the authored names for taking and giving goods in town to the config's members, with a
 * limit on the durations.
 */
#include "player/PlayerObjectTransportConfig.h"

static const Registered<PlayerObjectTransportConfig> registeredPlayerObjectTransportConfig;

void PlayerObjectTransportConfig::Authored(Fields& field) {
    field("giveSound", giveSound);
    field("takeSound", takeSound);
    field("takeHaptic", takeHaptic);
    field("giveMoveDuration", giveMoveDuration, AMoment);
    // TakeFlight has no Authored of its own. Its members are bound here once for each kind of
    // stand, under a prefixed name, so a new member needs two lines.
    field("oreStandTakeMoveStartDuration", oreStand.takeMoveStartDuration, AMoment);
    field("oreStandTakeMoveEndDuration", oreStand.takeMoveEndDuration, AMoment);
    field("oreStandTakeJumpPower", oreStand.takeJumpPower);
    field("oreStandTakeSpinYMin", oreStand.takeSpinYMin);
    field("oreStandTakeSpinYMax", oreStand.takeSpinYMax);
    field("outputStandTakeMoveStartDuration", outputStand.takeMoveStartDuration, AMoment);
    field("outputStandTakeMoveEndDuration", outputStand.takeMoveEndDuration, AMoment);
    field("outputStandTakeJumpPower", outputStand.takeJumpPower);
    field("outputStandTakeSpinYMin", outputStand.takeSpinYMin);
    field("outputStandTakeSpinYMax", outputStand.takeSpinYMax);
}
