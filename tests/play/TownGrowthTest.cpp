#include "PlayTest.h"

// What stands about in the town follows what the player builds.
class TownGrowthTest : public PlayTest {
protected:
    // 1 if one sees all of it, 0 if it is not there.
    float SizeOf(const std::string& kind) const {
        for (const auto& group : World().Town->Object().Children())
            if (const SceneObject* piece = group->name == "Dressing" ? group->FindChild(kind) : nullptr)
                return piece->IsActive()
                           ? piece->FindChild("Look")->Scale().y / World().Town->Plan().kinds.Find(kind)->size
                           : 0;
        throw std::runtime_error("there is no " + kind);
    }

    bool IsRoad(Vector3 place) const {
        const Ground& ground = *game->visuals.ground;
        const Vector3 texel = (place - ground.corner) * (ground.texels / ground.size);
        return ground.weights[static_cast<int>(texel.z) * ground.texels + static_cast<int>(texel.x)][1] > 127;
    }
};

TEST_F(TownGrowthTest, StrawMakesRoomForAForgeAtOnceAndItsBannerComesOnceItStands) {
    EXPECT_EQ(SizeOf("StrawBale"), 1);
    EXPECT_EQ(SizeOf("BannerGold"), 0);
    User().SetPlace(PlaceType::Workbench_Hammer, 1);
    EXPECT_EQ(SizeOf("StrawBale"), 0);
    Play(0.6f);
    EXPECT_EQ(SizeOf("BannerGold"), 0);
    Play(0.2f);
    EXPECT_GT(SizeOf("BannerGold"), 0);
    EXPECT_NE(SizeOf("BannerGold"), 1);
    Play(0.5f);
    EXPECT_EQ(SizeOf("BannerGold"), 1);

    Quit();
    Start();
    EXPECT_EQ(SizeOf("StrawBale"), 0);
    EXPECT_EQ(SizeOf("BannerGold"), 1);
}

TEST_F(TownGrowthTest, ARoadIsLaidFromLeftToRight) {
    const Vector3 left{-11, 0, 7.3f}, right{-9.2f, 0, 7.3f}, old{-7.6f, 0, -1};
    EXPECT_TRUE(IsRoad(old));
    EXPECT_FALSE(IsRoad(left));
    User().SetPlace(PlaceType::Workbench, 1);
    EXPECT_FALSE(IsRoad(left));
    EXPECT_TRUE(PlayUntil(0.8f, [&] { return IsRoad(left); }));
    EXPECT_FALSE(IsRoad(right));
    Play(0.8f);
    EXPECT_TRUE(IsRoad(right));
    EXPECT_TRUE(IsRoad(old));
    User().SetPlace(PlaceType::Workbench, 0);
    Play(0.1f);
    User().SetPlace(PlaceType::Workbench_Axe, 1);  // before all of it has gone
    Play(1);
    EXPECT_FALSE(IsRoad(right));
}

TEST_F(TownGrowthTest, WhatIsTakenBackWhileItGrowsIsWholeTheNextTime) {
    User().SetPlace(PlaceType::Workbench_Hammer, 1);
    Play(0.8f);
    User().SetPlace(PlaceType::Workbench_Hammer, 0);
    EXPECT_EQ(SizeOf("BannerGold"), 0);
    User().SetPlace(PlaceType::Workbench_Hammer, 1);
    Play(2);
    EXPECT_EQ(SizeOf("BannerGold"), 1);
}
