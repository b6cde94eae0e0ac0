/*
 * Lays a grid of points over a rectangle once, in the anchor's own space, and turns a point into a
 * world position only when asked.
 */
#include "contract/FieldRewardOfferAreaData.h"

#include "engine/SceneObject.h"

FieldRewardOfferAreaData::FieldRewardOfferAreaData(SceneObject& anchor, Vector2 center, Vector2 size,
                                                   float pointSpacing)
    : anchor(anchor) {
    // Without a positive size and spacing there are no points; this also keeps the division below
    // from a zero spacing.
    if (std::min({size.x, size.y, pointSpacing}) <= 0) return;
    // Rounding up keeps cells no wider than the spacing: 5 m at a spacing of 2 gives 3 columns,
    // with middles at about -1.67, 0 and 1.67 from the centre.
    const float columns = std::ceil(size.x / pointSpacing), rows = std::ceil(size.y / pointSpacing);
    for (float row = 0.5f; row < rows; ++row)
        for (float column = 0.5f; column < columns; ++column)
            localPoints.push_back(center + Vector2{size.x * (column / columns - 0.5f), size.y * (row / rows - 0.5f)});
}

Vector3 FieldRewardOfferAreaData::GetWorldPoint(int index) const {
    // at() throws for an index outside 0 to PointCount() - 1.
    const Vector2 point = localPoints.at(index);
    return anchor->World().Point({point.x, 0, point.y});
}
