#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(GuideQuestMineAccessType, Enter = 0, Exit = 1);
