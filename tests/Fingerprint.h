#pragma once
#include <bit>

#include "app/Game.h"
#include "save/UserCacheService.h"

// One number for where everything is and what the player owns. Two builds that play the same game, to the last bit,
// give the same; in which order the world keeps its objects doesn't matter.
inline std::uint32_t FingerprintOf(const Game& game) {
    std::uint32_t sum = static_cast<std::uint32_t>(game.bootstrap->userCache.GetGold());
    game.scene.Root().VisitTree([&](SceneObject& object) {
        if (!object.IsActive()) return;
        const Vector3 place = object.WorldPosition();
        std::uint32_t hash = 2'166'136'261;
        for (const float number : {place.x, place.y, place.z})
            hash = (hash ^ std::bit_cast<std::uint32_t>(number)) * 16'777'619;
        sum += hash;
    });
    return sum;
}
