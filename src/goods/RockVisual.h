#pragma once
#include "engine/Event.h"
#include "engine/Fields.h"
#include "goods/RockStatus.h"

class SceneObject;
class Visual;
struct RockConfig;

// How a rock looks. It leans away from each blow, is squeezed and flashes; what else it does is up to its kind. It
// comes from a pool, and its rock tells it everything.
class RockVisual : public Component {
public:
    void OnCreate() override;

    virtual void ApplyState(RockPhase phase, float hpRatio) = 0;  // at once
    virtual void Tick(float /*deltaTime*/) {}
    virtual void OnHpChanged(float hpRatio) { ratio = hpRatio; }
    void OnHit(const SceneObject& attacker);
    virtual void OnDamageStage(RockPhase phase) = 0;
    virtual void OnDestroyed(const SceneObject& attacker) = 0;
    virtual void OnDestroyedImmediately() = 0;
    void CleanUp();

    Event<> OnBreakComplete;  // nothing of it is left

    // Where dynamite is stuck to it, in the world.
    Vector3 IgnitePosition();

protected:
    Visual& Shown() const { return *visual; }
    const RockConfig& Config() const { return *config; }

private:
    Visual* visual = nullptr;
    const RockConfig* config = nullptr;
    float ratio = 1;
    Running reaction;
};

// The keys of the two looks that a rock can have: "Rock/Copper01" is Rock/Copper01_Simple.prefab and
// Rock/Copper01_Detail.prefab. Empty if the rock has none.
std::string GetSimpleRockKey(const std::string& baseKey);
std::string GetDetailRockKey(const std::string& baseKey);
