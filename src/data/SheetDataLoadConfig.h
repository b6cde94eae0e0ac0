#pragma once
#include "engine/Fields.h"

NAMED_ENUM(ESheetKey, Numeric = 0, String = 1);

struct EachSheetDataConfig {
    std::string tableName;
    ESheetKey keyType = ESheetKey::Numeric;
    bool isGroup = false;  // several rows may have one key

    void Authored(Fields& field);
};

// Which sheets there are, in the order in which they are read.
struct SheetDataLoadConfig {
    bool isEncrypt = false;  // all of them or none; `encrypt-sheets` changes it, and them
    std::vector<EachSheetDataConfig> sheetDataConfigList;

    void Authored(Fields& field);
    static SheetDataLoadConfig OfAllTables();  // as they have to be
};

// A table can have variants: with 2 for "LevelData", the levels are read from the sheet "LevelData2".
struct ABTestDataInfo {
    std::string sheetDataKey;
    int abValue = 0;

    void Authored(Fields& field);
};

struct ABTestValueConfig {
    std::vector<ABTestDataInfo> configList;  // the last one for a table counts

    void Authored(Fields& field);
    int ValueOf(std::string_view table) const;
};
