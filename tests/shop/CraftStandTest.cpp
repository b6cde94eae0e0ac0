/*
 * Follows ore through a crafting stand until it is a finished weapon. Ore is put on the material
 * stand, TrySetup brings a smith to work, Watch lets time pass, and weapons are taken from the
 * output stand. The fixture makes one forge for swords, and its Smith only remembers where he was
 * placed and how quick he is. Further tests cover interrupted work, the heap of weapons on a full
 * table and the return of objects to their pools.
 */
#include "ShopTest.h"
#include "contract/IProductMaker.h"
#include "contract/TownEvents.h"
#include "data/names/PlaceType.h"
#include "engine/graphics/Visual.h"
#include "goods/ObjectProperties.h"
#include "shop/CraftMakingStand.h"

class CraftStandTest : public ShopTest {
protected:
    struct Smith final : IProductMaker {
        void Interaction_Smith(IProductSmith&) override {}
        void SetPos(Vector3 position, Vector3) override { place = position; }
        float CraftTimeRate() const override { return rate; }
        Vector3 place;
        // The share of the working time that is saved: 0 takes the full time, 1 takes none.
        float rate = 0;
    };

    CraftStandTest() {
        // The stand has to know which workbench it is before a state is applied to it.
        forge.Initialize(*this, PlaceType::Workbench_Sword);
        forge.ApplyState(1);
    }

    // The upright box around what one sees of a weapon.
    struct Box {
        // The box starts inside out at infinity, so that the first corner sets both ends on each
        // axis.
        explicit Box(const Product& weapon) {
            for (Visual* visual : weapon.Object().FindInChildren<Visual>()) {
                const Figure& figure = visual->Current();
                for (const auto& vertex : figure.GetLook().joints.front().mesh->vertices) {
                    // A vertex is carried by the first joint and then by the place of the figure,
                    // so boxes of weapons that lie differently can be compared.
                    const Vector3 corner = (figure.place * figure.Joints().front()).Point(vertex.place);
                    from = {std::min(from.x, corner.x), std::min(from.y, corner.y), std::min(from.z, corner.z)};
                    to = {std::max(to.x, corner.x), std::max(to.y, corner.y), std::max(to.z, corner.z)};
                }
            }
        }
        // Gives the part of this box's volume that lies inside the other one, as a product of
        // three fractions. Half in common on each axis gives 0.5 * 0.5 * 0.5 = 0.125. Boxes that
        // are apart on one axis have a negative length in common there, which becomes 0 and makes
        // the product 0. The result refers to this box's size, so swapping the two can change it.
        float ShareWithin(const Box& other) const {
            const auto along = [&](float Vector3::*axis) {
                const float common = std::min(to.*axis, other.to.*axis) - std::max(from.*axis, other.from.*axis);
                return std::max(common, 0.0f) / (to.*axis - from.*axis);
            };
            return along(&Vector3::x) * along(&Vector3::y) * along(&Vector3::z);
        }
        Vector3 from{INFINITY, INFINITY, INFINITY};
        Vector3 to{-INFINITY, -INFINITY, -INFINITY};
    };

    int Count(CraftStandEventType type) { return CountOf(CraftStand(type, ProductType::Sword)); }

    CraftMakingStand& forge = Create<CraftMakingStand>("Furniture/CraftStand");
    Smith smith;
};

TEST_F(CraftStandTest, ASmithMakesAWeaponOutOfEachOre) {
    // Stone is refused, while ordinary and special bronze are both accepted and become one weapon
    // each.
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
    // One weapon is still on the table, so it isn't reported as empty until the second is taken.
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
    // Without a smith the five seconds add nothing to the work.
    Watch(forge, 5);
    EXPECT_TRUE(forge.HasOre());
    forge.TrySetup(smith);
    // The first smith worked for 0.6 s. The second also needs 0.2 s to begin, so 0.1 s is added,
    // and 0.7 s is not enough.
    Watch(forge, 0.3f);
    EXPECT_TRUE(forge.HasOre());
    // Now the work comes to 1.2 s and the sword is done. Had the second smith begun anew, it would
    // have been only 0.6 s.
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
    // The ore was taken up by the slower smith, so its kind has to survive the change for the
    // weapon to be of silver.
    const auto* weapon = dynamic_cast<Product*>(forge.OutputStand().Give(ObjectAll(), nullptr));
    ASSERT_TRUE(weapon);
    EXPECT_EQ(weapon->Material(), OreType::Silver);
}

TEST_F(CraftStandTest, AQuickSmithNeedsNoTime) {
    smith.rate = 1;
    forge.MaterialStand().TryTake(MakeOre(OreType::Bronze), nullptr);
    Watch(forge, 1);
    forge.TrySetup(smith);
    // This is little more than the 0.2 s before a smith begins, so hardly any time is left for the
    // work itself.
    Watch(forge, 0.3f);
    EXPECT_EQ(forge.OutputStand().Count(), 1);
}

TEST_F(CraftStandTest, OnAFullTableOneWeaponIsToldFromTheNext) {
    // The first pair is written out to settle the type of the list, which lets the others be plain
    // braces.
    for (const auto& [place, type] : {std::pair(PlaceType::Workbench_Sword, ProductType::Sword),
                                      {PlaceType::Workbench_Axe, ProductType::Axe},
                                      {PlaceType::Workbench_Hammer, ProductType::Hammer}}) {
        auto& full = Create<CraftMakingStand>("Furniture/CraftStand");
        full.Initialize(*this, place);
        std::vector<Box> heap;
        for (int i = 0; i < 9; ++i) {  // where these lie, the heap is high enough
            Product& weapon = MakeProduct(type, OreType::Bronze);
            full.OutputStand().StoreOverflow(weapon, false);
            const Box box(weapon);
            // Each new weapon is compared with those already in the heap, and less than a quarter
            // of its box may lie within any one of theirs.
            for (const Box& other : heap) EXPECT_LT(box.ShareWithin(other), 0.25f) << ToText(type) << " " << i;
            heap.push_back(box);
        }
    }
}

TEST_F(CraftStandTest, AllThatLiesThereGoesBackToThePoolsInTheEnd) {
    for (int i = 0; i < 3; ++i) forge.MaterialStand().TryTake(MakeOre(OreType::Bronze), nullptr);
    forge.TrySetup(smith);
    // The time is chosen to stop amid the work, with an ore still at the stand, so CleanUp has to
    // deal with more than finished weapons.
    Watch(forge, 2.3f);
    EXPECT_TRUE(forge.HasOre());
    forge.CleanUp();
    Play(1);
    // When as many are inactive as there are in total, nothing is still lent out. The same has to
    // hold for ore and for weapons.
    EXPECT_EQ(resources.GetInactivePoolCount("Ore/Ore.prefab"), resources.GetTotalPoolCount("Ore/Ore.prefab"));
    EXPECT_EQ(resources.GetInactivePoolCount("Product/Product.prefab"),
              resources.GetTotalPoolCount("Product/Product.prefab"));
}
