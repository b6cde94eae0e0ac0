/*
 * Follows a cart along two rails to the far end and back, then waits until the whole track has
 * removed itself.
 */
#include "devtools/RailTrack.h"
#include "play/PlayTest.h"

class RailTrackTest : public PlayTest {};

TEST_F(RailTrackTest, ItsCartRidesToTheOtherEndAndBackAndThenAllOfItGoes) {
    const Ref track = RailTrack::Show(Phase().Access());
    const RailFollower& cart = track->Cart();
    const MineRail* first = cart.Rail();
    Vector3 before = cart.Object().WorldPosition();
    const auto rides = [&] {
        const Vector3 now = cart.Object().WorldPosition();
        // Measured from one check to the next, so a leap where the rails join or the cart turns
        // would show.
        EXPECT_LT((now - before).Length(), 0.06f) << "it jumps";
        before = now;
    };
    EXPECT_TRUE(PlayUntil(5, [&] { return rides(), cart.Rail() != first; }));
    EXPECT_TRUE(PlayUntil(5, [&] { return rides(), cart.IsAtEnd(); }));
    EXPECT_TRUE(PlayUntil(5, [&] { return rides(), cart.Rail() == first; }));
    EXPECT_TRUE(PlayUntil(5, [&] { return rides(), cart.IsAtEnd(); }));
    // The cart goes with the track, so its reference must not be used after this.
    Play(60);
    EXPECT_FALSE(track);
}
