#include "data/SheetDataLoader.h"

#include "data/CSVAesCrypto.h"
#include "data/CheckedRow.h"
#include "data/tables/SheetTables.h"
#include "engine/Files.h"

std::optional<std::string> ReadSheet(const std::filesystem::path& file, bool isEncrypted) {
    const std::optional<std::string> text = ReadFile(file);
    if (!text || !isEncrypted) return text;
    const std::filesystem::path keyFile = file.parent_path() / CSVAesCrypto::keyFile;
    const std::optional<std::string> key = ReadFile(keyFile);
    if (!key) throw std::runtime_error(file.string() + " is encrypted, and there is no " + keyFile.string() + ".");
    try {
        return CSVAesCrypto::Decrypt(*text, *key);
    } catch (const std::exception&) {
        throw std::runtime_error(file.string() + " can't be decrypted with the key in " + keyFile.string() + ".");
    }
}

static CsvSheet LoadCSV(const std::string& name, bool isEncrypted, const SheetSource& source) {
    const SheetLog& log = source.glossary ? source.glossary->fault : source.log;
    const std::filesystem::path file = source.folder / (name + ".csv");
    std::optional<std::string> text;
    try {
        text = ReadSheet(file, isEncrypted);
        if (!text) (source.glossary ? source.glossary->remark : log)("CSV file not found in Resources: " + name);
    } catch (const std::runtime_error& error) {
        log(error.what());
    }
    if (!text) return {};
    const bool hasByteOrderMark = text->starts_with("\xef\xbb\xbf");  // it would become part of the first column's name
    CsvSheet sheet = ParseCsv(std::string_view(*text).substr(hasByteOrderMark ? 3 : 0));
    const bool isWhole =
        text->ends_with('\n') || sheet.rows.empty() || sheet.rows.back().size() == sheet.columns.size();
    if (source.glossary && !isWhole) log(file.string() + " is cut off.");
    return sheet;
}

static std::string ToText(const std::string& key) { return key; }
static std::string ToText(int key) { return std::to_string(key); }

template <class TData> static std::unique_ptr<ISheetDataBox> Parse(const EachSheetDataConfig& config,
                                                                   const CsvSheet& sheet, const SheetLog& log,
                                                                   Glossary* glossary) {
    auto box = std::make_unique<SheetDataBox<TData>>(config.keyType, config.isGroup);
    for (const std::vector<std::string>& cells : sheet.rows) {
        if (glossary) {
            CheckedRow checked(sheet.columns, cells, *glossary);
            TData().Columns(checked);
        }
        TData row;
        ColumnDataParseBuilder builder(sheet.columns, cells, log);
        row.Columns(builder);
        const std::string key = ToText(row.Key());
        if (!builder.IsValid()) {
            log("CSV Parse Error : " + key);
        } else if (!box->Add(std::move(row))) {
            log("CSV AddBox Error : " + key);
            if (glossary && config.keyType == box->keyTypeOfRows)
                glossary->remark(glossary->file + ": row " + key + ": there is another one with this key.");
        }
    }
    return box;
}

// What reads the rows of a table; nullptr for a name that is none.
static decltype(&Parse<LevelData>) ParserOf(std::string_view table) {
    decltype(&Parse<LevelData>) parser = nullptr;
    ForEachSheet([&](auto kind) {
        if (ToText(kind.id) == table) parser = &Parse<typename decltype(kind)::Data>;
    });
    return parser;
}

SheetDataBoxes LoadSheets(const SheetDataLoadConfig& config, const ABTestValueConfig& variants,
                          const SheetSource& source) {
    SheetDataBoxes boxes;
    for (const EachSheetDataConfig& each : config.sheetDataConfigList) {
        const int variant = variants.ValueOf(each.tableName);
        const std::string file = each.tableName + (variant ? std::to_string(variant) : "");
        const CsvSheet sheet = LoadCSV(file, config.isEncrypt, source);
        const auto parser = ParserOf(each.tableName);
        if (source.glossary) source.glossary->file = source.folder / (file + ".csv");
        const auto log = [&](const std::string& line) { source.log(file + ".csv: " + line); };
        auto box = parser ? parser(each, sheet, log, source.glossary) : nullptr;
        if (boxes.Contains(each.tableName)) {
            source.log("SheetData 중복 : " + each.tableName);
        } else {
            boxes[each.tableName] = std::move(box);
        }
    }
    return boxes;
}
