#pragma once
#include "contract/MineAttacker.h"

// What breaks when it is hit: rocks, bomb barrels.
class IMineTarget {
public:
    virtual SceneObject& Transform() const = 0;
    virtual bool CanBeMined() const = 0;  // whether a hit has any effect now
    virtual void TakeDamage(int damage, const MineAttacker& attacker) = 0;

protected:
    ~IMineTarget() = default;
};

// What dynamite can be stuck to.
class IDynamiteTarget {
public:
    virtual SceneObject& GetIgnitePosition() const = 0;

protected:
    ~IDynamiteTarget() = default;
};
