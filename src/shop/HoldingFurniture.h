#pragma once
#include "contract/IObjectHolder.h"
#include "engine/physics/TouchListener.h"
#include "shop/FurnitureBase.h"

// A facility that keeps goods. Whoever carries some and comes near hears of it.
class HoldingFurniture : public FurnitureBase, public IObjectHolder, public StayListener {
public:
    void OnTouchEnter(Collider& other) override;
    void OnTouchStay(Collider& other) override;
};
