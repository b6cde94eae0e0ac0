#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(GuideQuestStepState, InProgress = 0, Reachable = 1, Claimed = 2);
