#pragma once
#include <filesystem>

#include "kit/RecordMembers.h"

struct RuntimeEnvironment;

// What a saved game was that had to be set aside, for whoever wants to help its player.
struct SaveDataSnapshotData {
    SaveDataSnapshotData() = default;
    SaveDataSnapshotData(std::string name, const std::filesystem::path& folder, const RuntimeEnvironment& environment,
                         std::int64_t utc);
    void Members(RecordMembers& member);

    std::string Name;  // as developers see it: why it was set aside
    std::string FolderName;
    std::string CreatedDate;
    int FileCount = 0;
    std::string ProjectName, ProjectVersion, Platform;  // of the game that set it aside
    std::string UniqueId;                               // of this copy, wherever it is sent
};
