#include <gtest/gtest.h>

#include "data/ColumnDataParseBuilder.h"
#include "data/names/OreType.h"

using namespace std::chrono_literals;

template <class T> static std::optional<T> Read(const std::string& cell) {
    const std::vector<std::string> columns = {"Value"}, cells = {cell};
    const SheetLog log = [](const std::string&) {};
    ColumnDataParseBuilder column(columns, cells, log);
    T value{};
    column("Value", value);
    return column.IsValid() ? std::optional(value) : std::nullopt;
}

// Kinds that no table has yet.
TEST(ColumnDataParseBuilderTest, ReadsDatesAndTimes) {
    const SheetDateTime day = std::chrono::sys_days(std::chrono::year(2024) / 2 / 29);
    EXPECT_EQ(Read<SheetDateTime>("2024-02-29"), day);
    EXPECT_EQ(Read<SheetDateTime>("2024-02-29 23:05"), day + 23h + 5min);
    EXPECT_EQ(Read<SheetDateTime>("2024-02-29 23:05:09"), day + 23h + 5min + 9s);
    for (const char* wrong : {"", "2023-02-29", "2024-2-29", "2024-02-29 ", "2024-02-29 24:00", "2024/02/29"})
        EXPECT_EQ(Read<SheetDateTime>(wrong), std::nullopt) << wrong;

    EXPECT_EQ(Read<SheetTimeSpan>("3"), 72h);
    EXPECT_EQ(Read<SheetTimeSpan>("-1.02:03:04.5"), -(26h + 3min + 4500ms));
    EXPECT_EQ(Read<SheetTimeSpan>("1:30"), 90min);
    for (const char* wrong : {"", "1.5", "24:00", "1:60", "1:2:3:4", "99999999999", "a:00", "1:00:00."})
        EXPECT_EQ(Read<SheetTimeSpan>(wrong), std::nullopt) << wrong;
}

TEST(ColumnDataParseBuilderTest, ReadsLists) {
    using Texts = std::vector<std::string>;
    EXPECT_EQ(Read<Texts>("{a,, b }"), (Texts{"a", "", "b"}));
    EXPECT_EQ(Read<Texts>("a"), std::nullopt);
    EXPECT_EQ(Read<std::vector<float>>("\"{1.5,-2}\""), (std::vector{1.5f, -2.0f}));
    EXPECT_EQ(Read<std::int64_t>("99999999999"), 99999999999);
}

TEST(ColumnDataParseBuilderTest, ANameCanStayText) {
    const auto read = [](const std::string& cell) {
        const std::vector<std::string> columns = {"Ore"}, cells = {cell};
        const SheetLog log = [](const std::string&) {};
        ColumnDataParseBuilder column(columns, cells, log);
        std::string name = "before";
        column.NameOfEnum<OreType>("Ore", name);
        return std::pair(column.IsValid(), name);
    };
    EXPECT_EQ(read("Gold"), std::pair(true, std::string("Gold")));
    for (const char* wrong : {"gold", "None", ""}) EXPECT_EQ(read(wrong), std::pair(false, std::string())) << wrong;
}

TEST(ColumnDataParseBuilderTest, WhatIsOptionalKeepsItsValue) {
    const std::vector<std::string> columns = {"Good", "Bad"}, cells = {"5", "x"};
    const SheetLog log = [](const std::string& line) { ADD_FAILURE() << line; };
    ColumnDataParseBuilder column(columns, cells, log);
    int good = 1, bad = 2, missing = 3;
    column.Optional("Good", good);
    column.Optional("Bad", bad);
    column.Optional("Missing", missing);
    EXPECT_EQ(std::tuple(good, bad, missing), std::tuple(5, 2, 3));
    EXPECT_TRUE(column.IsValid());
}
