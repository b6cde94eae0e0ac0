/*
 * Exercises the text helpers: reading numbers and flags with a fallback, splitting and joining
 * lists, hashing, encoding, and changing the style of names. They are plain functions, so the
 * tests compare results for ordinary and awkward input.
 */
#include <gtest/gtest.h>

#include "kit/CollectionExtensions.h"
#include "kit/StringExtensions.h"

TEST(CollectionExtensionsTest, WhatIsNoNumberIsTheFallback) {
    EXPECT_EQ(IntValue(" +42 ", 7), 42);
    // The whole text must be one number in range; just spaces around it are allowed.
    for (const char* wrong : {"", "4.2", "4x", "99999999999", "1,000", "+-1", "- 1"})
        EXPECT_EQ(IntValue(wrong, 7), 7) << wrong;
    EXPECT_EQ(LongValue("99999999999", 7), 99999999999);
    // 256 is one above the largest byte and gives the fallback instead of wrapping to 0.
    EXPECT_EQ(ByteValue("256", 7), 7);
    EXPECT_EQ(UintValue("-1", 7), 7u);
    EXPECT_EQ(SbyteValue("-128", 7), -128);

    EXPECT_EQ(FloatValue("1.5", 0), 1.5f);
    EXPECT_EQ(DoubleValue("-2e3", 0), -2000);
    for (const char* wrong : {"1,5", "nan", "1e99", "0x10"}) EXPECT_EQ(FloatValue(wrong, 7), 7) << wrong;

    EXPECT_TRUE(BoolValue(" tRue", false));
    EXPECT_FALSE(BoolValue("False", true));
    EXPECT_TRUE(BoolValue("1", true));
}

TEST(CollectionExtensionsTest, SplitsLists) {
    using List = std::vector<std::string>;
    EXPECT_EQ(ToStringList("a,,b", ','), (List{"a", "", "b"}));
    // Exactly null in small letters means an empty list; any other spelling is an item.
    EXPECT_EQ(ToStringList("null", ','), List());
    EXPECT_EQ(ToStringList("Null", ','), List{"Null"});
    EXPECT_EQ(ToStringList("a", '\0'), List());
}

TEST(StringExtensionsTest, WritesTextsInOtherForms) {
    EXPECT_EQ(Md5Sum("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(ToSha256("abc"), "ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0=");
    // The text is encoded as UTF-16 with the low byte first: 41 00 E9 00.
    EXPECT_EQ(EncodeToBase64("Aé"), "QQDpAA==");
    for (const std::string text : {"", "Aé검𝄞"}) EXPECT_EQ(DecodeFromBase64(EncodeToBase64(text)), text);
    // A letter beyond U+FFFF is written as a surrogate pair, hence two escapes for the last one.
    EXPECT_EQ(Escaped("a\n검𝄞"), "a\\u000a\\uac80\\ud834\\udd1e");
    EXPECT_EQ(Escaped("\xff"), "\\ufffd");
    EXPECT_EQ(ConvertClassString("ad_unit_id"), "AdUnitId");
    EXPECT_EQ(ConvertClassString("_own__unit"), "_OwnUnit");
    EXPECT_EQ(ConvertClassString(""), "");
    // A run of capitals stays one word, and a digit belongs to the word before it.
    for (const auto& [name, snake] : {std::pair("MoveSpeed", "move_speed"),
                                      {"Worker_OreSupport_01", "worker_ore_support_01"},
                                      {"ABTest", "abtest"},
                                      {"DisplayStandSword1Upgrade", "display_stand_sword1_upgrade"}})
        EXPECT_EQ(ToSnakeCase(name), snake);
    // Counts letters, not bytes, and stops at the end of the text even if more are asked for.
    EXPECT_EQ(Letters("검도장", 1, 5), "도장");
    EXPECT_EQ(Letters("abc", 5, 5), "");
    EXPECT_EQ(Short("abcdef", 3), "abc...");
    EXPECT_EQ(Short("검도장", 3), "검도장");
    EXPECT_EQ(Join(std::vector<std::string>{"a", "", "b"}, ", "), "a, , b");
    EXPECT_EQ(Join({}, ", "), "");
}
