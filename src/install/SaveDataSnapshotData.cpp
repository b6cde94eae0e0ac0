#include "install/SaveDataSnapshotData.h"

#include <algorithm>

#include "engine/Cryptography.h"
#include "install/RuntimeEnvironment.h"
#include "kit/TimeUtil.h"

namespace fs = std::filesystem;

SaveDataSnapshotData::SaveDataSnapshotData(std::string name, const fs::path& folder,
                                           const RuntimeEnvironment& environment, std::int64_t utc)
    : Name(std::move(name)),
      FolderName(folder.filename()),
      CreatedDate(ToIsoText(utc)),
      ProjectName(environment.productName),
      ProjectVersion(environment.version),
      Platform(environment.platform),
      UniqueId(ToHex(RandomBytes(16))) {
    for (const fs::directory_entry& file : fs::directory_iterator(folder)) FileCount += file.is_regular_file();
    for (const int hyphen : {8, 13, 18, 23}) UniqueId.insert(hyphen, 1, '-');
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
