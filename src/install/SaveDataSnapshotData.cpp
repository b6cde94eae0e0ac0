/*
 * Describes a folder of saved data at the moment the object is made, and lists the fields for its
 * JSON record.
 */
#include "install/SaveDataSnapshotData.h"

#include "engine/Cryptography.h"
#include "install/RuntimeEnvironment.h"
#include "kit/TimeUtil.h"

namespace fs = std::filesystem;

// The folder must exist, or directory_iterator throws. A path that ends in a slash would leave
// FolderName empty.
SaveDataSnapshotData::SaveDataSnapshotData(std::string name, const fs::path& folder,
                                           const RuntimeEnvironment& environment, std::int64_t utc)
    : Name(std::move(name)),
      FolderName(folder.filename()),
      CreatedDate(ToIsoText(utc)),
      ProjectName(environment.productName),
      ProjectVersion(environment.version),
      Platform(environment.platform),
      UniqueId(NewGuid()) {
    // Adds 1 for each regular file directly inside; subfolders and their contents don't count.
    for (const fs::directory_entry& file : fs::directory_iterator(folder)) FileCount += file.is_regular_file();
}

void SaveDataSnapshotData::Members(RecordMembers& member) {
    member("_name", Name);
    member("_folderName", FolderName);
    member("_createdDate", CreatedDate);
    member("_fileCount", FileCount);
    member("_projectName", ProjectName);
    member("_projectVersion", ProjectVersion);
    member("_platform", Platform);
    member("_uniqueId", UniqueId);
}
