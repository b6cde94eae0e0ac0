#pragma once
#include <span>
#include <unordered_map>

#include "data/SheetDataLoader.h"
#include "data/tables/SheetTables.h"

// The rows of one table, never changed again. A look-up allocates nothing.
template <class TData> class SheetTable {
public:
    using Key = typename SheetDataBox<TData>::Key;
    using KeyView = std::conditional_t<std::same_as<Key, int>, int, std::string_view>;

    SheetTable() = default;
    explicit SheetTable(SheetDataBox<TData>& box) {
        std::size_t count = 0;
        for (const auto& [key, group] : box.rows) count += group.size();
        rows.reserve(count);
        for (auto& [key, group] : box.rows) {
            places.emplace(key, Place{rows.size(), group.size()});
            std::ranges::move(group, std::back_inserter(rows));
        }
    }

    std::span<const TData> Get(KeyView key) const {
        const auto place = places.find(key);
        if (place == places.end()) return {};
        return std::span(rows).subspan(place->second.first, place->second.count);
    }
    std::span<const TData> All() const { return rows; }

private:
    struct Place {
        std::size_t first, count;
    };
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(KeyView key) const { return std::hash<KeyView>()(key); }
    };

    std::vector<TData> rows;  // group by group
    std::unordered_map<Key, Place, Hash, std::equal_to<>> places;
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
    template <class... Kinds> static std::tuple<SheetTable<typename Kinds::Data>...> TablesOf(std::tuple<Kinds...>);

    template <class TData> const SheetTable<TData>& Table() const { return std::get<SheetTable<TData>>(tables); }

    decltype(TablesOf(SheetKinds())) tables;
};
