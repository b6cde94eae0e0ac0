#pragma once
#include "engine/EnumNames.h"

// Since when a quest counts: since ever, or since it came into focus.
NAMED_ENUM(GuideQuestRecordScope, Cumulative = 0, Focus = 1);
