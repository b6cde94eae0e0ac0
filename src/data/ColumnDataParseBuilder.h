#pragma once
#include <chrono>

#include "data/CSVLoader.h"
#include "data/SheetLog.h"
#include "engine/EnumNames.h"
#include "engine/Vector3.h"

// Ticks of the game's clocks: 100 ns.
using SheetTimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
using SheetDateTime = std::chrono::sys_time<std::chrono::seconds>;

// Reads the cells of one row into the fields of a record. A row with a bad cell is no row; the first one is reported.
class ColumnDataParseBuilder {
public:
    ColumnDataParseBuilder(const std::vector<std::string>& columns, const std::vector<std::string>& cells,
                           const SheetLog& log)
        : columns(columns), cells(cells), log(log) {}

    bool IsValid() const { return isValid && !isRejected; }
    const std::string* Find(std::string_view column) const;  // the cell as it is written

    // What a cell needs besides is for whoever checks content: see CheckedRow.
    template <class T> void operator()(std::string_view column, T& value, const auto&... /*needs*/) {
        if (!isValid) return;
        const std::string* cell = Find(column);
        if (!cell) {
            Fail(column, std::is_same_v<T, std::string> ? "없음 또는 null" : "없음");
        } else if (!Read(*cell, value)) {
            Fail(column, "값 '" + *cell + "' → " + ProblemWith(value));
        }
    }

    // Keeps its value if the cell is missing or wrong.
    template <class T> void Optional(std::string_view column, T& value) const {
        T found{};
        if (const std::string* cell = Find(column); cell && Read(*cell, found)) value = std::move(found);
    }

    // The name of a value other than None, which stays text.
    template <class E> void NameOfEnum(std::string_view column, std::string& value) {
        E known{};
        (*this)(column, known);
        if (isValid && ToText(known) == "None") Fail(column, "값 'None' → " + std::string(ProblemWith(known)));
        value = isValid ? ToText(known) : "";
    }

    // Also takes the number of the value. What is neither rejects the row without a word.
    template <class E> void ByMemberName(std::string_view column, E& value, const auto&... /*needs*/) {
        std::string text;
        (*this)(column, text);
        if (isValid && !ReadNameOrNumber(text, value, false)) isRejected = true;
    }

    // The same in small or capital letters, and the column may be missing. `isRequired`: what is neither rejects the
    // row.
    template <class E> void InAnyCase(std::string_view column, E& value, bool isRequired) {
        const std::string* cell = Find(column);
        if (isValid && !ReadNameOrNumber(cell ? *cell : "", value, true) && isRequired) isRejected = true;
    }

private:
    void Fail(std::string_view column, const std::string& problem);

    static bool Read(const std::string& cell, int& value);
    static bool Read(const std::string& cell, std::int64_t& value);
    static bool Read(const std::string& cell, float& value);
    static bool Read(const std::string& cell, bool& value);
    static bool Read(const std::string& cell, std::string& value);
    static bool Read(const std::string& cell, Vector3& value);
    static bool Read(const std::string& cell, std::vector<int>& value);
    static bool Read(const std::string& cell, std::vector<float>& value);
    static bool Read(const std::string& cell, std::vector<std::string>& value);
    static bool Read(const std::string& cell, SheetDateTime& value);  // 2024-12-31, 2024-12-31 23:59 or 23:59:59
    static bool Read(const std::string& cell, SheetTimeSpan& value);  // 1.12:30:00.5, or whole days
    template <class E>
    requires std::is_enum_v<E>
    static bool Read(const std::string& cell, E& value) {
        const std::optional<E> known = FromText<E>(cell);
        value = known.value_or(E{});
        return known.has_value();
    }

    static const char* ProblemWith(int) { return "int 변환 불가"; }
    static const char* ProblemWith(std::int64_t) { return "long 변환 불가"; }
    static const char* ProblemWith(float) { return "float 변환 불가"; }
    static const char* ProblemWith(bool) { return "bool 변환 불가"; }
    static const char* ProblemWith(const std::string&) { return ""; }
    static const char* ProblemWith(Vector3) { return "Vector3 변환 실패"; }
    static const char* ProblemWith(const std::vector<int>&) { return "int[] 변환 실패"; }
    static const char* ProblemWith(const std::vector<float>&) { return "float[] 변환 실패"; }
    static const char* ProblemWith(const std::vector<std::string>&) { return "string[] 변환 실패"; }
    static const char* ProblemWith(SheetDateTime) { return "DateTime 변환 실패"; }
    static const char* ProblemWith(SheetTimeSpan) { return "TimeSpan 변환 실패"; }
    template <class E>
    requires std::is_enum_v<E>
    static const char* ProblemWith(E) { return "유효하지 않은 Enum 값"; }

    static bool IsSame(std::string_view a, std::string_view b, bool inAnyCase);
    template <class E> static bool ReadNameOrNumber(const std::string& text, E& value, bool inAnyCase) {
        int number = 0;
        const bool isNumber = Read(text, number);
        for (const auto& [known, name] : NamesOf(E{}))
            if (isNumber ? int(known) == number : IsSame(name, text, inAnyCase)) {
                value = known;
                return true;
            }
        return false;
    }

    const std::vector<std::string>& columns;
    const std::vector<std::string>& cells;
    const SheetLog& log;
    bool isValid = true;
    bool isRejected = false;
};
