#pragma once
#include "goods/RockVisual.h"

// A whole rock in one piece for each phase: what all rocks are until the miner has hit them.
class RockVisualSimple final : public RockVisual {
public:
    void ApplyState(RockPhase phase, float hpRatio) override;
    void OnDamageStage(RockPhase phase) override;
    void OnDestroyed(const SceneObject&) override { OnDestroyedImmediately(); }
    void OnDestroyedImmediately() override;
};
