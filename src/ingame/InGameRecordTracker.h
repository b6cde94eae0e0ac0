#pragma once

class InGameEvent;
class UserCacheService;

// Counts what happens in the world for the player's lifetime records.
class InGameRecordTracker {
public:
    explicit InGameRecordTracker(UserCacheService& userCache) : userCache(userCache) {}

    void OnInGameEvent(const InGameEvent& inGameEvent);

private:
    UserCacheService& userCache;
};
