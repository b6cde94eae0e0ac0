#pragma once
#include "data/tables/TradedItem.h"

// A reward.
struct ReceiveData : TradedItem {};
