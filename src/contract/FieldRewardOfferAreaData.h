#pragma once
#include <vector>

#include "data/tuning/FieldRewardOfferPlacementConfig.h"

// A rectangle on the ground in which a rewarded offer may appear, and the places in it that are tried: the middles of
// equal cells, row by row. It moves with its anchor.
class FieldRewardOfferAreaData {
public:
    FieldRewardOfferAreaData(SceneObject& anchor, Vector2 center, Vector2 size, float pointSpacing);

    SceneObject& Anchor() const { return *anchor; }
    int PointCount() const { return static_cast<int>(localPoints.size()); }
    Vector3 GetWorldPoint(int index) const;

private:
    Ref<SceneObject> anchor;
    std::vector<Vector2> localPoints;
};

// Something in a mine from which offers keep away.
struct FieldRewardOfferMineObstacle {
    Ref<SceneObject> transform;
    FieldRewardOfferMineObstacleType type{};
};
