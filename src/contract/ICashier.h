#pragma once

class CashCounter;

// Whoever can serve customers at the cash counter: the miner, or a hired cashier.
class ICashier {
public:
    // In every physics step in which he stands behind a counter that has no cashier. He decides whether to call its
    // TrySetup.
    virtual void Interaction(CashCounter& cashCounter) = 0;

    virtual void Checkout(CashCounter& cashCounter) = 0;  // one begins or goes on
    virtual void CheckoutFinished(CashCounter& cashCounter) = 0;
    virtual float CheckoutDuration() const = 0;  // s

protected:
    ~ICashier() = default;
};
