#pragma once
#include <string>
#include <vector>

#include "engine/Format.h"

class Dynamite;
class IObjectHolder;
class Product;
class SceneObject;

// The miner whom the player steers, as everything in the world sees him that has to tell him from workers and
// customers. What he does for each of them is in the other roles: IObjectTransporter, IProductMaker, ICashier,
// IRepairer, IBeaconInteractor, IMineInteractor. All of them are found on the object that has his collider.
class IPlayerActor {
public:
    virtual SceneObject& Transform() const = 0;

    virtual int CountCarried() const = 0;
    bool HasCarriedObject() const { return CountCarried() > 0; }
    virtual const Product* CarriedProduct() const = 0;  // one of those that he has
    bool HasCarriedProduct() const { return CarriedProduct(); }
    virtual bool HasSomethingFor(const IObjectHolder& holder) const = 0;  // who has room for it
    virtual bool IsMineMode() const = 0;
    virtual bool IsDigging() const = 0;
    virtual bool HasFullBackpack() const = 0;
    virtual bool HasHalfBackpack() const = 0;  // at least
    virtual bool CanInteract() const = 0;      // he is awake and stands still with nothing to do
    virtual bool IsWaiting() const = 0;        // and has stopped there, not only to pull anew, nor to dig, trade or pay

    virtual void PickUpInteraction(Dynamite& dynamite) = 0;  // it is within reach

    // The bubble over his head that says why something does not work; by default, because his hands are full.
    virtual void SetBlockBubble(bool show) = 0;
    virtual void SetBlockBubble(bool show, const std::string& textKey, const std::vector<TextValue>& args) = 0;

protected:
    ~IPlayerActor() = default;
};
