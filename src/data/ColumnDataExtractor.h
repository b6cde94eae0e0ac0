#pragma once
#include "data/CSVLoader.h"
#include "engine/EnumNames.h"
#include "engine/Format.h"
#include "engine/Vector3.h"

// Writes records back as rows of their sheet: the reverse of `ColumnDataParseBuilder`.
class ColumnDataExtractor {
public:
    CsvSheet sheet;

    template <class TData> void ExtractToCSV(TData record) {
        sheet.columns.clear();
        sheet.rows.emplace_back();
        record.Columns(*this);
    }

    template <class T> void operator()(std::string_view column, const T& value, const auto&... /*needs*/) {
        sheet.columns.emplace_back(column);
        sheet.rows.back().push_back(Cell(value));
    }
    template <class E> void ByMemberName(std::string_view column, E value, const auto&... /*needs*/) {
        (*this)(column, value);
    }
    template <class E> void InAnyCase(std::string_view column, E value, bool) { (*this)(column, value); }

private:
    static std::string Cell(int value) { return std::to_string(value); }
    static std::string Cell(float value) { return TextValue(value).Write(); }
    static std::string Cell(bool value) { return value ? "True" : "False"; }
    static std::string Cell(const std::string& value) { return value; }
    static std::string Cell(Vector3 value) { return Format("({0},{1},{2})", {value.x, value.y, value.z}); }
    static std::string Cell(const std::vector<int>& values) {
        std::string list;
        for (const int value : values) list += (list.empty() ? "" : ",") + std::to_string(value);
        return "{" + list + "}";
    }
    template <class E>
    requires std::is_enum_v<E>
    static std::string Cell(E value) { return ToText(value); }
};
