/*
 * Hands each touch to the IObjectTransporter on the other object, if it has one, which decides
 * what to do here.
 */
#include "shop/HoldingFurniture.h"

#include "engine/physics/Collider.h"

void HoldingFurniture::OnTouchEnter(Collider& other) {
    if (auto* transporter = other.Object().Find<IObjectTransporter>()) transporter->InteractionEnter(*this);
}

void HoldingFurniture::OnTouchStay(Collider& other) {
    if (auto* transporter = other.Object().Find<IObjectTransporter>()) transporter->Interaction(*this);
}
