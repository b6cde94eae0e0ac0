/*
 * Drives the user cache by its calls and looks at what it returns, what it tells and what it
 * leaves in its data. The fixture gives it the real design tables and a clock that stands still
 * until a test moves it. Note puts different events into one list, so their order among each other
 * can be compared as well. The tests of saving let one cache write to a folder and end, then start
 * another on the same folder. The time rules for tokens are also checked alone, without a cache.
 */
#include <gtest/gtest.h>

#include "TempFolder.h"
#include "data/DesignData.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/GuideQuestStepState.h"
#include "data/names/GuideQuestUpgradeScope.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "data/names/RockDestructionCause.h"
#include "data/names/UIEventType.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/CurrencyData.h"
#include "data/tables/LevelData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/TokenData.h"
#include "save/AnalyticsUserState.h"
#include "save/SaveSetup.h"
#include "save/TokenUsageTimeRules.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"

// Times are counted in steps of 100 nanoseconds, ten million to a second.
static constexpr std::int64_t second = 10'000'000;
static constexpr std::int64_t day = 24 * 60 * 60 * second;

// The real tables, a clock of our own, and by default nothing on the disk.
class UserCacheServiceTest : public testing::Test {
protected:
    // The tables are read at the first call and then shared by the tests of this class; being
    // const, they cannot carry changes from one test to the next.
    static const DesignData& Design() {
        static const DesignData design("content/journey", [](const std::string& problem) { ADD_FAILURE() << problem; });
        return design;
    }

    UserCacheService Start(const std::filesystem::path& folder = {}) {
        // Whatever the save reports fails the test, so even an old game with outdated values has
        // to load without a complaint.
        const SaveSetup setup{folder, [](const std::string& problem) { ADD_FAILURE() << problem; }};
        // The clock reads the member of the fixture at each call: a test that adds to it moves the
        // time for all caches started here.
        return UserCacheService(Design(), setup, [this] { return now; });
    }

    // Writes down what changes, as "gold 10 6".
    template <class... Arguments> void Note(const std::string& name, Event<Arguments...>& event) {
        // The subscription is stored with the fixture, so one call of Note listens for the rest of
        // the test.
        subscriptions.push_back(event.Subscribe([this, name](Arguments... arguments) {
            std::string line = name;
            ((line += " " + Text(arguments)), ...);
            notes.push_back(line);
        }));
    }
    // Enums are written as their numbers: ProductType::Axe gives "1".
    template <class T> static std::string Text(T value) { return std::to_string(static_cast<std::int64_t>(value)); }

    using Notes = std::vector<std::string>;
    // Empties the list as well, so the next call returns only what has been told since.
    Notes TakeNotes() { return std::exchange(notes, {}); }

    // Days are counted from 1 January of the year 1, a Monday, and 737'996 can be divided by 7.
    std::int64_t now = 737'996 * day;  // a Monday
    Notes notes;
    std::vector<Subscription> subscriptions;
    // Stands last because its clock reads the time above, and so that it is destroyed before the
    // other members.
    UserCacheService cache = Start();
};

TEST_F(UserCacheServiceTest, PaysAllOrNothingAndTellsItWhenAllIsDone) {
    const int gold = Design().GetCurrencyData(CurrencyType::Gold)->ID;
    const int ore = Design().GetCurrencyData(CurrencyType::SpecialOre)->ID;
    cache.AddGold(10);
    cache.AddSpecialOre(3);
    Note("gold", cache.OnGoldChanged);
    Note("ore", cache.OnSpecialOreChanged);
    Note("record", cache.OnUserProgressRecordChanged);
    using Spends = std::vector<UserCurrencySpend>;
    // The costs of one currency are added up: 5 and 7 gold are too much for 10, though either
    // alone would do. An amount of 0 or a currency the player does not have refuses the whole
    // list, even if the gold suffices. Twice 2'000'000'000 must not wrap round in 32 bits, where
    // the negative sum of -294'967'296 would look affordable.
    for (const Spends& refused :
         {Spends{{gold, 5}, {gold, 7}}, Spends{{gold, 5}, {ore, 4}}, Spends{{gold, 5}, {ore, 0}},
          Spends{{gold, 5}, {99, 1}}, Spends{{gold, 2'000'000'000}, {gold, 2'000'000'000}}})
        EXPECT_FALSE(cache.TrySpendCurrencies(refused));
    // An empty list costs nothing and succeeds, but tells nobody.
    EXPECT_TRUE(cache.TrySpendCurrencies({}));
    EXPECT_EQ(TakeNotes(), Notes{});

    // All amounts are taken before the first event goes out: whoever hears about the gold already
    // finds the ore gone.
    const Subscription look = cache.OnGoldChanged.Subscribe([&](int, int) { EXPECT_EQ(cache.GetSpecialOre(), 0); });
    EXPECT_TRUE(cache.TrySpendCurrencies(Spends{{gold, 4}, {ore, 3}}));
    const auto record = [](UserProgressRecordType type, int total) {
        return "record " + Text(type) + " " + Text(total);
    };
    // The currencies follow the order of the list, and for each one the record of the spending
    // comes before the new amount.
    EXPECT_EQ(TakeNotes(), (Notes{record(UserProgressRecordType::GoldSpentAmount, 4), "gold 10 6",
                                  record(UserProgressRecordType::SpecialOreSpentAmount, 3), "ore 3 0"}));
    // A currency that falls to 0 loses its entry.
    EXPECT_FALSE(cache.Data().currencyAmounts.Contains(ore));
}

TEST_F(UserCacheServiceTest, NeverTurnsWealthIntoDebt) {
    constexpr int most = std::numeric_limits<int>::max();
    cache.AddGold(most);
    // The sum stops at the largest int, where plain addition would wrap to a negative number.
    cache.AddGold(5);
    EXPECT_EQ(cache.GetGold(), most);
    cache.AddExp(most);
    cache.AddExp(5);
    EXPECT_EQ(cache.GetExp(), most);
    EXPECT_FALSE(cache.TrySpendGold(-1));
    EXPECT_TRUE(cache.TrySpendGold(0));
    // A negative gift is ignored, as is a negative price above, so neither call can do the work of
    // the other.
    cache.AddGold(-5);
    EXPECT_EQ(cache.GetGold(), most);
}

TEST_F(UserCacheServiceTest, TellsEachLevelThatExperienceBrings) {
    Note("exp", cache.OnExpChanged);
    Note("level", cache.OnLevelChanged);
    const int exp = Design().GetLevelData(4)->RequireTotalExp;
    // Gaining nothing tells nothing, so the notes below begin with the second call.
    cache.AddExp(0);
    cache.AddExp(exp);
    // The experience is told once, with the whole gain, and then each level passed on the way, in
    // rising order.
    EXPECT_EQ(TakeNotes(), (Notes{"exp 0 " + Text(exp), "level 1 2", "level 2 3", "level 3 4"}));
    EXPECT_EQ(cache.GetLevel(), 4);
}

TEST_F(UserCacheServiceTest, CountsUpgradesFromWhatEverybodyBeginsWith) {
    cache.AddPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed);
    // Everybody has level 1 without an upgrade, so the first one leads to 2.
    EXPECT_EQ(cache.GetPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed), 2);
    EXPECT_EQ(cache.GetPlayerUpgradeLevel(PlayerUpgradeType::DiggingPower), 1);

    const int worker = cache.GetWorkerUpgradeLevel(PlaceType::Worker_OreSupport_01);
    cache.AddWorkerUpgradeLevel(PlaceType::Worker_OreSupport_01);
    EXPECT_EQ(cache.GetWorkerUpgradeLevel(PlaceType::Worker_OreSupport_01), worker + 1);

    // The number 2 means the axe here, although its ProductType is 1: weapons have a numbering of
    // their own.
    cache.AddWeaponUpgradeStep(2);
    EXPECT_EQ(cache.GetEquipmentStep(ProductType::Axe), 1);
    EXPECT_EQ(cache.GetEquipmentStep(ProductType::None), 0);

    // The first training dummy has two free upgrades: after one it is still free, after the second
    // no longer. The second dummy has none.
    EXPECT_TRUE(cache.IsFreeFacilityUpgrade(PlaceType::TrainingDummy_01));
    EXPECT_FALSE(cache.IsFreeFacilityUpgrade(PlaceType::TrainingDummy_02));
    cache.AddFacilityUpgradeLevel(PlaceType::TrainingDummy_01, FacilityUpgradeType::TrainingDummyHealth);
    EXPECT_TRUE(cache.IsFreeFacilityUpgrade(PlaceType::TrainingDummy_01));
    cache.AddFacilityUpgradeLevel(PlaceType::TrainingDummy_01, FacilityUpgradeType::TrainingDummyHealth);
    EXPECT_FALSE(cache.IsFreeFacilityUpgrade(PlaceType::TrainingDummy_01));
    // One upgrade each for player, worker and weapon and two for the facility make 5. The levels
    // that everybody begins with do not count.
    EXPECT_EQ(cache.GetTotalUpgradeCount(GuideQuestUpgradeScope::All), 1 + 1 + 1 + 2);
}

TEST_F(UserCacheServiceTest, KnowsTheDeepestOpenRoom) {
    EXPECT_EQ(cache.GetHighestUnlockedMineRoomNumber(MineType::Bronze), 1);
    cache.SetPlace(PlaceType::Entrance_Silver_Room03, 1);
    // An open room does not help while the entrance of its mine is closed.
    EXPECT_EQ(cache.GetHighestUnlockedMineRoomNumber(MineType::Silver), 0);
    cache.SetPlace(PlaceType::Entrance_Silver, 1);
    EXPECT_EQ(cache.GetHighestUnlockedMineRoomNumber(MineType::Silver), 3);
    cache.SetPlace(PlaceType::Entrance_Silver_Room10, 1);
    // The highest number counts even if the rooms between are closed: 4 to 9 were never opened
    // here.
    EXPECT_EQ(cache.GetHighestUnlockedMineRoomNumber(MineType::Silver), 10);
}

TEST_F(UserCacheServiceTest, BeginsWithThePlacesOfTheFirstDay) {
    EXPECT_EQ(cache.Data().places.Size(), 113);
    int open = 0;
    // Adds up states and not places, so a place in state 2 would count twice.
    for (const auto& [place, state] : cache.Data().places) open += state;
    EXPECT_EQ(open, 3);
    EXPECT_EQ(cache.GetPlace(PlaceType::Exit_Gold1), 1);

    Note("place", cache.OnPlacesChanged);
    cache.SetPlace(PlaceType::Worker_Cashier, 1);
    cache.SetPlace(PlaceType::Worker_Cashier, 1);
    // Setting the same state again is told too, with equal numbers before and after.
    EXPECT_EQ(TakeNotes(), (Notes{"place 47 0 1", "place 47 1 1"}));
    // The workbenches take the expansion area with them: the axe brings it to 1, the hammer to 2.
    cache.SetPlace(PlaceType::Workbench_Axe, 1);
    EXPECT_EQ(cache.GetPlace(PlaceType::ExpansionArea), 1);
    cache.SetPlace(PlaceType::Workbench_Hammer, 1);
    EXPECT_EQ(cache.GetPlace(PlaceType::ExpansionArea), 2);
}

TEST_F(UserCacheServiceTest, FocusesOneQuestAndCountsForItAlone) {
    Note("focus", cache.OnGuideQuestFocusChanged);
    Note("progress", cache.OnGuideQuestFocusProgressChanged);
    cache.SetGuideQuestFocus(0, GuideQuestStepState::InProgress);  // is the first one
    cache.AddGuideQuestFocusProgress(4);
    // A quest that is only Reachable takes the focus but leaves the progress at 4. It is the next
    // one InProgress that sets it back to 0.
    cache.SetGuideQuestFocus(1, GuideQuestStepState::Reachable);
    EXPECT_EQ(cache.GetGuideQuestFocusProgressValue(), 4);
    cache.SetGuideQuestFocus(2, GuideQuestStepState::InProgress);
    // The call for quest 0 left no note, as nothing changed. When the progress is set back, that
    // is told before the new focus. The last number of a focus note is the state, 1 for Reachable
    // and 0 for InProgress.
    EXPECT_EQ(TakeNotes(), (Notes{"progress 4", "focus 1 1", "progress 0", "focus 2 0"}));
}

TEST_F(UserCacheServiceTest, StartsEachOnboardingSubStepOnce) {
    cache.CompleteOnboardingSubStep("B");
    const std::vector<std::string> steps{"A", "", "A", "B"};
    // Only A is started, and counted once: the empty name is skipped, the second A is a repeat and
    // B is already complete.
    EXPECT_EQ(cache.EnsureActiveOnboardingSubSteps(steps), 1);
    EXPECT_EQ(cache.GetActiveOnboardingSubSteps(), std::vector<std::string>{"A"});
    cache.CompleteOnboardingSubStep(cache.GetActiveOnboardingSubSteps().front());
    // Completed steps stay completed, so the same list now starts nothing.
    EXPECT_EQ(cache.EnsureActiveOnboardingSubSteps(steps), 0);
}

TEST_F(UserCacheServiceTest, CountsARockOnceButTellsEveryBlowAfterItsEnd) {
    Note("rocks", cache.OnRocksChanged);
    const int standing = cache.GetValidRocksCount(MineType::Bronze, 0);
    // Counting the rocks of a room is not yet using it.
    EXPECT_TRUE(cache.Data().usedMineRooms.IsEmpty());
    ASSERT_EQ(std::ssize(cache.GetRocks(MineType::Bronze, 0)), standing);
    // A copy, since the blows below change the entry itself.
    const UserPersistedRockEntry rock = *cache.TryGetRock(MineType::Bronze, 0, 0);
    const auto hit = [&](int hp) {
        cache.SetRock(MineType::Bronze, 0, 0, rock.rockID, hp, {}, RockDestructionCause::Dynamite);
    };
    // A rock that still has a point left is not news. The two blows after it are both told, with
    // mine and room, but only the one that takes it from 1 to 0 raises the count of destroyed
    // rocks.
    hit(1);
    EXPECT_EQ(TakeNotes(), Notes{});
    hit(0);
    hit(-3);
    EXPECT_EQ(TakeNotes(), (Notes{"rocks 0 0", "rocks 0 0"}));
    EXPECT_EQ(cache.Data().destroyedRockCount, 1);
    EXPECT_EQ(cache.GetValidRocksCount(MineType::Bronze, 0), standing - 1);
}

TEST_F(UserCacheServiceTest, RecordsStopAtTheLargestNumber) {
    constexpr std::int64_t most = std::numeric_limits<std::int64_t>::max();
    using enum UserProgressRecordType;
    // Leaves room for 2 more, so that adding 5 has to stop at the limit.
    cache.AddUserProgressRecord(CraftCompleteCount, most - 2);
    Note("total", cache.OnUserProgressRecordChanged);
    Note("product", cache.OnUserProgressRecordProductChanged);
    cache.AddUserProgressRecord(CraftCompleteCount, ProductType::Axe, 5);
    cache.AddUserProgressRecord(CraftCompleteCount, ProductType::Axe, 5);
    cache.AddUserProgressRecord(CraftCompleteCount, 5);
    cache.AddUserProgressRecord(CraftCompleteCount, ProductType::None, 5);
    cache.AddUserProgressRecord(None, 5);
    // The total is told once, since after the first 5 it stands at the limit and no longer
    // changes. The axe has its own count and goes on from 5 to 10. Neither ProductType::None nor
    // the record None adds a note.
    EXPECT_EQ(TakeNotes(), (Notes{"total 2 " + Text(most), "product 2 1 5", "product 2 1 10"}));
    // A number that is no known UI event must not leave an entry behind.
    cache.AddUserUiActionCount(static_cast<UIEventType>(99), 1);
    EXPECT_TRUE(cache.Data().userUiActionCounts.IsEmpty());
}

TEST(TokenUsageTimeRules, ACycleEndsWithItsDayWeekOrMonth) {
    const std::int64_t monday = 737'996 * day;  // 26 July 2021
    struct Case {
        TokenCycle cycle;
        std::int64_t used, now;
        bool doesCount;
    };
    // Tries the cycles at the last moment that still counts and at the first that does not. From
    // 26 July, six days later is 1 August, so the month is over; 365 days later it is July again,
    // but of another year. For LifeTime any use counts, however old, while a time of 0 means that
    // there was none.
    for (const Case& it :
         {Case{TokenCycle::Daily, monday, monday + day - 1, true}, Case{TokenCycle::Daily, monday - 1, monday, false},
          Case{TokenCycle::Weekly, monday, monday + 7 * day - 1, true},
          Case{TokenCycle::Weekly, monday - 1, monday, false},
          Case{TokenCycle::Monthly, monday, monday + 6 * day - 1, true},
          Case{TokenCycle::Monthly, monday, monday + 6 * day, false},
          Case{TokenCycle::Monthly, monday, monday + 365 * day, false}, Case{TokenCycle::LifeTime, 1, monday, true},
          Case{TokenCycle::LifeTime, 0, monday, false}, Case{TokenCycle::None, monday, monday, false}})
        EXPECT_EQ(TokenUsageTimeRules::IsUsageInCurrentCycle(it.cycle, it.used, it.now), it.doesCount)
            << ToText(it.cycle) << " " << it.now - it.used;
    const auto left = [&](double seconds) {
        return TokenUsageTimeRules::GetCooldownRemainingSeconds(monday, 30,
                                                                monday + static_cast<std::int64_t>(seconds * second));
    };
    // The rest is rounded up to whole seconds: after half a second 29.5 are left and 30 are told,
    // after 29.9 it is still 1. So 0 appears only when the pause is really over.
    EXPECT_EQ(left(0), 30);
    EXPECT_EQ(left(0.5), 30);
    EXPECT_EQ(left(29.9), 1);
    EXPECT_EQ(left(30), 0);
    // Plain subtraction would give 31 seconds here, and more the further the clock goes back.
    EXPECT_EQ(left(-1), 0) << "the clock was set back";
}

TEST_F(UserCacheServiceTest, TokensRenewThemselvesAndCanBeGivenBack) {
    const auto token = [](TokenCycle cycle, int limit, int pause) {
        TokenData made;
        made.ID = 1;
        made.Cycle = cycle;
        made.LimitAmount = limit;
        made.CooldownSeconds = pause;
        return made;
    };
    const TokenData daily = token(TokenCycle::Daily, 3, 0);
    EXPECT_TRUE(cache.TryConsumeToken(&daily, 2));
    // Two of three are used, so two more do not fit, and the refusal must not use up the last one.
    // Giving one back leaves one used, and then two fit exactly.
    EXPECT_FALSE(cache.TryConsumeToken(&daily, 2));
    EXPECT_TRUE(cache.TryReceiveToken(&daily, 1));
    EXPECT_TRUE(cache.TryConsumeToken(&daily, 2));
    // The next day begins a new cycle, so all three can be had at once.
    now += day;
    EXPECT_TRUE(cache.TryConsumeToken(&daily, 3));
    EXPECT_TRUE(cache.TryReceiveToken(&daily, 3));
    // When everything is given back, the entry goes as well. The token below has the same ID and
    // relies on that to begin unused.
    EXPECT_TRUE(cache.Data().tokenUsages.IsEmpty());

    // With -1 the amount has no limit, and the refusal below comes from the pause alone. After
    // exactly 30 seconds it is over.
    const TokenData now_and_then = token(TokenCycle::Daily, -1, 30);
    EXPECT_TRUE(cache.TryConsumeToken(&now_and_then, 1));
    EXPECT_FALSE(cache.TryConsumeToken(&now_and_then, 1));
    now += 30 * second;
    EXPECT_TRUE(cache.TryConsumeToken(&now_and_then, 1));
}

TEST_F(UserCacheServiceTest, TellsWhereTheTimeOfAnOnboardingStepWent) {
    cache.AccumulateAnalyticsTime(90, MineType::None);
    cache.AccumulateAnalyticsTime(10, MineType::Bronze);
    // Negative time is ignored: the sum below stays 100 and the gold mine gets nothing.
    cache.AccumulateAnalyticsTime(-1, MineType::Gold);
    EXPECT_EQ(cache.RecordOnboardingMainStepCompletionTime(2), 100);
    cache.AccumulateAnalyticsTime(20, MineType::None);
    cache.AccumulateAnalyticsTime(40, MineType::Bronze);
    // A step lasts from the completion recorded before it: 160 seconds in all less 100 leave 60.
    EXPECT_EQ(cache.RecordOnboardingMainStepCompletionTime(3), 60);
    cache.AccumulateAnalyticsTime(5, MineType::None);
    EXPECT_EQ(cache.RecordOnboardingMainStepCompletionTime(3), 60);  // the first time counts
    const AnalyticsStepRecordState state = cache.GetAnalyticsStepRecordState(3);
    EXPECT_EQ(state.recordTime, 60);
    // Time in no mine is time in town. The 5 seconds that came after the completion are not in
    // here.
    EXPECT_EQ(state.townRecordTime, 20);
    // Mines without a visit are listed too, with 0.
    EXPECT_EQ(state.mineRecordTimes,
              (OrderedMap<MineType, std::int64_t>{{MineType::Bronze, 40}, {MineType::Silver, 0}, {MineType::Gold, 0}}));
    // The user state covers the whole life and not one step: 10 and 40 seconds make 50.
    EXPECT_EQ(cache.GetAnalyticsUserState().lifeTimeInMineSeconds.GetOr(MineType::Bronze, 0), 50);
}

// The living world is copied into the data before each save, so that all of it is of one moment.
TEST_F(UserCacheServiceTest, TakesASnapshotOfTheWorldBeforeItSavesIt) {
    const TempFolder folder;
    {
        UserCacheService saved = Start(folder.path / "saves");
        int snapshots = 0;
        // Puts the number of the snapshot into the data, so the loaded game shows which one was
        // saved.
        const Subscription world = saved.OnBeforeFlush.Subscribe([&](UserDataRuntime& data) {
            data.beaconGold_CashCounter = ++snapshots;
            saved.SaveDiectly();  // what is copied may ask for a save: nothing begins within another
        });
        // However much time passes, without a change there is nothing to save and no snapshot is
        // taken. After the gold, the same 90 seconds are enough for one.
        saved.Tick(90);
        EXPECT_EQ(snapshots, 0);
        saved.AddGold(5);
        saved.Tick(90);
        EXPECT_EQ(snapshots, 1);
        saved.RecordAnalyticsSessionEntered();
        // Saves without waiting for a tick, but takes its snapshot first like any other save.
        saved.SaveDiectly();
        EXPECT_EQ(snapshots, 2);
    }
    // The first cache has ended with the block above, so this one knows only what is on the disk.
    const UserCacheService next = Start(folder.path / "saves");
    EXPECT_EQ(next.GetGold(), 5);
    EXPECT_EQ(next.Data().beaconGold_CashCounter, 2);
    EXPECT_EQ(next.Data().sessionIndex, 1);
}

TEST_F(UserCacheServiceTest, FitsAnOldGameToTablesAndRoomsThatHaveChanged) {
    const TempFolder folder;
    const auto start = [&] { return Start(folder.path / "saves"); };
    // Taken from the cache without a folder, to show how the tables want this rock and how many
    // stand in a new room.
    const UserPersistedRockEntry designed = *cache.TryGetRock(MineType::Bronze, 0, 0);
    const int rocks = cache.GetValidRocksCount(MineType::Bronze, 0);
    constexpr int tooMuch = 1000;
    {
        UserCacheService old = start();
        // Written straight into the data, past the methods that would count single steps, to get
        // levels that no table has.
        old.Data().playerUpgrade[PlayerUpgradeType::MoveSpeed] = tooMuch;
        old.Data().facilityUpgrade[PlaceType::DisplayStand_Sword_01][FacilityUpgradeType::DisplayStandCapacity] =
            tooMuch;
        old.Data().weaponUpgrade[1] = tooMuch;
        // Four ways in which a saved room may no longer fit: a living rock of an unknown kind, a
        // dead one of that kind, a known rock with more health than designed, and a place that the
        // room does not have.
        old.SetRock(MineType::Bronze, 0, 0, 987, 5, {}, RockDestructionCause::Dynamite);
        old.SetRock(MineType::Bronze, 0, 1, 987, 0, {}, RockDestructionCause::Dynamite);
        old.SetRock(MineType::Bronze, 0, 2, designed.rockID, tooMuch, {}, RockDestructionCause::Dynamite);
        old.SetRock(MineType::Bronze, 0, tooMuch, 1, 5, {}, RockDestructionCause::Dynamite);
        old.SaveRuntimeOnboardingJump();
    }
    UserCacheService next = start();
    const auto* speed = Design().GetPlayerUpgradeData(PlayerUpgradeType::MoveSpeed);
    const int level = next.GetPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed);
    // The level is brought down to the last one in the table: it has data, and the one after it
    // has none.
    EXPECT_TRUE(Design().TryGetPlayerUpgradeLevelData(speed->ID, level));
    EXPECT_FALSE(Design().TryGetPlayerUpgradeLevelData(speed->ID, level + 1));
    EXPECT_TRUE(Design().TryGetFacilityUpgradeLevelData(
        FacilityUpgradeType::DisplayStandCapacity,
        next.GetFacilityUpgradeLevel(PlaceType::DisplayStand_Sword_01, FacilityUpgradeType::DisplayStandCapacity)));
    EXPECT_TRUE(next.GetWeaponUpgradeData(ProductType::Sword));
    // The unknown rock that was alive gives way to the designed one with full health, while the
    // dead one stays dead. So a change of the tables does not bring back what the player has
    // already broken.
    EXPECT_EQ(*next.TryGetRock(MineType::Bronze, 0, 0), designed);
    EXPECT_TRUE(next.TryGetRock(MineType::Bronze, 0, 1)->IsDead());
    EXPECT_EQ(next.TryGetRock(MineType::Bronze, 0, 2)->currentHp, tooMuch) << "as hard as when it was saved";
    // Only the dead rock is missing from the count. The one at place 1000 must be gone, or the
    // number would be higher by one.
    EXPECT_EQ(next.GetValidRocksCount(MineType::Bronze, 0), rocks - 1) << "one that nobody can reach would never break";
}
