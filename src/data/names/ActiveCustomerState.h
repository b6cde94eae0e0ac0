#pragma once
#include "engine/EnumNames.h"

// How far a saved customer has come.
NAMED_ENUM(ActiveCustomerState, None = 0, BeforeCheckoutWaiting = 1, CheckoutInProgress = 2, TrainingWaiting = 3);
