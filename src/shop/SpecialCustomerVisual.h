#pragma once
#include "engine/Fields.h"

class Animator;

// What one sees of a big buyer: himself, and the donkey beside him that carries what he gets.
class SpecialCustomerVisual final : public Component {
public:
    void Authored(Fields& field) override;

    SceneObject& StackRoot(bool isForOre) const { return isForOre ? *stackRootForOre : *stackRootForProduct; }
    void ShowWalking(bool isWalking) const;

private:
    Ref<Animator> animator;
    Ref<Animator> donkeyAnimator;
    Ref<SceneObject> stackRootForProduct;
    Ref<SceneObject> stackRootForOre;
};
