/*
 * Reads the diary of reports that the game writes into its data folder and checks names, values,
 * order and number. A test brings something about in the game, waits until the diary is on disk,
 * and parses its lines into ordered key and value pairs. The folder outlives a restart, so the
 * diary holds all sessions of a test, and a test that looks at one action has to count what was
 * there before it.
 */
#include <regex>

#include "PlayTest.h"
#include "ads/RewardAdsService.h"
#include "contract/CustomerCommands.h"
#include "contract/MineAttacker.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "contract/TownCommands.h"
#include "data/CSVLoader.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/GuideQuestStepState.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/Files.h"
#include "engine/LooseJson.h"
#include "kit/CollectionExtensions.h"
#include "launch/Framework.h"
#include "save/AnalyticsUserState.h"
#include "screens/BigBuyerUIPresenter.h"
#include "shop/SpecialCustomerEntity.h"

// The placement is taken by value because the coroutine goes on after its caller has returned,
// when a reference could point to nothing.
static Task<> Show(RewardAdsService* films, std::string placement) { co_await films->ShowAsync(placement); }

// What the makers hear of a game, as the diary has it.
class ReportsPlayTest : public PlayTest {
protected:
    using Report = OrderedMap<std::string, std::string>;

    std::vector<Report> Reports() {
        // The last lines may still be on their way to the disk, and the file is read right after
        // this.
        game->framework->diary.WaitUntilWritten();
        std::vector<Report> reports;
        for (const std::string& line : ToStringList(ReadFile(folder.path / "diary.jsonl").value(), '\n'))
            if (!line.empty()) reports.push_back(MembersIn(line).value());
        return reports;
    }
    // Reads the whole diary anew at each call, so the result is a copy that later reports do not
    // change.
    std::vector<Report> ReportsOf(const std::string& what) {
        std::vector<Report> found;
        for (const Report& report : Reports())
            if (report.GetOr("what", "") == what) found.push_back(report);
        return found;
    }
    void WatchFilmFor(const std::string& placement) {
        // Only starts the film; it runs on while frames are played. The first second lets it
        // appear, the last two let reward and reports arrive.
        game->scene.Run(Show(&game->scene.services.Get<RewardAdsService>(), placement));
        Play(1);
        ASSERT_TRUE(WatchFilm());
        Play(2);
    }
    // A big buyer who wants two swords, and gets some.
    void Serve(int swords) {
        Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 2);
        ASSERT_TRUE(PlayUntil(100, [&] {
            return Phase().GetSpecialCustomerLifecycleState() == SpecialCustomerLifecycleStateForProduct::Serving;
        }));
        // May hand over fewer than the two he wants, or none, so that the ways of parting can be
        // tried.
        for (int i = 0; i < swords; ++i)
            ASSERT_TRUE(Phase().GetSpecialCustomer()->TryTake(NewWeapon(ProductType::Sword), nullptr));
        Play(2);
        WaitForCamera();  // the first one says hello
    }
    const BigBuyerUIView& Order() const {
        return *game->bootstrap->ui.Get<BigBuyerUIPresenter>(UIType::PopupBigBuyerUI)->Object().Find<BigBuyerUIView>();
    }
    void OpenTheSilverMine() {
        // Comes first, so its report describes a mine with one open room. The snapshot test counts
        // on that.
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
    Request<UICommand>(UICommandType::CloseAllPopups);  // the news of what is open now
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    // Breaking all rocks at once has to report both the half cleared and the cleared room.
    World().GetMineLayout(MineType::Bronze)->GetRoom(1)->BreakAllRocks();
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 2);
    // Long enough for the buyer, who gets nothing, to lose patience and be reported.
    Play(200);
    WatchFilmFor("bomb");

    std::vector<std::pair<std::regex, std::vector<std::string>>> rows;
    std::map<std::string, std::vector<std::string>> lists;
    for (const auto& cells : ParseCsv(ReadFile("content/devtools/reports.csv").value()).rows) {
        // A row that begins with a star is no report but a named list of parameters.
        if (cells[0].starts_with('*')) {
            lists[cells[0]] = ToStringList(cells[2], ' ');
            continue;
        }
        // A placeholder such as {0} stands for any text, so "a_{0}_b" becomes the pattern
        // "a_(.+)_b".
        const std::string name = std::regex_replace(cells[0], std::regex(R"(\{\d\})"), "(.+)");
        rows.emplace_back(name, ToStringList(cells[2], ' '));
    }
    // Done after the whole table has been read, since the list may stand below the rows that use
    // it.
    for (auto& [name, parameters] : rows)
        if (parameters == std::vector<std::string>{"*state"}) parameters = lists["*state"];

    std::set<std::string> seen;
    for (const Report& report : Reports()) {
        const std::string to = report.GetOr("to", ""), what = report.GetOr("what", "");
        const bool isReport = to == "attribution" || to == "product" || to == "design" || to == "app";
        // Other receivers are left out, and so are user properties.
        if (!isReport || what == "property") continue;
        std::string name = what;
        // Design reports divide their names with colons where the table may have underscores:
        // Onboarding:main_step_003:Start is also looked up as Onboarding_main_step_003_Start.
        if (to == "design") std::ranges::replace(name, ':', '_');
        const auto row = std::ranges::find_if(rows, [&](const auto& one) {
            return std::regex_match(what, one.first) || std::regex_match(name, one.first);
        });
        ASSERT_NE(row, rows.end()) << what;
        seen.insert(what);
        // Moves only forward, so keys must come in the table's order, though some may be absent.
        // With a, b, c in the table, a report with a, c passes; with c, a it fails, as the search
        // for a runs off the end. A match does not move it on, so one pattern may take several
        // keys.
        std::size_t place = 0;
        for (const auto& [key, value] : report) {
            // These four belong to the diary line itself and are not parameters.
            if (std::ranges::count(std::array{"at", "to", "what", "says"}, key)) continue;
            if (std::ranges::count(lists["*test"], key)) continue;
            const auto is = [&](const std::string& parameter) {
                return std::regex_match(key, std::regex(std::regex_replace(parameter, std::regex(R"(\{\})"), "(.+)")));
            };
            while (place < row->second.size() && !is(row->second[place])) ++place;
            EXPECT_LT(place, row->second.size()) << what << " tells " << key << ", or not in its place";
        }
    }
    // The loop above would be content with an empty diary, so this makes sure that the actions
    // were really reported.
    for (const char* expected :
         {"app_first_open", "last_session_time", "Onboarding_main_step_002_Start", "Onboarding:main_step_003:Start",
          "silver_mine_unlocked", "silver_mine_room_unlocked", "silver_mine_exit_unlocked", "silver_mine_cart_unlocked",
          "MineRoomClear_mine_type_Bronze_room_0_Half Cleared", "MineRoomClear:mine_type_Bronze_room_0:Cleared",
          "Upgrade_display_stand_capacity_level_1_furniture", "special_customer_spawned",
          "special_customer_timeout_partially_completed", "ad_revenue", "ad_tracking", "ad_impression_import"})
        EXPECT_TRUE(seen.contains(expected)) << expected;
}

TEST_F(ReportsPlayTest, TheSnapshotHasWhatThePlayerHasAtThatMoment) {
    User().SetOnboardingMainStep(1000);  // quests come when all is learnt
    Quit();
    Start();
    User().SetGuideQuestFocus(31, GuideQuestStepState::InProgress);
    // Three hits on a quest that wants 300 must appear as 3 of 300 in the snapshot.
    for (int i = 0; i < 3; ++i) Phase().SendInGameEvent(MineEvent(MineEventType::AttackToRock, 1));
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
    EXPECT_EQ(reports[0].GetOr("guide_quest_focus_step", ""), "31");
    EXPECT_EQ(reports[0].GetOr("guide_quest_current", ""), "3");
    EXPECT_EQ(reports[0].GetOr("guide_quest_target", ""), "300");
}

TEST_F(ReportsPlayTest, ARestartRepeatsNothingAndLeavesNothingOut) {
    for (int i = 0; i < 6; ++i) {
        Phase().CompleteOnboardingMainStep();
        Play(3);
        Quit();
        Start();
        Play(2);
    }
    // Counts one receiver only, since the same event may rightly go to several.
    std::map<std::string, int> told;
    for (const Report& report : Reports())
        if (report.GetOr("to", "") == "product") ++told[report.GetOr("what", "")];
    // The first letter is left out so that both spellings, with a large and a small o, are found.
    for (const auto& [what, times] : told)
        if (what.find("nboarding_main") != what.npos) EXPECT_EQ(times, 1) << what;
    EXPECT_EQ(told.count("app_first_open"), 0u);
    EXPECT_EQ(ReportsOf("app_first_open").size(), 1u);
    // One for the start in the fixture and one for each of the six restarts.
    EXPECT_EQ(ReportsOf("last_session_time").size(), 7u);
}

TEST_F(ReportsPlayTest, ARoomIsHalfClearedWithHalfOfWhatStoodInItWhenHeCame) {
    const int rocks = User().GetValidRocksCount(MineType::Bronze, 0);
    // One fewer than half. Of 20 rocks, 9 are left standing and 9 to 19 are struck out of the save
    // before he comes.
    const int standing = rocks / 2 - 1;
    for (int i = standing; i < rocks; ++i)
        User().SetRock(MineType::Bronze, 0, i, 1, 0, {}, RockDestructionCause::Unknown);
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), PlaygroundType::UnGround_Bronze));
    // The same room is number 1 in the layout and 0 in the save and in the reports.
    MineRoom& room = *World().GetMineLayout(MineType::Bronze)->GetRoom(1);
    const MineAttacker attacker(MineAttackerType::Cheat, room.Object(), MineToolType::None,
                                RockDestructionCause::Unknown);
    for (int left = standing; left > 0; --left) {
        // With 9 standing, the report has to be there once 4 are left, and not at 5. Measured
        // against all 20, it would have come too early.
        const bool isHalf = left * 2 <= standing;
        EXPECT_EQ(ReportsOf("MineRoomClear_mine_type_Bronze_room_0_Half Cleared").size(), isHalf ? 1U : 0U) << left;
        // One blow breaks any rock here. No frame follows before the next check, so the report has
        // to be written at once.
        room.TryGetNearestMineableRock({})->Need<Rock>().TakeDamage(1000000, attacker);
    }
}

TEST_F(ReportsPlayTest, ABigBuyerIsToldAsHeWasPaid) {
    Request<BuildCraftStandCommand>(ProductType::Sword);
    User().SetContentsUnlocked(ContentsUnlockType::SpecialCustomerManager, true);
    Play(2);
    // Five seconds more than a buyer's patience.
    const float tooLong = game->bootstrap->resources.GetCustomerConfig()->waitTime + 5;
    const struct {
        int swords;
        std::function<void()> pay;
        std::string report, type;
    } ways[] = {
        {2, [&] { Tap(*Order().btnGet); }, "special_customer_deal_completed", "manual"},
        {2, [&] { Tap(*Order().btnGetAd), WatchFilm(); }, "special_customer_deal_completed", "get_ads"},
        {2, [&] { Tap(*Order().btnClose), Play(tooLong); }, "special_customer_timeout_fully_completed", "timeout"},
        {1, [&] { Play(tooLong); }, "special_customer_timeout_partially_completed", "timeout"},
        {0, [&] { Play(tooLong); }, "special_customer_timeout_partially_completed", "timeout"},
    };
    // The buyer gets his swords first, and only then does pay() decide how the deal ends. A window
    // closed without payment, with both swords given, counts as a full timeout.
    for (const auto& [swords, pay, name, type] : ways) {
        SCOPED_TRACE(type + " " + std::to_string(swords));
        // An ASSERT inside Serve leaves only Serve; this wrapper ends the test as well.
        ASSERT_NO_FATAL_FAILURE(Serve(swords));
        // Two ways may share a report name, so only the increase by one says something.
        const std::size_t before = ReportsOf(name).size();
        const int gold = User().GetGold();
        pay();
        const std::vector<Report> reports = ReportsOf(name);
        ASSERT_EQ(reports.size(), before + 1);
        EXPECT_EQ(reports.back().GetOr("completion_type", ""), type);
        EXPECT_EQ(reports.back().GetOr("supplied_quantity", ""), std::to_string(swords));
        EXPECT_EQ(reports.back().GetOr("acquired_gold", ""), std::to_string(User().GetGold() - gold));
        // The next buyer is called only when this one has gone.
        PlayUntil(60, [&] { return !Phase().GetSpecialCustomer(); });
    }
}

TEST_F(ReportsPlayTest, AFilmIsToldToEachServiceAndTheFifthIsAMilestoneOnceAndForAll) {
    const std::size_t before = Reports().size();
    WatchFilmFor("bomb");
    const std::vector<Report> reports = Reports();
    std::vector<std::string> told;
    for (std::size_t i = before; i < reports.size(); ++i) {
        const std::string line = reports[i].GetOr("to", "") + " " + reports[i].GetOr("what", "");
        // How many properties follow each other does not matter here, so equal neighbours count as
        // one line.
        const bool isRepeated = !told.empty() && told.back() == line;  // a property after another
        if (!isRepeated && !line.starts_with("traces")) told.push_back(line);
    }
    EXPECT_EQ(told, (std::vector<std::string>{"product ad_rv", "app property", "app ad_rewarded",
                                              "attribution AdImpression_RewardedVideo_1", "attribution ad_revenue",
                                              "product ad_tracking", "product ad_rv",
                                              "design AdsInvImp:reward_video:rewarded:simulated", "app property",
                                              "app ad_impression", "app ad_impression_import"}));
    // Four more make five films. The first milestone must not come again, and the fifth has to
    // come once.
    for (int i = 0; i < 4; ++i) WatchFilmFor("bomb");
    EXPECT_EQ(ReportsOf("AdImpression_RewardedVideo_1").size(), 1u);
    EXPECT_EQ(ReportsOf("AdImpression_RewardedVideo_5").size(), 1u);
    for (const Report& report : ReportsOf("ad_revenue")) EXPECT_NE(report.GetOr("aaid", ""), "");

    Quit();
    Start();
    // Sets the count back so that the next film is the fifth once more. The milestone must be
    // remembered apart from this count, and across the restart.
    game->framework->user.Change().rvimpressionCount = 4;
    WatchFilmFor("bomb");
    EXPECT_EQ(ReportsOf("AdImpression_RewardedVideo_5").size(), 1u);
}

TEST_F(ReportsPlayTest, TwoGamesSideBySideKeepTheirsApart) {
    const TempFolder elsewhere;
    Game other({.data = elsewhere.path, .begins = true, .trustsContent = true});
    std::string others;
    // Declared after the string and the game, so it is destroyed before them and no line can reach
    // a string that is gone. It listens before the first frame, as app_first_open has to be heard
    // too.
    const Subscription heard =
        other.framework->diary.written.Subscribe([&](const std::string& line) { others += line + '\n'; });
    other.ui.SetScreen({1080, 1920});
    // The frames of both games alternate for five seconds, so anything they shared would mix their
    // reports.
    for (int i = 0; i < 300; ++i) {
        other.Frame(1 / 60.0f);
        game->Frame(1 / 60.0f);
    }
    for (Game* one : {&*game, &other}) one->framework->reports.SendFunnel("Tutorial", "Start", "both");
    other.framework->reports.SendFunnel("Tutorial", "Start", "other");
    EXPECT_EQ(ReportsOf("Tutorial_both_Start").size(), 1u);
    EXPECT_EQ(ReportsOf("Tutorial_other_Start").size(), 0u);
    EXPECT_EQ(ReportsOf("app_first_open").size(), 1u);
    for (const char* once : {"Tutorial_both_Start", "Tutorial_other_Start", "app_first_open"}) {
        EXPECT_NE(others.find(once), others.npos) << once;
        // First and last find are the same place, so the name occurs exactly once.
        EXPECT_EQ(others.find(once), others.rfind(once)) << once;
    }
}
