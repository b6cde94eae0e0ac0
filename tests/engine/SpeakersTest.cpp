/*
 * Plays real clips through speakers that write to memory and judges the samples. Each round
 * advances the game first, then hands the sound stage to the speakers, then records as much sound
 * as the frame lasted. Loudness boils a second down to one number, while Listen keeps every sample
 * for tests that look at jumps, timing or length. Clips are read while the game runs, so most
 * tests let a first second pass before they measure.
 */
#include <algorithm>
#include <ranges>

#include "TestGame.h"
#include "engine/AudioListener.h"
#include "engine/AudioSource.h"
#include "engine/Speakers.h"

class SpeakersTest : public TestGame {
protected:
    // What is heard of a second of the game, as a mean.
    float Loudness() {
        // Sixty frames make one second, which is 44100 samples, so the division gives the mean of
        // the absolute values.
        double sum = 0;
        for (int i = 0; i < 60; ++i) {
            Play(1 / 60.0f);
            speakers.Play(soundStage);
            for (const float sample : speakers.Record(1 / 60.0f)) sum += std::abs(sample);
        }
        return static_cast<float>(sum / 44100);
    }

    // Appends to what was heard before; a test that wants a fresh stretch must clear it first.
    void Listen(int frames, float seconds = 1 / 60.0f) {
        for (int i = 0; i < frames; ++i) {
            Play(seconds);
            speakers.Play(soundStage);
            for (const float sample : speakers.Record(seconds)) heard.push_back(sample);
        }
    }

    std::vector<float> heard;
    Speakers speakers{"content/sound", Speakers::Output::Memory};
    AudioSource& source = scene.Root().AddChild("Source", {30, 0, 0}).Add<AudioSource>();
};

TEST_F(SpeakersTest, MakeTheGameHeardAsItsSourcesSay) {
    source.clip = "BGM_Town";
    source.length = 80;
    EXPECT_EQ(Loudness(), 0);
    source.Play();
    Loudness();  // the clip is read meanwhile
    const float whole = Loudness();
    EXPECT_GT(whole, 0.01f);

    source.volume = 0.1f;
    // The limit is a quarter although the volume is a tenth, because the music itself is not
    // equally loud in each second.
    EXPECT_LT(Loudness(), whole / 4);
    source.isMuted = true;
    EXPECT_LT(Loudness(), whole / 50);
    source.isMuted = false;
    source.Pause();
    EXPECT_EQ(Loudness(), 0);
}

TEST_F(SpeakersTest, AGameThatStandsStillFadesAndDoesNotCrack) {
    source.clip = "BGM_Town";
    source.length = 80;
    source.Play();
    source.time = 20;
    Loudness();  // it is read meanwhile
    // A crack is a sudden jump between neighbouring samples, so the largest jump measures it. It
    // looks at all that was heard since the test began.
    const auto largestStep = [&] {
        float largest = 0;
        for (std::size_t i = 1; i < heard.size(); ++i) largest = std::max(largest, std::abs(heard[i] - heard[i - 1]));
        return largest;
    };
    Listen(60);
    const float usual = largestStep();
    for (int film = 0; film < 10; ++film) {
        scene.timeScale = 0;
        Listen(10);
        // Ten halted frames must be enough to fade to exact silence, not merely to something
        // quiet.
        EXPECT_EQ(heard.back(), 0);
        scene.timeScale = 1;
        Listen(7);
    }
    EXPECT_LT(largestStep(), usual * 1.5f);
}

// Only higher, like a record that turns too fast.
TEST_F(SpeakersTest, AFasterGameIsNotChopped) {
    source.clip = "BGM_Town";
    source.length = 80;
    source.Play();
    Loudness();  // it is read meanwhile
    const auto listenAt = [&](int speed, int frames) {
        // Playing a frame moves the source on by speed / 60 before its sound is taken, so each run
        // is first heard at second 20 and the runs can be compared.
        source.time = 20 - static_cast<float>(speed) / 60;  // one frame before it is heard
        scene.timeScale = static_cast<float>(speed);
        heard.clear();
        Listen(frames);
        return heard;
    };
    // At 735 samples a frame, 48 frames at speed 4 reach up to sample 141116 of the usual run; its
    // 200 frames hold 147000, so the index below stays inside.
    const std::vector<float> usual = listenAt(1, 200);
    for (const int speed : {2, 4}) {
        const std::vector<float> fast = listenAt(speed, 48);
        double sum = 0, apart = 0;
        for (std::size_t i = 0; i < fast.size(); ++i) {
            sum += std::abs(fast[i]);
            // Sample i of the fast run must resemble sample i × speed of the usual one; the summed
            // difference is weighed against the summed loudness.
            apart += std::abs(fast[i] - usual[i * speed]);
        }
        EXPECT_LT(apart, sum / 4) << speed;
    }
}

TEST_F(SpeakersTest, MusicGoesOnBeyondItsEndAndAfterALongFrame) {
    source.clip = "BGM_Town";
    source.length = 80;
    source.loop = true;
    source.time = 78;
    source.Play();
    Loudness();  // it is read meanwhile
    // The source started at 78 of 80 seconds and one second has passed, so these four cross the
    // end and arrive near second 3.
    for (int i = 0; i < 4; ++i) EXPECT_GT(Loudness(), 0.003f) << source.time;
    EXPECT_LT(source.time, 10);
    speakers.Record(3);  // much more than waits in the row
    Loudness();
    EXPECT_GT(Loudness(), 0.003f);
    source.loop = false;
    // Without the loop the first second plays out the rest of the clip, and the next must be
    // silent.
    source.time = 79;
    Loudness();
    EXPECT_EQ(Loudness(), 0);
}

TEST_F(SpeakersTest, MusicBeginsBeforeAPictureThatTakesLong) {
    source.clip = "BGM_Town";
    source.length = 80;
    source.time = 20;
    source.Play();
    Loudness();  // it is read meanwhile
    source.time = 40;
    Listen(1, 0.6f);
    // One frame of 0.6 seconds gives 26460 samples; without the first half second the last 0.1
    // remains, which must still hold music.
    EXPECT_GT(std::ranges::max(heard | std::views::drop(22050)), 0.01f);
}

TEST_F(SpeakersTest, PlayEvenAShortKnockWholeAndOnceEachTime) {
    source.clip = "Button_Click";
    source.length = 0.07f;
    source.Play();
    Loudness();  // the clip is read meanwhile
    const auto loudest = [&](int frames) {
        heard.clear();
        Listen(frames);
        return std::ranges::max(heard);
    };
    // Three frames are 0.05 seconds, less than the clip's 0.07, so two knocks overlap there.
    for (const int framesUntilNext : {60, 3, 60}) {  // the second one comes while the first still sounds
        source.time = 0;
        source.Play();
        EXPECT_GT(loudest(framesUntilNext), 0.3f);
    }
    EXPECT_EQ(loudest(60), 0);
}

TEST_F(SpeakersTest, AClipSoundsToItsEndEvenOnASlowMachine) {
    source.clip = "Hit_Rock";
    source.length = 0.13f;
    source.Play();
    Loudness();  // the clip is read meanwhile
    source.Play();
    Listen(15, 1 / 15.0f);
    const auto isLoud = [](float sample) { return std::abs(sample) > 0.01f; };
    const auto begin = std::ranges::find_if(heard, isLoud);
    // The base of the reverse iterator lies just behind the last loud sample. Were nothing loud,
    // the difference would be negative and the test would fail.
    const auto end = std::find_if(heard.rbegin(), heard.rend(), isLoud).base();
    EXPECT_GT(static_cast<float>(end - begin) / 44100, 0.1f);
}

TEST_F(SpeakersTest, HearFromWhereTheListenerIs) {
    source.clip = "Footstep_Rock";
    source.length = 0.1f;
    source.loop = true;
    source.spatialBlend = 1;
    source.Play();
    SceneObject& miner = scene.Root().AddChild("Miner", {28, 0, 0});
    miner.Add<AudioListener>();
    Loudness();
    const float nearby = Loudness();
    // The distance to the source at x = 30 grows from 2 to 100.
    miner.SetPosition({-70, 0, 0});
    EXPECT_LT(Loudness(), nearby / 5);
}
