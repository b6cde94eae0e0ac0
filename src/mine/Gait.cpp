#include "mine/Gait.h"

#include <cmath>
#include <utility>

#include "contract/IPlayerActor.h"
#include "engine/SceneObject.h"

void Gait::Begin(const SceneObject& door, const SceneObject& visitor, double now) {
    lastPlace = door.World().OwnPoint(visitor.WorldPosition());
    lastMove = now;
}

bool Gait::IsPassing(const SceneObject& door, const SceneObject& visitor, double now) {
    constexpr float moment = 0.25f;  // s that he may stand still on his way; by then he digs, if he has come for a rock
    constexpr float slant = 0.35f;   // how much nearer he may come with each metre
    constexpr float least = 0.002f;  // m; less is no step
    const Vector3 place = door.World().OwnPoint(visitor.WorldPosition());
    const Vector3 step = place - std::exchange(lastPlace, place);
    const bool hasMoved = std::hypot(step.x, step.z) >= least;
    const auto* miner = visitor.FindInParents<IPlayerActor>();
    if (hasMoved) {
        lastMove = now;
    } else if (miner && miner->IsDigging() && !miner->HasFullBackpack()) {
        lastMove = INFINITY;  // afterwards he may rest there
    }
    return hasMoved ? -step.z < std::fabs(step.x) * slant : now - lastMove < moment;
}

bool Gait::LooksIn(const SceneObject& door, const SceneObject& visitor, float within) {
    return AngleBetween(visitor.World().forward, door.World().forward * -1) < within;
}
