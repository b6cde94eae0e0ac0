#pragma once
#include <optional>

#include "engine/Fields.h"
#include "engine/SceneObject.h"

enum class PlaceType;
class InGameOrder;

// A facility of the town or of a mine: a stand, the ore cart, the training center. It stands for a place, whose saved
// state decides whether and how it is there. When that changes during play, it drops in or shakes itself away; when a
// saved game is loaded, it is just there.
//
// The world ticks it, and only while its object is active.
class FurnitureBase : public Component {
public:
    void Authored(Fields& field) override;

    virtual void Initialize(InGameOrder& inGameOrder, PlaceType place);
    virtual void Tick(float /*deltaTime*/) {}
    virtual void CleanUp();  // the phase ends
    virtual void ApplyState(int state) = 0;

    PlaceType Place() const { return placeType; }
    bool InSequence() const { return inSequence; }  // it was switched on and has not dropped in; when loaded, it won't

protected:
    virtual bool UseActivationVfx() const { return true; }
    virtual bool UseInActivationVfx() const { return UseActivationVfx(); }
    void SetFurnitureActive(bool active);
    void StopAnimations();

    // Between Initialize and CleanUp.
    InGameOrder& Order() const { return *order; }
    bool IsInitialized() const { return order; }
    bool IsMinerWithin(float squaredDistance) const;  // m²

private:
    Task<> Appear();
    Task<> Land();  // with weight, and everybody is glad
    Task<> Disappear();
    void PlaySmoke(float height);  // m above its place

    InGameOrder* order = nullptr;
    PlaceType placeType{};

    float spawnYOffset = 2;    // m above its place, from where it drops
    float popDuration = 0.3f;  // s
    Ease popEase = OutBack;
    float dropDuration = 0.4f;  // s
    Ease dropEase = InQuad;
    float inActiveShakeDuration = 0.5f;  // s
    float inActiveShakeStrength = 0.3f;  // m, sideways
    int inActiveShakeVibrato = 50;       // per second

    Running animation;
    bool hasAppliedState = false;
    bool inSequence = false;
    std::optional<bool> startsActive;
    bool isMoved = false;  // by an animation, away from these:
    Vector3 baseScale;
    Vector3 basePosition;  // in the world
};
