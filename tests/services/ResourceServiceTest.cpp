/*
 * Exercises how objects and settings are found by key, and how pooled objects are lent and taken
 * back. Get takes an object out and Release returns it, while the total and inactive counts show
 * where it is. The filling tests run batches in the scene and use Play to let further frames pass,
 * so their numbers build on each other from top to bottom.
 */
#include "TestGame.h"
#include "data/tuning/CustomerConfig.h"
#include "data/tuning/GameConfig.h"
#include "engine/graphics/Visual.h"
#include "ingame/MainLight.h"
#include "services/ResourceService.h"

namespace {

class ResourceServiceTest : public TestGame {
protected:
    static constexpr const char* hit = "Sound/Hit_Rock.prefab";
};

}  // namespace

TEST_F(ResourceServiceTest, WhatIsNotThereIsNothing) {
    EXPECT_EQ(resources.Get("Ore/Moo.prefab"), nullptr);
    EXPECT_EQ(resources.Get(""), nullptr);
    EXPECT_EQ(resources.Load<GameConfig>("Data/Moo.asset"), nullptr);
    EXPECT_EQ(resources.GetMaterial("Materials/Weapon/Moo.mat"), nullptr);
    EXPECT_EQ(resources.GetSprite("BuffIcon", "Moo"), "");
    resources.Release(static_cast<SceneObject*>(nullptr));
}

TEST_F(ResourceServiceTest, ReadsSettingsOnceAndAsOneType) {
    const char* key = "Data/CustomerConfig.asset";
    const auto* settings = resources.Load<CustomerConfig>(key);
    ASSERT_NE(settings, nullptr);
    EXPECT_EQ(resources.Load<CustomerConfig>(key), settings);
    // The asset is already held as a CustomerConfig, so a request for another type must give null
    // and not the same pointer under a wrong type.
    EXPECT_EQ(resources.Load<GameConfig>(key), nullptr);
}

TEST_F(ResourceServiceTest, PooledObjectsGoBackOnceAndComeAgain) {
    SceneObject* sound = resources.Get(hit);
    EXPECT_EQ(resources.GetTotalPoolCount(hit), 1);
    EXPECT_EQ(resources.GetInactivePoolCount(hit), 0);
    resources.Release(sound);
    // A second release must not put the object into the pool again, or two later callers could be
    // given the same one.
    resources.Release(sound);
    EXPECT_EQ(resources.GetInactivePoolCount(hit), 1);
    EXPECT_EQ(resources.Get(hit), sound);

    // The object is destroyed while it is lent out, so the total has to fall from 1 to 0 without a
    // release.
    sound->Destroy();
    EXPECT_EQ(resources.GetTotalPoolCount(hit), 0) << "what was destroyed counts no more";
}

TEST_F(ResourceServiceTest, WhatIsNotPooledStaysWhenItIsReleased) {
    SceneObject* camera = resources.Get("MainCamera");
    EXPECT_EQ(resources.Get("MainCamera"), camera) << "there is one";
    resources.Release(camera);
    EXPECT_TRUE(camera->IsActive());
    EXPECT_EQ(resources.Get<MainLight>("DirectionLight"), resources.Get<MainLight>("DirectionLight"));
    EXPECT_TRUE(resources.IsAlone("DirectionLight"));
    EXPECT_FALSE(resources.IsAlone(hit));
}

TEST_F(ResourceServiceTest, FindsAComponentOnAPartOfAnObject) {
    const char* barrel = "BombBarrel/BombBarrel.prefab";
    // The Visual sits on a part below the root: Get looks for it on the object itself,
    // GetComponent also further down.
    EXPECT_EQ(resources.Get<Visual>(barrel), nullptr);
    EXPECT_NE(resources.GetComponent<Visual>(barrel), nullptr);
    EXPECT_EQ(resources.GetComponent<Visual>(hit), nullptr);
    EXPECT_EQ(resources.GetInactivePoolCount(hit), 1) << "what nobody got is back";
}

TEST_F(ResourceServiceTest, FillsPoolsFrameByFrameAndCountsWhatIsInUse) {
    resources.Get(hit);
    resources.Get(hit);
    // Two are in use and count towards the 250, so 248 are to be made. At 100 a frame the pool
    // holds 100, then 200, then 248. The unknown key "Moo" must not stop the rest.
    scene.Run(resources.EnsurePoolCapacityBatchAsync({{hit, 250}, {"Moo", 5}}, 100));
    const auto waiting = [&] { return resources.GetInactivePoolCount(hit); };
    EXPECT_EQ(waiting(), 100);
    Play(1 / 60.0f);
    EXPECT_EQ(waiting(), 200);
    Play(0.1f);
    EXPECT_EQ(waiting(), 248);
    // A batch size of 0 fills without waiting for a frame. The capacity is already reached here,
    // so nothing is added.
    scene.Run(resources.EnsurePoolCapacityBatchAsync({{hit, 250}}, 0));
    EXPECT_EQ(waiting(), 248);
    scene.Run(resources.EnsurePoolCapacityBatchAsync({{hit, 1200}}, 0));
    EXPECT_EQ(waiting(), 1000) << "a pool keeps no more";

    // Clearing drops the 1000 idle objects but not the two in use. Warming up then adds to the
    // idle ones without counting those two: 0 + 15 = 15, and a second 15 would make 30 but stops
    // at the limit of 20.
    EXPECT_EQ(templates.Clear(), 1000);
    resources.ConfigureMaxSize(hit, 20);
    scene.Run(resources.WarmupPoolBatchAsync({{hit, 15}}, 0));
    EXPECT_EQ(waiting(), 15) << "however many are in use";
    scene.Run(resources.WarmupPoolBatchAsync({{hit, 15}}, 0));
    EXPECT_EQ(waiting(), 20);
}
