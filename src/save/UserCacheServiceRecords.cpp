/*
 * Counts what the player does and turns the counts into the state that analytics reports. The
 * adding methods refuse bad input, grow a 64-bit count that stops at its limit, and ask for a save
 * only if something changed; some then raise an event. Times and visits to mines only set the flag
 * that analytics is pending. Finished onboarding steps store the running times at that moment, and
 * the length of a step is later found by subtracting those of the step before it. The full user
 * state is gathered on request from these counts, the getters and the design tables.
 */
#include "data/DesignData.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/FieldRewardOfferRecordType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "data/names/UIEventType.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/FacilityUpgradeData.h"
#include "data/tables/MineToolData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "engine/Saturate.h"
#include "save/AnalyticsUserState.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"

// What the player has done since his first day, and what reports say of him.

// False if it has reached the largest number already.
static bool Grow(std::int64_t& count, std::int64_t amount) {
    // Comparing before and after finds the limit without naming it: a count at its limit stays
    // equal and gives false, while one that is 2 short of it and gets 5 still grows by 2 and gives
    // true.
    const std::int64_t before = count;
    count = AddSaturated(count, amount);
    return count != before;
}

void UserCacheService::AddUserProgressRecord(UserProgressRecordType type, std::int64_t amount) {
    if (type == UserProgressRecordType::None || amount <= 0) return;
    std::int64_t& total = Data().userProgressRecords[type];
    // A count at its limit causes neither a save nor an event, so listeners hear only of real
    // changes.
    if (!Grow(total, amount)) return;
    SaveProgressionLater();
    OnUserProgressRecordChanged.Raise(type, total);
}

void UserCacheService::AddUserProgressRecord(UserProgressRecordType recordType, ProductType productType,
                                             std::int64_t amount) {
    if (recordType == UserProgressRecordType::None || amount <= 0) return;
    if (productType == ProductType::None || !IsDefined(productType)) return;
    // The product's count and the total are kept side by side. Adding 3 of a product raises both
    // by 3, whereas the overload without a product raises the total alone, so the products may sum
    // to less than the total.
    std::int64_t& ofProduct = Data().userProgressRecordProductCounts[recordType][productType];
    std::int64_t& total = Data().userProgressRecords[recordType];
    // Both calls stand on their own lines because both must run: joined with || the second would
    // be skipped whenever the first gave true, and the total would fall behind.
    const bool isProductChange = Grow(ofProduct, amount);
    const bool isTotalChange = Grow(total, amount);
    if (!isProductChange && !isTotalChange) return;
    SaveProgressionLater();
    // Taken before the first event is raised, since a listener may add to the same records. The
    // second event then still tells the count this call arrived at.
    const std::int64_t productNow = ofProduct;
    // The total's event depends on the total having grown, but the product's event is raised if
    // either did. It can therefore repeat an unchanged product count when that one is at its
    // limit.
    if (isTotalChange) OnUserProgressRecordChanged.Raise(recordType, total);
    OnUserProgressRecordProductChanged.Raise(recordType, productType, productNow);
}

std::int64_t UserCacheService::GetUserProgressRecord(UserProgressRecordType type) const {
    return Data().userProgressRecords.GetOr(type, 0);
}

std::int64_t UserCacheService::GetUserProgressRecord(UserProgressRecordType recordType, ProductType productType) const {
    // Reads with Find and GetOr, so asking for something never recorded gives 0 and leaves no
    // empty entry behind.
    const auto* counts = Data().userProgressRecordProductCounts.Find(recordType);
    return counts ? counts->GetOr(productType, 0) : 0;
}

int UserCacheService::GetMineralCount() const {
    // The record is 64 bits wide and the result is not, so a larger count is held at the limit of
    // int.
    return ClampToInt(GetUserProgressRecord(UserProgressRecordType::SpecialOreMinedAmount));
}

void UserCacheService::AddUserUiActionCount(UIEventType uiEventType, std::int64_t amount) {
    if (!IsDefined(uiEventType) || amount <= 0) return;
    std::int64_t& count = Data().userUiActionCounts[uiEventType];
    if (!Grow(count, amount)) return;
    SaveProgressionLater();
    OnUserUiActionCountChanged.Raise(uiEventType, count);
}

std::int64_t UserCacheService::GetUserUiActionCount(UIEventType uiEventType) const {
    return Data().userUiActionCounts.GetOr(uiEventType, 0);
}

void UserCacheService::AddFieldRewardOfferRecord(int offerID, FieldRewardOfferRecordType recordType,
                                                 std::int64_t amount) {
    if (offerID <= 0 || recordType == FieldRewardOfferRecordType::None || !IsDefined(recordType) || amount <= 0) return;
    // Saved like the other records, but no event is raised for offers.
    if (Grow(Data().fieldRewardOfferRecordCounts[offerID][recordType], amount)) SaveProgressionLater();
}

std::int64_t UserCacheService::GetFieldRewardOfferRecordCount(int offerID,
                                                              FieldRewardOfferRecordType recordType) const {
    const auto* counts = Data().fieldRewardOfferRecordCounts.Find(offerID);
    return counts ? counts->GetOr(recordType, 0) : 0;
}

// Reports

void UserCacheService::AccumulateAnalyticsTime(float deltaTime, MineType mineType) {
    if (deltaTime <= 0) return;
    Data().sinceLifeTime += deltaTime;
    // Time outside the mines goes into the life time alone. Ten seconds with None and five in a
    // mine make 15 in total and 5 for that mine; the town's share is later found as the rest.
    if (mineType != MineType::None) Data().lifeTimeInMine[mineType] += deltaTime;
    isAnalyticsPending = true;
}

void UserCacheService::RecordAnalyticsSessionEntered() {
    ++Data().sessionIndex;
    isAnalyticsPending = true;
}

void UserCacheService::RecordMineEntered(MineType mineType) {
    // None means no mine, so it must not get a count of its own.
    if (mineType == MineType::None) return;
    ++Data().mineEnterCounts[mineType];
    isAnalyticsPending = true;
}
void UserCacheService::RecordMineExited(MineType mineType) {
    if (mineType == MineType::None) return;
    ++Data().mineExitCounts[mineType];
    isAnalyticsPending = true;
}
int UserCacheService::GetMineEnterCount(MineType mineType) const { return Data().mineEnterCounts.GetOr(mineType, 0); }
int UserCacheService::GetMineExitCount(MineType mineType) const { return Data().mineExitCounts.GetOr(mineType, 0); }

// The step that was completed last before this one; nothing if there is none.
static std::optional<int> StepBefore(const OrderedMap<int, float>& completed, int mainStep) {
    // Looks for the largest smaller number and not for mainStep - 1, since steps may be missing.
    // With 1, 3 and 5 completed, the step before 5 is 3, and before 1 there is nothing.
    std::optional<int> last;
    for (const auto& [step, time] : completed)
        if (step < mainStep && (!last || step > *last)) last = step;
    return last;
}

// Stores the time only on the first call for a step; later calls change nothing and work out the
// result again. The result is the seconds since the step before: with step 3 done at 100 and step
// 5 at 160, step 5 gives 60.
std::int64_t UserCacheService::RecordOnboardingMainStepCompletionTime(int mainStep) {
    UserDataRuntime& data = Data();
    auto& completed = data.mainOnboardingStepCompleteSinceLifeTime;
    if (!completed.Contains(mainStep)) {
        completed[mainStep] = static_cast<float>(data.sinceLifeTime);
        // Keeps the time spent in each mine up to this moment. The running times go on growing, so
        // the share of a single step could not be found later without this copy.
        auto& inMines = data.mainOnboardingStepCompleteLifeTimeInMine[mainStep];
        for (const auto& [mine, seconds] : data.lifeTimeInMine) inMines[mine] = static_cast<float>(seconds);
        isAnalyticsPending = true;
    }
    const auto before = StepBefore(completed, mainStep);
    // Steps may be completed out of order. If step 5 was done at 100 and step 3 at 160, the
    // difference for step 5 is -60, and 0 is returned instead.
    return std::max<std::int64_t>(0, completed[mainStep] - (before ? completed[*before] : 0));
}

bool UserCacheService::IsOnboardingMainStepCompleted(int mainStep) const {
    return Data().mainOnboardingStepCompleteSinceLifeTime.Contains(mainStep);
}

AnalyticsStepRecordState UserCacheService::GetAnalyticsStepRecordState(int mainStep) const {
    const auto& completed = Data().mainOnboardingStepCompleteSinceLifeTime;
    // Here 0 stands for no step before, and then nothing is subtracted from the total time.
    const int before = std::max(0, StepBefore(completed, mainStep).value_or(0));
    // A step without stored mine times, such as 0, gives 0 seconds, so the first step is credited
    // with all the time up to its completion.
    const auto secondsInMine = [&](int step, MineType mine) {
        const auto* inMines = Data().mainOnboardingStepCompleteLifeTimeInMine.Find(step);
        return inMines ? inMines->GetOr(mine, 0) : 0;
    };
    // A step not completed yet reads as 0, and the limit below keeps its time from turning
    // negative.
    const float seconds = std::max(0.0f, completed.GetOr(mainStep, 0) - (before ? completed.GetOr(before, 0) : 0));
    // Starts with the whole step and loses each mine's share in the loop. A step of 100 seconds
    // with 30 and 20 spent in two mines leaves 50 for the town.
    float inTown = seconds;
    AnalyticsStepRecordState state;
    for (const auto& [mine, name] : NamesOf(MineType{})) {
        if (mine == MineType::None) continue;
        const float inMine = std::max(0.0f, secondsInMine(mainStep, mine) - secondsInMine(before, mine));
        state.mineRecordTimes[mine] = static_cast<std::int64_t>(inMine);
        inTown -= inMine;
    }
    state.recordTime = static_cast<std::int64_t>(seconds);
    // Each time is cut to whole seconds by itself, so the parts can sum to less than the whole: 10
    // seconds split into 5.5 and 4.5 are reported as 10, 5 and 4.
    state.townRecordTime = static_cast<std::int64_t>(std::max(0.0f, inTown));
    return state;
}

// Asks for each value of an enumeration but None.
template <class Type, class Ask> static auto ForEachType(Ask ask) {
    // The type of the answers follows from what ask returns, so levels stay int and records stay
    // 64 bits wide.
    OrderedMap<Type, decltype(ask(Type{}))> answers;
    for (const auto& [type, name] : NamesOf(Type{}))
        if (type != Type::None) answers[type] = ask(type);
    return answers;
}

AnalyticsUserState UserCacheService::GetAnalyticsUserState() const {
    const UserDataRuntime& data = Data();
    // Shortens the reads below. A record never written is reported as 0.
    const auto record = [&](UserProgressRecordType type) { return GetUserProgressRecord(type); };
    using enum UserProgressRecordType;
    AnalyticsUserState state;
    state.gold = GetGold();
    state.specialOre = GetSpecialOre();
    state.experience = GetExp();
    state.level = GetLevel();
    state.sinceLifeTimeSeconds = static_cast<std::int64_t>(data.sinceLifeTime);
    state.sessionIndex = data.sessionIndex;
    state.playerUpgradeLevels =
        ForEachType<PlayerUpgradeType>([&](PlayerUpgradeType type) { return GetPlayerUpgradeLevel(type); });
    // Goes by the rows of the table and not by all places, so a place without a worker has no
    // entry at all.
    for (const WorkerUpgradeData* worker : design.GetWorkerUpgradeDataList())
        state.workerUpgradeLevels[worker->PlaceType] = GetWorkerUpgradeLevel(worker->PlaceType);
    state.equipmentUpgradeSteps = ForEachType<ProductType>([&](ProductType type) { return GetEquipmentStep(type); });
    for (const auto& [place, name] : NamesOf(PlaceType{})) {
        const FacilityType facility = GetFacilityType(place);
        // Places without a facility, or for which GetPlace gives nothing above 0, are left out of
        // the report rather than shown with level 0.
        if (facility == FacilityType::None || GetPlace(place) <= 0) continue;
        for (const FacilityUpgradeData* upgrade : design.GetFacilityUpgradeDataList(facility))
            state.furnitureUpgradeLevels[place][upgrade->FacilityUpgradeType] =
                GetFacilityUpgradeLevel(place, upgrade->FacilityUpgradeType);
    }
    state.unlockedMineRoomNumbers =
        ForEachType<MineType>([&](MineType mine) { return GetHighestUnlockedMineRoomNumber(mine); });
    state.mineEnterCounts = ForEachType<MineType>([&](MineType mine) { return GetMineEnterCount(mine); });
    state.mineExitCounts = ForEachType<MineType>([&](MineType mine) { return GetMineExitCount(mine); });
    state.lifeTimeInMineSeconds = ForEachType<MineType>(
        [&](MineType mine) { return static_cast<std::int64_t>(data.lifeTimeInMine.GetOr(mine, 0)); });
    state.destroyedRockCount = data.destroyedRockCount;
    state.destroyedRockCountsById = data.destroyedRockCountsById;
    state.craftCompleteCounts =
        ForEachType<ProductType>([&](ProductType type) { return GetUserProgressRecord(CraftCompleteCount, type); });
    state.goldEarnedTotal = record(GoldEarnedAmount);
    state.goldSpentTotal = record(GoldSpentAmount);
    state.specialOreEarnedTotal = record(SpecialOreEarnedAmount);
    state.specialOreSpentTotal = record(SpecialOreSpentAmount);
    state.dynamiteExplodedCount = record(DynamiteExplodedCount);
    state.specialCustomerPartiallyCompletedCount = record(SpecialCustomerPartiallyCompletedCount);
    state.specialCustomerManualFullyCompletedCount = record(SpecialCustomerManualFullyCompletedCount);
    state.specialCustomerGetAdsFullyCompletedCount = record(SpecialCustomerGetAdsFullyCompletedCount);
    state.specialCustomerTimeoutFullyCompletedCount = record(SpecialCustomerTimeoutFullyCompletedCount);
    state.specialCustomerSpawnedCount = record(SpecialCustomerSpawnedCount);
    state.equippedMineToolID = GetEquippedMineToolID();
    for (const auto& [type, name] : NamesOf(MineToolType{})) {
        if (type == MineToolType::None) continue;
        const MineToolData* tool = design.GetMineToolData(type);
        // A tool with no row or no valid ID is still reported, as locked and with both levels 0.
        // The three maps thus have the same keys, and the getters are not asked about an ID that
        // does not exist.
        const bool isKnown = tool && tool->ID >= 1;
        state.mineToolUnlocked[type] = isKnown && IsMineToolUnlocked(tool->ID);
        state.mineToolDiggingPowerLevels[type] = isKnown ? GetMineToolDiggingPowerLevel(tool->ID) : 0;
        state.mineToolDiggingSpeedLevels[type] = isKnown ? GetMineToolDiggingSpeedLevel(tool->ID) : 0;
    }
    state.dynamiteUpgradeLevels =
        ForEachType<DynamiteUpgradeType>([&](DynamiteUpgradeType type) { return GetDynamiteUpgradeLevel(type); });
    // These are copies, so the report keeps its numbers while the game goes on counting.
    state.rockDestroyedCountsByIdAndCause = data.rockDestroyedCountsByIdAndCause;
    state.fieldRewardOfferRecordCounts = data.fieldRewardOfferRecordCounts;
    return state;
}
