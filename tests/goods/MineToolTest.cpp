/*
 * Puts a tool that can be unlocked into a scene with a fake miner and lets time run, to see when
 * it is handed over. The miner refuses until isFree is set, and the overridden
 * OpenMineToolUnlockUI records which tool would have been presented, so the test can tell both the
 * moment and the kind.
 */
#include "contract/IPlayerActor.h"
#include "data/names/MineToolType.h"
#include "engine/physics/Collider.h"
#include "goods/MineToolUnlockPickup.h"
#include "shop/ShopTest.h"

class MineToolTest : public ShopTest {
protected:
    struct Miner final : Component, IPlayerActor {
        SceneObject& Transform() const override { return Object(); }
        bool HasCarriedObject() const override { return false; }
        bool HasCarriedProduct() const override { return false; }
        bool IsMineMode() const override { return true; }
        bool CanInteract() const override { return isFree; }
        void SetBlockBubble(bool) override {}
        void SetBlockBubble(bool, const std::string&, const std::vector<TextValue>&) override {}
        bool isFree = false;
    };
    void OpenMineToolUnlockUI(MineToolType type) override { shown.push_back(type); }

    std::vector<MineToolType> shown;
};

TEST_F(MineToolTest, WhoeverStandsInAToolThatLiesThereGetsItWhenHeIsFree) {
    auto& pickup = *resources.Get<MineToolUnlockPickup>("MineTool/UnlockPickup/MIneToolUnlockPickup.prefab");
    pickup.Initialize(3, *this);
    SceneObject& object = scene.Root().AddChild("Miner");
    Miner& miner = object.Add<Miner>();
    Collider::AddTo(object, {.layer = "Player", .radius = 0.35f});
    Play(0.2f);
    EXPECT_TRUE(shown.empty());
    // He has not moved since he was refused, so standing in the tool must be enough, without
    // stepping out and in again.
    miner.isFree = true;
    Play(0.2f);
    EXPECT_EQ(shown, std::vector{MineToolType::Drill});
    EXPECT_TRUE(user.IsMineToolUnlocked(3));
    EXPECT_FALSE(pickup.Object().IsActive());
    EXPECT_FALSE(pickup.Interact());

    // Id 99 is refused, and the refusal must not leave tool 0 unlocked instead.
    pickup.Initialize(99, *this);
    EXPECT_FALSE(pickup.Interact());
    EXPECT_FALSE(user.IsMineToolUnlocked(0));
}
