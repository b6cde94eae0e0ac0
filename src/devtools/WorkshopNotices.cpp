#include "devtools/Workshop.h"
#include "outside/IConsentService.h"

static Task<std::string> AskForConsent(IConsentService& consent) {
    const std::string error = co_await consent.ShowForm();
    co_return !error.empty() ? error : consent.IsRefused() ? "It was refused." : "It was allowed.";
}

void Workshop::AddNotices() {
    Does("IConsentService.Ask", [this](auto&) { return AskForConsent(Service<IConsentService>()); });
}
