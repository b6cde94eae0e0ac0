/*
 * Keeps what was chosen in the panel in one small JSON file: the group last selected and a text
 * for each item. The file is read once, on construction, and both setters write it anew as a
 * whole. Items are known by a hash of group and name, so a renamed item starts with an empty
 * value.
 */
#include "devtools/CheatMetaData.h"

#include "engine/LooseJson.h"
#include "kit/CollectionExtensions.h"

static constexpr const char* fileName = "cheat_metafile.json";

// FNV-1a: the same in every run.
static std::int32_t HashOf(const std::string& text) {
    std::uint32_t hash = 2166136261;
    // Without the cast, a byte above 127 could be extended with its sign and change the upper bits
    // too.
    for (const char byte : text) hash = (hash ^ static_cast<unsigned char>(byte)) * 16777619;
    return static_cast<std::int32_t>(hash);
}

CheatMetaData::CheatMetaData(SmallFiles& files, const Log& log) : files(files) {
    const auto text = files.Read(fileName);
    // A missing file is no error: the defaults stand. Read fills the list as it goes, so after a
    // failure the entries it has already added are cleared below.
    if (!text || Read(*text)) return;
    log("Failed to load CheatMetaData: " + std::string(fileName) + " makes no sense.");
    files.SetAside(fileName);
    _lastSelectGroupIndex = 0;
    _cheatStatusDatas.clear();
}

bool CheatMetaData::Read(const std::string& text) {
    const auto members = MembersIn(text);
    const auto all = members ? ElementsIn(members->GetOr("_cheatStatusDatas", "")) : std::nullopt;
    if (!all) return false;
    _lastSelectGroupIndex = IntValue(members->GetOr("_lastSelectGroupIndex", ""), 0);
    for (const std::string& element : *all) {
        const auto data = MembersIn(element);
        const auto hash = data ? ToNumber<std::int32_t>(data->GetOr("GroupCheatHash", "")) : std::nullopt;
        if (!hash) return false;
        _cheatStatusDatas.push_back({*hash, data->GetOr("Status", "")});
    }
    return true;
}

void CheatMetaData::SetLastSelectGroupIndex(int index) {
    _lastSelectGroupIndex = index;
    SaveMetaData();
}

void CheatMetaData::SetStatus(const std::string& groupName, const std::string& cheatName, const std::string& status) {
    GetorCreateCheatItemData(groupName, cheatName).Status = status;
    SaveMetaData();
}

CheatMetaData::CheatStatusData& CheatMetaData::GetorCreateCheatItemData(const std::string& groupName,
                                                                        const std::string& cheatName) {
    const std::int32_t hash = HashOf(groupName + "_" + cheatName);
    const auto found = std::ranges::find(_cheatStatusDatas, hash, &CheatStatusData::GroupCheatHash);
    // Asking for an unknown item adds an empty entry too, which the next save writes out. The
    // reference holds only until another entry is added, as the vector may move its contents.
    return found == _cheatStatusDatas.end() ? _cheatStatusDatas.emplace_back(hash, "") : *found;
}

void CheatMetaData::SaveMetaData() {
    std::string all;
    for (const auto& [hash, status] : _cheatStatusDatas)
        all += (all.empty() ? "" : ",") + ("\n    {\"GroupCheatHash\": " + std::to_string(hash)) +
               ", \"Status\": " + ToJson(status) + "}";
    files.Write(fileName, "{\n  \"_lastSelectGroupIndex\": " + std::to_string(_lastSelectGroupIndex) +
                              ",\n  \"_cheatStatusDatas\": [" + all + "\n  ]\n}\n");
}
