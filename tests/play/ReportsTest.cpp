#include <regex>

#include "PlayTest.h"
#include "contract/CustomerCommands.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "data/CSVLoader.h"
#include "data/names/ContentsUnlockType.h"
#include "engine/Files.h"
#include "engine/LooseJson.h"
#include "kit/CollectionExtensions.h"
#include "launch/Framework.h"
#include "save/AnalyticsUserState.h"

// What the makers hear of a game, as the diary has it.
class ReportsPlayTest : public PlayTest {
protected:
    using Report = OrderedMap<std::string, std::string>;

    std::vector<Report> Reports() {
        game->framework->diary.WaitUntilWritten();
        std::vector<Report> reports;
        for (const std::string& line : ToStringList(ReadFile(folder.path / "diary.jsonl").value(), '\n'))
            if (!line.empty()) reports.push_back(MembersIn(line).value());
        return reports;
    }
    std::vector<Report> ReportsOf(const std::string& what) {
        std::vector<Report> found;
        for (const Report& report : Reports())
            if (report.GetOr("what", "") == what) found.push_back(report);
        return found;
    }
    void OpenTheSilverMine() {
        Request<UnlockMineCommand>(OreType::Silver);
        Request<UnlockMineRoomCommand>(OreType::Silver, 2);
        Request<UnlockMineExitCommand>(OreType::Silver, 2);
        Request<BuildOreContainerCommand>(OreType::Silver, 1);
    }
};

TEST_F(ReportsPlayTest, EachStandsInTheTableWithAllThatItTells) {
    Request<BuildCraftStandCommand>(ProductType::Sword);
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Request<UpgradeFacilityCommand>(PlaceType::DisplayStand_Sword_01);
    OpenTheSilverMine();
    User().SetContentsUnlocked(ContentsUnlockType::SpecialCustomerManager, true);
    Phase().CompleteOnboardingMainStep();
    Play(10);
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    World().GetMineLayout(MineType::Bronze)->GetRoom(1)->BreakAllRocks();
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 2);
    Play(200);

    std::vector<std::pair<std::regex, std::vector<std::string>>> rows;
    std::map<std::string, std::vector<std::string>> lists;
    for (const auto& cells : ParseCsv(ReadFile("content/devtools/reports.csv").value()).rows) {
        if (cells[0].starts_with('*')) {
            lists[cells[0]] = ToStringList(cells[2], ' ');
            continue;
        }
        const std::string name = std::regex_replace(cells[0], std::regex(R"(\{\d\})"), "(.+)");
        rows.emplace_back(name, ToStringList(cells[2], ' '));
    }
    for (auto& [name, parameters] : rows)
        if (parameters == std::vector<std::string>{"*state"}) parameters = lists["*state"];

    std::set<std::string> seen;
    for (const Report& report : Reports()) {
        const std::string to = report.GetOr("to", ""), what = report.GetOr("what", "");
        const bool isReport = to == "attribution" || to == "product" || to == "design" || to == "app";
        if (!isReport || what == "property") continue;
        std::string name = what;
        if (to == "design") std::ranges::replace(name, ':', '_');
        const auto row = std::ranges::find_if(rows, [&](const auto& one) { return std::regex_match(name, one.first); });
        ASSERT_NE(row, rows.end()) << what;
        seen.insert(what);
        std::size_t place = 0;
        for (const auto& [key, value] : report) {
            if (std::ranges::count(std::array{"at", "to", "what", "says"}, key)) continue;
            if (std::ranges::count(lists["*test"], key)) continue;
            const auto is = [&](const std::string& parameter) {
                return std::regex_match(key, std::regex(std::regex_replace(parameter, std::regex(R"(\{\})"), "(.+)")));
            };
            while (place < row->second.size() && !is(row->second[place])) ++place;
            EXPECT_LT(place, row->second.size()) << what << " tells " << key << ", or not in its place";
        }
    }
    for (const char* expected :
         {"app_first_open", "last_session_time", "Onboarding_main_step_002_Start", "Onboarding:main_step_003:Start",
          "silver_mine_unlocked", "silver_mine_room_unlocked", "silver_mine_exit_unlocked", "silver_mine_cart_unlocked",
          "MineRoomClear_mine_type_Bronze_room_0_Half Cleared", "MineRoomClear:mine_type_Bronze_room_0:Cleared",
          "Upgrade_display_stand_capacity_level_1_furniture", "special_customer_spawned",
          "special_customer_timeout_partially_completed"})
        EXPECT_TRUE(seen.contains(expected)) << expected;
}

TEST_F(ReportsPlayTest, TheSnapshotHasWhatThePlayerHasAtThatMoment) {
    User().AddGold(1234);
    OpenTheSilverMine();
    const std::vector<Report> reports = ReportsOf("silver_mine_unlocked");
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].GetOr("gold", ""), std::to_string(User().GetGold()));
    EXPECT_EQ(reports[0].GetOr("level", ""), std::to_string(User().GetLevel()));
    EXPECT_EQ(reports[0].GetOr("mine_silver_unlocked_room", ""), "1");
    EXPECT_EQ(reports[0].GetOr("mine_gold_unlocked_room", ""), "0");
    EXPECT_EQ(reports[0].GetOr("minecart_destroyed_rock_count", ""), "0");
    EXPECT_EQ(reports[0].GetOr("ab_status", ""), "off");
}

TEST_F(ReportsPlayTest, ARestartRepeatsNothingAndLeavesNothingOut) {
    for (int i = 0; i < 6; ++i) {
        Phase().CompleteOnboardingMainStep();
        Play(3);
        Quit();
        Start();
        Play(2);
    }
    std::map<std::string, int> told;
    for (const Report& report : Reports())
        if (report.GetOr("to", "") == "product") ++told[report.GetOr("what", "")];
    for (const auto& [what, times] : told)
        if (what.find("nboarding_main") != what.npos) EXPECT_EQ(times, 1) << what;
    EXPECT_EQ(told.count("app_first_open"), 0u);
    EXPECT_EQ(ReportsOf("app_first_open").size(), 1u);
    EXPECT_EQ(ReportsOf("last_session_time").size(), 7u);
}
