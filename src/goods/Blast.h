#pragma once
#include <string>
#include <vector>

#include "contract/IMineTarget.h"
#include "engine/Ref.h"

// All that a blast reaches, each once, the nearest first. What it does to one may take others with it.
std::vector<Ref<IMineTarget>> FindMineTargets(const SceneObject& centre, float range,
                                              const std::vector<std::string>& layers);
