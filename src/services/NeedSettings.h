#pragma once
#include "services/ResourceService.h"

// Settings that nothing can do without.
template <Asset T> const T& NeedSettings(ResourceService& resources, const std::string& key) {
    const T* settings = resources.Load<T>(key);
    if (!settings) throw std::runtime_error("There is no " + key + ".");
    return *settings;
}
