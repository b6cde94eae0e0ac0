#include <gtest/gtest.h>

#include "data/CSVLoader.h"

using Cells = std::vector<std::string>;
using Rows = std::vector<Cells>;

TEST(CSVLoaderTest, CutsLinesIntoCells) {
    const std::pair<const char*, Cells> cases[] = {
        {"a,b", {"a", "b"}},
        {" a ,\u3000b\u00a0", {"a", "b"}},
        {"a,", {"a", ""}},
        {"\"a,b\",c", {"a,b", "c"}},
        {R"("say ""hi""",c)", {R"(say "hi")", "c"}},
        {R"(a" b"c,d)", {"a bc", "d"}},
        {R"(" a ",b)", {"a", "b"}},  // quotes don't protect blanks
        {R"(a"",b)", {"a", "b"}},
        {R"(a,"b,c)", {"a", "b,c"}},
        {",,", {"", "", ""}},
    };
    for (const auto& [line, cells] : cases) EXPECT_EQ(ParseCsvLine(line), cells) << line;
}

TEST(CSVLoaderTest, ReadsWhatIsNoComment) {
    const CsvSheet sheet = ParseCsv("ID , Name,\r\n1,Sword,extra\r\r\n  # 2,Axe\n3\n \t \n#,\n,#4");
    EXPECT_EQ(sheet.columns, (Cells{"ID", "Name"}));
    EXPECT_EQ(sheet.rows, (Rows{{"1", "Sword"}, {"3"}, {"", "#4"}}));
}

TEST(CSVLoaderTest, ASheetWithoutLinesHasNoRows) {
    EXPECT_TRUE(ParseCsv("").rows.empty());
    EXPECT_TRUE(ParseCsv("ID,Name").rows.empty());
    EXPECT_TRUE(ParseCsv("\n1,2").rows.empty());
}
