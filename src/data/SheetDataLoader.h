#pragma once
#include "data/ColumnDataParseBuilder.h"
#include "data/SheetDataBox.h"

// Where sheets come from.
struct SheetSource {
    std::filesystem::path folder;
    std::string key;  // of encrypted sheets, in Base64; a secret, so it comes from outside of the content
    SheetLog log = [](const std::string&) {};
};

using SheetDataBoxes = OrderedMap<std::string, std::unique_ptr<ISheetDataBox>>;

// Reads all sheets. Whatever is wrong with one is told to the log and leaves out a row or a table, but never stops the
// game. A name that is no table's gets no box.
SheetDataBoxes LoadSheets(const SheetDataLoadConfig& config, const ABTestValueConfig& variants,
                          const SheetSource& source);
