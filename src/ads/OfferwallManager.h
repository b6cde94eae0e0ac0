#pragma once
#include "engine/Scene.h"

struct OfferwallBalance {
    std::string currencyName;
    int balance = 0;
};

// Whoever has a page of offers that pay the player in a currency of their own. Nothing instead of a balance is an
// error.
class IOfferwallAdapter {
public:
    virtual ~IOfferwallAdapter() = default;
    virtual Task<bool> Initialize() = 0;
    virtual Task<> ShowOfferwall(std::string placementName) = 0;  // until it is closed
    virtual Task<std::optional<OfferwallBalance>> GetCurrencyBalance() = 0;
    virtual Task<std::optional<OfferwallBalance>> SpendCurrency(int amount) = 0;  // what is left
};

// The way to that page. Nobody has one for us yet: it closes at once, and never owes anything.
class OfferwallManager final : public Component {
public:
    OfferwallManager();

    Task<bool> Initialize();
    bool IsInitialized() const { return isInitialized; }

    // False: it is not there.
    Task<bool> ShowOfferwall(std::string placementName);

    // Takes all that the player has earned there; whoever asks gives it to him here. Nothing if that failed.
    Task<std::optional<OfferwallBalance>> GetCurrencyBalance();

private:
    bool IsThere() const;

    std::unique_ptr<IOfferwallAdapter> adapter;
    bool isInitialized = false;
};
