#include "TestGame.h"
#include "services/SoundService.h"

class SoundServiceTest : public TestGame {
protected:
    // All sources that play this clip.
    std::vector<AudioSource*> Heard(const std::string& clip) {
        std::vector<AudioSource*> heard;
        for (AudioSource* source : scene.Root().FindInChildren<AudioSource>())
            if (source->clip == clip && source->IsPlaying()) heard.push_back(source);
        return heard;
    }
    SoundService& sound = scene.services.Get<SoundService>();
};

TEST_F(SoundServiceTest, OnlySoManyOfAKindSoundAtOnce) {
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
    Play(0.13f);
    EXPECT_EQ(story, "begin ");
    Play(0.2f);
    EXPECT_EQ(story, "begin end");
}

TEST_F(SoundServiceTest, AFaultInACallbackSilencesNothingElse) {
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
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
    sound.PlaySoundEffect({.Key = ""});
    EXPECT_EQ(errors, std::vector<std::string>{"There is no sound Moo."});
}

TEST_F(SoundServiceTest, MusicFadesOverIntoTheNextPiece) {
    sound.SetMusicVolume(0.5f);
    sound.PlayMusic({.Key = "BGM_Town", .Volume = 0.2f, .FadeOutTime = 1, .IsLoop = true});
    Play(1);
    EXPECT_FLOAT_EQ(Heard("BGM_Town").at(0)->volume, 0.1f);
    sound.PlayMusic({.Key = "BGM_Mine", .Volume = 0.2f, .FadeInTime = 1, .IsLoop = true});
    Play(0.5f);
    EXPECT_NEAR(Heard("BGM_Town").at(0)->volume, 0.05f, 0.003f);
    EXPECT_NEAR(Heard("BGM_Mine").at(0)->volume, 0.05f, 0.003f);
    Play(1);
    EXPECT_TRUE(Heard("BGM_Town").empty());
    EXPECT_FLOAT_EQ(Heard("BGM_Mine").at(0)->volume, 0.1f);

    sound.SetMusicVolume(7);
    EXPECT_EQ(sound.MusicVolume(), 1);
    EXPECT_FLOAT_EQ(Heard("BGM_Mine").at(0)->volume, 0.2f);
    sound.StopMusic(false);
    EXPECT_TRUE(Heard("BGM_Mine").empty());
}

TEST_F(SoundServiceTest, AnEffectComesFromWhereItBegan) {
    SceneObject& rock = scene.Root().AddChild("Rock", {3, 0, 4});
    sound.PlaySoundEffect({.Key = "Hit_Rock", .Volume = 1, .OffsetTime = 99, .Origin = rock});
    rock.SetPosition({});
    const AudioSource& source = *Heard("Hit_Rock").at(0);
    EXPECT_EQ(source.Object().WorldPosition(), (Vector3{3, 0, 4}));
    EXPECT_TRUE(source.isSpatial);
    EXPECT_EQ(source.time, 0) << "an offset behind the end begins at the beginning";
    sound.SetSoundEffectVolume(0);
    EXPECT_EQ(source.volume, 0);
}
