#pragma once
#include "engine/Vector3.h"

class IProductSmith;

// Whoever can stand at an anvil and make weapons: the miner, or a hired smith.
class IProductMaker {
public:
    // In every physics step in which he stands at the anvil. He decides whether to call its TrySetup.
    virtual void Interaction_Smith(IProductSmith& smith) = 0;

    // Places him; the rotation is in degrees.
    virtual void SetPos(Vector3 position, Vector3 rotation) = 0;

    // How much sooner he is done: 0 is not at all, 1 is at once.
    virtual float CraftTimeRate() const = 0;

protected:
    ~IProductMaker() = default;
};

// What one sees of him while he waits for ore at the anvil, and while he hammers.
class ICraftMakerPresentation {
public:
    virtual void EnterCraftReadyAnimation() = 0;
    virtual void EnterCraftMakingAnimation() = 0;

protected:
    ~ICraftMakerPresentation() = default;
};
