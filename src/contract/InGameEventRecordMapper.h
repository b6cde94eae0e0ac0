#pragma once
#include "contract/InGameEventRecord.h"

class InGameEvent;

struct InGameEventRecordMapper {
    // Nothing, for an event that does not count.
    static InGameEventRecord GetRecord(const InGameEvent& event);
};
