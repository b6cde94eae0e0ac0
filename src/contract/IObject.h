#pragma once
#include "engine/Vector3.h"

class SceneObject;

// Something that changes hands: ore, a mineral, a weapon. Whoever has it owns it, until he gives it on or releases it.
class IObject {
public:
    virtual SceneObject& Transform() const = 0;

    // Nobody needs it any more.
    virtual void Release() = 0;

    // How what one sees of it lies in a hand; the rotation is in degrees. Ore lies the same everywhere.
    virtual void Correction(Vector3 recoverPos, Vector3 recoverRot) = 0;

protected:
    ~IObject() = default;
};

// What a taker wants. The kinds are in goods/ObjectProperties.h.
class IObjectProperty {
public:
    virtual bool IsSatisfied(const IObject& object) const = 0;

protected:
    ~IObjectProperty() = default;
};
