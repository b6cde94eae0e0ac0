#pragma once
#include <array>
#include <vector>

#include "engine/Placement.h"
#include "engine/Ref.h"

class IObject;
class PlayerCarryInventory;
struct PlayerCarryConfig;

// Lets the pile on the miner's arms lean when he walks, and swing to rest when he stops. The higher a thing lies, the
// more, the later and the slower. Nothing that is still flying takes part.
class PlayerStackSway {
public:
    PlayerStackSway(const PlayerCarryConfig& config, const PlayerCarryInventory& inventory, SceneObject& carryAnchor);

    // Once a frame. `moveMagnitude` is how fast he walks, from 0 to 1.
    void UpdateStackItemsSway(float deltaTime, bool isMoving, float moveMagnitude);

    void StopStackItemSwayImmediate();  // everything is at rest at once

    void Settle(IObject& item);  // it lies where it belongs: from now on it leans with the others, from this place
    void Forget(IObject& item);  // it is about to go

private:
    struct Lean {
        float angle = 0;  // degrees
        float shift = 0;  // m
    };
    // One lean after another: the latest that has begun goes on from where things are.
    struct Step {
        float start = 0;     // s
        float duration = 0;  // s; 0: there is no such step
        Lean lean;
    };
    struct Leaning {
        void Begin(const std::array<Step, 3>& newSteps);
        void Advance(float deltaTime, float (*ease)(float));
        bool IsOver() const { return next == steps.size() && passed >= end; }

        std::array<Step, 3> steps{};
        std::size_t next = 3;
        float passed = 0;  // s, since the first began to wait
        float begin = 0;
        float end = 0;
        Lean from;
        Lean to;
        Lean now;
    };
    struct Item {
        IObject* object;
        Vector3 restPosition;
        Vector3 restRotation;
        Leaning leaning;
    };

    float InertiaOf(int level) const;
    std::array<Step, 3> LeanBack(float moveMagnitude, int level) const;
    std::array<Step, 3> SwingToRest(int level) const;
    float ShiftAt(float angle, float inertia) const;
    void Show(const Item& item) const;
    void ShowAnchor() const;
    Vector3 Leant(Vector3 rotation, float angle) const;

    const PlayerCarryConfig& config;
    const PlayerCarryInventory& inventory;
    SceneObject& carryAnchor;
    Vector3 anchorRestRotation;
    Vector3 swayAxis;
    Vector3 bendAxis;

    std::vector<Item> items;  // that lie on the pile
    Leaning anchor;
    bool isSwaying = false;  // since it last was at rest
    bool isRecovering = false;
    float untilNextLean = 0;  // s
};
