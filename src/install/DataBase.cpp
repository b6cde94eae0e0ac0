/*
 * Keeps remote values and table rows in step, whichever arrives first, and reads row values as the
 * type a caller needs.
 */
#include "install/DataBase.h"

#include "kit/CollectionExtensions.h"
#include "kit/TimeUtil.h"

void DataBase::UpdateRemoteConfig(const std::string& key, const std::string& value) {
    // Remembered even when a row exists, so that Parse can lay it over rows that come later.
    fetched[key] = value;
    if (const auto* row = Table<RemoteConfig>().byKey.Find(key))
        (*row)->value = value;
    else if (!key.empty())
        apart[key] = value;
}

void DataBase::LayFetchedOverRows() {
    for (const auto& [key, value] : fetched)
        if (const auto* row = Table<RemoteConfig>().byKey.Find(key)) (*row)->value = value;
}

// Only rows are searched; values in apart are not found here.
std::string DataBase::RemoteConfigAsString(const std::string& key) const {
    const RemoteConfig* row = Get<RemoteConfig>(key);
    return row ? row->value : "";
}

int DataBase::RemoteConfigAsInt(const std::string& key) const { return IntValue(RemoteConfigAsString(key), 0); }
std::int64_t DataBase::RemoteConfigAsLong(const std::string& key) const {
    return LongValue(RemoteConfigAsString(key), 0);
}
float DataBase::RemoteConfigAsFloat(const std::string& key) const { return FloatValue(RemoteConfigAsString(key), 0); }
double DataBase::RemoteConfigAsDouble(const std::string& key) const {
    return DoubleValue(RemoteConfigAsString(key), 0);
}
std::int64_t DataBase::RemoteConfigAsDateTime(const std::string& key) const {
    return ParseDateTime(log, RemoteConfigAsString(key));
}
