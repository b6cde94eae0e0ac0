#pragma once

class IObject;
class IObjectProperty;
class IObjectTransporter;

// Anything that keeps goods: a stand, the ore cart, a trash can.
class IObjectHolder {
public:
    // True: it has accepted the object and owns it from now on. Without a giver, no reservation counts.
    virtual bool TryTake(IObject& object, IObjectTransporter* giver) = 0;

    // An object that it no longer owns, or nullptr.
    virtual IObject* Give(const IObjectProperty& wanted, IObjectTransporter* taker) = 0;

protected:
    ~IObjectHolder() = default;
};

// Whoever carries goods from holder to holder. A holder that he touches tells him, and he decides what to do there.
class IObjectTransporter {
public:
    virtual void InteractionEnter(IObjectHolder& holder) = 0;  // once, when he comes
    virtual void Interaction(IObjectHolder& holder) = 0;       // in every physics step in which he stays

protected:
    ~IObjectTransporter() = default;
};
