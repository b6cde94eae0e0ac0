#pragma once
#include "kit/RecordMembers.h"

// How long this installation has been played. Moments and lengths of time are texts: see TimeUtil.h.
struct SessionData {
    void Members(RecordMembers& member);

    std::string sessionStartTime;
    std::string elapsedTime = "00:00:00";  // of this session
    int sessionCount = 0;                  // today
    std::string sessionId;                 // of the installation; made once
    std::string todayPlayTime = "00:00:00";
    std::string totalPlayTime = "00:00:00";
    std::string userTotalPlayTime = "00:00:00";  // the same; older records lack it
    std::string currentDate;                     // "2025-01-02"
    std::string lastSessionEndTime;
    std::string lastSessionPlayTime = "00:00:00";
};
