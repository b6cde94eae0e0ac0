/*
 * Tries the audio manager on the game's sound stage: how many sounds fit at once, what a record of
 * a play still says later, limits, mute switches, lists of music and the cache of clips. A play
 * gives back an AudioPlayInfo, which speaks for that one play even if its source is used again.
 * Delays and the change from one piece to the next need Play to let time pass.
 */
#include "TestGame.h"
#include "engine/SoundStage.h"
#include "services/AudioManager.h"

class AudioManagerTest : public TestGame {
protected:
    AudioManager& audio = scene.services.Get<AudioManager>();
};

TEST_F(AudioManagerTest, HundredsAtOnceNeverStopTheMusic) {
    EXPECT_TRUE(audio.Object().Children().empty()) << "nobody has used it yet";
    const AudioPlayInfo music = audio.PlayBGM("BGM_Town");
    int playing = 0;
    // Each play that got a place adds 1. The 7 is the key by which they are all stopped later.
    for (int i = 0; i < 100; ++i) playing += audio.PlaySFX("Hit_Rock", {}, 7, 1, 1, true).IsPlaying();
    // Of the hundred, 64 find a place, and the music is neither counted among them nor pushed out.
    EXPECT_EQ(playing, 64);
    EXPECT_TRUE(music.IsPlaying());
    Play(1);
    audio.StopAudio_TargetKey(7);
    EXPECT_TRUE(audio.PlaySFX("Hit_Rock").IsPlaying()) << "there is room again";
    audio.StopAudio_All();
    EXPECT_FALSE(music.IsPlaying());
    // An unknown clip gives a record that isn't playing.
    EXPECT_FALSE(audio.PlaySFX("No_Such_Sound").IsPlaying());
}

TEST_F(AudioManagerTest, ARecordIsOfOnePlayOnly) {
    const AudioPlayInfo late = audio.PlaySFX("Hit_Rock", {}, 1, 1, 1, false, 0.5f);
    Play(0.45f);
    EXPECT_TRUE(late.IsPlaying());
    // A delayed sound counts as playing while it waits, with a time below zero: 0.45 s into a
    // delay of 0.5 s it is about -0.05.
    EXPECT_LT(late.Source()->time, 0);
    Play(late.Source()->length + 0.1f);
    EXPECT_FALSE(late.IsPlaying());
    late.Source()->Play();
    EXPECT_FALSE(late.IsPlaying()) << "that is somebody else's";
}

TEST_F(AudioManagerTest, OptionsStayWithinWhatEarsCanHear) {
    const AudioSource& source =
        *audio.PlaySFX("Hit_Rock", {.WorldPosition = {3, 0, 0}, .SpatialBlend = 1, .DopplerLevel = 7, .Spread = 400})
             .Source();
    // Values beyond the range are cut to its end, 7 to 5 and 400 to 360.
    EXPECT_EQ(source.dopplerLevel, 5);
    EXPECT_EQ(source.spread, 360);
    EXPECT_EQ(source.VolumeAt(0.5f), 1);
    // The volume falls as one over the distance, so it is 1/4 at 4. Close by it stays at 1, where
    // 1/0.5 would give 2.
    EXPECT_FLOAT_EQ(source.VolumeAt(4), 0.25f);
}

TEST_F(AudioManagerTest, SwitchesHoldAtOnceAndForSoundsToCome) {
    audio.SetMuteSFX(true);
    EXPECT_TRUE(audio.PlaySFX("Hit_Rock").Source()->isMuted);
    // The switch is also written to the preferences at once, and it leaves the music alone.
    EXPECT_EQ(bootstrap->preferences.GetInt("IsMuteSFX", 0), 1);
    EXPECT_FALSE(audio.PlayBGM("BGM_Town").Source()->isMuted);
    audio.SetMuteSFX(false);
    EXPECT_FALSE(audio.PlaySFX("Hit_Rock").Source()->isMuted);
}

TEST_F(AudioManagerTest, PiecesFollowEachOther) {
    // The unknown first name has to be skipped without ending the list.
    audio.PlayBGMList({"No_Such_Sound", "Hit_Rock", "Button_Click"}, 1, 1, false);
    std::string heard;
    for (int i = 0; i < 120; ++i) {
        Play(1 / 60.0f);
        const std::string& clip = audio.Object().FindChild("BGM")->Need<AudioSource>().clip;
        // A clip is noted only when it changes. While there is none its name is empty, and since
        // every text ends with an empty one, nothing is added.
        if (!heard.ends_with(clip)) heard += " " + clip;
    }
    EXPECT_EQ(heard, " Hit_Rock Button_Click");
    EXPECT_FALSE(audio.IsPlayingBGM());
}

TEST_F(AudioManagerTest, SilenceAlsoEndsAPieceThatFollowedAnother) {
    audio.PlayBGMList({"Button_Click", "BGM_Town"});
    Play(2);
    EXPECT_TRUE(audio.IsPlayingBGM());
    audio.StopAudio_All();
    // Some time has to pass, as the list might otherwise go on with another piece after the stop.
    Play(0.1f);
    EXPECT_FALSE(audio.IsPlayingBGM());
}

TEST_F(AudioManagerTest, TheCacheKeepsWhatIsPlayedMostAndWhatStillPlays) {
    CacheAudio cache(bootstrap->sound, soundStage, scene.log, 4, 2);  // counts as 16 and 8
    AudioSource& source = scene.Root().AddChild("Source").Add<AudioSource>();
    std::vector<std::string> clips = {"Hit_Rock"};
    for (const char* family : {"Footstep_Mine", "Footstep_Town"})
        for (const char* number : {"", "_2", "_3", "_4", "_5", "_6"}) clips.push_back(family + std::string(number));
    for (const char* number : {"", "_2", "_3"}) clips.push_back("Hit_Axe" + std::string(number));
    ASSERT_EQ(clips.size(), 16u);
    for (int i = 0; i < 15; ++i) {
        CacheAudio::ClipInfo& info = *cache.GetClipInfo(clips[static_cast<std::size_t>(i)]);
        // Clip i is chained i times, so its index is also how often it was played. With 15 clips
        // the cache isn't full yet.
        for (int played = 0; played < i; ++played) info.Chain(source);
    }
    source.clip = clips[0];
    source.length = 1;
    source.Play();
    cache.GetClipInfo(clips[0])->Chain(source);
    // The sixteenth clip fills the cache, which shrinks to 8: clip 0 stays because it is playing,
    // clip 15 because it was just asked for, and 9 to 14 because they were played most. Clips 1 to
    // 8 go.
    cache.GetClipInfo(clips[15]);
    EXPECT_EQ(cache.Count(), 8);
    EXPECT_TRUE(soundStage.ready.contains(clips[0])) << "it is being played";
    EXPECT_FALSE(soundStage.ready.contains(clips[8]));
    EXPECT_TRUE(soundStage.ready.contains(clips[9]));
    cache.ClearAudio_All();
    // Clearing everything doesn't spare the clip that is still playing.
    EXPECT_TRUE(soundStage.ready.empty());
}
