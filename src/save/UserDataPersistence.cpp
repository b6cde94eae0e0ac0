/*
 * Binds the player's data to named keys in the saved files, in both directions. Each area of the
 * game has one list of keys, and the same list writes or reads, depending on whether a Writer or a
 * Reader is passed through it, so the two can't drift apart. Drops are first packed into lists of
 * numbers. Rocks and barrels have a file for each room, and the header's list of used rooms says
 * which of these to look for. Reading checks the necessary files and the version first; the
 * whole-game forms put everything into a single file.
 */
#include "save/UserDataPersistence.h"

#include <cmath>

#include "engine/Rounding.h"
#include "save/SavedRecords.h"

namespace {

// Both ways through a file, for the lists of keys below. What a version has added stands after what it has found.
struct Writer {
    // A reference, so the const call operator below can still change the file.
    SaveFile& file;
    // The lists stop early by this number. It differs from the current version only when
    // WriteRuntime writes a game in an older form.
    int version = UserDataPersistence::version;
    template <class T> void operator()(const char* key, const T& value) const { file.Save(key, value); }
};
struct Reader {
    // Not owned: the file has to outlive the Reader, which is why ReadRuntime falls back on a
    // static one.
    const SaveFile& file;
    int version = UserDataPersistence::version;
    template <class T> void operator()(const char* key, T& value) const { file.Load(key, value); }
};

// Data is deduced as const when writing and as mutable when reading. Each version check ends the
// list for older files: with version 13, tokenUsages is the last key written. A new key therefore
// belongs at the end, behind a check for a new version; placed higher, it would also turn up in
// files written as an older version.
template <class Way, class Data> void ForProgression(Way key, Data& data) {
    key("exp", data.exp);
    key("onboardingMainStep", data.onboardingMainStep);
    key("onboardingMainStepProgressCount", data.onboardingMainStepProgressCount);
    key("activeOnboardingSubSteps", data.activeOnboardingSubSteps);
    key("completedOnboardingSubSteps", data.completedOnboardingSubSteps);
    key("onboardingSubStepProgress", data.onboardingSubStepProgress);
    key("playerUpgrade", data.playerUpgrade);
    key("workerUpgrade", data.workerUpgradeByPlace);
    key("facilityUpgrade", data.facilityUpgrade);
    key("weaponUpgrade", data.weaponUpgrade);
    // Here, as in a few other places, the key and the field are named differently. The saved files
    // know only the key, so a field can be renamed freely, but a changed key would no longer find
    // what was saved.
    key("unlockGoldProgress", data.unlockPaymentProgress);
    key("contentsUnlock", data.contentsUnlock);
    key("places", data.places);
    if (key.version < 13) return;
    key("currencyAmounts", data.currencyAmounts);
    key("tokenUsages", data.tokenUsages);
    if (key.version < 14) return;
    key("userProgressRecords", data.userProgressRecords);
    key("userProgressRecordProductCounts", data.userProgressRecordProductCounts);
    key("userUiActionCounts", data.userUiActionCounts);
    key("rockDestroyedCountsByIdAndCause", data.rockDestroyedCountsByIdAndCause);
    key("guideQuestFocusStep", data.guideQuestFocusStep);
    key("guideQuestFocusState", data.guideQuestFocusState);
    key("guideQuestFocusProgressValue", data.guideQuestFocusProgressValue);
    if (key.version < 15) return;
    key("fieldRewardOfferRecordCounts", data.fieldRewardOfferRecordCounts);
    key("equippedMineToolID", data.equippedMineToolID);
    key("unlockedMineToolIDs", data.unlockedMineToolIDs);
    key("mineToolDiggingPowerUpgrade", data.mineToolDiggingPowerUpgrade);
    key("mineToolDiggingSpeedUpgrade", data.mineToolDiggingSpeedUpgrade);
    key("dynamiteUpgrade", data.dynamiteUpgrade);
    key("dynamiteBoxStock", data.dynamiteBoxStock);
}

// Versions before 11 end with the ordinary customers; the special ones and their timers are left
// out of such files.
template <class Way, class Data> void ForShopState(Way key, Data& data) {
    key("oreStandStacks", data.oreStandStacks);
    key("materialStandStacks", data.materialStandStacks);
    key("outputStandStacks", data.outputStandStacks);
    key("displayStandStacks", data.displayStandStacks);
    key("beaconGold_cashCounter", data.beaconGold_CashCounter);
    key("beaconGold_trainingCenter", data.beaconGold_TrainingCenter);
    key("misplacedOres", data.misplacedOres);
    key("misplacedProducts", data.misplacedProducts);
    key("customerQuantities", data.activeCustomers);
    if (key.version < 11) return;
    key("specialCustomer", data.specialCustomer);
    key("specialCustomerSpawnTimer", data.specialCustomerSpawnTimer);
    key("specialCustomerForOre", data.specialCustomerForOre);
    key("specialCustomerSpawnTimerForOre", data.specialCustomerSpawnTimerForOre);
}

// In a file written as version 10 this leaves nothing at all, since the check stands before the
// first key.
template <class Way, class Data> void ForAnalytics(Way key, Data& data) {
    if (key.version < 11) return;
    key("sinceLifeTime", data.sinceLifeTime);
    key("sessionIndex", data.sessionIndex);
    key("mainOnboardingStepCompleteSinceLifeTime", data.mainOnboardingStepCompleteSinceLifeTime);
    key("mainOnboardingStepCompleteLifeTimeInMine", data.mainOnboardingStepCompleteLifeTimeInMine);
    key("lifeTimeInMine", data.lifeTimeInMine);
    key("mineEnterCounts", data.mineEnterCounts);
    key("mineExitCounts", data.mineExitCounts);
    key("destroyedRockCount", data.destroyedRockCount);
    key("destroyedRockCountsById", data.destroyedRockCountsById);
}

// Serves two purposes: GetKind looks names up here, and the reading of a single file goes through
// it to offer that file as each area. Room files are missing because their names contain numbers;
// IsRoom recognises those.
constexpr std::pair<const char*, UserDataFileKind> areas[] = {
    {UserDataPersistence::headerFile, UserDataFileKind::Header},
    {UserDataPersistence::progressionFile, UserDataFileKind::Progression},
    {UserDataPersistence::shopStateFile, UserDataFileKind::ShopState},
    {UserDataPersistence::mineDropsFile, UserDataFileKind::MineDrops},
    {UserDataPersistence::analyticsFile, UserDataFileKind::Analytics}};

// What lies on the floors is many small things, so it is packed into lists of numbers: room after room, and for each
// room as many elements as its count says. Places are kept to the centimetre.
struct PackedDrops {
    // Rooms and counts run side by side, while the other lists have one element for each drop.
    // With rooms 1002 and 2000 and counts 2 and 1, xs has three elements, and the last of them
    // lies in room 2000.
    std::vector<int> rooms;
    std::vector<int> counts;
    std::vector<int> types;  // of ores only
    std::vector<int> xs;
    std::vector<int> ys;
};

// Has no version checks, so these keys go into a file of whatever version is written. Minerals
// have no list of types.
template <class Way, class Drops> void ForMineDrops(Way key, Drops& ores, Drops& minerals) {
    key("mdOreRooms", ores.rooms);
    key("mdOreCounts", ores.counts);
    key("mdOreTypes", ores.types);
    key("mdOreXs", ores.xs);
    key("mdOreYs", ores.ys);
    key("mdMinRooms", minerals.rooms);
    key("mdMinCounts", minerals.counts);
    key("mdMinXs", minerals.xs);
    key("mdMinYs", minerals.ys);
}

// Part of the saved format: room numbers in the header and among the drops are made with it. A
// room index has to stay from 0 to 999, or it runs into the next mine: mine 1 with room 1000 would
// give 2000, which reads as mine 2, room 0.
constexpr int roomKeyFactor = 1000;

// Mine type 2 and room 7 give 2007; RoomFrom gets 2 back by division and 7 as the remainder.
int NumberOf(const UserRockRoomKey& room) { return static_cast<int>(room.mineType) * roomKeyFactor + room.roomIndex; }
UserRockRoomKey RoomFrom(int number) { return {static_cast<MineType>(number / roomKeyFactor), number % roomKeyFactor}; }

// Loses up to half a centimetre: 1.234 m becomes 123 and is read back as 1.23 m.
int ToCentimetres(float metres) { return RoundHalfEven(metres * 100); }
// Without the cast, the division would be one of integers, and 123 would become 1 m.
float ToMetres(int centimetres) { return static_cast<float>(centimetres) / 100; }

// Drops of one room may be scattered through the map, but a count can only describe neighbours, so
// they are gathered by room first. The object number in the key is not saved; Unpack hands out new
// ones.
template <class Drop> PackedDrops Pack(const OrderedMap<UserOreKey, Drop>& drops) {
    OrderedMap<int, std::vector<const Drop*>> byRoom;
    // Only pointers into the given map are kept, which holds because nothing changes it before
    // they have been used.
    for (const auto& [key, drop] : drops) byRoom[NumberOf({key.mineType, key.roomIndex})].push_back(&drop);
    PackedDrops packed;
    for (const auto& [room, inRoom] : byRoom) {
        packed.rooms.push_back(room);
        packed.counts.push_back(static_cast<int>(inRoom.size()));
        for (const Drop* drop : inRoom) {
            // Chosen at compile time by whether the entry has an oreType, so one template serves
            // ores and minerals. For minerals the list stays empty, and Unpack must not ask for
            // it.
            if constexpr (requires { drop->oreType; }) packed.types.push_back(static_cast<int>(drop->oreType));
            packed.xs.push_back(ToCentimetres(drop->diff.x));
            packed.ys.push_back(ToCentimetres(drop->diff.y));
        }
    }
    return packed;
}

// Lists that were cut short or don't match end in an exception rather than a read past the end.
// UserDataStore::Load catches it and treats the save as unusable.
int At(const std::vector<int>& list, std::size_t index) {
    if (index >= list.size()) throw std::runtime_error("the lists of what lies in the mines don't agree");
    return list[index];
}

// Gives new numbers to all, from 0 in every room.
template <class Drop> void Unpack(const PackedDrops& packed, OrderedMap<UserOreKey, Drop>& drops) {
    // Runs on through all rooms, since types, xs and ys are not divided by room, while uid starts
    // again at 0 in each.
    std::size_t next = 0;
    for (std::size_t i = 0; i < packed.rooms.size(); ++i) {
        const UserRockRoomKey room = RoomFrom(packed.rooms[i]);
        // With counts 2 and 1, next is 0 and 1 in the first room and 2 in the second, where uid is
        // 0 again. A count of 0 adds nothing; one that is too high throws as soon as the lists run
        // out.
        for (int uid = 0; uid < At(packed.counts, i); ++uid, ++next) {
            // Relies on each room being listed once, as Pack does: a second listing would start at
            // uid 0 again and overwrite the first drops.
            Drop& drop = drops[{room.mineType, room.roomIndex, uid}];
            if constexpr (requires { drop.oreType; }) drop.oreType = static_cast<OreType>(At(packed.types, next));
            drop.diff = {ToMetres(At(packed.xs, next)), ToMetres(At(packed.ys, next))};
        }
    }
}

}  // namespace

// Mine type 1 and room 3 give userRocks_m1_r3. IsRoom takes this form apart, so the two have to
// change together.
std::string UserDataPersistence::RoomFile(const UserRockRoomKey& room) {
    return "userRocks_m" + std::to_string(static_cast<int>(room.mineType)) + "_r" + std::to_string(room.roomIndex);
}

// Eats the name from the front, piece by piece; the view is a copy, so the caller's stays whole.
// The pieces must come in this order and leave nothing over: userRocks_m1_r3 passes,
// userRocks_m1_r3x does not.
static bool IsRoom(std::string_view file) {
    const auto skip = [&](std::string_view text) {
        const bool isThere = file.starts_with(text);
        if (isThere) file.remove_prefix(text.size());
        return isThere;
    };
    const auto skipNumber = [&] {
        skip("-");
        // If there are digits up to the end, the search returns npos, which the minimum turns into
        // the remaining length. A sign without digits gives 0 and fails.
        const std::size_t digits = std::min(file.find_first_not_of("0123456789"), file.size());
        file.remove_prefix(digits);
        return digits > 0;
    };
    return skip("userRocks_m") && skipNumber() && skip("_r") && skipNumber() && file.empty();
}

// Goes by the name without its extension, and doesn't open the file. There is no answer for an
// unknown name: whatever is neither an area nor a room counts as a developer's snapshot.
UserDataFileKind UserDataPersistence::GetKind(const std::filesystem::path& file) {
    const std::string name = file.stem();
    for (const auto& [area, kind] : areas)
        if (name == area) return kind;
    return IsRoom(name) ? UserDataFileKind::RockRoom : UserDataFileKind::EditorSnapshot;
}

void UserDataPersistence::WriteHeader(SaveFile& file, const UserDataRuntime& data) {
    file.Save("version", version);
    std::vector<int> rooms;
    // Rooms whose rocks are all gone are listed as well; otherwise they would count as unused
    // after the next start and be filled again.
    for (const UserRockRoomKey& room : data.usedMineRooms) rooms.push_back(NumberOf(room));
    file.Save("usedRooms", rooms);
}

// The file still has the keys it was loaded with, so outdated ones have to be deleted explicitly
// or they would be carried along with every save.
void UserDataPersistence::WriteProgression(SaveFile& file, const UserDataRuntime& data) {
    // What earlier versions kept here. Currencies and records have taken their place.
    for (const char* old : {"level", "gold", "specialOre", "mineralCount", "gem", "stackItemAmounts"})
        file.DeleteKey(old);
    ForProgression(Writer{file}, data);
}
void UserDataPersistence::WriteShopState(SaveFile& file, const UserDataRuntime& data) {
    ForShopState(Writer{file}, data);
}
void UserDataPersistence::WriteAnalytics(SaveFile& file, const UserDataRuntime& data) {
    ForAnalytics(Writer{file}, data);
}
void UserDataPersistence::WriteMineDrops(SaveFile& file, const UserDataRuntime& data) {
    const PackedDrops ores = Pack(data.droppedOres);
    const PackedDrops minerals = Pack(data.droppedMinerals);
    ForMineDrops(Writer{file}, ores, minerals);
}

// A room without an entry is written with empty lists, which replace what its file held before.
void UserDataPersistence::WriteRoom(SaveFile& file, const UserDataRuntime& data, const UserRockRoomKey& room) {
    file.Save("rocks", data.rocksByRoom.GetOr(room, {}));
    file.Save("bombBarrels", data.bombBarrelsByRoom.GetOr(room, {}));
}

// Without a header the result stays 0, which is not the current version, so ReadRuntime refuses
// it.
int UserDataPersistence::VersionOf(const OrderedMap<std::string, SaveFile>& files) {
    int itsVersion = 0;
    if (const SaveFile* header = files.Find(headerFile)) header->Load("version", itsVersion);
    return itsVersion;
}

UserDataRuntime UserDataPersistence::ReadRuntime(const OrderedMap<std::string, SaveFile>& files) {
    // Stands in for an area whose file is absent. Static, because the Readers refer to it after
    // the lambda has returned.
    static const SaveFile nothing;
    const auto in = [&](const char* name) {
        const SaveFile* file = files.Find(name);
        return Reader{file ? *file : nothing};
    };
    // Only these two are indispensable. The shop, drops and analytics may be missing, and then
    // read from the empty file.
    for (const char* name : {headerFile, progressionFile})
        if (!files.Contains(name)) throw std::runtime_error(std::string(name) + " is missing or damaged");
    // Newer versions are refused just like older ones. From here on the Readers can use the
    // current version, as their default does.
    if (const int itsVersion = VersionOf(files); itsVersion != version)
        throw std::runtime_error("it is of version " + std::to_string(itsVersion));

    UserDataRuntime data;
    ForProgression(in(progressionFile), data);
    ForShopState(in(shopStateFile), data);
    ForAnalytics(in(analyticsFile), data);
    PackedDrops ores;
    PackedDrops minerals;
    ForMineDrops(in(mineDropsFile), ores, minerals);
    Unpack(ores, data.droppedOres);
    Unpack(minerals, data.droppedMinerals);

    std::vector<int> usedRooms;
    in(headerFile)("usedRooms", usedRooms);
    for (const int number : usedRooms) {
        const UserRockRoomKey room = RoomFrom(number);
        const SaveFile* file = files.Find(RoomFile(room));
        if (!file) continue;  // it would stay empty for good; unused, it gets its first rocks again
        data.usedMineRooms.Add(room);
        // Indexing makes an entry even if the room has nothing left, so later walks over
        // rocksByRoom still find it.
        file->Load("rocks", data.rocksByRoom[room]);
        file->Load("bombBarrels", data.bombBarrelsByRoom[room]);
    }
    return data;
}

// All areas share one file here, so no two of them may use the same key. The used rooms are not
// written; the reading counterpart derives them from the rooms that have rock entries.
void UserDataPersistence::WriteRuntime(SaveFile& file, const UserDataRuntime& data, int itsVersion) {
    file.Save("version", itsVersion);
    ForProgression(Writer{file, itsVersion}, data);
    ForShopState(Writer{file, itsVersion}, data);
    ForAnalytics(Writer{file, itsVersion}, data);
    WriteMineDrops(file, data);
    file.Save("rocks", data.rocksByRoom);
    file.Save("bombBarrels", data.bombBarrelsByRoom);
}

UserDataRuntime UserDataPersistence::ReadRuntime(const SaveFile& file) {
    OrderedMap<std::string, SaveFile> files;
    // The one file is copied under every area's name, so the checks and lists of the other
    // ReadRuntime work unchanged. It finds no room files this way, so rocks and barrels are loaded
    // afterwards.
    for (const auto& [area, kind] : areas) files[area] = file;
    UserDataRuntime data = ReadRuntime(files);
    file.Load("rocks", data.rocksByRoom);
    file.Load("bombBarrels", data.bombBarrelsByRoom);
    // Has to follow the loading of the rocks, because it goes through their rooms. Unmarked, they
    // would be filled anew when next needed.
    data.MarkAllExistingRoomsUsed();
    return data;
}
