/*
 * Turns what happens in the game into event names and parameters, and hands them to the manager by
 * one of two roads. Steps on a way go to SendFunnel as three texts, with the step, room or level
 * number written into one of them. Happenings with details go to SendVerbose, some with a whole
 * snapshot of the player's state. Nothing is remembered here between calls, so the names built
 * here are all that tells one step from another.
 */
#include "reports/AnalyticsService.h"

#include "data/names/FacilityUpgradeType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "data/names/UnlockBeacon.h"
#include "engine/Format.h"
#include "kit/StringExtensions.h"
#include "save/AnalyticsUserState.h"

// Three digits keep the names in step order when they are sorted as text: 7 gives main_step_007,
// which stands before main_step_010.
static std::string MainStep(int step) { return Format("main_step_{0:D3}", {step}); }
static std::string SubStep(const std::string& key, int step) { return Format("sub_{0}_step_{1:D3}", {key, step}); }

void AnalyticsService::TrackOnboardingMainStart(int step) { manager.SendFunnel("Onboarding", "Start", MainStep(step)); }
// The same step text as at the start, so that the two reports of a step differ in their action
// alone.
void AnalyticsService::TrackOnboardingMainComplete(int step) {
    manager.SendFunnel("Onboarding", "Complete", MainStep(step));
}
// The step is part of the event's name, not a parameter: step 7 is told as
// onboarding_main_step_007_completed.
void AnalyticsService::TrackOnboardingMainStepCompleted(int step, const AnalyticsUserState& userState) {
    manager.SendVerbose("onboarding_" + MainStep(step) + "_completed", CreateUserStateParameters(userState));
}
void AnalyticsService::TrackOnboardingMainRecord(int step, const AnalyticsStepRecordState& recordState) {
    AnalyticsParams params = {{"record_time", recordState.recordTime},
                              {"town_record_time", recordState.townRecordTime}};
    // Only mines that are in the record get a parameter, so the number of parameters differs from
    // step to step.
    for (const auto& [mine, seconds] : recordState.mineRecordTimes)
        params.Add("mine_" + ToSnakeCase(ToText(mine)) + "_record_time", seconds);
    manager.SendVerbose("onboarding_" + MainStep(step) + "_record", std::move(params));
}
// The key goes into the text, so step 2 of one key and step 2 of another are different steps.
void AnalyticsService::TrackOnboardingSubStart(const std::string& key, int step) {
    manager.SendFunnel("Onboarding", "Start", SubStep(key, step));
}
void AnalyticsService::TrackOnboardingSubComplete(const std::string& key, int step) {
    manager.SendFunnel("Onboarding", "Complete", SubStep(key, step));
}

// Here the beacon takes the place of the action, and the fixed word comes last. Adapters join the
// three parts in an order of their own, so swapping them changes the names that services see.
void AnalyticsService::TrackUnlockBeacon(UnlockBeacon beaconType) {
    manager.SendFunnel("MineUnlockBeacon", ToText(beaconType), "Complete");
}
// The mine's name goes in as ToText writes it, without ToSnakeCase, and the index as it comes, so
// the first room is room_0.
void AnalyticsService::TrackMineRoomHalfCleared(MineType mineType, int roomIndex) {
    manager.SendFunnel("MineRoomClear", "Half Cleared",
                       Format("mine_type_{0}_room_{1}", {ToText(mineType), roomIndex}));
}
void AnalyticsService::TrackMineRoomCleared(MineType mineType, int roomIndex) {
    manager.SendFunnel("MineRoomClear", "Cleared", Format("mine_type_{0}_room_{1}", {ToText(mineType), roomIndex}));
}

// Levels 3, 6 and 9 are told, 4 and 5 are dropped. It must be called for each level reached: a
// jump from 2 to 4 tells nothing of 3.
void AnalyticsService::TrackPlayerUpgrade(PlayerUpgradeType upgradeType, int level) {
    if (level % 3 == 0) TrackUpgrade("player", ToText(upgradeType), "level", level);
}
void AnalyticsService::TrackWorkerUpgrade(PlaceType placeType, int level) {
    TrackUpgrade("worker", ToText(placeType), "level", level);
}
// Weapons have an id instead of a named type, so their name is made here, and their levels are
// called steps.
void AnalyticsService::TrackWeaponUpgrade(int weaponId, int step) {
    TrackUpgrade("weapon", "weapon_" + std::to_string(weaponId), "step", step);
}
void AnalyticsService::TrackFurnitureUpgrade(FacilityUpgradeType upgradeType, int level) {
    TrackUpgrade("furniture", ToText(upgradeType), "level", level);
}
// For the action "player", the upgrade MoveSpeed, the label "level" and 3, the text becomes
// move_speed_level_3.
void AnalyticsService::TrackUpgrade(const std::string& action, const std::string& upgrade,
                                    const std::string& levelLabel, int level) {
    manager.SendFunnel("Upgrade", action, Format("{0}_{1}_{2}", {ToSnakeCase(upgrade), levelLabel, level}));
}

// The mine comes first in the name, then what was unlocked: "mine_room" of a mine named Bronze
// gives bronze_mine_room_unlocked. The text is not checked, so a misspelt one makes a new event.
void AnalyticsService::TrackMineUnlocked(MineType mineType, const std::string& what,
                                         const AnalyticsUserState& userState) {
    manager.SendVerbose(ToSnakeCase(ToText(mineType)) + "_" + what + "_unlocked", CreateUserStateParameters(userState));
}

void AnalyticsService::TrackSpecialCustomerSpawned(ProductType orderedWeaponType, int requiredQuantity) {
    manager.SendVerbose("special_customer_spawned", {{"ordered_weapon_type", ToSnakeCase(ToText(orderedWeaponType))},
                                                     {"required_quantity", requiredQuantity}});
}
void AnalyticsService::TrackSpecialCustomerDealCompleted(const SpecialCustomerCompletion& completion) {
    TrackCompletion("special_customer_deal_completed", completion);
}
void AnalyticsService::TrackSpecialCustomerTimeoutFullyCompleted(const SpecialCustomerCompletion& completion) {
    TrackCompletion("special_customer_timeout_fully_completed", completion);
}
void AnalyticsService::TrackSpecialCustomerTimeoutPartiallyCompleted(const SpecialCustomerCompletion& completion) {
    TrackCompletion("special_customer_timeout_partially_completed", completion);
}
// The event's name comes from the method called and completion_type from the caller's record;
// nothing here compares the two. Both quantities go along, so a deal of 10 with 6 supplied shows
// how much was lacking.
void AnalyticsService::TrackCompletion(const std::string& eventKey, const SpecialCustomerCompletion& completion) {
    manager.SendVerbose(eventKey, {{"ordered_weapon_type", ToSnakeCase(ToText(completion.orderedWeaponType))},
                                   {"completion_type", ToSnakeCase(ToText(completion.completionType))},
                                   {"required_quantity", completion.requiredQuantity},
                                   {"supplied_quantity", completion.suppliedQuantity},
                                   {"acquired_gold", completion.acquiredGold}});
}
