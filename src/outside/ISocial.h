#pragma once
#include "engine/Task.h"

// A social network that wants to know when the game is opened.
class ISocial {
public:
    virtual Task<std::string> Start() = 0;  // an error, or empty; may never end
    virtual bool IsStarted() const = 0;
    virtual void ActivateApp() = 0;
    virtual void SetAdvertiserTracking(bool isEnabled) = 0;

protected:
    ~ISocial() = default;
};
