#pragma once
#include <optional>
#include <span>

#include "engine/Vector3.h"

class BrannicManager;
struct FieldRewardOfferPlacementConfig;
enum class PlaygroundType;

// Where an offer can stand now: in the town on one of the spots that are kept free for it, in a mine somewhere in the
// miner's room.
class FieldRewardOfferPlacementResolver {
public:
    FieldRewardOfferPlacementResolver(const BrannicManager& world, const FieldRewardOfferPlacementConfig& config)
        : world(world), config(config) {}

    // As near as possible to the miner or, in the town, to somebody else.
    std::optional<Vector3> TryResolve(PlaygroundType playground, std::optional<Vector3> anchor,
                                      std::span<const Vector3> offers) const;

private:
    const BrannicManager& world;
    const FieldRewardOfferPlacementConfig& config;
};
