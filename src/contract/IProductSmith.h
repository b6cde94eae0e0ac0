#pragma once
#include "engine/Vector3.h"

class IProductMaker;

// An anvil, as whoever works at it sees it. It takes one maker at a time.
class IProductSmith {
public:
    virtual Vector3 MakerPosition() const = 0;  // in the world
    virtual Vector3 MakerRotation() const = 0;  // degrees
    virtual bool TrySetup(IProductMaker& maker) = 0;
    virtual void Unlink(IProductMaker& maker) = 0;

protected:
    ~IProductSmith() = default;
};
