#pragma once
#include "save/IUserDataDefaultsProvider.h"
#include "save/SaveFolder.h"

// Keeps the player's data in memory, and decides when it goes to the disk: after 90 seconds with something unsaved,
// sooner on request, or at once if forced. Only files of which something has changed are written. What one flush writes
// is found together at the next start, or not at all.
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
    void MarkAllRockRoomsDirty();

    // Gives a room its first rocks and barrels, once.
    void EnsureRoomMaterialized(MineType mineType, int roomIndex);

    // Another game takes the place of this one, which is then in `other`.
    void Exchange(UserDataRuntime& other);

    void RequestFlushSoon(float maxDelaySeconds);
    bool Tick(float deltaTime);  // true: a flush is due
    void Flush(bool force);

    bool HasLostSave() const { return hasLostSave; }  // it couldn't be used, so this is a new game
    bool HasLostPart() const { return hasLostPart; }  // a room or the shop begins anew, or is of another moment

    bool HasMadeWay() const { return folder.HasMadeWay(); }  // to another game, which the next start goes on with

    // What was flushed is written beside the game. False: the disk refuses it, and the log says why.
    bool WaitUntilWritten();
    bool Finish() { return folder.Finish(); }              // the same, for the last time
    bool IsRefused() const { return folder.IsRefused(); }  // as yet: it goes on trying

private:
    struct Areas {
        bool header = false;
        bool progression = false;
        bool shopState = false;
        bool mineDrops = false;
        bool analytics = false;
        OrderedSet<UserRockRoomKey> rooms;
    };

    bool IsDirty() const;
    void Load();
    void BeginAnew();
    void LearnPlaces();
    void MarkAllDirty();

    const IUserDataDefaultsProvider& defaults;
    SaveFolder folder;
    OrderedMap<std::string, SaveFile> files;  // as last read or written
    UserDataRuntime data;
    Areas dirty;
    float timer = 0;  // s with something unsaved
    bool hasLostSave = false;
    bool hasLostPart = false;
};
