/*
 * Takes in the parts that a big buyer's body must have, and switches him and his donkey together
 * between walking and standing.
 */
#include "shop/SpecialCustomerVisual.h"

#include "engine/graphics/Animator.h"

static const Registered<SpecialCustomerVisual> registeredSpecialCustomerVisual;

void SpecialCustomerVisual::Authored(Fields& field) {
    field("animator", animator, Required);
    field("donkeyAnimator", donkeyAnimator, Required);
    field("stackRootForProduct", stackRootForProduct, Required);
    field("stackRootForOre", stackRootForOre, Required);
}

void SpecialCustomerVisual::ShowWalking(bool isWalking) const {
    // Man and donkey have clips of different names, so a new gait needs both calls.
    animator->Keep(isWalking ? "Move" : "Idle", 0.1f);
    donkeyAnimator->Keep(isWalking ? "Donkey_Walk" : "Donkey_Idle", 0.1f);
}
