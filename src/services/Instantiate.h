#pragma once
#include "services/ResourceService.h"

// The same as ResourceService::Get, for what may come out of a pool: it stands there as large and turned as it is told,
// whatever its last user did to it.
template <class T> T* Instantiate(ResourceService& resources, const std::string& key, SceneObject& parent,
                                  Vector3 place = {}, Vector3 scale = {1, 1, 1}, Vector3 rotation = {}) {
    T* made = resources.Get<T>(key, parent, place);
    if (!made) return nullptr;
    SceneObject& object = made->Object();
    object.SetScale(scale);
    object.SetRotation(rotation);
    return made;
}
