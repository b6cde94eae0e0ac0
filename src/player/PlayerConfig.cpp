/*
 * Ties the repair time to its authored name.
 */
#include "player/PlayerConfig.h"

static const Registered<PlayerConfig> registeredPlayerConfig;

void PlayerConfig::Authored(Fields& field) { field("repairTime", repairTime, AMoment); }
