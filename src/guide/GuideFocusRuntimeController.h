#pragma once
#include "engine/Ref.h"

// Leads the miner to one thing in the world: an arrow hops above it, and another one lies at his feet and points there.
// At first he sees them wherever he is, later only when he is near.
class GuideFocusRuntimeController final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnLateFrame(float seconds) override;  // everything has moved

    void SetActor(SceneObject& miner) { actor = miner; }

    void Focus(SceneObject& newTarget, float newOffsetY);
    void ClearTarget();
    SceneObject* Target() const { return target.Get(); }

private:
    void ShowNavigationArrow(float seconds);
    void ShowPathArrow();

    float maxFocusTime = 7;           // s in which the arrows are there at any distance
    float distanceToFocusTarget = 7;  // m; later they are there only within it
    Vector3 navigationArrowOffset{0, 3, 0};
    float pathHeightOffset = 0.05f;
    float pathArrowInterval = 1.25f;        // m from the miner
    float pathArrivalHideDistance = 2.75f;  // m

    Ref<SceneObject> navigationArrow;
    Ref<SceneObject> pathArrow;
    Ref<SceneObject> actor;
    Ref<SceneObject> target;
    float offsetY = 0;
    float focusTimer = 0;
    Vector3 followVelocity;
};
