#pragma once
#include "goods/RockLoot.h"

// A star ore. The miner does not carry it: it flies to him and counts at once.
class Mineral final : public RockLoot {
public:
    // From the pool into the world, like an ore.
    void Initialize(InGameOrder& inGameOrder, std::int64_t id);

    void Release() override;  // back to the pool

private:
    std::string MissingStateText() const override { return "Unregistered state: Mineral"; }
};
