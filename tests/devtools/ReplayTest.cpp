#include <gtest/gtest.h>

#include <regex>

#include "contract/InGameCommand.h"
#include "engine/Files.h"
#include "engine/LooseJson.h"

static bool CanBeAuthored(const std::string& command) {
    try {
        return MakeByName<InGameCommand>(command) != nullptr;
    } catch (const std::exception&) {
        return false;  // only others that have its fields
    }
}

// Whoever jumps in the onboarding gets nothing from a command that these rules forget, and is stuck later.
TEST(OnboardingJump, HasARuleForEachCommand) {
    const auto rules = *MembersIn(*ReadFile("content/devtools/replay.json"));
    const std::string known = rules.GetOr("leaves", "") + rules.GetOr("nothing", "") + rules.GetOr("refused", "");
    const std::regex definition("\nstruct (\\w+Command) [^;{]*: ");
    int count = 0;
    for (const auto& file : std::filesystem::directory_iterator("src/contract")) {
        const std::string code = *ReadFile(file.path());
        for (std::sregex_iterator found(code.begin(), code.end(), definition), none; found != none; ++found) {
            const std::string name = (*found)[1];
            if (!CanBeAuthored(name)) continue;
            ++count;
            EXPECT_NE(known.find('"' + name + '"'), known.npos) << name;
        }
    }
    EXPECT_GT(count, 60);
}
