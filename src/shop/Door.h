#pragma once
#include "services/EffectParam.h"
#include "shop/FurnitureBase.h"

// Closes a way until it is opened: into a mine, or from room to room. It has no place of its own; the room or cave that
// it belongs to opens it.
class Door final : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void ApplyState(int state) override;  // 1: open, and gone; 0: closed

private:
    Task<> OpenLinked();
    void SetLinkedObjectsActive(bool active);

    std::vector<Ref<SceneObject>> linkedObjects;  // open and close with it
    EffectData openEffect;
};
