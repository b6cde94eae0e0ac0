/*
 * Picks one spot for an offer, or nothing, from the miner's position, an optional anchor and the
 * other offers. The town gives a set of areas to choose from. A mine gives just the area of the
 * room in which the miner stands, tried first around its obstacles and then as if they weren't
 * there.
 */
#include "ingame/FieldRewardOfferPlacementResolver.h"

#include "ingame/BrannicManager.h"
#include "offers/FieldRewardOfferPlacementSelector.h"

std::optional<Vector3> FieldRewardOfferPlacementResolver::TryResolve(PlaygroundType playground,
                                                                     std::optional<Vector3> anchor,
                                                                     std::span<const Vector3> offers) const {
    if (!world.Player) return {};
    FieldRewardOfferPlacementSelector selector{
        .config = config, .player = world.Player->Transform().WorldPosition(), .anchor = anchor, .offers = offers};
    if (playground == PlaygroundType::OnGround) return selector.TrySelectClosest(world.Town->FieldRewardOfferAreas());

    const MineLayout* mine = world.GetMineLayout(playground);
    const MineRoom* room = mine ? mine->GetRoom(mine->GetRoomNoAtWorldPosition(selector.player)) : nullptr;
    // Nothing is placed in a mine when there is an anchor, or when the miner's room has no area.
    if (!room || !room->FieldRewardOfferArea() || anchor) return {};
    std::vector<FieldRewardOfferMineObstacle> obstacles;
    room->CollectFieldRewardOfferObstacles(obstacles);
    if (SceneObject& cart = mine->GetOreContainer().Object(); cart.IsActive())
        obstacles.push_back({cart, FieldRewardOfferMineObstacleType::OreContainer});
    const std::span area(&*room->FieldRewardOfferArea(), 1);
    selector.obstacles = obstacles;
    if (const auto place = selector.TrySelectClosest(area)) return place;
    selector.obstacles = {};  // it is too full
    return selector.TrySelectClosest(area);
}
