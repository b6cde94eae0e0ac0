/*
 * Flattens the player's saved state into one list of named values, which reports carry as a
 * snapshot. CreateUserStateParameters takes the single values by name and leaves the maps to
 * AddEach, which makes one parameter of each entry; nested maps put their outer key into the name.
 * AddRocksByCause also sums over all rocks. All of it lands in one AnalyticsParams, which keeps
 * the first value under a name, so each prefix and suffix must keep its names apart from the
 * others.
 */
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/FieldRewardOfferRecordType.h"
#include "data/names/MineToolType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "data/names/RockDestructionCause.h"
#include "kit/StringExtensions.h"
#include "reports/AnalyticsService.h"
#include "save/AnalyticsUserState.h"

// "mine_" and "_enter_count" make mine_bronze_enter_count, and one more for each other mine.
static void AddEach(AnalyticsParams& params, const std::string& before, const auto& values, const std::string& after) {
    // An empty map adds nothing, and a type without an entry gets no parameter, not even a zero.
    for (const auto& [type, value] : values) params.Add(before + ToSnakeCase(ToText(type)) + after, value);
}

// What a cheat breaks is not told.
static void AddRocksByCause(AnalyticsParams& params, const AnalyticsUserState& state) {
    // The table does two jobs: it gives each cause its name in reports, and it decides which
    // causes are told. A cause that is missing here drops out of the single counts and of the
    // totals.
    static const OrderedMap<RockDestructionCause, std::string> causes = {
        {RockDestructionCause::MineToolPickaxe, "mine_tool_pickaxe"},
        {RockDestructionCause::MineToolHammer, "mine_tool_hammer"},
        {RockDestructionCause::MineToolDrill, "mine_tool_drill"},
        {RockDestructionCause::Dynamite, "dynamite"},
        {RockDestructionCause::BombBarrel, "bomb_barrel"},
        {RockDestructionCause::MineCart, "minecart"},
    };
    OrderedMap<RockDestructionCause, std::int64_t> totals;
    // If dynamite broke 4 of rock 1 and 3 of rock 2, this adds rock_1_destroyed_by_dynamite_count
    // 4 and rock_2_destroyed_by_dynamite_count 3, and the total for dynamite comes to 7.
    for (const auto& [rock, counts] : state.rockDestroyedCountsByIdAndCause)
        for (const auto& [cause, count] : counts) {
            const std::string* name = causes.Find(cause);
            if (!name) continue;
            params.Add("rock_" + std::to_string(rock) + "_destroyed_by_" + *name + "_count", count);
            // Counts on a new entry starting at zero.
            totals[cause] += count;
        }
    // Goes through the table and not through the totals, so that a cause that has broken nothing
    // yet is still told, as 0.
    for (const auto& [cause, name] : causes) params.Add(name + "_destroyed_rock_count", totals[cause]);
}

// Only reads the state and builds a new list at each call. Its length grows with the player's
// progress, as the maps fill.
AnalyticsParams AnalyticsService::CreateUserStateParameters(const AnalyticsUserState& state) {
    AnalyticsParams params = {{"gold", state.gold},
                              {"special_ore", state.specialOre},
                              {"exp", state.experience},
                              {"level", state.level},
                              {"since_lifetime_seconds", state.sinceLifeTimeSeconds},
                              {"session_index", state.sessionIndex}};
    AddEach(params, "player_", state.playerUpgradeLevels, "_level");
    AddEach(params, "worker_", state.workerUpgradeLevels, "_level");
    AddEach(params, "equipment_", state.equipmentUpgradeSteps, "_step");
    // The place is part of the prefix, or the same upgrade in two places would share one name and
    // only the first level would stay.
    for (const auto& [place, levels] : state.furnitureUpgradeLevels)
        AddEach(params, "furniture_" + ToSnakeCase(ToText(place)) + "_", levels, "_level");
    // These four maps share prefix and keys, so the suffix alone keeps a mine's values apart.
    AddEach(params, "mine_", state.unlockedMineRoomNumbers, "_unlocked_room");
    AddEach(params, "mine_", state.mineEnterCounts, "_enter_count");
    AddEach(params, "mine_", state.mineExitCounts, "_exit_count");
    AddEach(params, "mine_", state.lifeTimeInMineSeconds, "_lifetime_in_mine_seconds");

    const AnalyticsUserState::GuideQuestState& quest = state.currentGuideQuestState;
    // The table makes all of these 64-bit whole numbers, whatever type the state holds them in.
    // InOrder sorts by the type held, so they stay together in one group.
    const std::pair<const char*, std::int64_t> single[] = {
        {"destroyed_rock_count", state.destroyedRockCount},
        {"gold_earned_total", state.goldEarnedTotal},
        {"gold_spent_total", state.goldSpentTotal},
        {"special_ore_earned_total", state.specialOreEarnedTotal},
        {"special_ore_spent_total", state.specialOreSpentTotal},
        {"dynamite_exploded_count", state.dynamiteExplodedCount},
        {"special_customer_partially_completed_count", state.specialCustomerPartiallyCompletedCount},
        {"special_customer_manual_fully_completed_count", state.specialCustomerManualFullyCompletedCount},
        {"special_customer_get_ads_fully_completed_count", state.specialCustomerGetAdsFullyCompletedCount},
        {"special_customer_timeout_fully_completed_count", state.specialCustomerTimeoutFullyCompletedCount},
        {"special_customer_spawned_count", state.specialCustomerSpawnedCount},
        {"pending_beacon_gold_cash_counter", state.pendingBeaconGoldCashCounter},
        {"pending_beacon_gold_training_center", state.pendingBeaconGoldTrainingCenter},
        {"ore_stand_bronze_count", state.oreStandBronzeCount},
        {"ore_stand_silver_count", state.oreStandSilverCount},
        {"ore_stand_gold_count", state.oreStandGoldCount},
        {"guide_quest_focus_step", quest.step},
        {"guide_quest_focus_state", quest.state},
        {"guide_quest_focus_progress_value", quest.focusProgressValue},
        {"guide_quest_current", quest.current},
        {"guide_quest_target", quest.target},
        {"mine_tool_equipped_id", state.equippedMineToolID},
    };
    for (const auto& [name, value] : single) params.Add(name, value);

    // The three maps are keyed by tool and told apart by their suffix, which must also differ from
    // the names that begin with mine_tool_ elsewhere in this list.
    AddEach(params, "mine_tool_", state.mineToolUnlocked, "_unlocked");
    AddEach(params, "mine_tool_", state.mineToolDiggingPowerLevels, "_digging_power_level");
    AddEach(params, "mine_tool_", state.mineToolDiggingSpeedLevels, "_digging_speed_level");
    AddEach(params, "dynamite_", state.dynamiteUpgradeLevels, "_level");
    AddEach(params, "craft_", state.craftCompleteCounts, "_complete_count");
    AddRocksByCause(params, state);
    // Offers numbered 0 or below, the record None and counts of 0 are left out. So a missing name
    // here means that nothing was counted, while the totals by cause above are told even when they
    // are 0.
    for (const auto& [offer, counts] : state.fieldRewardOfferRecordCounts)
        for (const auto& [record, count] : counts)
            if (offer > 0 && record != FieldRewardOfferRecordType::None && count > 0)
                params.Add("field_reward_offer_" + std::to_string(offer) + "_" + ToSnakeCase(ToText(record)) + "_count",
                           count);
    // Comes from a map of its own and takes in each rock listed there, so it need not equal the
    // sum of that rock's counts by cause, where some causes are left out.
    for (const auto& [rock, count] : state.destroyedRockCountsById)
        params.Add("rock_" + std::to_string(rock) + "_destroyed_count", count);
    return params;
}
