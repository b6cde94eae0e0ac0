#pragma once
#include <span>
#include <unordered_map>

#include "data/SheetDataLoader.h"
#include "data/tables/SheetTables.h"

// Finds text by a view of it.
template <class KeyView> struct SheetKeyHash {
    using is_transparent = void;
    std::size_t operator()(KeyView key) const { return std::hash<KeyView>()(key); }
};

// The rows of one table, never changed again. A look-up allocates nothing.
template <class TData> class SheetTable {
public:
    using Key = typename SheetDataBox<TData>::Key;
    using KeyView = std::conditional_t<std::same_as<Key, int>, int, std::string_view>;

    SheetTable() = default;
    explicit SheetTable(SheetDataBox<TData>& box) {
        rows.reserve(box.rows.size());
        for (const auto& [key, group] : box.groups) {
            places.emplace(key, std::pair(rows.size(), group.size()));
            for (const std::size_t row : group) rows.push_back(std::move(box.rows[row]));
        }
    }

    std::span<const TData> Get(KeyView key) const {
        const auto place = places.find(key);
        if (place == places.end()) return {};
        return std::span(rows).subspan(place->second.first, place->second.second);
    }
    std::span<const TData> All() const { return rows; }

private:
    std::vector<TData> rows;  // group by group
    std::unordered_map<Key, std::pair<std::size_t, std::size_t>, SheetKeyHash<KeyView>, std::equal_to<>>
        places;  // the first row with this key, and how many there are
};

// All design tables. One whose sheet was missing or configured wrongly is told to the log, and is empty.
class SheetDataContainer {
public:
    SheetDataContainer(const SheetDataBoxes& boxes, const SheetLog& log);

    // nullptr if there is no row with this key.
    template <class TData, class Key> const TData* GetSingle(const Key& key) const {
        const auto rows = Table<TData>().Get(key);
        return rows.empty() ? nullptr : rows.data();
    }

    // In the order of the sheet.
    template <class TData> std::span<const TData> GetGroup(int key) const { return Table<TData>().Get(key); }

    // Group by group, in the order of their first rows.
    template <class TData> std::span<const TData> GetAll() const { return Table<TData>().All(); }

private:
    template <class... Kinds> struct Tables : SheetTable<typename Kinds::Data>... {};
    template <class... Kinds> static Tables<Kinds...> TablesOf(SheetList<Kinds...>);

    template <class TData> const SheetTable<TData>& Table() const { return tables; }

    decltype(TablesOf(SheetKinds())) tables;
};
