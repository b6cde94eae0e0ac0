/*
 * Works out why a rock was destroyed when the caller passes Unknown, from the attacker's type and,
 * for a player, the tool.
 */
#include "contract/MineAttacker.h"

#include "data/names/MineToolType.h"
#include "data/names/RockDestructionCause.h"

// The tool counts only for a player: a MineCart with Hammer still gives MineCart. Explosion always
// ends as Unknown here.
static RockDestructionCause ResolveRockDestructionCause(MineAttackerType type, MineToolType toolType) {
    if (type == MineAttackerType::MineCart) return RockDestructionCause::MineCart;
    if (type == MineAttackerType::Cheat) return RockDestructionCause::Cheat;
    if (type != MineAttackerType::Player) return RockDestructionCause::Unknown;
    switch (toolType) {
        case MineToolType::Pickaxe: return RockDestructionCause::MineToolPickaxe;
        case MineToolType::Hammer: return RockDestructionCause::MineToolHammer;
        case MineToolType::Drill: return RockDestructionCause::MineToolDrill;
        default: return RockDestructionCause::Unknown;
    }
}

// Keeps a reference to transform, so that object must outlive the attacker.
MineAttacker::MineAttacker(MineAttackerType type, const SceneObject& transform, MineToolType toolType,
                           RockDestructionCause cause)
    : type(type),
      transform(transform),
      toolType(toolType),
      cause(cause == RockDestructionCause::Unknown ? ResolveRockDestructionCause(type, toolType) : cause) {}
