#include "data/SheetDataLoadConfig.h"

static const Registered<SheetDataLoadConfig> registeredSheetDataLoadConfig;
static const Registered<ABTestValueConfig> registeredABTestValueConfig;

void EachSheetDataConfig::Authored(Fields& field) {
    field("_tableName", tableName, Required, Noun{"table"});
    field("_keyType", keyType);
    field("_isGroup", isGroup);
}

void SheetDataLoadConfig::Authored(Fields& field) {
    field("isEncrypt", isEncrypt);
    field("sheetDataConfigList", sheetDataConfigList);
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
