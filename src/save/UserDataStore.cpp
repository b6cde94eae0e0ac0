/*
 * Loads the player's data at the start and afterwards writes the areas that were marked as
 * changed. Callers change the data and mark its area; Tick counts the time and says when a flush
 * is due, but leaves the flush to its caller. Flush fills the kept SaveFile of each marked area
 * and hands all the bytes to the folder in one call. A save that can't be read is set aside before
 * a new game is written.
 */
#include "save/UserDataStore.h"

#include "data/names/MineType.h"
#include "save/UserDataPersistence.h"

static constexpr float flushInterval = 90;  // s

UserDataStore::UserDataStore(const IUserDataDefaultsProvider& defaults, const SaveSetup& setup)
    : defaults(defaults), folder(setup) {
    Load();
}

void UserDataStore::Load() {
    const SaveFolder::Contents found = folder.ReadAll();
    // Problems without files are not a first start: they go on to the checks below, so the old
    // save is set aside and reported as lost.
    if (found.files.IsEmpty() && found.problems.IsEmpty()) return BeginAnew();
    try {
        // Gives the folder's own reason, which says more than the general message ReadRuntime
        // would throw for a missing file.
        for (const char* file : {UserDataPersistence::headerFile, UserDataPersistence::progressionFile})
            if (const std::string* why = found.problems.Find(file); why && !found.files.Contains(file))
                throw std::runtime_error(std::string(file) + ": " + *why);
        data = UserDataPersistence::ReadRuntime(found.files);
    } catch (const std::runtime_error& error) {
        // Must come before BeginAnew, whose forced flush writes the new game under the same names.
        folder.SetAllAside(error.what());
        hasLostSave = true;
        return BeginAnew();
    }
    // Kept as the basis for later writes, so keys this version doesn't know survive.
    files = found.files;
    hasLostPart = found.isMixed || !files.Contains(UserDataPersistence::shopStateFile) ||
                  !files.Contains(UserDataPersistence::mineDropsFile);
    for (const auto& [file, why] : found.problems)
        if (!files.Contains(file) && file != UserDataPersistence::analyticsFile) hasLostPart = true;
    folder.Mend(found);
    LearnPlaces();
    // Writes only if LearnPlaces has added something.
    Flush(false);
}

void UserDataStore::BeginAnew() {
    data = defaults.CreateDefaultUserData();
    MarkAllDirty();
    Flush(true);
}

void UserDataStore::Exchange(UserDataRuntime& other) {
    std::swap(data, other);
    LearnPlaces();
    MarkAllDirty();
    Flush(true);
}

// Those that the game knows only since a later version.
void UserDataStore::LearnPlaces() {
    // Adds only missing places; states the player has reached are left as they are.
    for (const auto& [place, state] : defaults.CreateDefaultUserData().places) {
        if (data.places.Contains(place)) continue;
        data.places[place] = state;
        dirty.progression = true;
    }
}

void UserDataStore::MarkAllDirty() {
    // Drops the room marks from before, which may belong to another game; the next line adds those
    // of the present data.
    dirty = {.header = true, .progression = true, .shopState = true, .mineDrops = true, .analytics = true, .rooms = {}};
    MarkAllRockRoomsDirty();
}

void UserDataStore::MarkAllRockRoomsDirty() {
    for (const auto& [room, rocks] : data.rocksByRoom) MarkRoomDirty(room.mineType, room.roomIndex);
}

void UserDataStore::MarkRoomDirty(MineType mineType, int roomIndex) {
    if (mineType != MineType::None) dirty.rooms.Add({mineType, roomIndex});
}

void UserDataStore::EnsureRoomMaterialized(MineType mineType, int roomIndex) {
    const UserRockRoomKey room{mineType, roomIndex};
    // A used room is left alone even if it is empty, so mined rocks don't come back.
    if (mineType == MineType::None || roomIndex < 0 || data.usedMineRooms.Contains(room)) return;
    auto rocks = defaults.CreateRoomRocks(mineType, roomIndex);
    auto barrels = defaults.CreateRoomBombBarrels(mineType, roomIndex);
    data.rocksByRoom[room] = std::move(rocks);
    data.bombBarrelsByRoom[room] = std::move(barrels);
    data.usedMineRooms.Add(room);
    dirty.rooms.Add(room);
    // The header lists the used rooms. If only the room's file were saved, the next start would
    // not look for it.
    dirty.header = true;
}

bool UserDataStore::IsDirty() const {
    return dirty.progression || dirty.shopState || dirty.mineDrops || dirty.header || !dirty.rooms.IsEmpty();
}

void UserDataStore::RequestFlushSoon(float maxDelaySeconds) {
    // With 5 seconds allowed, the timer is raised to at least 85, so 5 more make it due. The
    // maximum keeps an earlier deadline from being put off.
    timer = std::max(timer, flushInterval - maxDelaySeconds);
}

bool UserDataStore::Tick(float deltaTime) {
    folder.TellProblems();
    if (!IsDirty()) return false;
    timer += deltaTime;
    return timer >= flushInterval;
}

void UserDataStore::Flush(bool force) {
    // Changed analytics alone don't get past this unless forced.
    if (!force && !IsDirty()) return;
    SaveFolder::Bytes written;
    const auto write = [&](bool isDirty, const std::string& name, auto fill) {
        if (!isDirty) return;
        // Fills the file kept from the last read or write, not a fresh one.
        SaveFile& file = files[name];
        fill(file, data);
        written[name] = file.ToBytes();
    };
    write(dirty.progression, UserDataPersistence::progressionFile, UserDataPersistence::WriteProgression);
    write(dirty.shopState, UserDataPersistence::shopStateFile, UserDataPersistence::WriteShopState);
    write(dirty.mineDrops, UserDataPersistence::mineDropsFile, UserDataPersistence::WriteMineDrops);
    write(dirty.analytics, UserDataPersistence::analyticsFile, UserDataPersistence::WriteAnalytics);
    write(dirty.header, UserDataPersistence::headerFile, UserDataPersistence::WriteHeader);
    for (const UserRockRoomKey& room : dirty.rooms)
        write(true, UserDataPersistence::RoomFile(room),
              [&](SaveFile& file, const UserDataRuntime& data) { UserDataPersistence::WriteRoom(file, data, room); });
    // One call for everything, so that files which depend on each other, such as header and rooms,
    // go together.
    if (!written.IsEmpty()) folder.Write(std::move(written));
    dirty = {};
    timer = 0;
}

bool UserDataStore::WaitUntilWritten() {
    const bool isWritten = folder.WaitUntilWritten();
    folder.TellProblems();
    return isWritten;
}
