#pragma once
#include "data/SheetDataLoadConfig.h"
#include "engine/OrderedMap.h"

// The rows of one sheet, as it was configured to be read.
class ISheetDataBox {
public:
    virtual ~ISheetDataBox() = default;
};

template <class TData> class SheetDataBox final : public ISheetDataBox {
public:
    using Key = std::decay_t<decltype(std::declval<TData>().Key())>;
    static constexpr ESheetKey keyTypeOfRows = std::same_as<Key, int> ? ESheetKey::Numeric : ESheetKey::String;

    SheetDataBox(ESheetKey keyType, bool isGroup) : keyType(keyType), isGroup(isGroup) {}

    ESheetKey KeyType() const { return keyType; }
    bool IsGroup() const { return isGroup; }

    // False if the row has no key of this type, or if there may be only one with its key, and there is one.
    bool Add(TData row) {
        if (keyType != keyTypeOfRows) return false;
        std::vector<TData>& group = rows[row.Key()];
        if (!isGroup && !group.empty()) return false;
        group.push_back(std::move(row));
        return true;
    }

    // Keys stand in the order in which they first appeared.
    OrderedMap<Key, std::vector<TData>> rows;

private:
    ESheetKey keyType;
    bool isGroup;
};
