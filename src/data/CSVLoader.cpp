#include "data/CSVLoader.h"

#include <algorithm>

#include "kit/TextReading.h"

std::vector<std::string> ParseCsvLine(std::string_view line) {
    std::vector<std::string> cells;
    if (line.empty()) return cells;
    std::string cell;
    const auto endCell = [&] {
        cells.emplace_back(Trimmed(cell));
        cell.clear();
    };
    bool isQuoted = false;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (line[i] == ',' && !isQuoted) {
            endCell();
        } else if (line[i] != '"') {
            cell += line[i];
        } else if (isQuoted && line.substr(i + 1).starts_with('"')) {
            cell += line[i++];
        } else {
            isQuoted = !isQuoted;
        }
    }
    endCell();
    return cells;
}

// Lines end with a line feed, a carriage return, or both.
static std::string_view TakeLine(std::string_view& text) {
    const std::size_t end = std::min(text.find_first_of("\r\n"), text.size());
    const std::string_view line = text.substr(0, end);
    text.remove_prefix(end);
    text.remove_prefix(text.starts_with("\r\n") ? 2 : text.empty() ? 0 : 1);
    return line;
}

CsvSheet ParseCsv(std::string_view text) {
    CsvSheet sheet;
    sheet.columns = ParseCsvLine(TakeLine(text));
    if (!sheet.columns.empty() && sheet.columns.back().empty()) sheet.columns.pop_back();
    while (!text.empty()) {
        const std::string_view line = Trimmed(TakeLine(text));
        std::vector<std::string> cells = ParseCsvLine(line);
        if (cells.empty() || cells[0].starts_with('#') || sheet.columns.empty()) continue;
        cells.resize(std::min(cells.size(), sheet.columns.size()));
        sheet.rows.push_back(std::move(cells));
    }
    return sheet;
}

static std::string WriteCsvLine(const std::vector<std::string>& cells) {
    std::string line;
    for (const std::string& cell : cells) {
        const bool isQuoted = cell.find_first_of(",\"") != cell.npos;
        if (&cell != cells.data()) line += ',';
        if (isQuoted) line += '"';
        for (const char letter : cell) line += letter == '"' ? "\"\"" : std::string(1, letter);
        if (isQuoted) line += '"';
    }
    return line + '\n';
}

std::string WriteCsv(const CsvSheet& sheet) {
    std::string text = WriteCsvLine(sheet.columns);
    for (const std::vector<std::string>& row : sheet.rows) text += WriteCsvLine(row);
    return text;
}
