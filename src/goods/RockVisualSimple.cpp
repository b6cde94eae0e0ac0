/*
 * Shows a rock by hiding the parts of the model that don't belong to its phase. Nothing moves over
 * time, so destruction is complete within the call: the last look is set and OnBreakComplete is
 * raised before OnDestroyed returns.
 */
#include "engine/graphics/Visual.h"
#include "goods/RockVisual.h"

// A whole rock in one piece for each phase: what all rocks are until the miner has hit them.
class RockVisualSimple final : public RockVisual {
public:
    void ApplyState(RockPhase phase, float hpRatio) override;
    void OnDamageStage(RockPhase phase) override;
    void OnDestroyed(const SceneObject&) override { OnDestroyedImmediately(); }
    void OnDestroyedImmediately() override;
};

static const Registered<RockVisualSimple> registeredRockVisualSimple;

// Setting the Destroy phase this way hides the rock without raising OnBreakComplete.
void RockVisualSimple::ApplyState(RockPhase phase, float hpRatio) {
    OnHpChanged(hpRatio);
    OnDamageStage(phase);
}

void RockVisualSimple::OnDamageStage(RockPhase phase) {
    // Indexed by the value of the phase, so the order has to match RockPhase: Damage1 is 1 and
    // leaves "damage1" visible. The last entry hides all three.
    static const std::array<LookOptions, 4> looks = {LookOptions{.hidden = {"damage1", "damage2"}},
                                                     {.hidden = {"intact", "damage2"}},
                                                     {.hidden = {"intact", "damage1"}},
                                                     {.hidden = {"intact", "damage1", "damage2"}}};
    Shown().Show(Shown().Model(), looks[static_cast<int>(phase)]);
}

void RockVisualSimple::OnDestroyedImmediately() {
    // The rock is hidden first, so listeners to the event find nothing of it left.
    OnDamageStage(RockPhase::Destroy);
    OnBreakComplete.Raise();
}
