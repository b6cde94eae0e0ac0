#pragma once
#include "data/names/UIType.h"
#include "engine/Component.h"

// What a screen shows, and whom it tells what the player does. Made by the game for each opening.
class UIModelBase {
public:
    virtual ~UIModelBase() = default;
    virtual UIType Type() const = 0;
};

// What the game tells the model of an open screen. Each such model has an interface of its own that derives from this.
class IUIUpStream {
public:
    virtual ~IUIUpStream() = default;
};

// The mind of a screen, on its topmost object. It lives on while the screen is closed.
class UIPresenterBase : public Component {
public:
    virtual UIType Type() const = 0;

    // Shows the model; also while the screen is open with another one.
    virtual void Open(std::shared_ptr<UIModelBase> model) = 0;

    // Drops the model, and hides the screen now or after it has slid away.
    virtual void Close() = 0;

    virtual void Tick(float /*deltaTime*/) {}
};
