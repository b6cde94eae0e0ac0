/*
 * Adds up play time in a record that is saved with each counted second. Tick gathers the time of
 * frames, and CountSecond moves four clocks on by one second. The system clock adds no time; it
 * only decides when a day or a session begins. Initialize has to come first: until then Tick and
 * Quit do nothing.
 */
#include "install/SessionTimeTracker.h"

#include <cmath>

#include "engine/Cryptography.h"
#include "kit/TimeUtil.h"

static constexpr std::int64_t SessionTimeoutMinutes = 5;

void SessionTimeTracker::Initialize() {
    if (data) return;
    const std::int64_t now = scene.Time().utc;
    data.emplace();
    file.Load(*data);
    if (data->sessionId.empty()) data->sessionId = NewGuid();
    if (data->lastSessionEndTime.empty()) data->lastSessionEndTime = ToIsoText(now);
    // Zeroed before StartSession adds one, so the first session of a day is number 1.
    if (TurnDay(now)) data->sessionCount = 0;
    _lastCheckedTime = now;
    StartSession();
}

bool SessionTimeTracker::TurnDay(std::int64_t now) {
    const std::string today = DateTimeToString(now, "yyyy-MM-dd");
    if (data->currentDate == today) return false;
    data->currentDate = today;
    data->todayPlayTime = "00:00:00";
    return true;
}

void SessionTimeTracker::StartSession() {
    // At the start of a run, this is the time of the last session of the run before.
    data->lastSessionPlayTime = std::exchange(data->elapsedTime, "00:00:00");
    data->sessionStartTime = ToIsoText(scene.Time().utc);
    ++data->sessionCount;
    OnSessionStarted.Raise();
}

void SessionTimeTracker::Tick(float realSeconds) {
    if (!data || isPaused || (sinceLastSecond += realSeconds) < 1) return;
    // A long frame counts as one second: 3.4 leaves 0.4, and the other two are dropped.
    sinceLastSecond = std::fmod(sinceLastSecond, 1.0f);
    CountSecond();
}

void SessionTimeTracker::CountSecond() {
    const std::int64_t now = scene.Time().utc;
    // Taken without its sign, so a clock set back by more than five minutes also begins a session.
    // Tick doesn't get here while paused, so a long pause shows up as a gap too.
    const std::int64_t pause = std::abs(now - std::exchange(_lastCheckedTime, now));
    if (pause > SessionTimeoutMinutes * 60 * ticksPerSecond) StartSession();
    TurnDay(now);
    for (std::string* time : {&data->elapsedTime, &data->todayPlayTime, &data->totalPlayTime, &data->userTotalPlayTime})
        *time = TimeSpanToString(ToTimeSpan(*time) + ticksPerSecond);
    file.Save(*data);
}

void SessionTimeTracker::Quit() {
    if (!data) return;
    data->lastSessionEndTime = ToIsoText(scene.Time().utc);
    file.Save(*data);
}

const SessionData& SessionTimeTracker::Data() const {
    if (!data) throw std::logic_error("SessionTimeTracker instance has not been initialized.");
    return *data;
}

std::int64_t SessionTimeTracker::GetSessionStartTimeDateTime() const {
    return ReadIsoText(Data().sessionStartTime).value_or(0);
}

double SessionTimeTracker::SecondsIn(const std::string& timeSpan) {
    return static_cast<double>(ToTimeSpan(timeSpan)) / ticksPerSecond;
}
