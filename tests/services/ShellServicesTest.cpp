/*
 * Drives haptics, fades, stored settings, picture quality, texts and notices of language and
 * screen size, mostly by calling a service, letting Play move time on and looking at the result.
 * Where something has to be remembered, a second service is built over the same storage to stand
 * for the next start of the game. Temporary folders take the place of the device's input directory
 * and of the save folder. Some tests replace scene.log to collect what is complained about.
 */
#include <fstream>

#include "TempFolder.h"
#include "TestGame.h"
#include "data/LocalizeTextKeyHelper.h"
#include "data/names/ProductType.h"
#include "services/FadeService.h"
#include "services/GraphicsQualityService.h"
#include "services/HapticMotor.h"
#include "services/StatusNotifyService.h"

// The small services, each with what it is for.

namespace {

// Notes the patterns that get through to the motor, so that a test can count them.
struct Motor final : IHapticHandler {
    void PlayHaptic(HapticPattern pattern) override { played.push_back(pattern); }
    std::vector<HapticPattern> played;
};

class ShellServicesTest : public TestGame {};

}  // namespace

TEST_F(ShellServicesTest, TheSameShakeIsNotRepeatedAtOnce) {
    Motor motor;
    HapticService haptics(scene, bootstrap->preferences, &motor);
    const auto count = [&](std::initializer_list<HapticParam> params) {
        // The second of rest lets the previous shake be forgotten, so that one count doesn't
        // influence the next. Clearing comes after it.
        Play(1);
        motor.played.clear();
        for (const HapticParam& param : params) {
            haptics.PlayHaptic(param);
            // The step of 0.1 s is short enough that an equal shake still counts as a repetition.
            Play(0.1f);
        }
        return motor.played.size();
    };
    EXPECT_EQ(count({HapticParam::Light(), HapticParam::Light()}), 1);
    EXPECT_EQ(count({HapticParam::Light(), HapticParam::Medium()}), 2);
    // Forced shakes get through even when repeated, yet they are remembered: the ordinary light
    // one after them is dropped, which leaves 2 of 3.
    EXPECT_EQ(count({HapticParam::ForceLight(), HapticParam::ForceLight(), HapticParam::Light()}), 2);
    scene.timeScale = 0;  // it goes by real time
    // Only the shake just before is compared, so the second Light passes because Heavy came
    // between.
    EXPECT_EQ(count({HapticParam::Light(), HapticParam::Heavy(), HapticParam::Light()}), 3);

    // The switch returns the new state and is stored. Once it is off, a forced shake is silent
    // too.
    EXPECT_FALSE(haptics.SwitchEnabled());
    EXPECT_EQ(count({HapticParam::ForceHeavy()}), 0);
    EXPECT_FALSE(HapticService(scene, bootstrap->preferences).IsEnabled()) << "nor in the next game";
    // An unknown type throws even while haptics are switched off.
    EXPECT_THROW(haptics.PlayHaptic({static_cast<EHapticType>(9)}), std::out_of_range);
}

TEST(HapticMotorTest, IsThatOfThePhoneAndNeverAGamepad) {
    const TempFolder inputs;
    // Lays out one input device as Linux shows it, with its capabilities as bitmaps written in
    // hexadecimal words.
    const auto add = [&](const char* name, const char* keys, const char* shakes) {
        const auto folder = inputs.path / name / "device/capabilities";
        create_directories(folder);
        std::ofstream(folder / "key") << keys << '\n';
        std::ofstream(folder / "abs") << "0\n";
        std::ofstream(folder / "ff") << shakes << '\n';
    };
    add("event0", "7cdb000000000000 0 0 0 0", "107030000 0");  // a gamepad
    add("event1", "400 0 0 0 0 0", "0");                       // a touch screen
    // The first device can shake but has a gamepad's buttons, and the second can't shake, so
    // neither will do.
    EXPECT_EQ(HapticMotor::Find(inputs.path), "");
    add("event2", "0", "107030000 0");
    // The folder is only searched for the name; the result is the device node of that name under
    // /dev/input.
    EXPECT_EQ(HapticMotor::Find(inputs.path), "/dev/input/event2");
    EXPECT_EQ(HapticMotor::Find(inputs.path / "nowhere"), "");
    HapticMotor("").PlayHaptic(HapticPattern::HeavyImpact);  // does nothing
}

TEST_F(ShellServicesTest, ANewFadeTakesOverFromTheLast) {
    FadeService fade(scene);
    bool isBlack = false;
    bool isClear = false;
    fade.FadeIn(0.5f, [&] { isBlack = true; });
    Play(0.2f);
    // 0.2 s of 0.5 s gives 0.4. The tolerance allows for time that passes in whole frames.
    EXPECT_NEAR(fade.Alpha(), 0.4f, 0.05f);
    EXPECT_NE(ui.Hit({500, 900}), nullptr) << "nothing can be pressed meanwhile";
    // The new fade replaces one that is still running. The callback of the replaced one is
    // dropped, which is why isBlack stays false to the end.
    fade.FadeOut(0.5f, [&] { isClear = true; });
    Play(0.6f);
    EXPECT_EQ(fade.Alpha(), 0);
    EXPECT_EQ(ui.Hit({500, 900}), nullptr);
    EXPECT_TRUE(isClear);
    EXPECT_FALSE(isBlack);
    // With no duration the callback runs before FadeIn returns, so no frame has to pass.
    fade.FadeIn(0, [&] { isBlack = true; });
    EXPECT_TRUE(isBlack) << "without a duration it is done at once";
    EXPECT_EQ(fade.Alpha(), 1);
    std::string story;
    // The coroutine takes what it needs as parameters, because these are kept in its frame, while
    // captures would live in the lambda object and have to outlast it there.
    const auto blink = [](FadeService& fade, std::string& story) -> Task<> {
        co_await fade.FadeOutAsync(0.5f);
        story += "clear ";
        co_await fade.FadeInAsync(0.5f);
        story += "black ";
    };
    scene.Run(blink(fade, story));
    // The screen is black from the fade before, so the first half takes 0.5 s. The second begins
    // as soon as the first has ended and is over before 1.1 s have passed.
    Play(0.6f);
    EXPECT_EQ(story, "clear ");
    Play(0.5f);
    EXPECT_EQ(story, "clear black ");
    // The callback starts a fade-out of one second from within the end of the first fade. If the
    // next FadeIn didn't replace it, the alpha would be about 0.5 after half a second.
    fade.FadeIn(0, [&] { fade.FadeOut(1); });
    fade.FadeIn(0);
    Play(0.5f);
    EXPECT_EQ(fade.Alpha(), 1) << "also from one that began when another was done";
}

TEST_F(ShellServicesTest, SettingsOutliveTheGameAndADamagedFileIsKept) {
    const TempFolder folder;
    {
        // These objects live only in this block, so what is set here has to come from the folder
        // when the next block builds its own.
        SmallFiles files(scene.log, folder.path);
        Preferences preferences(files);
        LocalCacheService settings(preferences);
        EXPECT_TRUE(settings.GetMusicEnabled());
        settings.SetMusicEnabled(false);
        preferences.SetFloat("x", 0.5f);
        // This number needs 64 bits; cut down to an int it would come back as another one.
        settings.Save("born", std::int64_t{638'000'000'000'000'000});
        settings.Save("name", std::string("Ann"));
        preferences.SetString("no number", "Ann");
        preferences.SetInt("setting_sfx_enabled", 2);
    }
    {
        SmallFiles files(scene.log, folder.path);
        Preferences preferences(files);
        EXPECT_FALSE(LocalCacheService(preferences).GetMusicEnabled());
        EXPECT_EQ(preferences.GetFloat("x", 0), 0.5f);
        EXPECT_EQ(preferences.GetString("x", "none"), "none") << "it is no text";
        LocalCacheService settings(preferences);
        EXPECT_EQ(settings.Load("x", 0.0f), 0.5f);
        EXPECT_EQ(settings.Load("born", std::int64_t{}), 638'000'000'000'000'000);
        // A text that can't be read as a number gives the default that was passed in, here 7.
        EXPECT_EQ(settings.Load("no number", std::int64_t{7}), 7);
        EXPECT_EQ(settings.Load("name", std::string()), "Ann");
        EXPECT_TRUE(settings.GetSfxEnabled(false)) << "whatever isn't 0 is on";
        preferences.SetInt("haptic_enabled", 0);
        // Clear removes the settings this service keeps, so music returns to its default of on. A
        // key written by another service stays in the same preferences.
        settings.Clear();
        EXPECT_TRUE(settings.GetMusicEnabled());
        EXPECT_TRUE(settings.HasKey("haptic_enabled")) << "that belongs to somebody else";
    }
    // The file breaks off in the middle of a key. Reading must then go on with defaults, set the
    // damaged file aside under a new name and report it once.
    std::ofstream(folder.path / "preferences.json") << "{\"setting_music";
    std::vector<std::string> told;
    scene.log = [&](const std::string& error) { told.push_back(error); };
    SmallFiles files(scene.log, folder.path);
    Preferences preferences(files);
    EXPECT_TRUE(LocalCacheService(preferences).GetMusicEnabled());
    EXPECT_TRUE(exists(folder.path / "preferences.json.unreadable"));
    EXPECT_EQ(told.size(), 1u);
}

TEST_F(ShellServicesTest, OnAFullDiskSettingsHoldAsLongAsTheGameRuns) {
    const TempFolder folder;
    std::vector<std::string> complaints;
    scene.log = [&](const std::string& complaint) { complaints.push_back(complaint); };
    // The folder "gone" was not created, and writing into it fails as it would on a full disk.
    SmallFiles files(scene.log, folder.path / "gone");
    Preferences preferences(files);
    LocalCacheService settings(preferences);
    settings.SetMusicEnabled(false);
    // Waiting reports the failure, but the value is still served from memory, and there is one
    // complaint.
    EXPECT_FALSE(files.WaitUntilWritten());
    EXPECT_FALSE(settings.GetMusicEnabled());
    EXPECT_EQ(complaints.size(), 1);
}

TEST_F(ShellServicesTest, ThePictureSuitsTheDeviceUntilThePlayerChooses) {
    // The pairs sit on both sides of each limit: up to 3000 is Low, 3001 to 4000 is Medium, and
    // from 4001 on it is High.
    const std::pair<int, GraphicsQualityPreset> devices[] = {{3000, GraphicsQualityPreset::Low},
                                                             {3001, GraphicsQualityPreset::Medium},
                                                             {4000, GraphicsQualityPreset::Medium},
                                                             {4001, GraphicsQualityPreset::High}};
    for (const auto& [memory, preset] : devices) {
        SmallFiles files(scene.log);
        Preferences preferences(files);
        LocalCacheService settings(preferences);
        GraphicsQualityService quality(settings, visuals, {memory});
        quality.ApplyStartupQuality();
        EXPECT_EQ(quality.CurrentPreset(), preset) << memory;
        quality.SetPreset(GraphicsQualityPreset::VeryLow);
        // The second service shares the settings with the first, so it must find the player's
        // choice and prefer it to what the memory suggests.
        GraphicsQualityService next(settings, visuals, {memory});
        next.ApplyStartupQuality();
        EXPECT_EQ(next.CurrentPreset(), GraphicsQualityPreset::VeryLow);
        // A stored level of 7 belongs to no preset. It leads to High for each of these devices,
        // even for those whose memory would suggest less.
        settings.SetGraphicsQualityLevel(7);
        next.ApplyStartupQuality();
        EXPECT_EQ(next.CurrentPreset(), GraphicsQualityPreset::High);
    }
    // The last round ended with High, which has to equal a PictureQuality with its default values.
    EXPECT_EQ(visuals.quality, PictureQuality()) << "the best";
    bootstrap->graphicsQuality.SetPreset(GraphicsQualityPreset::Low);
    EXPECT_EQ(bootstrap->graphicsQuality.CurrentName(), "Low");
    EXPECT_LT(visuals.quality.sharpness, 1);
    // The step of the simulation changes at the same limit as Low and Medium: 0.03 s at 3000 and
    // 0.02 s at 3001.
    EXPECT_EQ(RuntimePerformancePolicy({3000}).BaseFixedDeltaTime(), 0.03f);
    EXPECT_EQ(RuntimePerformancePolicy({3001}).BaseFixedDeltaTime(), 0.02f);
    // With 2000 an ordinary device would get Low and the longer step. On an iPhone the platform
    // decides before the memory does.
    const SystemInfoRecommendationInput iPhone{.SystemMemorySize = 2000, .Platform = DevicePlatform::IPhone};
    EXPECT_EQ(RuntimePerformancePolicy(iPhone).BaseFixedDeltaTime(), 0.02f);
    EXPECT_EQ(GraphicsQualityService::RecommendInitialPreset(iPhone), GraphicsQualityPreset::High);
    EXPECT_EQ(iPhone.ToText(), "platform=IPhone, memory=2000, processorCount=8, graphicsMemory=0");
}

TEST_F(ShellServicesTest, AnotherPictureCanBeTriedWithoutKeepingIt) {
    GraphicsQualityService& quality = bootstrap->graphicsQuality;
    quality.SetPreset(GraphicsQualityPreset::Medium);
    // With false the picture changes but the stored level doesn't: it remains 2, which is Medium,
    // set the line before.
    EXPECT_TRUE(quality.SetQualityLevel("Very Low", false));
    EXPECT_EQ(quality.CurrentPreset(), GraphicsQualityPreset::VeryLow);
    EXPECT_EQ(bootstrap->localCache.GetGraphicsQualityLevel(-1), 2);
    EXPECT_FALSE(quality.SetQualityLevel("Lovely"));
    // A number out of range is answered with false, and yet the nearest level is applied, which is
    // Ultra for 7.
    EXPECT_FALSE(quality.SetQualityLevel(7));
    EXPECT_EQ(quality.CurrentName(), "Ultra") << "the nearest to a level that there isn't";
}

TEST_F(ShellServicesTest, ATextCanBeSaidInAnyLanguage) {
    const std::string sword = LocalizeTextKeyHelper::GetWeaponNameKey(ProductType::Sword);
    // German is not among the translations of this word, so the English one is expected.
    const std::pair<const char*, const char*> words[] = {{"en", "Sword"}, {"kr", "검"}, {"jp", "剣"}, {"de", "Sword"}};
    for (const auto& [language, word] : words) EXPECT_EQ(bootstrap->texts.GetText(language, sword, {}), word);
    EXPECT_THROW(LocalizeTextKeyHelper::GetWeaponNameKey(ProductType::None), std::out_of_range);
}

TEST_F(ShellServicesTest, LettersHaveTheEdgeOfTheirDesign) {
    const FontStyle& font = styles.Font("en");
    EXPECT_EQ(font.GetFontMaterial("Slate").edge, styles.ColourOf("slate"));
    EXPECT_EQ(font.GetFontMaterial("Moo").edge, styles.ColourOf("ink")) << "the first";
}

TEST_F(ShellServicesTest, TellsOfANewSizeOfTheScreenOnce) {
    StatusNotifyService status(scene, texts);
    std::vector<Vector2> sizes;
    const auto subscription = status.OnResolutionChanged.Subscribe([&](Vector2 size) { sizes.push_back(size); });
    Play(0.1f);
    ui.SetScreen({1200, 1600});
    Play(0.1f);
    // There are two reports although more frames than that went by: a frame with an unchanged size
    // adds none. The second report carries the new width.
    ASSERT_EQ(sizes.size(), 2);
    EXPECT_NEAR(sizes[1].x, 1200, 0.01f);
}

TEST_F(ShellServicesTest, SpeaksTheLanguageOfTheDeviceOrEnglish) {
    StatusNotifyService status(scene, texts);
    Open("PopupSettingUI");
    Play(0.5f);
    for (const auto& [spoken, shown] :
         {std::pair("ko", "kr"), {"kr", "kr"}, {"ja", "jp"}, {"de", "en"}, {"jp", "jp"}, {"zh_TW", "en"}}) {
        // For "kr" the condition is true before the call is reached, so that row sees the language
        // which "ko" has just set. For the others the call must accept the language, even where
        // English is shown instead.
        EXPECT_TRUE(spoken == std::string("kr") || status.SetFocusLanguage(spoken)) << spoken;
        EXPECT_EQ(status.CurrentLanguage(), shown);
        EXPECT_FALSE(SeenTexts().empty());
    }
}
