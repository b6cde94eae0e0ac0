#include <gtest/gtest.h>

#include "TempFolder.h"
#include "data/DesignData.h"
#include "data/tables/BuffDetailData.h"
#include "engine/Files.h"
#include "offers/BuffManager.h"

namespace {
constexpr int boots = 1, shoes = 2, both = 3, empty = 4;

// Buffs that share an effect, which those of the game don't, and what is heard of them.
class BuffManagerTest : public testing::Test {
protected:
    BuffManagerTest() {
        for (const auto& [effect, name] : NamesOf(BuffEffectType{}))
            ears.push_back(buffs.Subscribe(
                effect, [this, name](bool isActive) { heard += std::string(name) + (isActive ? "+ " : "- "); }));
        ears.push_back(buffs.OnActiveBuffsChanged.Subscribe([this] { heard += "changed "; }));
        ears.push_back(buffs.OnBuffActivated.Subscribe([this] { heard += "activated "; }));
        ears.push_back(
            buffs.OnBuffActiveChanged.Subscribe([this](bool isAny) { heard += isAny ? "first " : "last "; }));
    }

    std::unique_ptr<DesignData> Load() {
        std::filesystem::create_directories(folder.path / "assets");
        std::filesystem::copy("content/journey/assets/SheetDataLoadConfig.json", folder.path / "assets");
        std::filesystem::create_directory(folder.path / "sheets");
        WriteFile(folder.path / "sheets/BuffData.csv",
                  "ID,BuffKey,IconKey,BackgroundKey,ShowValue\n"
                  "1,{1},Boots,Bg,True\n2,{2},Shoes,Bg,True\n3,\"{3,9,1}\",Both,Bg,False\n4,\"{4,9}\",Empty,Bg,True\n");
        WriteFile(folder.path / "sheets/BuffDetailData.csv",
                  "ID,EffectType,ValueMode,Value\n"
                  "1,MoveSpeed,Multiply,1500\n2,MoveSpeed,Add,3\n3,DiggingCount,Add,2\n4,None,Add,7\n");
        return std::make_unique<DesignData>(folder.path, [](const std::string&) {});
    }
    std::string Heard() { return std::exchange(heard, ""); }
    int Speed() const {  // the detail that counts
        const BuffDetailData* detail = buffs.TryGetBuffDetailData(BuffEffectType::MoveSpeed);
        return detail ? detail->ID : 0;
    }

    TempFolder folder;
    std::unique_ptr<DesignData> design = Load();
    BuffManager buffs{*design};
    std::string heard;
    std::vector<Subscription> ears;
};
}  // namespace

TEST_F(BuffManagerTest, LastsAsLongAsItSaysAndTellsWhoeverIsConcerned) {
    buffs.ActivateBuff(both, 2);
    EXPECT_EQ(Heard(), "DiggingCount+ MoveSpeed+ first changed activated ");
    buffs.Tick(1.5f);
    EXPECT_EQ(buffs.GetRemainTime(both), 0.5f);
    buffs.ActivateBuff(both, 1);  // anew, not longer
    EXPECT_EQ(Heard(), "DiggingCount+ MoveSpeed+ activated ");
    ASSERT_EQ(buffs.GetActiveBuffs().size(), 1);
    EXPECT_EQ(buffs.GetActiveBuffs()[0].totalTime, 1);
    buffs.Tick(1);
    EXPECT_EQ(Heard(), "last DiggingCount- MoveSpeed- changed ");
    EXPECT_FALSE(buffs.IsActive(both));
    EXPECT_EQ(Speed(), 0);
}

TEST_F(BuffManagerTest, OfTwoWithTheSameEffectTheLaterOneCounts) {
    buffs.ActivateBuff(boots, 10);
    buffs.ActivateBuff(shoes, 5);
    EXPECT_EQ(Speed(), 2);
    buffs.ActivateBuff(boots, 10);
    EXPECT_EQ(Speed(), 1);
    Heard();
    buffs.Tick(5);
    EXPECT_EQ(Heard(), "MoveSpeed+ changed ") << "The boots go on.";
    EXPECT_EQ(Speed(), 1);
}

TEST_F(BuffManagerTest, WhatHasNoEffectNeverBegins) {
    buffs.ActivateBuff(empty, 10);
    buffs.ActivateBuff(77, 10);
    EXPECT_EQ(Heard(), "");
    EXPECT_TRUE(buffs.GetActiveBuffs().empty());
}

TEST_F(BuffManagerTest, WhoeverHearsOfOneMayActivateAnother) {
    const Subscription more = buffs.Subscribe(BuffEffectType::DiggingCount, [this](bool isActive) {
        for (const int id : {boots, shoes}) buffs.ActivateBuff(id, isActive ? 1 : 5);
    });
    buffs.ActivateBuff(both, 1);
    EXPECT_EQ(buffs.GetActiveBuffs().size(), 3);
    EXPECT_NE(Heard().find("first"), std::string::npos);
    buffs.Tick(1);
    EXPECT_EQ(buffs.GetActiveBuffs().size(), 2);
    EXPECT_EQ(Speed(), 2);
}
