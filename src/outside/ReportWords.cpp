/*
 * Explains the names of reports in words, from a table that the constructor reads once. Explain
 * compares a name with each pattern in the order of the table, and ValuesIn cuts out the parts
 * that fill its holes. The first pattern that fits supplies the sentence, and those parts are put
 * into it.
 */
#include "outside/ReportWords.h"

#include <algorithm>
#include <optional>

#include "data/CSVLoader.h"
#include "engine/Files.h"
#include "engine/Format.h"

ReportWords::ReportWords() {
    for (const auto& cells : ParseCsv(ReadFile("content/devtools/reports.csv").value()).rows)
        if (cells.size() == 4 && !cells[0].starts_with('*')) rows.push_back({cells[0], cells[3]});
}

// What stands in a text where its pattern has {0}, {1} and so on. Nothing if it has another form.
static std::optional<std::vector<TextValue>> ValuesIn(std::string_view text, std::string_view pattern) {
    std::vector<TextValue> values;
    while (true) {
        const std::size_t hole = std::min(pattern.find('{'), pattern.size());
        if (!text.starts_with(pattern.substr(0, hole))) return {};
        text.remove_prefix(hole);
        if (hole == pattern.size()) return text.empty() ? std::optional(values) : std::nullopt;
        // Skips the three characters of a hole such as {0} without reading the digit, so values
        // count in the order in which they stand.
        pattern.remove_prefix(hole + 3);
        const std::string_view next = pattern.substr(0, pattern.find('{'));
        // With "level_{0}_end" and "level_12_end", "12_end" is left here, and "_end" is found at
        // 2, which gives "12". The search starts at 1 because a value can't be empty.
        const std::size_t end = pattern.empty() ? text.size() : text.find(next, 1);
        if (end == text.npos || end == 0) return {};
        std::string value(text.substr(0, end));
        std::ranges::replace(value, '_', ' ');
        values.emplace_back(value);
        text.remove_prefix(end);
    }
}

std::string ReportWords::Explain(std::string_view report) const {
    std::string plain(report);
    std::ranges::replace(plain, ':', '_');  // some services want colons between the parts
    for (const std::string_view name : {report, std::string_view(plain)})
        for (const auto& [pattern, says] : rows)
            if (const auto values = ValuesIn(name, pattern)) return Format(says, *values);
    return {};
}
