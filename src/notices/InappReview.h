#pragma once
#include "engine/Scene.h"

// Where the shop's own program asks for a rating, this reports that it has.
class InappReview {
public:
    explicit InappReview(Scene& scene) : scene(scene) {}

    void Show();

private:
    Scene& scene;
};
