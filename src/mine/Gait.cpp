#include "mine/Gait.h"

#include <cmath>
#include <utility>

#include "contract/IPlayerActor.h"
#include "engine/SceneObject.h"

static constexpr float towards = 70;  // degrees

void Gait::Begin(const SceneObject& door, const SceneObject& visitor, double now) {
    lastPlace = door.World().OwnPoint(visitor.WorldPosition());
    lastMove = now;
    cameForDoor = LooksIn(door, visitor, towards);
}

bool Gait::HasStopped(const SceneObject& door, const SceneObject& visitor, double now) {
    constexpr float moment = 0.4f;   // s in which a thumb is put down anew; by then he digs, if he has come for a rock
    constexpr float least = 0.002f;  // m; less is no step
    const Vector3 place = door.World().OwnPoint(visitor.WorldPosition());
    const Vector3 step = place - std::exchange(lastPlace, place);
    const auto* miner = visitor.FindInParents<IPlayerActor>();
    if (std::hypot(step.x, step.z) >= least) {
        lastMove = now;
        cameForDoor = LooksIn(door, visitor, towards);
    } else if (miner && miner->IsDigging() && !miner->HasFullBackpack() && !cameForDoor) {
        lastMove = INFINITY;  // afterwards he may rest there
    }
    return now - lastMove >= moment;
}

bool Gait::LooksIn(const SceneObject& door, const SceneObject& visitor, float within) {
    return AngleBetween(visitor.World().forward, door.World().forward * -1) < within;
}
