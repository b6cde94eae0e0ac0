/*
 * Feeds command line words to Options::Read and checks both outcomes: a Refused whose text names
 * the culprit in a single line, or options with their values converted and their paths made
 * absolute. Several cases depend on the working directory.
 */
#include <gtest/gtest.h>

#include "app/Options.h"

// Only Refused is caught; another exception ends the test as a failure. Accepted words give a text
// in which no name can be found, so they fail the check too.
static std::string Refusal(std::vector<const char*> words) {
    try {
        Options::Read(words);
    } catch (const Options::Refused& refused) {
        return refused.what();
    }
    return "";
}

TEST(OptionsTest, WhatCannotBeDoneIsRefusedInOneLineThatNamesIt) {
    // 4294967296 is 2^32, one more than 32 unsigned bits can hold, and nan compares false with
    // every limit. The last two rows need a CMakeLists.txt in the working directory: a file cannot
    // serve as a folder, nor contain one.
    const std::pair<std::vector<const char*>, std::string> cases[] = {
        {{"--fly"}, "--fly"},
        {{"--seconds"}, "--seconds"},
        {{"--seconds", "-1"}, "-1"},
        {{"--seconds", "5s"}, "5s"},
        {{"--seconds", "nan"}, "nan"},
        {{"--size", "540"}, "540"},
        {{"--size", "540x"}, "540x"},
        {{"--size", "1x1"}, "1x1"},
        {{"--size", "99999x99999"}, "99999x99999"},
        {{"--seed", "-3"}, "-3"},
        {{"--seed", "4294967296"}, "4294967296"},
        {{"--picture", "game.jpg"}, "game.jpg"},
        {{"--picture", "no/such/folder/game.png"}, "game.png"},
        {{"--measure", "report.json"}, "--seconds"},
        {{"--measure", "no/such/folder/report.json", "--seconds", "5"}, "report.json"},
        {{"--data", "CMakeLists.txt"}, "CMakeLists.txt"},
        {{"--data", "CMakeLists.txt/saves"}, "saves"},
    };
    for (const auto& [words, named] : cases) {
        const std::string refusal = Refusal(words);
        EXPECT_NE(refusal.find(named), std::string::npos) << named << ": " << refusal;
        EXPECT_EQ(refusal.find('\n'), std::string::npos) << refusal;
    }
}

TEST(OptionsTest, PathsBecomeAbsoluteBecauseTheGameChangesItsFolder) {
    const Options options = Options::Read(std::vector<const char*>{"--data", "saves", "--picture", "game.png", "--size",
                                                                   "360x800", "--seconds", "2.5", "--seed", "7"});
    EXPECT_EQ(options.data, std::filesystem::current_path() / "saves");
    EXPECT_EQ(options.picture, std::filesystem::current_path() / "game.png");
    EXPECT_EQ(options.width, 360);
    EXPECT_EQ(options.height, 800);
    EXPECT_EQ(options.seconds, 2.5);
    EXPECT_EQ(options.seed, 7u);
    // Reading the options must not create the folder. A "saves" left in the working directory
    // makes this fail.
    EXPECT_FALSE(std::filesystem::exists(options.data));
}
