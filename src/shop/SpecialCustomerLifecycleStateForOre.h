#pragma once

// Where the big buyer of ore is on his visit. Saves hold it.
enum class SpecialCustomerLifecycleStateForOre { None = 0, Idle = 1, Approaching = 2, Serving = 3, Leaving = 4 };
