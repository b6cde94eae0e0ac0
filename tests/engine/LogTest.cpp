/*
 * Checks what is replaced in a line before it reaches a terminal or somebody else.
 */
#include <gtest/gtest.h>

#include "EnvironmentVariable.h"
#include "engine/Log.h"

TEST(Log, TellsATerminalNothingThatItWouldObey) {
    // The literal is split so that "31" isn't read as part of the \x9B. Both bytes of that control
    // character become one question mark.
    EXPECT_EQ(ForTerminal("\x1b[2Jgone\r\a\x7f \xC2\x9B"
                          "31m"),
              "?[2Jgone??? ?31m");
    EXPECT_EQ(ForTerminal("금 70\n\tÄ, Â"), "금 70\n\tÄ, Â");
}

TEST(Log, TellsNobodyElseThePlayersName) {
    const EnvironmentVariable home("HOME", "/home/miner");
    EXPECT_EQ(WithoutHome("/home/miner/a can't be read, nor /home/miner/b"), "~/a can't be read, nor ~/b");
}
