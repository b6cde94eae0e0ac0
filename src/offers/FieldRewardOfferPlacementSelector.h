#pragma once
#include <optional>
#include <span>

#include "contract/FieldRewardOfferAreaData.h"

// Finds the place for an offer: of all points that keep their distance from everything, the nearest. Heights don't
// count.
struct FieldRewardOfferPlacementSelector {
    const FieldRewardOfferPlacementConfig& config;
    Vector3 player;
    std::optional<Vector3> anchor;    // somebody else who wants it near, but not under his feet
    std::span<const Vector3> offers;  // that lie there already
    std::span<const FieldRewardOfferMineObstacle> obstacles = {};

    std::optional<Vector3> TrySelectClosest(std::span<const FieldRewardOfferAreaData> areas) const;

private:
    bool IsBlocked(Vector3 point) const;
};
