/*
 * Turns a kind of ground into its sound key, with the prefix that IsFootstepKey looks for.
 */
#include "mine/GroundEntity.h"

static const Registered<GroundEntity> registeredGroundEntity;

std::string GroundEntity::GetFootstepKey(EGroundType type) {
    switch (type) {
        case EGroundType::OnGround: return "Footstep_Town";
        case EGroundType::UnGround: return "Footstep_Mine";
        case EGroundType::OnGround_Rock: return "Footstep_Rock";
        case EGroundType::OnGround_Wood: return "Footstep_Wood";
    }
    // Reached only by values outside the enum.
    return "";
}
