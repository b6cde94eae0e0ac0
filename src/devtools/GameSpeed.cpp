/*
 * Steps the scene's time scale through 1, 2 and 4 and back to 1, and scales the physics step along
 * with it.
 */
#include "devtools/GameSpeed.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/Scene.h"
#include "services/RuntimePerformancePolicy.h"

// Physics takes longer steps, so that a fast game costs no more.
int GameSpeed::Change(Scene& scene) {
    static constexpr std::array speeds{1, 2, 4};
    const auto distance = [&](int speed) { return std::abs(static_cast<float>(speed) - scene.timeScale); };
    // A scale between the entries works too: 3 is as near to 2 as to 4, the first wins, and 4
    // comes next.
    const auto nearest = std::ranges::min_element(speeds, {}, distance) - speeds.begin();
    const int speed = speeds[(nearest + 1) % speeds.size()];
    scene.timeScale = static_cast<float>(speed);
    // Taken from the base value, so that repeated changes don't multiply up.
    scene.physicsStep = scene.services.Get<RuntimePerformancePolicy>().BaseFixedDeltaTime() * scene.timeScale;
    return speed;
}
