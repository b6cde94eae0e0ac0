/*
 * Shows the model that a tool's table row names and switches between the digging and resting
 * animations. Initialize must run before SetMining, which uses the animator found there.
 */
#include "goods/MineTool.h"

#include <filesystem>

#include "data/tables/MineToolData.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"

static const Registered<MineTool> registeredMineTool;

void MineTool::Initialize(const MineToolData& data) {
    // The stem drops folder and ending: "Tools/Drill.prefab" would give "Drill".
    Object().Need<Visual>().Show(std::filesystem::path(data.VisualKey).stem());
    animator = &Object().Need<Animator>();
    SetMining(false);
}

void MineTool::SetMining(bool isMining) { animator->Keep(isMining ? "Mining" : "Idle"); }
