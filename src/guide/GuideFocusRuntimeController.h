#pragma once
#include "engine/Fields.h"
#include "engine/Tasks.h"
#include "guide/GuideFocusRequest.h"

// Leads the player to what has a marker. In the world, an arrow hops above it, and another one lies at the miner's feet
// and points there; at first he sees them wherever he is, later only when he is near. On a screen, a finger taps it.
// There is one of each at a time.
class GuideFocusRuntimeController final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnLateFrame(float seconds) override;  // everything has moved

    void SetActor(SceneObject& miner) { actor = miner; }

    void Focus(GuideFocusRequest request);
    void ClearTarget();  // in the world
    SceneObject* Target() const { return target.Get(); }

    void Point(GuideFocusRequest request);  // at a widget; arrows in the world stay
    void ClearPointer() { pointer.Stop(); }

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
    GuideFocusRequest focus;  // that led there
    float focusTimer = 0;
    Vector3 followVelocity;
    Running pointer;
};
