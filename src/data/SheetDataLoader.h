#pragma once
#include "data/ColumnDataParseBuilder.h"
#include "data/SheetDataBox.h"

class Glossary;

// Where sheets come from.
struct SheetSource {
    std::filesystem::path folder;  // for encrypted ones, with their key
    SheetLog log = [](const std::string&) {};
    Glossary* glossary = nullptr;  // of whoever checks them
};

// The text of a sheet, also of an encrypted one. Nothing if there is no such file; throws if the key doesn't open it.
std::optional<std::string> ReadSheet(const std::filesystem::path& file, bool isEncrypted);

using SheetDataBoxes = OrderedMap<std::string, std::unique_ptr<ISheetDataBox>>;

// Reads all sheets. Whatever is wrong with one is told to the log and leaves out a row or a table, but never stops the
// game. A name that is no table's gets no box.
SheetDataBoxes LoadSheets(const SheetDataLoadConfig& config, const ABTestValueConfig& variants,
                          const SheetSource& source);
