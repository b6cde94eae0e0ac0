#pragma once
#include "engine/Scene.h"
#include "outside/IConsentService.h"

// Asks the player, if he must be asked, whether ads and reports may use what belongs to him; and tells his answer to
// all who sell ads. Runs once, before any of them.
class ConsentHelper final : public Component {
public:
    // False: the service was late, or failed. `prepare` shows what the player has to know before the question.
    Task<bool> RunConsentProc(std::function<Task<>()> prepare);

    bool CanRequestAds() const;
    bool HasConsented() const;  // or need not; nobody has if the service doesn't answer

private:
    Task<bool> Ask(std::function<Task<>()> prepare);
    void TellNetworks();
};
