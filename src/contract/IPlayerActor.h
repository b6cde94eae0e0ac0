#pragma once
#include <string>
#include <vector>

#include "engine/Format.h"

class SceneObject;

// The miner whom the player steers, as everything in the world sees him that has to tell him from workers and
// customers. What he does for each of them is in the other roles: IObjectTransporter, IProductMaker, ICashier,
// IRepairer, IBeaconInteractor, IMineInteractor. All of them are found on the object that has his collider.
class IPlayerActor {
public:
    virtual SceneObject& Transform() const = 0;

    virtual bool HasCarriedObject() const = 0;
    virtual bool HasCarriedProduct() const = 0;
    virtual bool IsMineMode() const = 0;
    virtual bool CanInteract() const = 0;  // he is awake and stands still with nothing to do

    // The bubble over his head that says why something does not work; by default, because his hands are full.
    virtual void SetBlockBubble(bool show) = 0;
    virtual void SetBlockBubble(bool show, const std::string& textKey, const std::vector<TextValue>& args) = 0;

protected:
    ~IPlayerActor() = default;
};
