#pragma once
#include <filesystem>

#include "save/SaveFile.h"
#include "save/UserDataRuntime.h"

enum class UserDataFileKind {
    Header,
    Progression,
    ShopState,
    MineDrops,
    Analytics,
    RockRoom,
    EditorSnapshot,  // a whole game, under a name that a developer has chosen
};

// How the player's data lies in the saved files: which key of which file holds what.
class UserDataPersistence {
public:
    static constexpr int version = 15;

    // One of these holds each thing; a room of a mine has a file of its own.
    static constexpr const char* headerFile = "userDataHeader";
    static constexpr const char* progressionFile = "userProgression";
    static constexpr const char* shopStateFile = "userShopState";
    static constexpr const char* mineDropsFile = "userMineDrops";
    static constexpr const char* analyticsFile = "userAnalytics";
    static std::string RoomFile(const UserRockRoomKey& room);
    static UserDataFileKind GetKind(const std::filesystem::path& file);  // by its name

    // Each takes the file as it was, so keys that it doesn't know stay there.
    static void WriteHeader(SaveFile& file, const UserDataRuntime& data);
    static void WriteProgression(SaveFile& file, const UserDataRuntime& data);
    static void WriteShopState(SaveFile& file, const UserDataRuntime& data);
    static void WriteMineDrops(SaveFile& file, const UserDataRuntime& data);
    static void WriteAnalytics(SaveFile& file, const UserDataRuntime& data);
    static void WriteRoom(SaveFile& file, const UserDataRuntime& data, const UserRockRoomKey& room);

    // 0 if the header doesn't say it.
    static int VersionOf(const OrderedMap<std::string, SaveFile>& files);

    // Throws, with the reason, if these files are not all that a game needs to go on.
    static UserDataRuntime ReadRuntime(const OrderedMap<std::string, SaveFile>& files);

    // All of it in one file, with the keys that a version had.
    static void WriteRuntime(SaveFile& file, const UserDataRuntime& data, int itsVersion = version);
    static UserDataRuntime ReadRuntime(const SaveFile& file);
};
