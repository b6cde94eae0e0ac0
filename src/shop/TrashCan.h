#pragma once
#include "shop/HoldingFurniture.h"

// Whatever is thrown in here is gone.
class TrashCan final : public HoldingFurniture {
public:
    void Authored(Fields& field) override;
    void ApplyState(int state) override { SetFurnitureActive(state == 1); }

    bool TryTake(IObject& object, IObjectTransporter*) override { return TryTake(object, 0.0f); }
    bool TryTake(IObject& object, float delay);  // s, until it flies
    IObject* Give(const IObjectProperty&, IObjectTransporter*) override { return nullptr; }

private:
    Ref<SceneObject> destination;  // inside
    float moveDuration = 0.4f;     // s
    float jumpPower = 1;           // m
    Vector3 spinDegrees;
};
