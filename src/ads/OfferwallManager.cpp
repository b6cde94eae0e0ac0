/*
 * Passes calls on to an offerwall adapter once Initialize has succeeded; before that, showing and
 * asking for the balance end at once with a warning in the log. Collecting a balance reads it
 * first and then spends all of it.
 */
#include "ads/OfferwallManager.h"

namespace {

// Its balance is 0, so GetCurrencyBalance returns before anything is spent.
struct EmptyOfferwall final : IOfferwallAdapter {
    Task<bool> Initialize() override { co_return true; }
    Task<> ShowOfferwall(std::string) override { co_return; }
    Task<std::optional<OfferwallBalance>> GetCurrencyBalance() override { co_return OfferwallBalance{"DummyCurrency"}; }
    Task<std::optional<OfferwallBalance>> SpendCurrency(int) override { co_return OfferwallBalance{"DummyCurrency"}; }
};

}  // namespace

OfferwallManager::OfferwallManager() : adapter(std::make_unique<EmptyOfferwall>()) {}

Task<bool> OfferwallManager::Initialize() {
    isInitialized = co_await adapter->Initialize();
    co_return isInitialized;
}

bool OfferwallManager::IsThere() const {
    if (!isInitialized) Object().scene.log.Warn("[OfferwallManager] Not initialized.");
    return isInitialized;
}

Task<bool> OfferwallManager::ShowOfferwall(std::string placementName) {
    if (!IsThere()) co_return false;
    co_await adapter->ShowOfferwall(std::move(placementName));
    co_return true;
}

Task<std::optional<OfferwallBalance>> OfferwallManager::GetCurrencyBalance() {
    if (!IsThere()) co_return std::nullopt;
    const auto earned = co_await adapter->GetCurrencyBalance();
    if (!earned || earned->balance <= 0) co_return earned;
    const auto left = co_await adapter->SpendCurrency(earned->balance);
    // Returns what was taken, not what is left: with 50 earned, 50 are spent and 50 reported. If
    // spending fails, nothing is reported, so the caller credits nothing that wasn't taken.
    co_return left ? earned : std::nullopt;
}
