/*
 * Plays effects through the service and checks when they are visible, what they follow and how
 * their objects are used again. PlayEffect gives back a PlayingEffect that turns false when its
 * effect ends and stays so, even if the object then plays for somebody else. Ended effects remain
 * in the scene switched off, which is why Count looks at active ones only. Time passes only
 * through Play.
 */
#include "TestGame.h"
#include "engine/graphics/EffectPlayer.h"
#include "engine/graphics/Visual.h"
#include "services/EffectService.h"

class EffectServiceTest : public TestGame {
protected:
    int Count() {  // effects that can be seen
        int count = 0;
        for (const EffectBehaviour* effect : scene.Root().FindInChildren<EffectBehaviour>())
            count += effect->Object().IsActive();
        return count;
    }
    EffectService& effectService = scene.services.Get<EffectService>();
};

TEST_F(EffectServiceTest, ComesLateAndGoesByItself) {
    // It should be seen from 0.3 to 1.3 s. The checks are at 0.25, 0.4, 1.2 and 1.4 s.
    effectService.PlayEffect({.Key = "RockBreakEffect", .Duration = 1, .Delay = 0.3f});
    Play(0.25f);
    EXPECT_EQ(Count(), 0);
    Play(0.15f);
    EXPECT_EQ(Count(), 1);
    Play(0.8f);
    EXPECT_EQ(Count(), 1);
    Play(0.2f);
    EXPECT_EQ(Count(), 0);
}

TEST_F(EffectServiceTest, ALoopEndsOnlyWhenItIsReleased) {
    const PlayingEffect smoke = effectService.PlayEffect({.Key = "SmokeLoop", .Duration = 1, .IsLoop = true});
    Play(3);
    // The duration of 1 has no say over a loop.
    EXPECT_TRUE(smoke);
    effectService.ReleaseBehaviour(smoke);
    // A second release of the same effect must do nothing.
    effectService.ReleaseBehaviour(smoke);
    Play(0.1f);
    EXPECT_FALSE(smoke);

    // Its object now plays for somebody else, whom a late release doesn't disturb.
    const PlayingEffect other = effectService.PlayEffect({.Key = "SmokeLoop", .IsLoop = true});
    effectService.ReleaseBehaviour(smoke);
    Play(0.1f);
    EXPECT_TRUE(other);
}

TEST_F(EffectServiceTest, ParticlesCanBeExchangedUntilItEnds) {
    const auto countKinds = [](const PlayingEffect& effect) {
        // The effect gives no material beyond its last kind, so the first index without one is the
        // number of kinds.
        int count = 0;
        while (effect->GetParticleMaterial(count)) ++count;
        return count;
    };
    const auto play = [&](const char* key) { return effectService.PlayEffect({.Key = key, .IsLoop = true}); };
    const int rock = countKinds(play("RockBreakEffect"));
    const int aura = countKinds(play("buffAura"));
    // The checks below tell the two effects apart by this number alone, so it has to differ.
    ASSERT_NE(rock, aura);
    const PlayingEffect changed = play("RockBreakEffect");
    changed->SetParticles({"buffAura"});
    EXPECT_EQ(countKinds(changed), aura);
    changed->AddParticle("RockBreakEffect");
    // SetParticles replaces what was there, while AddParticle adds to it.
    EXPECT_EQ(countKinds(changed), aura + rock);
    const EffectBehaviour* used = changed.Get();

    effectService.ClearAll();
    EXPECT_EQ(Count(), 0);
    const PlayingEffect next = play("RockBreakEffect");
    // It has to be the very object whose particles were exchanged, or the next check would say
    // nothing. Its own particles must be back when it is used again.
    EXPECT_EQ(next.Get(), used);
    EXPECT_EQ(countKinds(next), rock);
}

TEST_F(EffectServiceTest, AnErrorInOneEndsNoOther) {
    const PlayingEffect faulty = effectService.PlayEffect({.Key = "RockBreakEffect", .Duration = 0.2f});
    effectService.PlayEffect({.Key = "SmokeLoop", .Duration = 0.5f});
    faulty->SetParticles({"buffAura"});
    // No effect has this key, so the effect fails as it goes on.
    faulty->Object().Need<EffectPlayer>().key = "Moo";
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    Play(1);
    // A single error in a whole second shows that the faulty effect is dropped at once and doesn't
    // fail in every frame. The other one still ends in its time.
    EXPECT_EQ(errors.size(), 1);
    EXPECT_EQ(Count(), 0);
}

TEST_F(EffectServiceTest, FollowsAPartOfAModel) {
    SceneObject& miner = scene.Root().AddChild("Miner", {5, 0, 0});
    miner.Add<Visual>().Show("Player");
    // The socket is found whatever the case of its letters: HANDR here is handR in the model.
    const PlayingEffect glow = effectService.PlayEffect(
        {.Key = "SmokeLoop", .FollowTarget = miner, .IsLoop = true, .FollowSocket = "HANDR", .IsFollowPosition = true});
    const Vector3 hand = miner.Find<Visual>()->PlaceOf("handR").at;
    EXPECT_NEAR((glow->Object().WorldPosition() - hand).Length(), 0, 0.001f);
    miner.SetPosition({9, 0, 0});
    Play(0.1f);
    // The miner went from 5 to 9, so his hand and the glow are 4 further on.
    EXPECT_NEAR(glow->Object().WorldPosition().x, hand.x + 4, 0.001f);

    // He is switched off before he moves, so the glow has to stay where it last was.
    miner.SetActive(false);
    miner.SetPosition({0, 0, 0});
    Play(0.1f);
    EXPECT_NEAR(glow->Object().WorldPosition().x, hand.x + 4, 0.001f) << "nobody follows what is switched off";
}

TEST_F(EffectServiceTest, ARunningEffectCanBeStartedAnewInsteadOfASecondOne) {
    const EffectParam param = {.Key = "buffAura", .Position = {1, 0, 0}, .IsLoop = true, .IsReplayOnPlay = true};
    const PlayingEffect first = effectService.PlayEffect(param);
    EffectParam elsewhere = param;
    elsewhere.Position = {2, 0, 0};
    EXPECT_EQ(effectService.PlayEffect(elsewhere).Get(), first.Get());
    // The effect starts anew where it is: the position of the second call isn't taken over.
    EXPECT_EQ(first->Object().Position().x, 1);
    // An unknown key gives an effect that is false from the start, so callers can test for it.
    EXPECT_FALSE(effectService.PlayEffect({.Key = "Moo"}));
}
