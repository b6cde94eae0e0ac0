/*
 * Searches a ball around the centre for colliders and gathers the mine targets on their objects,
 * so that a target with several colliders is listed once.
 */
#include "goods/Blast.h"

#include <algorithm>

#include "engine/Scene.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

std::vector<Ref<IMineTarget>> FindMineTargets(const SceneObject& centre, float range,
                                              const std::vector<std::string>& layers) {
    const auto& physics = centre.scene.services.Get<Physics>();
    const Shape ball = Shape::Ball(centre.WorldPosition(), range);
    std::vector<Collider*> colliders(64);
    std::size_t count;
    // A full buffer can't be told from one that was too small, so 64 hits lead to another search
    // with room for 128.
    while ((count = physics.Find(ball, physics.layers.Mask(layers), colliders)) == colliders.size())
        colliders.resize(2 * colliders.size());
    std::vector<Ref<IMineTarget>> targets;
    for (std::size_t i = 0; i < count; ++i)
        if (auto* target = colliders[i]->Object().Find<IMineTarget>())
            if (std::ranges::find(targets, Ref(*target)) == targets.end()) targets.emplace_back(*target);
    return targets;
}
