#pragma once
#include "engine/Scene.h"

// Starts product analytics, and takes from it which test this player is in, and what differs for him.
class ProductAnalyticsABTestHelper {
public:
    explicit ProductAnalyticsABTestHelper(Scene& scene) : scene(scene) {}

    Task<std::string> UpdateRemoveConfig();  // an error, or empty; may never end
    bool IsChanged() const { return isChanged; }

private:
    Scene& scene;
    bool isChanged = false;
};
