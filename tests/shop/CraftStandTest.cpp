#include "ShopTest.h"
#include "contract/IProductMaker.h"
#include "contract/TownEvents.h"
#include "data/names/PlaceType.h"
#include "goods/ObjectProperties.h"
#include "shop/CraftMakingStand.h"

class CraftStandTest : public ShopTest {
protected:
    struct Smith final : IProductMaker {
        void Interaction_Smith(IProductSmith&) override {}
        void SetPos(Vector3 position, Vector3) override { place = position; }
        float CraftTimeRate() const override { return rate; }
        Vector3 place;
        float rate = 0;
    };

    CraftStandTest() {
        forge.Initialize(*this, PlaceType::Workbench_Sword);
        forge.ApplyState(1);
    }
    int Count(CraftStandEventType type) { return CountOf(CraftStand(type, ProductType::Sword)); }

    CraftMakingStand& forge = Create<CraftMakingStand>("Furniture/CraftStand");
    Smith smith;
};

TEST_F(CraftStandTest, ASmithMakesAWeaponOutOfEachOre) {
    EXPECT_FALSE(forge.MaterialStand().TryTake(MakeOre(OreType::Stone), nullptr));
    EXPECT_TRUE(forge.MaterialStand().TryTake(MakeOre(OreType::Bronze), nullptr));
    EXPECT_TRUE(forge.MaterialStand().TryTake(MakeOre(OreType::SpecialBronze), nullptr));
    EXPECT_TRUE(forge.TrySetup(smith));
    EXPECT_EQ(smith.place, forge.MakerPosition());
    Watch(forge, 4);
    EXPECT_EQ(forge.OutputStand().Count(), 2);
    EXPECT_EQ(forge.MaterialStand().MaterialCount(), 0);
    EXPECT_EQ(Count(CraftStandEventType::MakingStart), 2);
    EXPECT_EQ(Count(CraftStandEventType::MakingEnd), 2);

    auto* first = dynamic_cast<Product*>(forge.OutputStand().Give(ObjectAll(), nullptr));
    EXPECT_EQ(first->Material(), OreType::Bronze);
    EXPECT_EQ(Count(CraftStandEventType::OutputBeEmpty), 0);
    forge.OutputStand().Give(ObjectAll(), nullptr);
    EXPECT_EQ(Count(CraftStandEventType::OutputBeEmpty), 1);
}

TEST_F(CraftStandTest, WhoeverComesNextGoesOnWithTheWork) {
    forge.MaterialStand().TryTake(MakeOre(OreType::Bronze), nullptr);
    Watch(forge, 1);
    forge.TrySetup(smith);
    Watch(forge, 0.8f);  // 0.2 s until he begins
    forge.Unlink(smith);
    Watch(forge, 5);
    EXPECT_TRUE(forge.HasOre());
    forge.TrySetup(smith);
    Watch(forge, 0.3f);
    EXPECT_TRUE(forge.HasOre());
    Watch(forge, 0.5f);
    EXPECT_EQ(forge.OutputStand().Count(), 1);
}

TEST_F(CraftStandTest, AQuickerSmithMakesTheSameWeaponOutOfTheSameOre) {
    forge.MaterialStand().TryTake(MakeOre(OreType::Silver), nullptr);
    Watch(forge, 1);
    forge.TrySetup(smith);
    Watch(forge, 0.7f);
    forge.Unlink(smith);
    smith.rate = 0.7f;  // so with the time that has passed he is done at once
    forge.TrySetup(smith);
    Watch(forge, 1);
    const auto* weapon = dynamic_cast<Product*>(forge.OutputStand().Give(ObjectAll(), nullptr));
    ASSERT_TRUE(weapon);
    EXPECT_EQ(weapon->Material(), OreType::Silver);
}

TEST_F(CraftStandTest, AQuickSmithNeedsNoTime) {
    smith.rate = 1;
    forge.MaterialStand().TryTake(MakeOre(OreType::Bronze), nullptr);
    Watch(forge, 1);
    forge.TrySetup(smith);
    Watch(forge, 0.3f);
    EXPECT_EQ(forge.OutputStand().Count(), 1);
}

TEST_F(CraftStandTest, AllThatLiesThereGoesBackToThePoolsInTheEnd) {
    for (int i = 0; i < 3; ++i) forge.MaterialStand().TryTake(MakeOre(OreType::Bronze), nullptr);
    forge.TrySetup(smith);
    Watch(forge, 2.3f);
    EXPECT_TRUE(forge.HasOre());
    forge.CleanUp();
    Play(1);
    EXPECT_EQ(resources.GetInactivePoolCount("Ore/Ore.prefab"), resources.GetTotalPoolCount("Ore/Ore.prefab"));
    EXPECT_EQ(resources.GetInactivePoolCount("Product/Product.prefab"),
              resources.GetTotalPoolCount("Product/Product.prefab"));
}
