/*
 * Plays effects and music through the service and judges them by the AudioSource components found
 * in the scene: which clip plays, how loud and how far on. Time moves only with Play, so delays,
 * fades and ends of clips are reached by choosing its seconds. A key names a family of clips, and
 * for that reason sources are looked up by the beginning of the clip's name. Later steps of a test
 * often rely on what is still playing from earlier ones.
 */
#include "TestGame.h"
#include "services/SoundService.h"

class SoundServiceTest : public TestGame {
protected:
    // All sources that play a clip whose name begins so: any of a family.
    std::vector<AudioSource*> Heard(const std::string& clip) {
        std::vector<AudioSource*> heard;
        // The name alone isn't enough, as a paused source keeps its clip but isn't heard.
        for (AudioSource* source : scene.Root().FindInChildren<AudioSource>())
            if (source->clip.starts_with(clip) && source->IsPlaying()) heard.push_back(source);
        return heard;
    }
    SoundService& sound = scene.services.Get<SoundService>();
};

TEST_F(SoundServiceTest, OnlySoManyOfAKindSoundAtOnce) {
    // Ten calls in the same moment leave two sources playing. Once these have ended there is room
    // again, so the limit is on what sounds now and not on the number of calls.
    for (int i = 0; i < 10; ++i) sound.PlaySoundEffect({.Key = "Collect_Money01", .Volume = 1});
    EXPECT_EQ(Heard("Collect_Money01").size(), 2);
    Play(1);  // longer than the clip
    EXPECT_TRUE(Heard("Collect_Money01").empty());
    sound.PlaySoundEffect({.Key = "Collect_Money01", .Volume = 1});
    EXPECT_EQ(Heard("Collect_Money01").size(), 1);
}

TEST_F(SoundServiceTest, TellsWhenItBeginsAndEnds) {
    std::string story;
    sound.PlaySoundEffect({.Key = "Button_Click",
                           .Volume = 1,
                           .Delay = 0.5f,
                           .OnBeginPlay = [&] { story += "begin "; },
                           .OnEndPlay = [&] { story += "end"; }});
    Play(0.4f);
    EXPECT_EQ(story, "");
    // 0.4 s and 0.13 s make 0.53 s, just past the delay of 0.5 s, and the clip isn't over yet.
    // OnBeginPlay therefore waits for the delay and isn't called with the request.
    Play(0.13f);
    EXPECT_EQ(story, "begin ");
    Play(0.2f);
    EXPECT_EQ(story, "begin end");
}

TEST_F(SoundServiceTest, AFaultInACallbackSilencesNothingElse) {
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    // The exception must end up in the log and not leave the frame's update, so that the next
    // sound still plays and reports its end.
    sound.PlaySoundEffect(
        {.Key = "Button_Click", .Volume = 1, .OnEndPlay = [] { throw std::runtime_error("a fault"); }});
    Play(0.5f);
    EXPECT_EQ(errors, std::vector<std::string>{"a fault"});
    bool hasEnded = false;
    sound.PlaySoundEffect({.Key = "Button_Click", .Volume = 1, .OnEndPlay = [&] { hasEnded = true; }});
    Play(0.5f);
    EXPECT_TRUE(hasEnded);
}

TEST_F(SoundServiceTest, AMissingSoundIsSkippedAndNamedOnce) {
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    for (int i = 0; i < 3; ++i) sound.PlaySoundEffect({.Key = "Moo", .Volume = 1});
    // An empty key is passed over without a word, while "Moo" is named once for three attempts.
    sound.PlaySoundEffect({.Key = ""});
    EXPECT_EQ(errors, std::vector<std::string>{"There is no sound Moo."});
}

TEST_F(SoundServiceTest, MusicGoesOnWhereItWasPausedOrBeginsAnew) {
    sound.PlayMusic({.Key = "BGM_Town", .Volume = 1, .FadeInTime = 1, .IsLoop = true});
    Play(5);
    // The source is kept by reference because Heard won't find it during the pause, and resuming
    // has to go on with this same one.
    AudioSource& music = *Heard("BGM").at(0);
    sound.PauseMusic();
    Play(5);
    EXPECT_TRUE(Heard("BGM").empty());
    // Continuing counts only the time that was heard: 5 s before the pause and 1 s after it make
    // 6.
    sound.ResumeMusic(false);
    Play(1);
    EXPECT_NEAR(music.time, 6, 0.1f);
    // Starting anew also repeats the fade-in, so the volume is 0 at time 0.
    sound.ResumeMusic(true);
    EXPECT_EQ(music.time, 0);
    EXPECT_EQ(music.volume, 0);
    Play(2);
    EXPECT_EQ(Heard("BGM").size(), 1u) << "no other piece takes its turn";
    EXPECT_NEAR(music.time, 2, 0.1f);
}

TEST_F(SoundServiceTest, MusicFadesOverIntoTheNextPiece) {
    // The volume of a piece is multiplied by that of the music: 0.2 * 0.5 = 0.1.
    sound.SetMusicVolume(0.5f);
    sound.PlayMusic({.Key = "BGM_Town", .Volume = 0.2f, .FadeOutTime = 1, .IsLoop = true});
    Play(1);
    EXPECT_FLOAT_EQ(Heard("BGM_Title").at(0)->volume, 0.1f);
    sound.PlayMusic({.Key = "BGM_Mine", .Volume = 0.2f, .FadeInTime = 1, .IsLoop = true});
    // Halfway through both fades each piece has half of its 0.1. The old piece fades by the
    // FadeOutTime it was started with, the new one by its own FadeInTime.
    Play(0.5f);
    EXPECT_NEAR(Heard("BGM_Title").at(0)->volume, 0.05f, 0.003f);
    EXPECT_NEAR(Heard("BGM_Mine").at(0)->volume, 0.05f, 0.003f);
    Play(1);
    EXPECT_TRUE(Heard("BGM_Title").empty());
    EXPECT_FLOAT_EQ(Heard("BGM_Mine").at(0)->volume, 0.1f);

    // The volume is limited to 1 and reaches the piece that is playing at once: 0.2 * 1.
    sound.SetMusicVolume(7);
    EXPECT_EQ(sound.MusicVolume(), 1);
    EXPECT_FLOAT_EQ(Heard("BGM_Mine").at(0)->volume, 0.2f);
    sound.StopMusic(false);
    EXPECT_TRUE(Heard("BGM_Mine").empty());
}

TEST_F(SoundServiceTest, AnEffectComesFromWhereItBegan) {
    SceneObject& rock = scene.Root().AddChild("Rock", {3, 0, 4});
    sound.PlaySoundEffect({.Key = "Hit_Rock", .Volume = 1, .OffsetTime = 99, .Origin = rock});
    // The rock moves after the sound has begun. The source must stay at the first place, so it
    // can't simply hang on the rock.
    rock.SetPosition({});
    const AudioSource& source = *Heard("Hit_Rock").at(0);
    EXPECT_EQ(source.Object().WorldPosition(), (Vector3{3, 0, 4}));
    EXPECT_EQ(source.spatialBlend, 1);
    EXPECT_EQ(source.time, 0) << "an offset behind the end begins at the beginning";
    sound.SetSoundEffectVolume(0);
    EXPECT_EQ(source.volume, 0);
}

TEST_F(SoundServiceTest, AKeyStandsForAFamilyOfFilesAndEachMineHasItsOwn) {
    const auto hit = [&] {
        sound.PlaySoundEffect({.Key = "Hit_Rock", .Volume = 1});
        const std::string clip = Heard("Hit_Rock").at(0)->clip;
        // The effect has to end before the next call, or the first source found might still be the
        // earlier one.
        Play(1);
        return clip;
    };
    std::set<std::string> copper, gold;
    std::string last;
    for (int i = 0; i < 30; ++i) {
        const std::string clip = hit();
        // The exchange stores the new clip and hands back the previous one, so two equal clips in
        // a row fail. Thirty rounds are enough to meet the whole family of four.
        EXPECT_NE(clip, std::exchange(last, clip));
        copper.insert(clip);
    }
    EXPECT_EQ(copper.size(), 4);
    sound.SetPlayground(PlaygroundType::UnGround_Gold);
    for (int i = 0; i < 30; ++i) gold.insert(hit());
    EXPECT_EQ(gold.size(), 4);
    EXPECT_TRUE(std::ranges::all_of(gold, [](const std::string& clip) { return clip.starts_with("Hit_Rock_Gold"); }));
    // The game's generator must still give the number a fresh one gives first. The choice of clips
    // may not draw from it, or sounds would change the course of the game.
    EXPECT_EQ(random.Below(1'000'000), Random().Below(1'000'000)) << "the game itself must not notice";
}

TEST_F(SoundServiceTest, MusicTakesTurnsAndGoesOnWhereItWasLeft) {
    const auto go = [&](const char* key, float seconds) {
        sound.PlayMusic({.Key = key, .Volume = 1, .FadeInTime = 0.5f, .FadeOutTime = 0.5f, .IsLoop = true});
        Play(seconds);
        return Heard("BGM").at(0);
    };
    // The 35 s matter further down: they carry the title past the section that starts at 29.39 s.
    EXPECT_EQ(go("BGM_Town", 35)->clip, "BGM_Title");
    EXPECT_EQ(go("BGM_Mine", 1)->clip, "BGM_Mine");
    EXPECT_EQ(go("BGM_Town", 1)->clip, "BGM_Town");
    EXPECT_EQ(go("BGM_Town", 1)->clip, "BGM_Town_2");
    EXPECT_EQ(go("BGM_Town", 1)->clip, "BGM_Town_3");
    // After three other pieces of the town it is the title's turn again. It was left at about 35 s
    // and resumes at 29.39 s, and one more second has been played since.
    const AudioSource* title = go("BGM_Town", 1);
    EXPECT_EQ(title->clip, "BGM_Title");
    EXPECT_NEAR(title->time, 29.39f + 1, 0.1f) << "it begins at the last section that was heard";

    // This plays what is left of the title and a second more, which is enough for the fade of 0.5
    // s into the next piece.
    Play(title->length - title->time + 1);
    ASSERT_EQ(Heard("BGM").size(), 1) << "when it has ended, it fades out into the next one";
    EXPECT_EQ(Heard("BGM")[0]->clip, "BGM_Town");
}

TEST_F(SoundServiceTest, MusicMakesWayForAGreatPhrase) {
    sound.PlayMusic({.Key = "BGM_Town", .Volume = 1, .IsLoop = true});
    const AudioSource& music = *Heard("BGM").at(0);
    sound.PlaySoundEffect({.Key = "Level_Up", .Volume = 1});
    Play(0.3f);
    // The phrase lowers the source to a quarter, but not the volume that the player has set.
    // Afterwards the source returns to its full volume.
    EXPECT_FLOAT_EQ(music.volume, 0.25f);
    EXPECT_EQ(sound.MusicVolume(), 1);
    Play(10);
    EXPECT_FLOAT_EQ(music.volume, 1);
}
