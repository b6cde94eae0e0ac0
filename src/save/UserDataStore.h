#pragma once
#include <memory>

#include "save/IUserDataDefaultsProvider.h"
#include "save/SaveFolder.h"

// Keeps the player's data in memory, and decides when it goes to the disk: at the latest after 90 seconds with
// something unsaved, or at once if forced. Only the files of what has changed are written; those of one flush are
// found together at the next start, or not at all.
class UserDataStore {
public:
    // Loads what the folder holds. Without a save, or with one that can't be used, it begins anew.
    UserDataStore(const IUserDataDefaultsProvider& defaults, const SaveSetup& setup);

    UserDataRuntime& Data() { return data; }
    const UserDataRuntime& Data() const { return data; }

    void MarkProgressionDirty() { dirty.progression = true; }
    void MarkShopStateDirty() { dirty.shopState = true; }
    void MarkDropsDirty() { dirty.mineDrops = true; }
    void MarkAnalyticsDirty() { dirty.analytics = true; }  // goes with the next flush, but causes none
    void MarkRoomDirty(MineType mineType, int roomIndex);

    // Gives a room its first rocks and barrels, once.
    void EnsureRoomMaterialized(MineType mineType, int roomIndex);

    void RequestFlushSoon(float maxDelaySeconds);
    bool Tick(float deltaTime);  // true: a flush is due
    bool ShouldCollectBeforeFlush(bool force) const { return force || dirty.shopState; }
    void Flush(bool force);

    // What was flushed is written beside the game. False: the disk refuses it, and the log says why.
    bool WaitUntilWritten() { return folder.WaitUntilWritten(); }

private:
    static constexpr float flushInterval = 90;  // s

    struct Areas {
        bool header = false;
        bool progression = false;
        bool shopState = false;
        bool mineDrops = false;
        bool analytics = false;
        OrderedSet<UserRockRoomKey> rooms;
    };

    bool IsDirty() const;
    bool TryLoadExisting();
    void BeginAnew();

    const IUserDataDefaultsProvider& defaults;
    SaveFolder folder;
    UserDataRuntime data;
    OrderedMap<std::string, SaveFile> files;  // as they were last read or written; keeps keys that nobody here knows
    Areas dirty;
    float timer = 0;  // s with something unsaved
};
