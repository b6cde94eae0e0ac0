#pragma once

enum class MineToolType;
enum class RockDestructionCause;
class SceneObject;

enum class MineAttackerType { Player = 0, Explosion = 1, MineCart = 2, Cheat = 3 };

// Who or what hits a rock. An unknown cause is worked out from the rest.
struct MineAttacker {
    MineAttacker(MineAttackerType type, const SceneObject& transform, MineToolType toolType,
                 RockDestructionCause cause);

    bool IsPlayer() const { return type == MineAttackerType::Player; }

    MineAttackerType type;
    const SceneObject& transform;
    MineToolType toolType;
    RockDestructionCause cause;
};
