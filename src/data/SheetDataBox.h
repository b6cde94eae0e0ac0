#pragma once
#include "data/SheetDataLoadConfig.h"
#include "engine/OrderedMap.h"

// The rows of one sheet, as it was configured to be read.
class ISheetDataBox {
public:
    ISheetDataBox(ESheetKey keyType, bool isGroup) : keyType(keyType), isGroup(isGroup) {}
    virtual ~ISheetDataBox() = default;

    ESheetKey KeyType() const { return keyType; }
    bool IsGroup() const { return isGroup; }

private:
    ESheetKey keyType;
    bool isGroup;
};

template <class TData> class SheetDataBox final : public ISheetDataBox {
public:
    using Key = std::decay_t<decltype(std::declval<TData>().Key())>;
    static constexpr ESheetKey keyTypeOfRows = std::same_as<Key, int> ? ESheetKey::Numeric : ESheetKey::String;

    using ISheetDataBox::ISheetDataBox;

    // False if the row has no key of this type, or if there may be only one with its key, and there is one.
    bool Add(TData row) {
        if (KeyType() != keyTypeOfRows) return false;
        std::vector<std::size_t>& group = groups[row.Key()];
        if (!IsGroup() && !group.empty()) return false;
        group.push_back(rows.size());
        rows.push_back(std::move(row));
        return true;
    }

    std::vector<TData> rows;
    OrderedMap<Key, std::vector<std::size_t>> groups;  // which rows have this key
};
