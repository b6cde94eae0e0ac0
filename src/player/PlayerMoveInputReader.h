#pragma once
#include <algorithm>
#include <functional>

#include "engine/Vector2.h"
#include "engine/graphics/Camera.h"

// Where the thumb sends the miner.
struct PlayerMoveInputState {
    PlayerMoveInputState(Vector2 input, Vector3 moveDirection) : Input(input), MoveDirection(moveDirection) {}

    Vector2 Input;          // as the stick says it
    Vector3 MoveDirection;  // in the world, level, as long as the stick is far out
    bool IsMoving() const { return Dot(MoveDirection, MoveDirection) > 0.01f; }
    float InputMagnitude01() const { return std::min(Input.Length(), 1.0f); }
};

// Turns the stick's direction into one in the world: pushed up, the miner goes away from the camera.
class PlayerMoveInputReader {
public:
    PlayerMoveInputReader(std::function<Vector2()> stick, const Camera& camera)
        : stick(std::move(stick)), camera(camera) {}

    PlayerMoveInputState GetState() const {
        const Vector2 input = stick();
        return {input, GetCameraRelativeMovement(input)};
    }

    Vector3 GetCameraRelativeMovement(Vector2 input) const {
        if (input == Vector2{}) return {};
        return Level(camera.placement.forward) * input.y + Level(camera.placement.right) * input.x;
    }

private:
    static Vector3 Level(Vector3 axis) { return Normalized({axis.x, 0, axis.z}); }

    std::function<Vector2()> stick;
    const Camera& camera;
};
