#pragma once
#include <map>
#include <string>

// How many objects there should be of each pooled key, in use or waiting.
using PoolTargets = std::map<std::string, int>;

// Knows what the player will see first.
class IPoolWarmupPredictor {
public:
    virtual ~IPoolWarmupPredictor() = default;
    virtual PoolTargets CollectFocusWarmupRequirements() = 0;
};
