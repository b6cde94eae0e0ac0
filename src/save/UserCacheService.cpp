/*
 * Puts the store's data behind getters and setters and decides what happens around each write.
 * Getters read a missing map entry as a default, so the maps need no entry for what the player
 * never touched. Setters change the data, mark the progression or the shop state as dirty, and
 * raise their event last, if they have one. Tick and the direct saves all lead through Flush,
 * which lets subscribers bring the data up to date before the store writes it. Data that comes in
 * from outside, at the start or by Exchange, is fitted to the design first.
 */
#include "save/UserCacheService.h"

#include "data/names/ConditionType.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/GuideQuestStepState.h"
#include "data/names/MinePlaces.h"
#include "data/names/UserProgressRecordType.h"
#include "engine/AtExit.h"
#include "engine/Saturate.h"
#include "save/FitToContent.h"
#include "save/ResourceUserDataDefaultsProvider.h"
#include "save/UserDataStore.h"

// Saving, places, onboarding, quests and unlocks. Other subjects have files of their own, whose names begin in the same
// way.

static constexpr float soon = 5;  // s

// Members are built in the order of their declaration, so `defaults` must stay declared before
// `store`, which is built with it; it is then also destroyed after the store.
UserCacheService::UserCacheService(const DesignData& design, const SaveSetup& setup,
                                   std::function<std::int64_t()> utcNow)
    : design(design),
      utcNow(std::move(utcNow)),
      defaults(std::make_unique<ResourceUserDataDefaultsProvider>(design)),
      store(std::make_unique<UserDataStore>(*defaults, setup)) {
    // Done before the constructor ends, so no getter ever sees data that was not fitted.
    FitToContent(Data(), design, *defaults);
}

// Defined here because the header only declares the types that the unique_ptrs delete, and
// deleting needs them complete.
UserCacheService::~UserCacheService() = default;

const UserDataRuntime& UserCacheService::Data() const { return store->Data(); }
UserDataRuntime& UserCacheService::Data() { return store->Data(); }
bool UserCacheService::HasLostSave() const { return store->HasLostSave(); }
bool UserCacheService::HasLostPart() const { return store->HasLostPart(); }
bool UserCacheService::IsSavingRefused() const { return store->IsRefused(); }
bool UserCacheService::HasMadeWay() const { return store->HasMadeWay(); }
bool UserCacheService::WaitUntilSaved() { return store->WaitUntilWritten(); }

void UserCacheService::Tick(float deltaTime) {
    // The store only says that a write is due. The write itself goes through Flush, or it would
    // miss the snapshot.
    if (store->Tick(deltaTime)) Flush(false);
}

// The order matters: first the marks and the snapshot, then the store's write, so that what
// handlers change or mark goes out with this same save. The pending flag for analytics is cleared
// only after the write was handed over.
void UserCacheService::Flush(bool force) {
    if (isFlushing) return;  // a snapshot asks for things that may ask for a save
    isFlushing = true;
    // If the flag stayed set after a handler threw, each later Flush would return at once and
    // nothing more would be saved.
    const AtExit end([&] { isFlushing = false; });
    if (isAnalyticsPending) store->MarkAnalyticsDirty();
    if (OnBeforeFlush.HasSubscribers()) {
        OnBeforeFlush.Raise(Data());
        // Handlers write straight into the data, past the setters that mark changes, so the mark
        // is set here, whether or not they changed something.
        store->MarkShopStateDirty();
    }
    store->Flush(force);
    isAnalyticsPending = false;
}

void UserCacheService::SaveDiectly() { Flush(true); }

// Takes the last snapshot through the usual way before the store is told to finish; the other way
// round, the living world would be missing from it.
bool UserCacheService::Finish() {
    SaveDiectly();
    return store->Finish();
}

// Whoever rewrote `Data` went past the setters, so the mark must be set here before the flush.
void UserCacheService::SaveRuntimeOnboardingJump() {
    store->MarkProgressionDirty();
    SaveDiectly();
}

// Fits the other game before it enters the store, as the constructor does with a loaded one. No
// change event is raised here, so whoever remembers old values must read them again.
void UserCacheService::Exchange(UserDataRuntime& other) {
    FitToContent(other, design, *defaults);
    store->Exchange(other);
}

void UserCacheService::SaveProgressionLater() { store->MarkProgressionDirty(); }

void UserCacheService::SaveProgressionSoon() {
    store->MarkProgressionDirty();
    store->RequestFlushSoon(soon);
}

void UserCacheService::SaveWorldStateLater() { store->MarkShopStateDirty(); }

// Places

int UserCacheService::GetPlace(PlaceType placeType) const {
    // ExpansionArea is worked out from two workbenches, and a value stored under its own name is
    // not read. Hammer at 1 gives 2, whatever Axe is; Axe alone at 1 gives 1; otherwise it is 0.
    // Both are compared with exactly 1, not with "above 0".
    const auto stateOf = [&](PlaceType place) { return Data().places.GetOr(place, 0); };
    if (placeType != PlaceType::ExpansionArea) return stateOf(placeType);
    if (stateOf(PlaceType::Workbench_Hammer) == 1) return 2;
    return stateOf(PlaceType::Workbench_Axe) == 1 ? 1 : 0;
}

// The event names only the place that was set. Opening Workbench_Hammer changes what GetPlace
// answers for ExpansionArea, but the event speaks of the workbench.
void UserCacheService::SetPlace(PlaceType placeType, int value) {
    const int before = std::exchange(Data().places[placeType], value);
    SaveProgressionSoon();
    OnPlacesChanged.Raise(placeType, before, value);
}

// Searches from room 10 downwards and takes the first open entrance, without asking for the rooms
// below: with 5 open and 3 closed the answer is 5. Room 1 has no entrance of its own to check, so
// it is the answer when no other is open. Only Silver and Gold can give 0, while the mine itself
// is closed.
int UserCacheService::GetHighestUnlockedMineRoomNumber(MineType mineType) const {
    if (mineType == MineType::Silver && GetPlace(PlaceType::Entrance_Silver) <= 0) return 0;
    if (mineType == MineType::Gold && GetPlace(PlaceType::Entrance_Gold) <= 0) return 0;
    for (int room = 10; room >= 2; --room)
        if (const auto entrance = MinePlaces::TryGetRoomPlaceType(mineType, room); entrance && GetPlace(*entrance) > 0)
            return room;
    return 1;
}

// Apart from None, which ignores the value, each condition asks for "at least". A place counts as
// one worker at most, however high its state: DisplayWorkerCount with 2 needs both places, and
// with 3 it can't be met. A value of 0 is met without any worker.
bool UserCacheService::IsConditionSatisfied(ConditionType conditionType, int conditionValue) const {
    const auto hired = [&](std::initializer_list<PlaceType> places) {
        int count = 0;
        for (const PlaceType place : places) count += GetHiredCount(place);
        return count >= conditionValue;
    };
    using enum PlaceType;
    switch (conditionType) {
        case ConditionType::None: return true;
        case ConditionType::MineralCount: return GetMineralCount() >= conditionValue;
        case ConditionType::PlayerUpgradeOnboarding:
            return GetOnboardingSubStepProgress("PlayerUpgrade") >= conditionValue;
        case ConditionType::CashierWorkerCount: return hired({Worker_Cashier});
        case ConditionType::DisplayWorkerCount: return hired({Worker_Display_01, Worker_Display_02});
        case ConditionType::LoadWorkerCount:
            return hired({Worker_OreSupport_01, Worker_OreSupport_02, Worker_OreSupport_03});
        case ConditionType::CraftWorkerCount: return hired({Worker_Sword, Worker_Axe, Worker_Hammer});
        case ConditionType::RepairerWorkerCount:
            return hired({Worker_Repairer_01, Worker_Repairer_02, Worker_Repairer_03});
        case ConditionType::MainOnboarding: return GetOnboardingMainStep() >= conditionValue;
    }
    // Reached only by a type without a case above; it fails loudly instead of keeping something
    // locked in silence.
    throw std::out_of_range("conditionType: there is no condition " + ToText(conditionType));
}

int UserCacheService::GetDynamiteBoxStock(MineType mineType) const {
    return Data().dynamiteBoxStock.GetOr(mineType, 0);
}

void UserCacheService::SetDynamiteBoxStock(MineType mineType, int value) {
    Data().dynamiteBoxStock[mineType] = value;
    SaveProgressionLater();
}

int UserCacheService::GetUnlockPaymentProgress(UnlockBeacon target) const {
    return Data().unlockPaymentProgress.GetOr(target, 0);
}

// An amount of 0 or less removes the entry, so this setter leaves only beacons with something paid
// in the map, and the getter reads the others as 0.
void UserCacheService::SetUnlockPaymentProgress(UnlockBeacon target, int currentAmount) {
    if (currentAmount > 0)
        Data().unlockPaymentProgress[target] = currentAmount;
    else
        Data().unlockPaymentProgress.Remove(target);
    SaveProgressionLater();
}

bool UserCacheService::IsContentsUnlocked(ContentsUnlockType type) const {
    return type != ContentsUnlockType::None && Data().contentsUnlock.GetOr(type, false);
}

void UserCacheService::SetContentsUnlocked(ContentsUnlockType type, bool unlocked) {
    // None needs its own check: it always reads as locked, so unlocking it would otherwise pass as
    // a change each time, with an entry, a save and an event.
    if (type == ContentsUnlockType::None || IsContentsUnlocked(type) == unlocked) return;
    if (unlocked)
        Data().contentsUnlock[type] = true;
    else
        Data().contentsUnlock.Remove(type);
    SaveProgressionLater();
    OnContentsUnlockChanged.Raise(type, unlocked);
}

// Onboarding

int UserCacheService::GetOnboardingMainStep() const { return Data().onboardingMainStep; }
int UserCacheService::GetOnboardingMainStepProgressCount() const { return Data().onboardingMainStepProgressCount; }
const std::vector<std::string>& UserCacheService::GetActiveOnboardingSubSteps() const {
    return Data().activeOnboardingSubSteps;
}

// Marks a save even for the same value, but tells subscribers only of a real change.
void UserCacheService::SetOnboardingMainStep(int value) {
    const int before = std::exchange(Data().onboardingMainStep, value);
    SaveProgressionLater();
    if (before != value) OnOnboardingMainStepChanged.Raise(before, value);
}

void UserCacheService::SetOnboardingMainStepProgressCount(int value) {
    Data().onboardingMainStepProgressCount = value;
    SaveProgressionLater();
}

// An unknown key answers with the field of a fresh record, and reading makes no entry. The step
// and the count of a key share one record, so setting one leaves the other as it was.
int UserCacheService::GetOnboardingSubStepProgress(const std::string& subStepKey) const {
    return Data().onboardingSubStepProgress.GetOr(subStepKey, {}).focusStep;
}

void UserCacheService::SetOnboardingSubStepProgress(const std::string& subStepKey, int value) {
    const int before = std::exchange(Data().onboardingSubStepProgress[subStepKey].focusStep, value);
    SaveProgressionLater();
    if (before != value) OnOnboardingSubStepChanged.Raise(subStepKey, before, value);
}

int UserCacheService::GetOnboardingSubStepProgressCount(const std::string& subStepKey) const {
    return Data().onboardingSubStepProgress.GetOr(subStepKey, {}).progressCount;
}

void UserCacheService::SetOnboardingSubStepProgressCount(const std::string& subStepKey, int value) {
    Data().onboardingSubStepProgress[subStepKey].progressCount = value;
    SaveProgressionLater();
}

static bool Holds(const std::vector<std::string>& list, const std::string& key) {
    return std::ranges::find(list, key) != list.end();
}

// Keeps the active list free of empty, finished and double keys, in the order they came. Each key
// is checked against the list as it grows, so doubles within `subSteps` are caught too: with a
// active and b completed, asking for a, b, c, c adds one c and returns 1.
int UserCacheService::EnsureActiveOnboardingSubSteps(std::span<const std::string> subSteps) {
    auto& active = Data().activeOnboardingSubSteps;
    const std::size_t before = active.size();
    for (const std::string& key : subSteps)
        if (!key.empty() && !Holds(Data().completedOnboardingSubSteps, key) && !Holds(active, key))
            active.push_back(key);
    if (active.size() > before) SaveProgressionLater();
    return static_cast<int>(active.size() - before);
}

// A key that was never active is still recorded as completed, and EnsureActiveOnboardingSubSteps
// won't take it up again. The copy is needed because GetActiveOnboardingSubSteps hands out the
// very strings that the erasing moves or destroys.
void UserCacheService::CompleteOnboardingSubStep(const std::string& subStepKey) {
    const std::string key = subStepKey;  // which may lie in the list
    std::erase(Data().activeOnboardingSubSteps, key);
    auto& completed = Data().completedOnboardingSubSteps;
    if (!Holds(completed, key)) completed.push_back(key);
    SaveProgressionLater();
}

// The guide's quest

int UserCacheService::GetGuideQuestFocusStep() const { return Data().guideQuestFocusStep; }
GuideQuestStepState UserCacheService::GetGuideQuestFocusState() const { return Data().guideQuestFocusState; }
std::int64_t UserCacheService::GetGuideQuestFocusProgressValue() const { return Data().guideQuestFocusProgressValue; }

// Progress belongs to a step: a new step sets it to 0, a new state alone keeps it. From step 3
// with progress 40, going to step 4 raises progress 0 and then the focus; changing only the state
// raises just the focus and leaves 40. All fields are stored before the first event, so handlers
// see them agree. Steps below 1 count as 1.
void UserCacheService::SetGuideQuestFocus(int step, GuideQuestStepState state) {
    step = std::max(step, 1);
    if (step == GetGuideQuestFocusStep() && state == GetGuideQuestFocusState()) return;
    const bool isNewStep = std::exchange(Data().guideQuestFocusStep, step) != step;
    Data().guideQuestFocusState = state;
    if (isNewStep) Data().guideQuestFocusProgressValue = 0;
    SaveProgressionLater();
    if (isNewStep) OnGuideQuestFocusProgressChanged.Raise(0);
    OnGuideQuestFocusChanged.Raise(step, state);
}

void UserCacheService::AddGuideQuestFocusProgress(std::int64_t amount) {
    if (amount <= 0) return;
    const std::int64_t value = AddSaturated(GetGuideQuestFocusProgressValue(), amount);
    // Happens when the value already stands at its upper limit, where the saturated sum no longer
    // grows.
    if (value == GetGuideQuestFocusProgressValue()) return;
    Data().guideQuestFocusProgressValue = value;
    SaveProgressionLater();
    OnGuideQuestFocusProgressChanged.Raise(value);
}

// SetGuideQuestFocus would not do here: at step 1, InProgress, with progress 5, it sees no change
// and keeps the 5. The old values are compared before they are overwritten. A save is marked in
// any case, while events are raised only for a change.
void UserCacheService::ResetGuideQuestProgress() {
    UserDataRuntime& data = Data();
    const bool isChange = data.guideQuestFocusStep != 1 ||
                          data.guideQuestFocusState != GuideQuestStepState::InProgress ||
                          data.guideQuestFocusProgressValue != 0;
    data.guideQuestFocusStep = 1;
    data.guideQuestFocusState = GuideQuestStepState::InProgress;
    data.guideQuestFocusProgressValue = 0;
    SaveProgressionLater();
    if (!isChange) return;
    OnGuideQuestFocusProgressChanged.Raise(0);
    OnGuideQuestFocusChanged.Raise(1, GuideQuestStepState::InProgress);
}
