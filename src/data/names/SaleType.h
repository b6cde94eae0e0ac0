#pragma once
#include "engine/EnumNames.h"

// What a customer pays for: a weapon, or the training with it.
NAMED_ENUM(SaleType, CashCounter = 0, TrainingCenter = 1);
