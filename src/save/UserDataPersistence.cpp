#include "save/UserDataPersistence.h"

#include <charconv>
#include <cmath>

#include "engine/Rounding.h"

namespace {

// Both ways through a file, for the lists of keys below.
struct Writer {
    SaveFile& file;
    template <class T> void operator()(const char* key, const T& value) const { file.Save(key, value); }
};
struct Reader {
    const SaveFile& file;
    template <class T> void operator()(const char* key, T& value) const { file.Load(key, value); }
};

template <class Way, class Data> void ForProgression(Way key, Data& data) {
    key("currencyAmounts", data.currencyAmounts);
    key("tokenUsages", data.tokenUsages);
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
    key("unlockGoldProgress", data.unlockPaymentProgress);
    key("contentsUnlock", data.contentsUnlock);
    key("places", data.places);
    key("userProgressRecords", data.userProgressRecords);
    key("userProgressRecordProductCounts", data.userProgressRecordProductCounts);
    key("userUiActionCounts", data.userUiActionCounts);
    key("rockDestroyedCountsByIdAndCause", data.rockDestroyedCountsByIdAndCause);
    key("guideQuestFocusStep", data.guideQuestFocusStep);
    key("guideQuestFocusState", data.guideQuestFocusState);
    key("guideQuestFocusProgressValue", data.guideQuestFocusProgressValue);
    key("fieldRewardOfferRecordCounts", data.fieldRewardOfferRecordCounts);
    key("equippedMineToolID", data.equippedMineToolID);
    key("unlockedMineToolIDs", data.unlockedMineToolIDs);
    key("mineToolDiggingPowerUpgrade", data.mineToolDiggingPowerUpgrade);
    key("mineToolDiggingSpeedUpgrade", data.mineToolDiggingSpeedUpgrade);
    key("dynamiteUpgrade", data.dynamiteUpgrade);
    key("dynamiteBoxStock", data.dynamiteBoxStock);
}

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
    key("specialCustomer", data.specialCustomer);
    key("specialCustomerSpawnTimer", data.specialCustomerSpawnTimer);
    key("specialCustomerForOre", data.specialCustomerForOre);
    key("specialCustomerSpawnTimerForOre", data.specialCustomerSpawnTimerForOre);
}

template <class Way, class Data> void ForAnalytics(Way key, Data& data) {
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

// What lies on the floors is many small things, so it is packed into lists of numbers: room after room, and for each
// room as many elements as its count says. Places are kept to the centimetre.
struct PackedDrops {
    std::vector<int> rooms;
    std::vector<int> counts;
    std::vector<int> types;  // of ores only
    std::vector<int> xs;
    std::vector<int> ys;
};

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

constexpr int roomKeyFactor = 1000;

int NumberOf(const UserRockRoomKey& room) { return static_cast<int>(room.mineType) * roomKeyFactor + room.roomIndex; }
UserRockRoomKey RoomFrom(int number) { return {static_cast<MineType>(number / roomKeyFactor), number % roomKeyFactor}; }

int ToCentimetres(float metres) { return RoundHalfEven(metres * 100); }
float ToMetres(int centimetres) { return static_cast<float>(centimetres) / 100; }

template <class Drop> PackedDrops Pack(const OrderedMap<UserOreKey, Drop>& drops) {
    OrderedMap<int, std::vector<const Drop*>> byRoom;
    for (const auto& [key, drop] : drops) byRoom[NumberOf({key.mineType, key.roomIndex})].push_back(&drop);
    PackedDrops packed;
    for (const auto& [room, inRoom] : byRoom) {
        packed.rooms.push_back(room);
        packed.counts.push_back(static_cast<int>(inRoom.size()));
        for (const Drop* drop : inRoom) {
            if constexpr (requires { drop->oreType; }) packed.types.push_back(static_cast<int>(drop->oreType));
            packed.xs.push_back(ToCentimetres(drop->diff.x));
            packed.ys.push_back(ToCentimetres(drop->diff.y));
        }
    }
    return packed;
}

int At(const std::vector<int>& list, std::size_t index) {
    if (index >= list.size()) throw std::runtime_error("the lists of what lies in the mines don't agree");
    return list[index];
}

// Gives new numbers to all, from 0 in every room.
template <class Drop> void Unpack(const PackedDrops& packed, OrderedMap<UserOreKey, Drop>& drops) {
    std::size_t next = 0;
    for (std::size_t i = 0; i < packed.rooms.size(); ++i) {
        const UserRockRoomKey room = RoomFrom(packed.rooms[i]);
        for (int uid = 0; uid < At(packed.counts, i); ++uid, ++next) {
            Drop& drop = drops[{room.mineType, room.roomIndex, uid}];
            if constexpr (requires { drop.oreType; }) drop.oreType = static_cast<OreType>(At(packed.types, next));
            drop.diff = {ToMetres(At(packed.xs, next)), ToMetres(At(packed.ys, next))};
        }
    }
}

}  // namespace

std::string UserDataPersistence::RoomFile(const UserRockRoomKey& room) {
    return "userRocks_m" + std::to_string(static_cast<int>(room.mineType)) + "_r" + std::to_string(room.roomIndex);
}

std::optional<UserRockRoomKey> UserDataPersistence::RoomOf(const std::string& file) {
    int mine = 0;
    int room = 0;
    const std::string_view start = "userRocks_m";
    if (!file.starts_with(start)) return {};
    const char* const end = file.data() + file.size();
    const auto afterMine = std::from_chars(file.data() + start.size(), end, mine);
    if (afterMine.ec != std::errc() || !std::string_view(afterMine.ptr, end).starts_with("_r")) return {};
    const auto afterRoom = std::from_chars(afterMine.ptr + 2, end, room);
    if (afterRoom.ec != std::errc() || afterRoom.ptr != end) return {};
    return UserRockRoomKey{static_cast<MineType>(mine), room};
}

void UserDataPersistence::WriteHeader(SaveFile& file, const UserDataRuntime& data) {
    file.Save("version", version);
    std::vector<int> rooms;
    for (const UserRockRoomKey& room : data.usedMineRooms) rooms.push_back(NumberOf(room));
    file.Save("usedRooms", rooms);
}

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

void UserDataPersistence::WriteRoom(SaveFile& file, const UserDataRuntime& data, const UserRockRoomKey& room) {
    file.Save("rocks", data.rocksByRoom.GetOr(room, {}));
    file.Save("bombBarrels", data.bombBarrelsByRoom.GetOr(room, {}));
}

int UserDataPersistence::VersionOf(const OrderedMap<std::string, SaveFile>& files) {
    int itsVersion = 0;
    if (const SaveFile* header = files.Find(headerFile)) header->Load("version", itsVersion);
    return itsVersion;
}

UserDataRuntime UserDataPersistence::ReadRuntime(const OrderedMap<std::string, SaveFile>& files) {
    static const SaveFile nothing;
    const auto in = [&](const char* name) {
        const SaveFile* file = files.Find(name);
        return Reader{file ? *file : nothing};
    };
    for (const char* name : {headerFile, progressionFile})
        if (!files.Contains(name)) throw std::runtime_error(std::string(name) + " is missing or damaged");
    const int itsVersion = VersionOf(files);
    if (itsVersion < oldestVersion || itsVersion > version)
        throw std::runtime_error("UserData schema v" + std::to_string(itsVersion) +
                                 " is not supported. Supported range: v" + std::to_string(oldestVersion) + "..v" +
                                 std::to_string(version) + ".");

    UserDataRuntime data;
    ForProgression(in(progressionFile), data);
    // What older versions didn't have yet reads as empty. They counted workers' levels by trade instead of by place.
    if (itsVersion < 15) data.workerUpgradeByPlace.Clear();
    ForShopState(in(shopStateFile), data);
    ForAnalytics(in(analyticsFile), data);
    PackedDrops ores;
    PackedDrops minerals;
    ForMineDrops(in(mineDropsFile), ores, minerals);
    Unpack(ores, data.droppedOres);
    Unpack(minerals, data.droppedMinerals);

    for (const auto& [name, file] : files) {
        const auto room = RoomOf(name);
        if (!room) continue;
        file.Load("rocks", data.rocksByRoom[*room]);
        file.Load("bombBarrels", data.bombBarrelsByRoom[*room]);
    }
    // A room that has lost its file would stay empty for good. Unused, it gets its first rocks again.
    std::vector<int> usedRooms;
    in(headerFile)("usedRooms", usedRooms);
    for (const int number : usedRooms)
        if (files.Contains(RoomFile(RoomFrom(number)))) data.usedMineRooms.Add(RoomFrom(number));
    return data;
}
