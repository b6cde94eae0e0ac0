#pragma once
#include <cstdint>

#include "contract/IObject.h"
#include "engine/Event.h"
#include "engine/Fields.h"

class Body;
class Collider;
class InGameOrder;
struct OrePhysicsConfig;

// What comes out of rocks: ore and minerals. It jumps out, falls, and lies there for the miner, turning and bobbing
// while he is near. Whoever takes it makes it idle, and from then on it is where he puts it.
//
// The world ticks all loot that is about.
class RockLoot : public Component, public IObject {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Drop(Vector3 spawnPosition, Vector3 impulse);  // it falls, and can be picked up after a moment
    void Restore(Vector3 worldPosition);                // it lies there at once
    Vector3 RestingPlaceNear(Vector3 ground) const;
    void ToIdle();
    void ToDropped();
    void Tick(float deltaTime);

    SceneObject& Transform() const override { return Object(); }
    void Correction(Vector3, Vector3) override {}
    std::int64_t UID() const { return uid; }
    bool CanPickUp() const { return state == State::Dropped; }
    bool IsMiningDrop() const { return isMiningDrop; }  // it fell out of a rock, and nobody has kicked it since

    // Whether the miner's hands and feet can find it, as long as it lies there.
    void SetMineInteractionEnabled(bool enable);

    // Others lie over it: nobody sees or finds it until they are gone.
    void SetBuried(bool isBuriedNow);

    Event<RockLoot&> OnDroppedEnter;  // it has come to lie, first or again
    Event<RockLoot&> OnDroppedExit;   // somebody takes it from where it lay

protected:
    enum class State { None, Idle, Falling, Dropped, Kicked };

    // `shown` turns and bobs; it stands on this object. Without it, the loot can't do anything.
    void Prepare(InGameOrder& inGameOrder, std::int64_t id, SceneObject* shown);
    void Retire();

    void FlyOff(State newState, Vector3 impulse, Vector3 torque);
    virtual std::string MissingStateText() const = 0;

    const OrePhysicsConfig& Config() const { return *physicsConfig; }
    InGameOrder* order = nullptr;  // while it is about
    State state = State::None;

private:
    void RequireLook(const char* wantedState) const;
    void Settle(State newState);
    void Bob(float deltaTime);
    void ApplyReach();

    std::string physicsKey;
    const OrePhysicsConfig* physicsConfig = nullptr;
    Body* body = nullptr;
    Collider* pickUpTrigger = nullptr;
    SceneObject* look = nullptr;
    bool liesStill = false;  // to spare a weak device
    bool isMiningDrop = false;
    bool isInReach = false;
    bool isBuried = false;
    std::int64_t uid = 0;
    Vector3 restingPlace;  // in the world; asked for in each frame, so it is kept at hand
    float stateTime = 0;   // s; while it lies there, only those in which the miner was near
};
