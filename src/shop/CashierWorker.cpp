/*
 * Puts a worker behind the counter and matches his animation to the checkout. The link lasts for
 * one customer, and Interaction has to make it anew for the next.
 */
#include "shop/CashierWorker.h"

#include "engine/graphics/Animator.h"
#include "shop/CashCounter.h"

static const Registered<CashierWorker> registeredCashierWorker;

void CashierWorker::ApplyUpgradeState() { animator->stateSpeeds["Receipt"] = SpeedUp(); }

void CashierWorker::Interaction(CashCounter& cashCounter) {
    if (!cashCounter.TrySetup(*this)) return;
    SetPosition(cashCounter.CashierPosition());
    Object().SetRotation(cashCounter.CashierRotation());
    // If a checkout was waiting, TrySetup has already called Checkout, and Idle would cut off its
    // animation.
    if (!cashCounter.IsCheckoutInProgress()) PlayAnimation("Idle");
}

void CashierWorker::CheckoutFinished(CashCounter& cashCounter) {
    cashCounter.Unlink(*this);
    PlayAnimation("Idle");
}
