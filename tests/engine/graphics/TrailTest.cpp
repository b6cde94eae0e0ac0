#include <gtest/gtest.h>

#include "engine/graphics/Trail.h"

// What has been left behind must not follow, jump or tremble, whatever its maker does.
TEST(TrailTest, KnowsWhereSomethingWasAtAnyMoment) {
    const auto placeAt = [](float time) {  // it runs, stands still, and runs back
        return time < 2 ? time * 3 : time < 3 ? 6 : 6 - (time - 3) * 3;
    };
    Trail trail(4);
    trail.Begin({});
    float time = 0;
    for (int frame = 0; frame < 400; ++frame) {
        const float seconds = frame % 50 == 0 ? 0.21f : 0.016f;  // now and then one takes longer
        time += seconds;
        trail.Move({placeAt(time), 0, 0}, seconds);
        for (const float ago : {0.0f, 0.03f, 0.5f, 1.7f, 4.0f})
            if (ago < time) EXPECT_NEAR(trail.PlaceBefore(ago).x, placeAt(time - ago), 0.17f) << time << ", " << ago;
        EXPECT_NEAR(trail.PlaceBefore(100).x, placeAt(std::max(time - 4.1f, 0.0f)), 0.7f);
    }
}
