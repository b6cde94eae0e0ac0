/*
 * Lets a whole game measure itself while two local servers play the outside world: one says
 * whether it may, the other receives the records. The settings reach the game through outside.json
 * in its data folder, so AskFor has to run before the game is made. What comes out is checked
 * twice, in the requests that the servers noted and in the lines of the log.
 */
#include <fstream>

#include "TempFolder.h"
#include "TestServer.h"
#include "app/Game.h"
#include "devtools/TestLabManager.h"
#include "engine/LooseJson.h"

// The makers want to know how well the game runs, while somebody plays.
struct TestLabManagerTest : testing::Test {
    // The text in more is put behind the closed "addresses" object, so it has to start with a
    // comma. The stream is a temporary and closes at the end of the statement, which leaves a
    // complete file for the game.
    void AskFor(const TestServer& makers, const TestServer& records, const std::string& more = "") const {
        // 0.1 minutes are 6 seconds. With a save after 4 of them, one record goes out on the way
        // and one at the end.
        std::ofstream(folder.path / "outside.json")
            << R"({"remote": {"TESTLAB_ENABLED": "True", "TESTLAB_TEST_DURATION_MINUTES": "0.1",
                              "TESTLAB_SAVE_INTERVAL_SECONDS": "4", "TESTLAB_FPS_MEASUREMENT_INTERVAL": "1"},
                   "addresses": {"testPermission": ")"
            << makers.url << R"(may", "testMetrics": ")" << records.url << "\"}" << more << "}";
    }
    void PlayAndMeasure() {
        Game game({.data = folder.path, .begins = true, .trustsContent = true});
        std::vector<std::string> errors;
        game.scene.log = [&](const std::string& error) { errors.push_back(error); };
        // The prefix with its space is 13 characters long; what follows it is kept for the test to
        // count.
        const auto reading = game.scene.log.written.Subscribe([this](LogLevel, const std::string& line) {
            if (line.starts_with("[TestRunner] ")) told.push_back(line.substr(13));
        });
        const auto& lab = game.scene.services.Get<TestLabManager>();
        // Waits for the beginning first, because before that IsRunning is false too and the second
        // wait would be over at once.
        TestServer::PlayUntil(game, [&] { return lab.IsRunning(); });
        TestServer::PlayUntil(game, [&] { return !lab.IsRunning(); });
        EXPECT_FALSE(lab.IsQuitWanted()) << "somebody plays";
        // The text behind << is evaluated only if the check fails, so errors[0] isn't touched
        // while the list is empty.
        EXPECT_TRUE(errors.empty()) << errors[0];
        game.Quit();
    }
    const TempFolder folder;
    std::vector<std::string> told;
};

TEST_F(TestLabManagerTest, ARemoteValueLetsAPlayersMachineBeMeasuredWhereItIsAllowed) {
    TestServer makers({TestServer::Ok(R"({"allowed": true, "reason": "too few"})")});
    TestServer records({TestServer::Ok("thanks"), TestServer::Ok("thanks"), TestServer::Ok("thanks")});
    AskFor(makers, records);
    PlayAndMeasure();
    ASSERT_EQ(makers.asked.size(), 1u);
    EXPECT_TRUE(makers.asked[0].starts_with("GET /may?packageName=")) << makers.asked[0];

    ASSERT_EQ(records.asked.size(), 2u) << "one on the way, and the last";
    // The body of a request begins after the empty line that ends its headers, hence the 4 for
    // "\r\n\r\n".
    const auto record = [&](std::size_t i) {
        return MembersIn(records.asked[i].substr(records.asked[i].find("\r\n\r\n") + 4)).value();
    };
    EXPECT_EQ(record(0).GetOr("Completed", ""), "false");
    EXPECT_EQ(record(0).GetOr("GraphFps", ""), "60,60,60");
    EXPECT_EQ(record(1).GetOr("Completed", ""), "true");
    // The first record carried three readings, numbered 0 to 2, so the second goes on at 3.
    EXPECT_EQ(record(1).GetOr("index", ""), "3") << "so many were told before";
    EXPECT_EQ(record(1).GetOr("DurationSeconds", ""), "6");
    EXPECT_EQ(std::ranges::count(told, "Average FPS: 60.00"), 2);
    EXPECT_EQ(std::ranges::count(told, "FPS drops (below 15FPS): 0"), 2);
    // 17 lines for each of the two records and 2 around them: 36.
    EXPECT_EQ(told.size(), 2 * 17 + 2u) << "and that it begins and ends";
}

TEST_F(TestLabManagerTest, NobodyHearsOfAPlayerWhoDoesNotAllowIt) {
    TestServer makers({TestServer::Ok(R"({"allowed": true})")});
    TestServer records({TestServer::Ok("thanks")});
    {
        // This game only leaves the answer in the preferences of the folder, where the next game
        // finds it.
        Game game({.data = folder.path});
        game.bootstrap->preferences.SetInt("consent_answer", 0);
        game.Quit();
    }
    AskFor(makers, records, R"(, "consent": "Required")");
    Game game({.data = folder.path, .begins = true, .trustsContent = true});
    bool isTold = false;
    const auto reading = game.scene.log.written.Subscribe([&](LogLevel level, const std::string& line) {
        isTold |= level == LogLevel::Warning && line.find("nothing is measured") != line.npos;
    });
    // Waits for the warning, since a lab that isn't running could also be one that hasn't decided
    // yet. The server would have allowed it, so the player's answer is what stops it.
    TestServer::PlayUntil(game, [&] { return isTold; });
    EXPECT_FALSE(game.scene.services.Get<TestLabManager>().IsRunning());
    EXPECT_TRUE(records.asked.empty()) << records.asked[0];
    game.Quit();
}
