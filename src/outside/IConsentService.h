#pragma once
#include "engine/Task.h"
#include "outside/OutsideSettings.h"

// Knows whether players must be asked before ads and reports may use what belongs to them. Each answer is an error in
// words, or empty. Whoever asks sets the limit: a service may stay silent for ever.
class IConsentService {
public:
    virtual Task<std::string> RefreshInformation() = 0;
    virtual ConsentStatus Status() const = 0;  // Unknown before the first answer
    virtual Task<std::string> LoadForm() = 0;
    virtual Task<std::string> ShowForm() = 0;  // until the player has answered
    virtual bool IsRefused() const = 0;        // he was asked, in this run or before, and doesn't want it

    // Asks him on the screen; true if he allows it. Without it the form can't be shown.
    std::function<Task<bool>()> ask;

protected:
    ~IConsentService() = default;
};
