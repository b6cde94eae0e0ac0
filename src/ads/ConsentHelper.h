#pragma once
#include "engine/Scene.h"
#include "outside/IConsentService.h"

// Asks the player, if he must be asked, whether ads and reports may use what belongs to him; and tells his answer to
// all who sell ads. Runs once, before any of them.
class ConsentHelper final : public Component {
public:
    // False: the service was late, or failed.
    Task<bool> RunConsentProc();

    bool CanRequestAds() const;
    bool HasConsented() const;  // or need not; nobody has if the service doesn't answer

private:
    Task<bool> Ask();
    void TellNetworks();
};
