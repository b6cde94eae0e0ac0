/*
 * Loads the small static tables into the DataBase, from the game's folder or from a server. A list
 * of versions names each table, LoadPacked looks for the file of that version, and ParseStatic
 * picks the row type by the table's name. LoadFrom does this first with the game's own list, then
 * with the server's.
 */
#include "install/Helper.h"

#include "engine/Files.h"
#include "engine/Web.h"

static const std::filesystem::path folder = "content/journey/assets/text/statics";
static constexpr float longestAnswer = 15;  // s

bool Helper::Load() {
    const auto versions = MembersIn(ReadFile(folder / "versions.json").value_or(""));
    if (!versions) return false;
    for (const auto& [table, version] : *versions) LoadPacked(table, version);
    return true;
}

bool Helper::LoadPacked(const std::string& table, const std::string& version) {
    if (version.find('/') != version.npos || table.find('/') != table.npos) return false;  // a server may say anything
    const auto text = ReadFile(folder / (table + "_" + version + ".json"));
    return text && ParseStatic(table, *text);
}

// Tries the row types in order and stops at the first whose tableName fits. True means only that
// the table is known, since the result of Parse isn't looked at.
template <class... Rows> static bool ParseAny(DataBase& dataBase, const std::string& table, const std::string& json) {
    return ((table == Rows::tableName && (dataBase.Parse<Rows>(json), true)) || ...);
}

bool Helper::ParseStatic(const std::string& table, const std::string& json) {
    return ParseAny<AnalyticsV3Config, AnalyticsV3RVConfig, DISWPData, Locale, RemoteConfig>(dataBase, table, json);
}

// The url is taken by value, because a reference might not outlive the waiting.
Task<bool> Helper::LoadFrom(std::string url) {
    // Comes before the first wait, so the packed tables are there whatever the server does.
    const bool isLoaded = Load();
    const WebAnswer answer = co_await Ask({.url = url + "/versions.json", .timeout = longestAnswer});
    const auto versions = MembersIn(answer.body);
    if (answer.result != WebAnswer::Result::Success || !versions) {
        log.Warn("The server of the static tables has no list of versions: " + answer.error);
        co_return isLoaded;
    }
    files.Write("versions.txt", answer.body);
    for (const auto& [table, version] : *versions) {
        // Only what the game lacks in that version is fetched: "Locale" with version "7" needs
        // Locale_7.json.
        if (LoadPacked(table, version)) continue;
        const WebAnswer rows =
            co_await Ask({.url = url + "/" + EscapeForUrl(table) + "/data.json", .timeout = longestAnswer});
        if (rows.result == WebAnswer::Result::Success)
            ParseStatic(table, rows.body);
        else
            log.Warn("The server doesn't deliver the table " + table + ": " + rows.error);
    }
    co_return true;
}
