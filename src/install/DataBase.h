#pragma once
#include <memory>
#include <tuple>

#include "engine/Log.h"
#include "install/StaticTables.h"

// The small tables of the framework, each row found by its number or its key; and, among them, all values that change
// from a distance. What the game's designers decide is in DesignData.
class DataBase {
public:
    enum class TYPE_BY { ID, KEY };

    explicit DataBase(const Log& log) : log(log) {}

    // The first element is the header. It says whether the rows have ids, and whether they have keys. Rows that are
    // there already stay, unless there is a new one in their place. Values from a distance outlast them all.
    template <class T> void Parse(std::string_view json);

    // Nothing if there is none.
    template <class T> const T* Get(int id) const { return Found(Table<T>().byId.Find(id)); }
    template <class T> const T* Get(const std::string& key) const { return Found(Table<T>().byKey.Find(key)); }
    template <class T> bool ContainsKey(const std::string& key) const { return Table<T>().byKey.Contains(key); }
    template <class T> std::vector<const T*> GetValues(TYPE_BY by) const;
    template <class T> int GetCount() const { return static_cast<int>(Table<T>().byId.Size()); }

    bool Initialized() const { return isInitialized; }
    void SetInitialized() { isInitialized = true; }

    // A value from a distance goes into the row of its key. One without a row is kept apart, and only
    // GetRemoteConfigValue finds it.
    void UpdateRemoteConfig(const std::string& key, const std::string& value);
    bool ContainsRemoteConfigKey(const std::string& key) const { return apart.Contains(key); }
    const std::string* GetRemoteConfigValue(const std::string& key) const { return apart.Find(key); }
    const OrderedMap<std::string, std::string>& RemoteConfigCache() const { return apart; }

    // Values of rows. Without a row they are empty; what is no number is 0.
    std::string RemoteConfigAsString(const std::string& key) const;
    int RemoteConfigAsInt(const std::string& key) const;
    std::int64_t RemoteConfigAsLong(const std::string& key) const;
    float RemoteConfigAsFloat(const std::string& key) const;
    double RemoteConfigAsDouble(const std::string& key) const;
    std::int64_t RemoteConfigAsDateTime(const std::string& key) const;  // see TimeUtil.h; 0 if it is none

private:
    template <class T> struct Rows {
        OrderedMap<int, std::shared_ptr<T>> byId;
        OrderedMap<std::string, std::shared_ptr<T>> byKey;
    };
    template <class T> Rows<T>& Table() { return std::get<Rows<T>>(tables); }
    template <class T> const Rows<T>& Table() const { return std::get<Rows<T>>(tables); }
    template <class T> static const T* Found(const std::shared_ptr<T>* row) { return row ? row->get() : nullptr; }

    void LayFetchedOverRows();

    const Log& log;
    bool isInitialized = false;
    std::tuple<Rows<RemoteConfig>, Rows<Locale>, Rows<AnalyticsV3Config>, Rows<AnalyticsV3RVConfig>, Rows<DISWPData>>
        tables;
    OrderedMap<std::string, std::string> fetched;  // all values from a distance
    OrderedMap<std::string, std::string> apart;    // those without a row
};

template <class T> void DataBase::Parse(std::string_view json) {
    const auto rows = ElementsIn(json);
    if (!rows || rows->size() < 2) {
        log("Static - " + std::string(T::tableName) + "이 비어있습니다.");
        return;
    }
    const auto header = MembersIn(rows->front());
    for (std::size_t i = 1; header && i < rows->size(); ++i) {
        const auto row = std::make_shared<T>();
        if (!RecordMembers::Read((*rows)[i], *row)) continue;
        if (header->Contains("id") && row->id > 0) Table<T>().byId[row->id] = row;
        if (header->Contains("key") && !row->key.empty()) Table<T>().byKey[row->key] = row;
    }
    if constexpr (std::is_same_v<T, RemoteConfig>) LayFetchedOverRows();
}

template <class T> std::vector<const T*> DataBase::GetValues(TYPE_BY by) const {
    std::vector<const T*> values;
    if (by == TYPE_BY::ID)
        for (const auto& [id, row] : Table<T>().byId) values.push_back(row.get());
    else
        for (const auto& [key, row] : Table<T>().byKey) values.push_back(row.get());
    return values;
}
