#include "player/PlayerConfig.h"

static const Registered<PlayerConfig> registered;

void PlayerConfig::Authored(Fields& field) { field("repairTime", repairTime); }
