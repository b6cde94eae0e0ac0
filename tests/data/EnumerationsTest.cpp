#include <gtest/gtest.h>

#include "data/names/MineType.h"
#include "data/names/OreType.h"
#include "data/names/PlaceType.h"
#include "data/names/ProductType.h"
#include "data/names/TradableItemType.h"
#include "data/names/UIType.h"
#include "data/names/UnlockBeacon.h"

TEST(EnumerationsTest, NamesAndNumbersBelongTogether) {
    EXPECT_EQ(ToText(MineType::None), "None");
    EXPECT_EQ(int(*FromText<MineType>("None")), -1);
    EXPECT_EQ(ToText(ProductType(0)), "Sword");
    EXPECT_EQ(ToText(PlaceType(171)), "MinetoolMockup_Drill");
    EXPECT_EQ(FromText<UnlockBeacon>("DynamiteBoxGoldRoom10"), UnlockBeacon(2709));
    EXPECT_EQ(FromText<OreType>("gold"), std::nullopt);
    EXPECT_EQ(ToDisplayName(UIType::PopupSettingUI), "PopupSettingUI");
    EXPECT_EQ(ToDisplayName(UIType::PopupBigBuyerUI), "PopupSpecialCustomerNoticeUI");
}

TEST(EnumerationsTest, NumbersWithoutAValueSurvive) {
    EXPECT_FALSE(IsDefined(PlaceType(139)));
    EXPECT_FALSE(IsDefined(TradableItemType(2)));
    EXPECT_EQ(ToText(PlaceType(139)), "139");
}

// A number given twice, or a name left out, would make one beacon answer for another.
TEST(EnumerationsTest, BeaconsOfTheMinesAreNumberedByRule) {
    const char* mines[] = {"Bronze", "Silver", "Gold"};
    for (int mine = 0; mine < 3; ++mine)
        for (int room = 1; room <= 10; ++room) {
            const std::string metal = mines[mine];
            const std::string name = metal + "Mine" + (room == 1 ? "" : std::to_string(room));
            const int first = 700 + 300 * mine;
            EXPECT_EQ(ToText(UnlockBeacon(first + room - 1)), name);
            EXPECT_EQ(ToText(UnlockBeacon(first + 200 + room - 1)), name + "Lift");
            if (room > 1) EXPECT_EQ(ToText(UnlockBeacon(first + 100 + room - 2)), name + "Exit");
            EXPECT_EQ(ToText(UnlockBeacon(2100 + 300 * mine + room - 1)),
                      "DynamiteBox" + metal + "Room" + std::to_string(room));
        }
}

TEST(EnumerationsTest, OresAndPlacesHaveTheirKind) {
    EXPECT_EQ(ToBaseType(OreType::SpecialGold), OreType::Gold);
    EXPECT_EQ(ToBaseType(OreType::Stone), OreType::Stone);
    EXPECT_FALSE(IsSpecial(OreType::Gold));
    EXPECT_FALSE(IsSpecial(OreType::Stone));
    EXPECT_EQ(GetResourceKey(OreType::SpecialBronze), "Ore/OreBronze.prefab");

    EXPECT_EQ(GetFacilityType(PlaceType::TrainingDummy_08), FacilityType::TrainingDummy);
    EXPECT_EQ(GetFacilityType(PlaceType::DisplayStand_Hammer_02), FacilityType::DisplayStand);
    EXPECT_EQ(GetFacilityType(PlaceType::Facility_TrainingCenter), FacilityType::None);
    EXPECT_EQ(GetFacilityType(PlaceType::Worker_Cashier), FacilityType::None);
}
