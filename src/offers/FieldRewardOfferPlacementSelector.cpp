/*
 * Tries each point of the given areas and keeps the one nearest to the anchor, or to the player if
 * there is no anchor, unless IsBlocked finds it too near to a person, an offer or an obstacle.
 */
#include "offers/FieldRewardOfferPlacementSelector.h"

#include <algorithm>
#include <limits>

#include "engine/SceneObject.h"

static float SquaredDistance(Vector3 from, Vector3 to) {
    const float x = from.x - to.x, z = from.z - to.z;
    return x * x + z * z;
}

static bool IsCloser(Vector3 point, Vector3 thing, float distance) {
    // At exactly the distance a point isn't closer: 3 away with a distance of 3 gives 9 < 9, so it
    // is allowed.
    return SquaredDistance(point, thing) < distance * distance;
}

bool FieldRewardOfferPlacementSelector::IsBlocked(Vector3 point) const {
    if (IsCloser(point, player, config.minPlayerDistance)) return true;
    if (anchor && IsCloser(point, *anchor, config.minPlayerDistance)) return true;
    return std::ranges::any_of(offers,
                               [&](Vector3 offer) { return IsCloser(point, offer, config.offerMinimumDistance); }) ||
           std::ranges::any_of(obstacles, [&](const FieldRewardOfferMineObstacle& obstacle) {
               return IsCloser(point, obstacle.transform->WorldPosition(), config.GetMinimumDistance(obstacle.type));
           });
}

std::optional<Vector3> FieldRewardOfferPlacementSelector::TrySelectClosest(
    std::span<const FieldRewardOfferAreaData> areas) const {
    std::optional<Vector3> closest;
    float least = std::numeric_limits<float>::max();
    for (const FieldRewardOfferAreaData& area : areas)
        for (int i = 0; i < area.PointCount(); ++i) {
            const Vector3 point = area.GetWorldPoint(i);
            const float distance = SquaredDistance(point, anchor.value_or(player));
            // The cheap comparison comes first, so IsBlocked runs only for points that would win.
            // Of equally near points the first one stays.
            if (distance >= least || IsBlocked(point)) continue;
            closest = point;
            least = distance;
        }
    return closest;
}
