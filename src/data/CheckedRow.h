#pragma once
#include "data/ColumnDataParseBuilder.h"
#include "engine/Authorable.h"
#include "engine/Glossary.h"

// Reads the cells of one row for whoever checks content: each that is wrong is told, and hides no other. What a column
// asks for besides is asked, too.
class CheckedRow {
public:
    CheckedRow(const std::vector<std::string>& columns, const std::vector<std::string>& cells, Glossary& glossary)
        : columns(columns), cells(cells), glossary(glossary) {}

    template <class T> void operator()(std::string_view column, T& value, const auto&... needs) {
        if (Read(column, value, [&](auto& cell) { cell(column, value); })) (Check(value, needs), ...);
    }
    template <class E> void ByMemberName(std::string_view column, E& value, const auto&... needs) {
        if (Read(column, value, [&](auto& cell) { cell.ByMemberName(column, value); })) (Check(value, needs), ...);
    }
    template <class E> void InAnyCase(std::string_view column, E& value, bool isRequired) {
        const std::string* text = ColumnDataParseBuilder(columns, cells, nobody).Find(column);
        const bool isGiven = text && !text->empty();
        Read(column, value, [&](auto& cell) { cell.InAnyCase(column, value, isRequired || isGiven); });
    }

private:
    template <class T> bool Read(std::string_view column, const T& value, const auto& read) {
        name = column;
        ColumnDataParseBuilder cell(columns, cells, nobody);
        read(cell);
        if (cell.IsValid()) return true;
        const std::string* text = cell.Find(column);
        if (!std::ranges::count(columns, column))
            glossary.remark(glossary.file + ": there is no column " + std::string(column) + ".");
        else if (!text)
            Tell("this cell is missing");
        else if constexpr (std::is_enum_v<T>)
            Tell("there is no " + NameOf(typeid(T)) + " " + *text);
        else
            Tell(Wanted(value) + " is wanted here and not \"" + *text + "\"");
        return false;
    }

    static std::string Wanted(int) { return "a whole number"; }
    static std::string Wanted(std::int64_t) { return "a whole number"; }
    static std::string Wanted(float) { return "a number"; }
    static std::string Wanted(bool) { return "true or false"; }
    static std::string Wanted(Vector3) { return "(x,y,z)"; }
    static std::string Wanted(const std::string&) { return "a text"; }
    template <class T> static std::string Wanted(const std::vector<T>&) { return "a list, {1,2,3},"; }

    void Check(double number, const Limits& limits) const {
        if (const std::string problem = ProblemOf(number, limits); !problem.empty()) Tell(problem);
    }
    void Check(const auto& value, FieldNeed need) const {
        if (need == Required && IsNothing(TextOf(value))) Tell("something is wanted here");
    }
    void Check(const auto& value, const OnlyOnce&) const {
        const std::string problem = glossary.Claim(glossary.file + "." + std::string(name), TextOf(value), Place());
        if (!problem.empty()) Tell(problem);
    }
    static bool IsNothing(const std::string& text) { return text.empty() || text == "None"; }
    static std::string TextOf(const auto& value) {
        if constexpr (std::is_enum_v<std::decay_t<decltype(value)>>)
            return ToText(value);
        else
            return value;
    }
    void Check(const std::string& value, const Noun& noun) const { glossary.Ask(noun, value, Place(), false); }
    void Check(int id, const Noun& noun) const { glossary.Ask(noun, std::to_string(id), Place(), false); }
    void Check(const std::vector<int>& ids, const Noun& noun) const {
        for (const int id : ids) Check(id, noun);
    }

    std::string Place() const { return "row " + cells.front() + ", " + std::string(name); }
    void Tell(const std::string& problem) const {
        glossary.remark(glossary.file + ": " + Place() + ": " + problem + ".");
    }

    static inline const SheetLog nobody = [](const std::string&) {};
    const std::vector<std::string>& columns;
    const std::vector<std::string>& cells;
    Glossary& glossary;
    std::string_view name;  // of the column
};
