#pragma once
#include "services/ResourceService.h"

// The same as ResourceService::Get, for what may come out of a pool: it stands there as large and turned as it is told,
// whatever its last user did to it.
template <class T = SceneObject> T* Instantiate(ResourceService& resources, const std::string& key, SceneObject& parent,
                                                Vector3 place = {}, Vector3 scale = {1, 1, 1}, Vector3 rotation = {}) {
    T* made = resources.Get<T>(key, parent, place);
    if (!made) return nullptr;
    const auto stand = [&](SceneObject& object) {
        object.SetScale(scale);
        object.SetRotation(rotation);
    };
    if constexpr (std::same_as<T, SceneObject>)
        stand(*made);
    else
        stand(made->Object());
    return made;
}
