/*
 * Turns each in-game event into counts in the player's save: the mapper picks the record, with a
 * product or without one.
 */
#include "ingame/InGameRecordTracker.h"

#include "contract/GuidanceEvents.h"
#include "contract/InGameEventRecordMapper.h"
#include "save/UserCacheService.h"

void InGameRecordTracker::OnInGameEvent(const InGameEvent& inGameEvent) {
    const InGameEventRecord record = InGameEventRecordMapper::GetRecord(inGameEvent);
    if (record.HasProduct())
        userCache.AddUserProgressRecord(record.Type, record.Product, record.Amount);
    else if (record.HasRecord())
        userCache.AddUserProgressRecord(record.Type, record.Amount);
    // No else here: an event that already gave a record can count as a UI action, too.
    if (const auto* action = dynamic_cast<const UIEvent*>(&inGameEvent))
        userCache.AddUserUiActionCount(action->type, 1);
}
