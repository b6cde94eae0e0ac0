/*
 * Checks how play time is counted and carried from one start to the next. Start builds new files
 * and a new tracker over the same folder, so the next run reads what an earlier one left. Play
 * sends ticks and moves the wall clock along with them, while Wait moves the clock alone, as when
 * the machine sleeps or somebody sets the time. The tracker needs Initialize before it can answer,
 * and its record is read back after WaitUntilWritten.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "TempFolder.h"
#include "engine/Files.h"
#include "install/SessionTimeTracker.h"
#include "kit/TimeUtil.h"

// Starts and ends the game, on a clock that anybody may set.
struct SessionTimeTrackerTest : testing::Test {
    SessionTimeTracker& Start() {
        // The tracker was given the old files, so it must go before emplace destroys them.
        session.reset();
        files.emplace(scene.log, folder.path);
        scene.SetWallClock(now);
        session.emplace(scene, *files);
        session->Initialize();
        return *session;
    }
    void Play(int seconds) {
        // Four ticks of 0.25 add up to a second without rounding, so ticks and clock stay
        // together.
        for (int i = 0; i < seconds * 4; ++i) {
            session->Tick(0.25f);
            now += ticksPerSecond / 4;
            scene.SetWallClock(now);
        }
    }
    // Negative minutes set the clock back.
    void Wait(double minutes) { scene.SetWallClock(now += static_cast<std::int64_t>(minutes * 60) * ticksPerSecond); }

    const TempFolder folder;
    Scene scene;
    std::int64_t now = *ReadIsoText("2025-03-01T23:00:00Z");
    std::optional<SmallFiles> files;
    std::optional<SessionTimeTracker> session;
};

TEST_F(SessionTimeTrackerTest, CountsSecondsThatWerePlayedAndNoOthers) {
    Start();
    EXPECT_EQ(session->GetSessionCount(), 1);
    Play(10);
    session->Pause();
    Play(240);
    session->Resume();
    Play(10);
    EXPECT_EQ(session->GetSessionCount(), 1) << "a short break belongs to it";
    // Ten and ten played seconds and the extra one make 21; the 240 paused ones add nothing.
    EXPECT_EQ(session->GetElapsedTimeSeconds(), 21) << "the first second counts at once";
    // Leads from 23:04:20 to 00:04:20, so the gap opens a new session and midnight a new day.
    Wait(60);
    Play(5);
    EXPECT_EQ(session->GetSessionCount(), 2) << "the machine slept";
    EXPECT_EQ(session->GetElapsedTimeSeconds(), 5);
    EXPECT_EQ(session->GetLastSessionPlayTimeSeconds(), 21);
    EXPECT_EQ(session->GetTodayPlayTimeSeconds(), 5) << "it is another day";
    EXPECT_EQ(session->GetUserTotalPlayTimeSeconds(), 26);
    // A year back, then two years on: neither jump counts as play, so 26 grows by the two played
    // seconds to 28.
    for (const double years : {-1, 2}) {
        Wait(years * 365 * 24 * 60);
        Play(1);
    }
    EXPECT_EQ(session->GetTotalPlayTimeSeconds(), 28);
    EXPECT_EQ(session->GetTodayPlayTimeSeconds(), 1);
}

TEST_F(SessionTimeTrackerTest, GoesOnWithWhatItsRecordSays) {
    std::ofstream(folder.path / "session_data.json") << R"({
  "sessionStartTime": "2025-03-01T10:00:00.0000000Z",
  "elapsedTime": "00:12:34",
  "sessionCount": 3,
  "sessionId": "0f8fad5b-d9cb-469f-a165-70867728950e",
  "todayPlayTime": "00:30:00",
  "totalPlayTime": "1.02:00:00",
  "currentDate": "2025-03-01",
  "lastSessionEndTime": "2025-03-01T10:12:34.0000000Z",
  "lastSessionPlayTime": "soon"
})";
    Start();
    // The record holds 3 sessions of the same date, so this is the 4th. The last play time comes
    // from elapsedTime, 12 * 60 + 34 = 754, and not from the unreadable "soon".
    EXPECT_EQ(session->GetSessionCount(), 4);
    EXPECT_EQ(session->GetLastSessionPlayTimeSeconds(), 754);
    EXPECT_EQ(session->GetTodayPlayTimeSeconds(), 1800);
    EXPECT_EQ(session->GetTotalPlayTimeSeconds(), 93600);
    EXPECT_EQ(session->GetUserTotalPlayTimeSeconds(), 0) << "older records lack it";
    // A single quarter of a second already adds a whole one to the sums. The clock stands still,
    // so the session starts and ends at the same time.
    session->Tick(0.25f);
    session->Quit();
    files->WaitUntilWritten();
    EXPECT_EQ(ReadFile(folder.path / "session_data.json"),
              R"({"sessionStartTime": "2025-03-01T23:00:00.0000000Z", "elapsedTime": "00:00:01", "sessionCount": 4, )"
              R"("sessionId": "0f8fad5b-d9cb-469f-a165-70867728950e", "todayPlayTime": "00:30:01", )"
              R"("totalPlayTime": "1.02:00:01", "userTotalPlayTime": "00:00:01", "currentDate": "2025-03-01", )"
              R"("lastSessionEndTime": "2025-03-01T23:00:00.0000000Z", "lastSessionPlayTime": "00:12:34"})"
              "\n");
    Wait(24 * 60);
    Start();
    EXPECT_EQ(session->GetSessionCount(), 1) << "of today";
    EXPECT_EQ(session->GetTodayPlayTimeSeconds(), 0);
    EXPECT_EQ(session->GetTotalPlayTimeSeconds(), 93601);
}

TEST_F(SessionTimeTrackerTest, ADamagedRecordIsKeptAsideAndANewOneBegins) {
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    for (const char* text : {"", "{\"sessionCount\": 3, \"tot", "\x01\x02\xff"}) {
        std::ofstream(folder.path / "session_data.json") << text;
        errors.clear();
        EXPECT_EQ(Start().GetSessionCount(), 1);
        EXPECT_EQ(errors.size(), 1u) << text;
    }
}

TEST(SessionTimeTracker, KnowsNothingBeforeItBegins) {
    const Scene scene;
    SmallFiles files(scene.log);
    SessionTimeTracker session(scene, files);
    // Without Initialize, ticks and quitting pass quietly, but a question throws.
    session.Tick(10);
    session.Quit();
    EXPECT_THROW(session.GetSessionCount(), std::logic_error);
}
