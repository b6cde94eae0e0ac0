/*
 * Plays an attack clip in steps and checks which events of its track happen in each. Step empties
 * `story`, moves the scene and only then ticks the player, so what it returns belongs to that step
 * alone. Each note writes its time in hundredths, so 0.3 becomes 30.
 */
#include "TestGame.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"
#include "services/AnimationEventPlayer.h"

namespace {

struct Note final : AnimationEventBase {
    Note(std::string& story, std::string name) : story(story), name(std::move(name)) {}
    void Execute(SceneObject&) const override { story += name + " "; }
    std::string& story;
    std::string name;
};

// A blow of one second, looked at in steps of 0.2 s.
class AnimationEventPlayerTest : public TestGame {
protected:
    AnimationEventPlayerTest() {
        blow.clip = "AttackSword";
        // Two entries share 0.3 because both have to happen, and 0, 0.95 and 1 lie around the seam
        // of two rounds.
        for (const float time : {0.0f, 0.3f, 0.3f, 0.7f, 0.95f, 1.0f}) {
            auto& entry = blow.entries.emplace_back();
            entry.normalizedTime = time;
            entry.animationEvent = std::make_unique<Note>(story, std::to_string(std::lround(time * 100)));
        }
        // An entry without an event must be passed over and not run.
        blow.entries.emplace_back();  // nothing happens there
        body.Add<Visual>().Show("Human1");
        player.tracks = {&blow};
        animator.Play("AttackSword");
        Step(0.05f);
    }
    std::string Step(float seconds) {
        story.clear();
        scene.Frame(seconds);
        player.Tick();
        return story;
    }

    std::string story;
    AnimationEventTrack blow;
    SceneObject& body = scene.Root().AddChild("Body");
    Animator& animator = body.Add<Animator>();
    AnimationEventPlayer& player = body.Add<AnimationEventPlayer>();
};

}  // namespace

TEST_F(AnimationEventPlayerTest, EachHappensOnceInARoundWhenItsTimeIsPassed) {
    EXPECT_EQ(Step(0.2f), "");
    EXPECT_EQ(Step(0.2f), "30 30 ");
    EXPECT_EQ(Step(0.4f), "70 ");
    // The clip goes from 0.85 to 0.25 of the next round, so 95, 100 and 0 are left out. The step
    // after it reaches 0.45 and passes 0.3 again.
    EXPECT_EQ(Step(0.4f), "") << "what lies at the seam of two rounds is skipped";
    EXPECT_EQ(Step(0.2f), "30 30 ");
}

TEST_F(AnimationEventPlayerTest, AnotherClipAndBackBeginsAnew) {
    Step(0.5f);
    animator.Play("Idle");
    EXPECT_EQ(Step(0.5f), "");
    animator.Play("AttackSword", 0, 0.4f);
    // The clip was entered at 0.4, yet both events at 0.3 happen: a new start counts as having
    // passed everything after 0.
    EXPECT_EQ(Step(0.01f), "30 30 ");
}
