#include "TestGame.h"
#include "offers/FieldRewardOfferPlacementSelector.h"

// Points lie 1 m apart, at x 0.5, 1.5 ... 9.5 and z 0.
class FieldRewardOfferPlacementTest : public TestGame {
protected:
    std::optional<float> Select() const {
        const auto place = FieldRewardOfferPlacementSelector{config, miner, anchor, offers, obstacles}.TrySelectClosest(
            std::span(&row, 1));
        return place ? std::optional(place->x) : std::nullopt;
    }
    void Put(FieldRewardOfferMineObstacleType type, float x) {
        obstacles.push_back({scene.Root().AddChild("Obstacle", {x, 5, 0}), type});
    }

    FieldRewardOfferPlacementConfig config{.minPlayerDistance = 2, .offerMinimumDistance = 3, .rockMinimumDistance = 2};
    FieldRewardOfferAreaData row{scene.Root(), {5, 0}, {10, 1}, 1};
    Vector3 miner{0.5f, 9, 0};
    std::optional<Vector3> anchor;
    std::vector<Vector3> offers;
    std::vector<FieldRewardOfferMineObstacle> obstacles;
};

TEST_F(FieldRewardOfferPlacementTest, TakesTheNearestPointThatKeepsEveryDistance) {
    EXPECT_EQ(Select(), 2.5f) << "exactly as far from the miner as it must be";
    offers = {{2.5f, 0, 0}};
    EXPECT_EQ(Select(), 5.5f);
    Put(FieldRewardOfferMineObstacleType::Rock, 6.5f);
    EXPECT_EQ(Select(), 8.5f);
    Put(FieldRewardOfferMineObstacleType::OreContainer, 9);
    EXPECT_EQ(Select(), std::nullopt);
}

TEST_F(FieldRewardOfferPlacementTest, StandsNearSomebodyElseButNotUnderHisFeet) {
    anchor = {6, 0, 0};
    EXPECT_EQ(Select(), 3.5f) << "of two that are equally near, the first";
    miner = {3, 0, 0};
    EXPECT_EQ(Select(), 8.5f);
}
