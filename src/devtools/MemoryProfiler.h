#pragma once
#include <string_view>

#include "engine/Log.h"

// How much memory the game takes, in whole MB.
struct MemoryProfiler {
    int device = 0;  // all that the system gave it
    int native = 0;  // many small things
    int engine = 0;  // large blocks: pictures, models, sounds

    static MemoryProfiler GetCurrentMemoryUsage(const Log& log);
    // What the system says of a program. "RssAnon" leaves out what lies in files, too.
    static int ReadRssMemory(std::string_view status, std::string_view name = "VmRSS");
};
