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
};

TEST_F(TownGrowthTest, HensMakeRoomForAForgeAtOnceAndItsWoodComesOnceItStands) {
    EXPECT_EQ(SizeOf("Hens"), 1);
    EXPECT_EQ(SizeOf("ChoppingBlock"), 0);
    User().SetPlace(PlaceType::Workbench_Axe, 1);
    EXPECT_EQ(SizeOf("Hens"), 0);
    Play(0.6f);
    EXPECT_EQ(SizeOf("ChoppingBlock"), 0);
    Play(0.45f);
    EXPECT_GT(SizeOf("ChoppingBlock"), 0);
    EXPECT_NE(SizeOf("ChoppingBlock"), 1);
    Play(0.5f);
    EXPECT_EQ(SizeOf("ChoppingBlock"), 1);

    Quit();
    Start();
    EXPECT_EQ(SizeOf("Hens"), 0);
    EXPECT_EQ(SizeOf("ChoppingBlock"), 1);
}

TEST_F(TownGrowthTest, WhatIsTakenBackWhileItGrowsIsWholeTheNextTime) {
    User().SetPlace(PlaceType::Workbench_Axe, 1);
    Play(1.05f);
    User().SetPlace(PlaceType::Workbench_Axe, 0);
    EXPECT_EQ(SizeOf("ChoppingBlock"), 0);
    User().SetPlace(PlaceType::Workbench_Axe, 1);
    Play(2);
    EXPECT_EQ(SizeOf("ChoppingBlock"), 1);
}
