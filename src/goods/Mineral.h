#pragma once
#include "engine/Event.h"
#include "goods/RockLoot.h"

// A star ore. The miner does not carry it: it flies to him and counts at once.
class Mineral final : public RockLoot {
public:
    // From the pool into the world, like an ore.
    void Initialize(InGameOrder& inGameOrder, std::int64_t id);

    // Out of the world. The caller gives it back to the pool.
    void Release() override;

    Event<Mineral&> OnDroppedEnter;  // it has come to lie
    Event<Mineral&> OnDroppedExit;   // somebody takes it from where it lay

private:
    void RaiseDroppedEnter() override { OnDroppedEnter.Raise(*this); }
    void RaiseDroppedExit() override { OnDroppedExit.Raise(*this); }
    std::string MissingStateText() const override { return "Unregistered state: Mineral"; }
};
