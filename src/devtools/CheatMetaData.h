#pragma once
#include "engine/Log.h"
#include "engine/SmallFiles.h"

// What developers have chosen in their panel, so that its switches are as they were after a restart.
class CheatMetaData {
public:
    CheatMetaData(SmallFiles& files, const Log& log);

    int LastSelectGroupIndex() const { return _lastSelectGroupIndex; }
    void SetLastSelectGroupIndex(int index);

    // A value as text: "True", "0.75", what was typed, the number of an option. Empty if there was none.
    const std::string& GetStatus(const std::string& groupName, const std::string& cheatName) {
        return GetorCreateCheatItemData(groupName, cheatName).Status;
    }
    void SetStatus(const std::string& groupName, const std::string& cheatName, const std::string& status);

private:
    struct CheatStatusData {
        std::int32_t GroupCheatHash;
        std::string Status;
    };
    // Gets it, or creates it.
    CheatStatusData& GetorCreateCheatItemData(const std::string& groupName, const std::string& cheatName);
    bool Read(const std::string& text);
    void SaveMetaData();

    SmallFiles& files;
    int _lastSelectGroupIndex = 0;
    std::vector<CheatStatusData> _cheatStatusDatas;
};
