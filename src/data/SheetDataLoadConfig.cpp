#include "data/SheetDataLoadConfig.h"

#include "data/SheetDataBox.h"
#include "data/tables/SheetTables.h"

static const Registered<SheetDataLoadConfig> registeredSheetDataLoadConfig;
static const Registered<ABTestValueConfig> registeredABTestValueConfig;

void EachSheetDataConfig::Authored(Fields& field) {
    field("_tableName", tableName, Required, Noun{"table"});
    field("_keyType", keyType);
    ForEachSheet([&](auto kind) {
        if (ToText(kind.id) == tableName)
            field.Need(keyType == SheetDataBox<typename decltype(kind)::Data>::keyTypeOfRows,
                       "its rows have another kind of key");
    });
    field("_isGroup", isGroup);
    ForEachSheet([&](auto kind) {
        if (ToText(kind.id) == tableName)
            field.Need(isGroup == kind.isGroup, kind.isGroup
                                                    ? "several of its rows have one key, so true is wanted here"
                                                    : "each of its rows has its own key");
    });
}

void SheetDataLoadConfig::Authored(Fields& field) {
    field("isEncrypt", isEncrypt);
    field("sheetDataConfigList", sheetDataConfigList);
    ForEachSheet([&](auto kind) {
        field.Need(std::ranges::count(sheetDataConfigList, ToText(kind.id), &EachSheetDataConfig::tableName) == 1,
                   ToText(kind.id) + " must stand here once");
    });
}

SheetDataLoadConfig SheetDataLoadConfig::OfAllTables() {
    SheetDataLoadConfig config;
    ForEachSheet([&](auto kind) {
        config.sheetDataConfigList.push_back(
            {ToText(kind.id), SheetDataBox<typename decltype(kind)::Data>::keyTypeOfRows, kind.isGroup});
    });
    return config;
}

void ABTestDataInfo::Authored(Fields& field) {
    field("sheetDataKey", sheetDataKey, Required, Noun{"table"});
    field("abValue", abValue);
}

void ABTestValueConfig::Authored(Fields& field) { field("configList", configList); }

int ABTestValueConfig::ValueOf(std::string_view table) const {
    int value = 0;
    for (const ABTestDataInfo& info : configList)
        if (info.sheetDataKey == table) value = info.abValue;
    return value;
}
