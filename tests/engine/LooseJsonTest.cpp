/*
 * Reads the outer level of an object or a list as texts, and gives no value for what is malformed
 * or far too large.
 */
#include <gtest/gtest.h>

#include "engine/LooseJson.h"

TEST(LooseJson, EveryValueIsAText) {
    // Of two members with the same name the last one counts, null becomes an empty text, and what
    // is nested stays JSON without its blanks.
    EXPECT_EQ(MembersIn(R"({"a": 60, "b": null, "c": {"d": [1, true]}, "a": "x"})"),
              (OrderedMap<std::string, std::string>{{"a", "x"}, {"b", ""}, {"c", R"({"d":[1,true]})"}}));
    EXPECT_EQ(ElementsIn(R"([1.5, "a", [2]])"), (std::vector<std::string>{"1.5", "a", "[2]"}));
    for (const char* text : {"", "[1]", "{", "7"}) EXPECT_FALSE(MembersIn(text)) << text;
}

// Whoever sends such a text would end the game, or stop it for a minute.
TEST(LooseJson, ATextThatIsTooMuchIsDamaged) {
    // Depth alone is tested here, closed and unclosed; the two below are flat but have 300,000
    // entries. Each text is given to both functions, and neither may accept it.
    const std::string brackets(200'000, '[');
    std::string names = "{", numbers = "[0";
    for (int i = 0; i < 300'000; ++i) names += "\"" + std::to_string(i) + "\": 0, ";
    for (int i = 0; i < 300'000; ++i) numbers += ",0";
    for (const std::string& text :
         {"{\"a\": " + brackets + std::string(200'000, ']') + "}", brackets, names + "\"\": 0}", numbers + "]"}) {
        EXPECT_FALSE(MembersIn(text)) << text.substr(0, 10);
        EXPECT_FALSE(ElementsIn(text)) << text.substr(0, 10);
    }
}
