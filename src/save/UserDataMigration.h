#pragma once
#include "save/SaveFile.h"

class DesignData;
struct UserDataRuntime;

// Between the saves of this version and those of older ones. What a version has added reads as empty; here stands what
// it has put into another form. The game itself begins anew when it finds an old save, so only developers come here.
class UserDataMigration {
public:
    static constexpr int oldestVersion = 10;

    // Throws if the header is of no known version. Both may be one file.
    static void MigrateToCurrent(SaveFile& header, SaveFile& progression, const DesignData& design);

    // The whole game in one file, as an older version would have written it.
    static void WriteRuntime(SaveFile& file, const UserDataRuntime& data, int version, const DesignData& design);
};
