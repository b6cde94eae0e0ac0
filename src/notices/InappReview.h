#pragma once
#include "engine/Scene.h"

// Asks whether the player likes the game. If he does, the page opens where he can say so.
class InappReview {
public:
    explicit InappReview(Scene& scene) : scene(scene) {}

    void Show(std::function<void(bool isYes)> onHideCallback);

private:
    Scene& scene;
};
