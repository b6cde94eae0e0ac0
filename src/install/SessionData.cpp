/*
 * Ties each field of the session record to its key in the JSON; under a changed key, a value saved
 * before would no longer be found.
 */
#include "install/SessionData.h"

void SessionData::Members(RecordMembers& member) {
    member("sessionStartTime", sessionStartTime);
    member("elapsedTime", elapsedTime);
    member("sessionCount", sessionCount);
    member("sessionId", sessionId);
    member("todayPlayTime", todayPlayTime);
    member("totalPlayTime", totalPlayTime);
    member("userTotalPlayTime", userTotalPlayTime);
    member("currentDate", currentDate);
    member("lastSessionEndTime", lastSessionEndTime);
    member("lastSessionPlayTime", lastSessionPlayTime);
}
