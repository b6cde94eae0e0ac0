#pragma once
#include "engine/Scene.h"
#include "install/RecordFile.h"
#include "install/SessionData.h"

// Counts how long the game is played: second by second, so a clock that is set, or a machine that sleeps, adds nothing.
// After a break of more than five minutes a new session begins.
class SessionTimeTracker {
public:
    SessionTimeTracker(const Scene& scene, SmallFiles& files) : scene(scene), file(files, "session_data.json") {}

    void Initialize();             // the first session of this run begins
    void Tick(float realSeconds);  // each frame
    void Pause() { isPaused = true; }
    void Resume() { isPaused = false; }
    void Quit();
    Event<> OnSessionStarted;

    // These throw before Initialize.
    int GetSessionCount() const { return Data().sessionCount; }
    std::int64_t GetSessionStartTimeDateTime() const;
    double GetElapsedTimeSeconds() const { return SecondsIn(Data().elapsedTime); }
    double GetLastSessionPlayTimeSeconds() const { return SecondsIn(Data().lastSessionPlayTime); }
    double GetTodayPlayTimeSeconds() const { return SecondsIn(Data().todayPlayTime); }
    double GetTotalPlayTimeSeconds() const { return SecondsIn(Data().totalPlayTime); }
    double GetUserTotalPlayTimeSeconds() const { return SecondsIn(Data().userTotalPlayTime); }

private:
    static double SecondsIn(const std::string& timeSpan);
    const SessionData& Data() const;
    void CountSecond();
    bool TurnDay(std::int64_t now);  // true: it is another one than at last
    void StartSession();

    const Scene& scene;
    RecordFile<SessionData> file;
    std::optional<SessionData> data;
    bool isPaused = false;
    float sinceLastSecond = 1;          // s; the first one counts at once
    std::int64_t _lastCheckedTime = 0;  // UTC
};
