#pragma once
#include "engine/Fields.h"
#include "engine/SceneObject.h"

class InGameOrder;

// A pad in the world that the miner walks onto. The world ticks it while its object is active.
class BeaconBase : public Component {
public:
    virtual void Initialize(InGameOrder& inGameOrder) { order = &inGameOrder; }
    virtual void Tick(float /*deltaTime*/) {}
    virtual void CleanUp() { order = nullptr; }
    virtual void ApplyState(int state) = 0;

protected:
    InGameOrder* order = nullptr;  // between Initialize and CleanUp
};
