/*
 * Runs whole games frame by frame against a described outside world and checks how they start,
 * report, save and show ads. Start writes the description into a temporary folder and builds a
 * game on it; later games of the same test use the same folder, so they find what earlier ones
 * saved. Errors and diary lines of the games are gathered in the fixture, where tests search them
 * for what services were told. Where a server is involved, a local one gives prepared answers. The
 * last two tests need no game: they check the choice of a resolution and the measuring of frame
 * rates.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "EnvironmentVariable.h"
#include "TempFolder.h"
#include "TestServer.h"
#include "ads/AdManager.h"
#include "ads/AdsHelper.h"
#include "ads/FakeRVUI.h"
#include "ads/RewardAdsService.h"
#include "app/Game.h"
#include "engine/Files.h"
#include "install/RuntimeEnvironment.h"
#include "kit/AnswerWithin.h"
#include "kit/TimeUtil.h"
#include "launch/App.h"
#include "launch/Framework.h"

// A whole game from its first frame, with the world outside as outside.json describes it.
struct AppTest : testing::Test {
    std::unique_ptr<Game> Start(const std::string& outside, GameSetup setup = {}) {
        std::ofstream(folder.path / "outside.json") << outside;
        setup.data = folder.path;
        setup.begins = setup.trustsContent = true;
        auto game = std::make_unique<Game>(setup);
        game->scene.log = [this](const std::string& error) { errors.push_back(error); };
        game->ui.SetScreen({1080, 1920});
        // Holds one subscription, that of the game started last, while told keeps growing over
        // several games until a test clears it.
        heard = game->framework->diary.written.Subscribe([this](const std::string& line) { told += line + '\n'; });
        return game;
    }
    // Gives up after 100 s of game time, so a start that never ends shows as a large number and
    // not as an endless loop.
    static float SecondsUntilInitialized(Game& game) {
        while (!game.framework->app.IsInitialized() && game.scene.Time().realNow < 100) game.Frame(1 / 30.0f);
        game.Frame(1 / 30.0f);  // in which the start comes to its end
        return static_cast<float>(game.scene.Time().realNow);
    }
    static void Play(Game& game, float seconds) {
        for (float left = seconds; left > 0; left -= 1 / 60.0f) game.Frame(1 / 60.0f);
    }
    // Nothing as long as there is no answer.
    template <class T> static std::shared_ptr<std::optional<T>> Ask(Game& game, Task<T> question) {
        // Shared between the caller and the running task, so the answer has a place to go even if
        // the caller has dropped its pointer.
        const auto answer = std::make_shared<std::optional<T>>();
        game.scene.Run(KeepAnswer(std::move(question), answer));
        return answer;
    }
    // Clicks the nearest button above each label with exactly this text and returns how many there
    // were. Such a label must have a button above it, as the result is used unchecked.
    static int Press(Game& game, const std::string& text) {
        int count = 0;
        for (const Label* label : game.ui.Root().FindInChildren<Label>())
            if (label->Text() == text && ++count) label->Object().FindInParents<Button>()->clicked.Raise();
        return count;
    }
    // Looks twice a second, for up to 12 s of game time, for a visible label with the text of this
    // key in the game's language. A negative answer therefore always costs the full 12 s.
    static bool IsSaid(Game& game, const std::string& key) {
        for (float left = 12; left > 0; left -= 0.5f) {
            Play(game, 0.5f);
            for (const Label* label : game.ui.Root().FindInChildren<Label>())
                if (label->Object().IsActive() && label->Text() == game.texts.Say(key)) return true;
        }
        return false;
    }
    bool IsTold(const std::string& part) const { return told.find(part) != told.npos; }

    const TempFolder folder;
    // The handlers set in Start write here and into told, so a game must not outlive the fixture.
    std::vector<std::string> errors;
    std::string told;
    Subscription heard;
};

TEST_F(AppTest, NoServiceCanStopTheStart) {
    const std::string all = R"(["consent", "remote", "ads", "appOpen", "product", "app", "attribution", "social"])";
    EXPECT_LT(SecondsUntilInitialized(*Start("{}")), 2);
    EXPECT_TRUE(errors.empty()) << errors[0];
    for (const char* style : {"silent", "failing"}) {
        errors.clear();
        told.clear();
        // The style becomes the name of the JSON entry that lists all the services, which are thus
        // all silent or all failing at once.
        const auto game =
            Start(R"({"attribution": {"media_source": "poster"}, ")" + std::string(style) + "\": " + all + "}");
        EXPECT_LT(SecondsUntilInitialized(*game), 60) << style;
        EXPECT_TRUE(IsTold(R"("to": "ads", "what": "consent", "hasConsented": 0)")) << "nobody was asked";
        for (const char* service : {"Consent", "Attribution", "Social", "App analytics"})
            EXPECT_TRUE(std::ranges::any_of(errors,
                                            [&](const std::string& line) {
                                                // An error has to name the service it is about, so
                                                // that one late service can't hide behind another.
                                                return line.find("Proc " + std::string(service) + ". It ") != line.npos;
                                            }))
                << style << " " << service;
    }
}

TEST_F(AppTest, ValuesFromADistanceCountUntilTheNextStart) {
    {
        // The block destroys this game before the next one starts on the same folder.
        const auto game = Start(R"json({
            "remote": {"PD_INTERVAL": "90", "AB_TEST": "price_test", "price_test": "B",
                       "cfg_testing": "{\"testGroup\": \"friends\"}"},
            "attribution": {"media_source": "poster", "campaign": "summer (12345)"}})json");
        SecondsUntilInitialized(*game);
        EXPECT_EQ(game->framework->dataBase.RemoteConfigAsInt("PD_INTERVAL"), 90);
        // AB_TEST names another remote value, and the status joins that name and its value:
        // price_test and B.
        EXPECT_EQ(game->framework->abStatus.ABTestConfig, "price_test_B");
        EXPECT_EQ(game->framework->abStatus.testGroup, "friends");
        // The number in brackets at the end of the campaign's name is reported as its ID.
        EXPECT_TRUE(IsTold(R"("campaign_id": "12345")")) << told;
    }
    const auto game = Start(R"({"remote": {"cfg_testing": "[1]"}})");
    SecondsUntilInitialized(*game);
    // The 90 of the first start is not remembered; without a remote value the game is back at 30.
    EXPECT_EQ(game->framework->dataBase.RemoteConfigAsInt("PD_INTERVAL"), 30);
    EXPECT_FALSE(game->framework->abStatus.IsOnABTest());
    // Errors are not cleared in between, so this also shows that the first start had none.
    EXPECT_EQ(errors.size(), 1u) << "that is no group";
}

TEST_F(AppTest, AServerCanHaveNewerTablesForThisGame) {
    // The answers are given in the order of the questions: first the list of versions, then the
    // one table it names.
    TestServer server({TestServer::Ok(R"({"RemoteConfig": 99})"),
                       TestServer::Ok(R"([{"key": ""}, {"key": "PD_INTERVAL", "value": "77"}])")});
    server.url.pop_back();
    const auto game = Start(R"({"addresses": {"statics": ")" + server.url + "\"}}");
    TestServer::PlayUntil(*game, [&] { return game->framework->app.IsInitialized(); });
    EXPECT_EQ(game->framework->dataBase.RemoteConfigAsInt("PD_INTERVAL"), 77);
    ASSERT_EQ(server.asked.size(), 2u);
    EXPECT_TRUE(server.asked[0].starts_with("GET /mine-and-forge/versions.json ")) << server.asked[0];
    EXPECT_TRUE(server.asked[1].starts_with("GET /mine-and-forge/RemoteConfig/data.json ")) << server.asked[1];
}

TEST_F(AppTest, TheCountryIsAskedForUntilSomebodyKnowsIt) {
    TestServer server({TestServer::Ok("<html>Welcome</html>"), TestServer::Ok("KR\n")});
    server.url.pop_back();
    // The first start gets a web page, which is no country, and stays at Unknown. The second asks
    // again, gets KR and drops the line break. The third knows it from the folder and asks nobody,
    // so the count stays at 2.
    for (const auto& [country, asked] : {std::pair("Unknown", 1u), std::pair("KR", 2u), std::pair("KR", 2u)}) {
        const auto game = Start(R"({"addresses": {"country": ")" + server.url + "\"}}");
        // Refers into the game, so it may be used just as long as this round's game lives.
        const std::string& known = game->framework->device.Data().countryCode;
        TestServer::PlayUntil(*game, [&] { return server.asked.size() >= asked && known == country; });
        // Leaves a second for a question too many to reach the server before they are counted at
        // the end.
        Play(*game, 1);
        EXPECT_EQ(known, country);
        game->Quit();
    }
    EXPECT_EQ(server.asked.size(), 2u);
}

TEST_F(AppTest, ADeveloperWhoHasPlayedForTenMinutesLeavesAMark) {
    TestServer server({TestServer::Ok("1")});
    server.url.pop_back();
    const auto game = Start(R"({"addresses": {"testLog": ")" + server.url + "\"}}", {.isDevelopment = true});
    // The limit is a moment since the start and not a length, so the second call plays about 10 s
    // more.
    const auto play = [&](float seconds) {
        while (game->scene.Time().realNow < seconds) game->Frame(0.3f);
    };
    // Five seconds short of the ten minutes, and below five seconds beyond them.
    play(595);
    EXPECT_TRUE(server.asked.empty());
    play(605);
    TestServer::PlayUntil(*game, [&] { return !server.asked.empty(); });
    ASSERT_EQ(server.asked.size(), 1u);
    EXPECT_TRUE(server.asked[0].starts_with("PUT /test_log/")) << server.asked[0];
    EXPECT_NE(server.asked[0].find("/1_0_0.json "), std::string::npos) << server.asked[0];
}

TEST_F(AppTest, APlayerIsAskedForConsentOnceAndWhoHearsReportsHearsNothingButHisNo) {
    // The button is found by its English text further down, so the language must not depend on the
    // machine.
    const EnvironmentVariable language("LC_ALL", "en_US.UTF-8");
    // A first game in which no consent is required reveals the advertising ID. The lambda returns
    // a copy, which outlives that game.
    const std::string id = [&] {
        const auto game = Start(R"({"attribution": {"media_source": "poster"}})");
        Play(*game, 5);
        EXPECT_TRUE(game->Quit());
        return game->framework->device.Data().advertisingId;
    }();
    // An empty ID would be found in any file and make the search at the end meaningless.
    ASSERT_FALSE(id.empty());
    // The second round starts on the folder of the first and must remember the refusal: it starts
    // without a question, and there is no button to press.
    for (const bool isFirst : {true, false}) {
        told.clear();
        const auto game = Start(R"({"consent": "Required", "attribution": {"media_source": "poster"}})");
        Play(*game, 20);
        EXPECT_EQ(game->framework->app.IsInitialized(), !isFirst) << "nobody hurries him";
        EXPECT_EQ(Press(*game, "Don't allow"), isFirst ? 1 : 0);
        Play(*game, 5);
        // From here on the game is given reasons to report: an error, an event, a stage, an
        // absence of ten minutes and a minute of play.
        game->scene.log("Something is wrong.");
        game->framework->reports.SendMeaningful("something");
        game->framework->reports.StartStage(1);
        game->Pause();
        game->scene.SetWallClock(game->scene.Time().utc + 600 * ticksPerSecond);
        game->Resume();
        Play(*game, 60);
        EXPECT_TRUE(game->Quit());

        std::string allowed;
        for (const char* no : {R"("to": "appOpen", "what": "consent", "hasConsented": 0, "refusesSale": 1)",
                               R"("to": "ads", "what": "consent", "hasConsented": 0, "refusesSale": 1)",
                               R"("to": "social", "what": "advertiser tracking", "isEnabled": 0)"}) {
            EXPECT_TRUE(IsTold(no)) << no;
            allowed += no;
        }
        std::istringstream lines(told);
        // Cuts each diary line from its receiver to the last brace and looks for that piece in the
        // allowed texts, so any report besides the three refusals fails.
        for (std::string line; std::getline(lines, line);)
            EXPECT_NE(allowed.find(line.substr(line.find("\"to\""), line.rfind('}') - line.find("\"to\""))), line.npos)
                << line;
        // Searches the whole folder, including what the first game left there when nothing had
        // been refused yet.
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder.path))
            if (file.is_regular_file()) EXPECT_EQ(ReadFile(file)->find(id), std::string::npos) << file;
    }
}

TEST_F(AppTest, APlayerHearsThatHisGameCanNotBeSaved) {
    Start("{}")->Quit();
    const std::filesystem::path saves = folder.path / "saves", away = folder.path / "away";
    // Damages the save and its copy alike, so there is nothing sound left to fall back on. The
    // empty name stands for the folder itself.
    for (const char* copy : {"", "copy"}) std::ofstream(saves / copy / "userShopState.save") << "damaged";
    const auto game = Start("{}");
    EXPECT_TRUE(IsSaid(*game, "UI_TEXT_SAVE_DAMAGED"));
    EXPECT_FALSE(IsSaid(*game, "UI_TEXT_SAVE_REFUSED"));
    EXPECT_TRUE(game->bootstrap->userCache.WaitUntilSaved());
    rename(saves, away);
    // A plain file takes the name of the folder, so the game can neither write into it nor create
    // it anew.
    std::ofstream(saves) << "no folder";
    game->Pause();
    EXPECT_FALSE(game->bootstrap->userCache.WaitUntilSaved());
    EXPECT_TRUE(IsSaid(*game, "UI_TEXT_SAVE_REFUSED"));
    std::error_code isSaving;  // it goes on trying, and may just have made a new folder
    // The rename overwrites the error code of the removal, so the loop ends once the old folder is
    // back in its place.
    do {
        remove_all(saves, isSaving);
        rename(away, saves, isSaving);
    } while (isSaving);
    game->Pause();
    EXPECT_TRUE(game->bootstrap->userCache.WaitUntilSaved());
    EXPECT_TRUE(IsSaid(*game, "UI_TEXT_SAVE_WORKS"));
}

TEST_F(AppTest, WhatIsPutBackWhileTheGameRunsGoesOnAtTheNextStart) {
    auto game = Start("{}");
    const std::filesystem::path saves = folder.path / "saves", backup = folder.path / "backup";
    game->bootstrap->userCache.AddGold(70);
    game->Pause();
    copy(saves, backup, std::filesystem::copy_options::recursive);  // the pause has waited until all was there
    // Brings the saved gold to 75, while the backup still says 70.
    game->bootstrap->userCache.AddGold(5);
    game->Pause();
    remove_all(saves);
    rename(backup, saves);
    // The game holds 80 by now and finds a folder it did not write last. It says so and leaves the
    // folder alone, which is why the next start has 70.
    game->bootstrap->userCache.AddGold(5);
    game->Pause();
    EXPECT_TRUE(IsSaid(*game, "UI_TEXT_SAVE_OTHER"));
    game->Quit();
    // The old game has to be gone before another one starts on the same folder.
    game.reset();
    EXPECT_EQ(Start("{}")->bootstrap->userCache.GetGold(), 70);
}

// 400 kB of brackets, or 300,000 names: each would end the game at every start, or stop it for a minute.
TEST_F(AppTest, NoAnswerOfAServerEndsTheGame) {
    std::string names = "{\"a\": 0";
    for (int i = 0; i < 300'000; ++i) names += ",\"" + std::to_string(i) + "\":0";
    // The first answer nests 400,000 levels deep and never closes; the second is valid JSON with a
    // huge number of different names.
    for (const std::string& answer : {std::string(400'000, '['), names + "}"}) {
        TestServer server({TestServer::Ok(answer)});
        server.url.pop_back();
        const auto game = Start(R"({"addresses": {"statics": ")" + server.url + "\"}}");
        TestServer::PlayUntil(*game, [&] { return game->framework->app.IsInitialized(); });
        EXPECT_TRUE(game->framework->app.IsInitialized());
        // The value the game has without a server, so nothing was taken from the answer.
        EXPECT_EQ(game->framework->dataBase.RemoteConfigAsInt("PD_INTERVAL"), 30);
    }
}

TEST_F(AppTest, ASocialServiceTracksNobodyWhoWasNotAsked) {
    // Where no consent is required, tracking is on; where the consent service fails, nobody could
    // be asked and it stays off.
    for (const auto& [outside, isTracked] : {std::pair("{}", 1), std::pair(R"({"failing": ["consent"]})", 0)}) {
        told.clear();
        SecondsUntilInitialized(*Start(outside));
        EXPECT_TRUE(IsTold(R"("advertiser tracking", "isEnabled": )" + std::to_string(isTracked))) << told;
    }
}

TEST_F(AppTest, WithoutAdsWhoeverWantsAFilmHearsSoWithinASecond) {
    for (const char* outside : {R"({"ads": "none"})", R"({"silent": ["ads"]})", R"({"failing": ["ads"]})"}) {
        const auto game = Start(outside);
        Play(*game, 5);
        auto& films = game->scene.services.Get<RewardAdsService>();
        const auto loaded = Ask(*game, films.PreloadAsync("bomb"));
        const auto shown = Ask(*game, films.ShowAsync("bomb"));
        Play(*game, 1);
        // Compares the optional itself, so an answer that has not come within the second fails
        // just like a wrong one.
        EXPECT_EQ(*loaded, RewardAdsLoadResult::InProgress) << outside;
        EXPECT_EQ(*shown, RewardAdsResult::NotReady) << outside;
    }
}

TEST_F(AppTest, InterstitialsOnlyComeIfRemoteValuesAllowThem) {
    const auto countShown = [&](const char* outside) {
        const auto game = Start(outside);
        Play(*game, 6);
        int count = 0;
        for (int i = 0; i < 4; ++i) {
            const auto shown = Ask(*game, game->scene.services.Get<AdManager>().ShowInterstitialByCondition("", true));
            Play(*game, 7);
            // An attempt without an answer is an empty optional and does not count as shown.
            count += *shown == true;
        }
        return count;
    };
    EXPECT_EQ(countShown(R"({"ads": "instant"})"), 0);
    // The attempts are 7 s apart, more than the interval of 5 s; three of the four bring an ad.
    EXPECT_EQ(countShown(R"({"ads": "instant", "remote": {"IS_ON": "1", "IS_START_LV": "1", "IS_INTERVAL": "5"}})"), 3);
}

TEST_F(AppTest, AnAdThatMayNotComeWasAskedForAllTheSame) {
    const auto game = Start("{}");
    Play(*game, 5);
    game->scene.Run(game->scene.services.Get<AdsHelper::Interstitial>().Show("levelend"));
    Play(*game, 1);
    // The call is reported although no remote value allows the ad to be shown.
    EXPECT_TRUE(IsTold(R"("ad_is", "action": "call", "placement": "levelend")")) << told;
}

TEST_F(AppTest, AnAdGreetsWhoeverComesBackOnlyIfRemoteValuesSaySo) {
    for (const bool isOn : {false, true}) {
        const auto game = Start(isOn ? R"({"remote": {"PD_ON": "1", "PD_INTERVAL": "5"}})" : "{}");
        Play(*game, 5);
        // With an interval of 5 s, an absence of 4 s is too short and one of 6 s is enough. The
        // short one comes first, because an ad brought by the long one could still be on the
        // screen.
        for (const int seconds : {4, 6}) {
            game->Pause();
            // The absence is made by moving the wall clock; no frame passes between pause and
            // return.
            game->scene.SetWallClock(game->scene.Time().utc + seconds * ticksPerSecond);
            game->Resume();
            Play(*game, 0.2f);
            EXPECT_EQ(game->ui.Root().FindFirst<FakeRVUI>() != nullptr, isOn && seconds == 6) << seconds;
        }
    }
}

TEST_F(AppTest, WhoLooksAwayFromAFilmComesBackToItAlone) {
    const auto game = Start(R"({"remote": {"PD_ON": "1", "PD_INTERVAL": "5"}})");
    Play(*game, 5);
    const auto shown = Ask(*game, game->scene.services.Get<RewardAdsService>().ShowAsync("bomb"));
    Play(*game, 1);
    game->Pause();
    // 20 s is well above the interval of 5 s, so without the running film a greeting ad would be
    // due.
    game->scene.SetWallClock(game->scene.Time().utc + 20 * ticksPerSecond);
    game->Resume();
    Play(*game, 1);
    EXPECT_EQ(game->ui.Root().FindInChildren<FakeRVUI>().size(), 1u);
}

TEST_F(AppTest, AnAdAfterTheSplashIsOnlyForPlayersWhoWantIt) {
    for (const auto& [isWanted, isAllowed] : {std::pair(false, true), std::pair(true, false), std::pair(true, true)}) {
        const auto game = Start(isAllowed ? R"({"remote": {"AOA_ENABLE": "1"}})" : "{}", {.splash = true});
        // Set before the first frame, so the choice is in place when the start comes to the ad.
        game->framework->user.SetIsOnOpenAppAds(isWanted);
        Play(*game, 6);
        EXPECT_EQ(game->ui.Root().FindFirst<FakeRVUI>() != nullptr, isWanted && isAllowed);
    }
}

TEST_F(AppTest, AVersionInBetweenIsForDevelopers) {
    for (const char* version : {"1.0.1", "1.0", "1.0.0.1", "1"}) {
        told.clear();
        const auto game = Start("{}", {.version = version});
        // The exception comes out of the frames that play the start, and the report checked below
        // has been written before it.
        EXPECT_THROW(SecondsUntilInitialized(*game), CannotGoOn) << version;
        EXPECT_TRUE(IsTold("\"invalid_ver\", \"version\": \"" + std::string(version) + "\"")) << told;
        EXPECT_FALSE(game->bootstrap->ui.IsOpen(UIType::TitleUI)) << "not even that";
    }
    // The same version that was refused above starts when the game is in development.
    SecondsUntilInitialized(*Start("{}", {.isDevelopment = true, .version = "1.0.1"}));
}

TEST_F(AppTest, WhoeverWasAwayForLongIsToldToTheSocialService) {
    const auto game = Start("{}");
    SecondsUntilInitialized(*game);
    for (const int seconds : {4, 120}) {
        told.clear();
        game->Pause();
        game->scene.SetWallClock(game->scene.Time().utc + seconds * ticksPerSecond);
        game->Resume();
        // No frame is played after Resume, so the report has to be written within that call.
        EXPECT_EQ(told.empty(), seconds == 4) << told;
    }
    // What was told in the round of 120 s is still there: exactly one line.
    EXPECT_EQ(std::ranges::count(told, '\n'), 1) << told;
}

TEST(App, TheResolutionKeepsTheShapeOfTheScreen) {
    using Type = App::ResolutionType;
    // The shorter side gets the number of the type and the other follows: 2400 * 720 / 1080 =
    // 1600. In landscape the height is the shorter side, so 1920 * 540 / 1080 = 960.
    EXPECT_EQ(App::ResolutionOn({1080, 2400}, Type::_720), (Vector2{720, 1600}));
    EXPECT_EQ(App::ResolutionOn({1080, 2340}, Type::_900), (Vector2{900, 1949}));
    EXPECT_EQ(App::ResolutionOn({1920, 1080}, Type::_540), (Vector2{960, 540}));
    // 600 is already below 720, and a screen is never enlarged.
    EXPECT_EQ(App::ResolutionOn({600, 800}, Type::_720), (Vector2{600, 800}));
    EXPECT_EQ(App::ResolutionOn({600, 800}, Type::Native), (Vector2{600, 800}));
}

TEST(FpsMonitor, TellsOfEachStutterOnceAndLeavesPausesOut) {
    FpsMonitor monitor;
    int stutters = 0;
    std::vector<float> window;
    monitor.OnLowFpsEvent = [&](float) { ++stutters; };
    monitor.OnMeasurementComplete = [&](float, float least, float most, float average) {
        window = {least, most, average};
    };
    monitor.StartMeasurement();
    // Feeds frames of one length until the given time is filled: 2 s of 0.1 s are about 20
    // samples.
    const auto play = [&](float seconds, float frame) {
        for (float passed = 0; passed < seconds; passed += frame) monitor.Sample(frame);
    };
    play(49, 0.025f);
    play(2, 0.1f);
    // A frame without length has no rate and must not disturb the least, the most or the average.
    monitor.Sample(0);
    monitor.Pause();
    // Would give a rate of 1 and fill the window many times over if samples counted during a
    // pause.
    play(1000, 1);
    monitor.Resume();
    EXPECT_TRUE(window.empty());
    play(51, 0.025f);
    // All the slow frames in a row make up a single stutter.
    EXPECT_EQ(stutters, 1);
    ASSERT_EQ(window.size(), 3u);
    EXPECT_FLOAT_EQ(window[0], 10);
    EXPECT_FLOAT_EQ(window[1], 40);
    // Over 100 s, 98 s at 40 and 2 s at 10 frames a second make 3940 frames, or 39.4 a second.
    EXPECT_NEAR(window[2], 39.4f, 0.2f);
}
