/*
 * Turns remote values into a window of three times in ticks, and lets a developer move that window
 * around the present.
 */
#include "install/ActiveTimer.h"

#include <limits>

#include "engine/Format.h"
#include "kit/TimeUtil.h"

// Its clock shows the largest possible time, which is past the end at 0 whenever it is asked.
const ActiveTimer ActiveTimer::MIN_TIMER(0, 0, 0, [] { return std::numeric_limits<std::int64_t>::max(); });

ActiveTimer ActiveTimer::CreateFromRemoteConfig(const DataBase& dataBase, const std::string& enableKey,
                                                const std::string& startDateKey, const std::string& endDateKey,
                                                const std::string& extraEndKey, GetLocalNow getLocalNow) {
    // The closed window still gets the clock, because ForceActive_ForCheat reads it.
    if (dataBase.RemoteConfigAsInt(enableKey) != 1) return {0, 0, 0, std::move(getLocalNow)};
    const std::int64_t end = dataBase.RemoteConfigAsDateTime(endDateKey);
    // Minutes become ticks: 5 gives 300 * ticksPerSecond.
    const std::int64_t extra = dataBase.RemoteConfigAsInt(extraEndKey) * 60 * ticksPerSecond;
    return {dataBase.RemoteConfigAsDateTime(startDateKey), end, end + extra, std::move(getLocalNow)};
}

void ActiveTimer::ForceActive_ForCheat(const Log& log) {
    const std::int64_t now = _getLocalNow();
    // Starting a day back makes the window live at once.
    _start = now - ticksPerDay;
    _end = now + 5 * ticksPerDay;
    _extraEnd = _end + ticksPerDay;
    log.Warn(Format("ActiveTimer - _start : {0} / _end : {1} / _extraEnd : {2}",
                    {DateTimeToString(_start), DateTimeToString(_end), DateTimeToString(_extraEnd)}));
}
