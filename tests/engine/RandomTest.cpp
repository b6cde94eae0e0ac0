/*
 * Tests random numbers by their statistics over many draws and by ranges so narrow that one result
 * is possible.
 */
#include <gtest/gtest.h>

#include "engine/Random.h"

TEST(Random, SpreadsEvenlyOverDiscsAndBalls) {
    Random random;
    int inInnerDisc = 0;
    int inInnerBall = 0;
    for (int i = 0; i < 10'000; ++i) {
        const float fromMiddle = random.InDisc().Length();
        const float fromCentre = random.InBall().Length();
        ASSERT_LE(std::max(fromMiddle, fromCentre), 1.0001f);
        inInnerDisc += fromMiddle < 0.5f;
        inInnerBall += fromCentre < 0.5f;
    }
    // Half the radius encloses a quarter of a disc's area but an eighth of a ball's volume.
    EXPECT_NEAR(inInnerDisc, 2500, 200);
    EXPECT_NEAR(inInnerBall, 1250, 150);
}

TEST(Random, NeverReachesTheEndOfARange) {
    Random random;
    for (int i = 0; i < 100; ++i) EXPECT_EQ(random.From(3, 4), 3);
    EXPECT_EQ(random.From(3, 3), 3);
}
