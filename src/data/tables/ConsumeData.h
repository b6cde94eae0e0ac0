#pragma once
#include "data/tables/TradedItem.h"

// A price.
struct ConsumeData : TradedItem {};
