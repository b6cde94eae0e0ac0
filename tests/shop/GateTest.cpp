/*
 * Sends tagged bodies to a gate and reads its angle: the sign tells to which side it has opened,
 * and 0 that it is closed.
 */
#include "TestGame.h"
#include "shop/Gate.h"

class GateTest : public TestGame {
protected:
    Collider& Visitor(const std::string& tag, float z) {
        SceneObject& visitor = scene.Root().AddChild(tag, {0, 0, z});
        visitor.tag = tag;
        return Collider::AddTo(visitor, {.layer = "People", .centre = {0, 0.9f, 0}, .radius = 0.3f, .height = 1.8f});
    }

    Gate& gate = Create<Gate>("Furniture/Gate");
};

TEST_F(GateTest, OpensAwayFromWhoeverComesUntilTheLastHasLeft) {
    SceneObject& first = Visitor("Customer", 1).Object();
    Play(1);
    EXPECT_FLOAT_EQ(gate.Angle(), 90);

    SceneObject& second = Visitor("Worker", -1).Object();
    Play(1);
    // The first passes through and goes, but the second still stands there. The gate neither
    // closes nor swings over to -90, though he is on the other side.
    first.SetPosition({0, 0, -3});
    Play(2);
    EXPECT_FLOAT_EQ(gate.Angle(), 90);

    second.SetPosition({0, 0, 3});
    Play(2);
    EXPECT_FLOAT_EQ(gate.Angle(), 0);
    second.SetPosition({0, 0, -1});
    Play(1);
    EXPECT_FLOAT_EQ(gate.Angle(), -90);
}

TEST_F(GateTest, ClosesBehindWhoeverVanishesInIt) {
    SceneObject& visitor = Visitor("Player", 0).Object();  // on both sides at once
    Play(1);
    // A body that is switched off never walks out, so the gate must notice by itself that it is
    // gone.
    visitor.SetActive(false);
    Play(2);
    EXPECT_FLOAT_EQ(gate.Angle(), 0);
}

TEST_F(GateTest, StaysClosedForThings) {
    Visitor("Ore", 1);
    Play(1);
    EXPECT_FLOAT_EQ(gate.Angle(), 0);
}
