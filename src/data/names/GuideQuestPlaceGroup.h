#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(GuideQuestPlaceGroup, None = 0, TrainingDummies = 1);
