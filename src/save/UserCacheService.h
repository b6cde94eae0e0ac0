#pragma once
#include <functional>
#include <span>

#include "engine/Event.h"
#include "engine/OrderedMap.h"
#include "engine/Vector2.h"

class DesignData;
class IUserDataDefaultsProvider;
class UserDataStore;
struct AnalyticsStepRecordState;
struct AnalyticsUserState;
struct CurrencyData;
struct SaveSetup;
struct TokenData;
struct UserDataRuntime;
struct UserOreKey;
struct UserPersistedBombBarrelEntry;
struct UserPersistedMineralEntry;
struct UserPersistedOreEntry;
struct UserPersistedRockDropEntry;
struct UserPersistedRockEntry;
struct WeaponUpgradeData;
enum class ConditionType;
enum class ContentsUnlockType;
enum class CurrencyType;
enum class DynamiteUpgradeType;
enum class FacilityUpgradeType;
enum class FieldRewardOfferRecordType;
enum class GuideQuestStepState;
enum class GuideQuestUpgradeScope;
enum class MineToolType;
enum class MineType;
enum class OreType;
enum class PlaceType;
enum class PlayerUpgradeType;
enum class ProductType;
enum class RockDestructionCause;
enum class UIEventType;
enum class UnlockBeacon;
enum class UserProgressRecordType;

// One amount out of several that are paid together.
struct UserCurrencySpend {
    int currencyID = 0;
    int amount = 0;
    bool IsValid() const { return currencyID > 0 && amount > 0; }
};

// The one way to all that the player has reached and owns: every screen, stand and worker reads and changes it here.
// Each change is stored, then marked for the next save, and then told to whoever subscribed; so a handler sees it done.
// What changed is written by itself, sooner or later (see UserDataStore); nobody needs to ask for it.
class UserCacheService {
public:
    // Loads the player's data, or begins anew. `utcNow` is the wall clock, in 100 ns since the beginning of the year 1.
    UserCacheService(const DesignData& design, const SaveSetup& setup, std::function<std::int64_t()> utcNow);
    ~UserCacheService();

    const UserDataRuntime& Data() const;

    // For world snapshots and developers' tools, which say themselves what they have changed.
    UserDataRuntime& Data();

    // Saving
    void Tick(float deltaTime);
    void SaveDiectly();                     // directly: the player may never come back
    void SaveRuntimeOnboardingJump();       // the same, after `Data` was rewritten
    void Exchange(UserDataRuntime& other);  // another game for this one, while there is no world
    void SaveProgressionLater();            // within 90 s
    void SaveProgressionSoon();             // within 5 s
    void SaveWorldStateLater();             // the same, for stands, customers and gold lying about
    bool HasLostSave() const;
    bool HasLostPart() const;
    bool WaitUntilSaved();         // before the program sleeps; false: the disk refuses
    bool Finish();                 // saves for the last time; false: the disk refuses
    bool IsSavingRefused() const;  // by the disk, as yet
    bool HasMadeWay() const;       // another game was put where this one was saved, and the next start goes on with it

    // Raised before each save: now copy the living world into the data. What the player gets in one place he may have
    // taken from another, so all that is saved must be of the same moment.
    Event<UserDataRuntime&> OnBeforeFlush;

    // Wallet. What can't be paid changes nothing.
    int GetGold() const;
    int GetSpecialOre() const;
    int GetCurrencyAmount(CurrencyType type) const;
    int GetCurrencyAmount(int currencyID) const;
    bool CanSpendCurrency(const CurrencyData* currencyData, int amount) const;
    void AddGold(int value);
    void AddSpecialOre(int value);
    bool TrySpendGold(int value);
    bool TrySpendSpecialOre(int value);
    bool TrySpendGoldAndSpecialOre(int gold, int specialOre);
    bool TrySpendCurrency(const CurrencyData* currencyData, int amount);
    bool TrySpendCurrencies(std::span<const UserCurrencySpend> spends);  // all or nothing
    bool TryReceiveCurrency(const CurrencyData* currencyData, int amount);
    void AddCurrencyAmount(int currencyID, int amount);
    Event<int, int> OnGoldChanged;        // before, now
    Event<int, int> OnSpecialOreChanged;  // before, now

    // Tokens: rights that renew themselves, by day, week or month, or after a pause
    int GetTokenUsedAmount(int tokenID) const;
    int GetTokenAvailableAmount(int tokenID) const;  // -1: without end
    int GetTokenCooldownRemainingSeconds(int tokenID) const;
    bool CanConsumeToken(const TokenData* tokenData, int amount) const;
    bool TryConsumeToken(const TokenData* tokenData, int amount);
    bool TryReceiveToken(const TokenData* tokenData, int amount);  // gives back what was used

    // Experience
    int GetExp() const;
    int GetLevel() const;
    void AddExp(int value);
    Event<int, int> OnExpChanged;    // before, now
    Event<int, int> OnLevelChanged;  // once for each level: before, now

    // Upgrades
    int GetPlayerUpgradeLevel(PlayerUpgradeType upgradeType) const;
    int GetWorkerUpgradeLevel(PlaceType placeType) const;
    int GetFacilityUpgradeLevel(PlaceType placeType, FacilityUpgradeType upgradeType) const;
    int GetWeaponUpgradeStep(int weaponID) const;
    int GetEquipmentStep(ProductType productType) const;
    const WeaponUpgradeData* GetWeaponUpgradeData(ProductType productType) const;  // as he can forge it now, or nullptr
    int GetDynamiteUpgradeLevel(DynamiteUpgradeType upgradeType) const;
    float GetDynamiteUpgradeValue(DynamiteUpgradeType upgradeType) const;  // 0 if the tables don't know that level
    bool IsFreeFacilityUpgrade(PlaceType placeType) const;
    void AddPlayerUpgradeLevel(PlayerUpgradeType upgradeType);
    void AddWorkerUpgradeLevel(PlaceType placeType);
    void AddFacilityUpgradeLevel(PlaceType placeType, FacilityUpgradeType upgradeType);
    void AddWeaponUpgradeStep(int weaponID);
    void AddDynamiteUpgradeLevel(DynamiteUpgradeType upgradeType);
    std::int64_t GetPlayerUpgradeCount() const;
    std::int64_t GetWorkerUpgradeCount() const;
    std::int64_t GetFacilityUpgradeCount() const;
    std::int64_t GetWeaponUpgradeCount() const;
    int GetTotalUpgradeCount(GuideQuestUpgradeScope scope) const;
    Event<> OnUpgradeChanged;

    // Mine tools
    bool IsMineToolUnlocked(int toolID) const;
    int GetEquippedMineToolID() const;  // -1: none
    int GetMineToolDiggingPowerLevel(int toolID) const;
    int GetMineToolDiggingSpeedLevel(int toolID) const;
    void UnlockMineTool(int toolID);
    void SetEquippedMineTool(int toolID);
    void AddMineToolDiggingPowerLevel(int toolID);
    void AddMineToolDiggingSpeedLevel(int toolID);
    Event<int> OnMineToolUpgradeChanged;  // the tool's ID

    // Places: 0 closed, 1 open; some know more states.
    int GetPlace(PlaceType placeType) const;
    void SetPlace(PlaceType placeType, int value);
    int GetHiredCount(PlaceType placeType) const { return GetPlace(placeType) > 0 ? 1 : 0; }
    int GetHighestUnlockedMineRoomNumber(MineType mineType) const;
    bool IsConditionSatisfied(ConditionType conditionType, int conditionValue) const;
    Event<PlaceType, int, int> OnPlacesChanged;  // before, now; also when nothing changed

    int GetDynamiteBoxStock(MineType mineType) const;
    void SetDynamiteBoxStock(MineType mineType, int value);

    // What was already paid into a beacon that is not complete
    int GetUnlockPaymentProgress(UnlockBeacon target) const;
    void SetUnlockPaymentProgress(UnlockBeacon target, int currentAmount);
    void ClearUnlockPaymentProgress(UnlockBeacon target) { SetUnlockPaymentProgress(target, 0); }

    bool IsContentsUnlocked(ContentsUnlockType type) const;
    void SetContentsUnlocked(ContentsUnlockType type, bool unlocked);
    Event<ContentsUnlockType, bool> OnContentsUnlockChanged;

    // Onboarding
    int GetOnboardingMainStep() const;
    void SetOnboardingMainStep(int value);
    int GetOnboardingMainStepProgressCount() const;
    void SetOnboardingMainStepProgressCount(int value);
    void ResetOnboardingMainStepProgressCount() { SetOnboardingMainStepProgressCount(0); }
    int GetOnboardingSubStepProgress(const std::string& subStepKey) const;
    void SetOnboardingSubStepProgress(const std::string& subStepKey, int value);
    int GetOnboardingSubStepProgressCount(const std::string& subStepKey) const;
    void SetOnboardingSubStepProgressCount(const std::string& subStepKey, int value);
    void ResetOnboardingSubStepProgressCount(const std::string& key) { SetOnboardingSubStepProgressCount(key, 0); }
    const std::vector<std::string>& GetActiveOnboardingSubSteps() const;
    int EnsureActiveOnboardingSubSteps(std::span<const std::string> subSteps);  // how many were new
    void CompleteOnboardingSubStep(const std::string& subStepKey);
    Event<int, int> OnOnboardingMainStepChanged;                     // before, now
    Event<const std::string&, int, int> OnOnboardingSubStepChanged;  // key, before, now

    // The quest that the guide shows
    int GetGuideQuestFocusStep() const;
    GuideQuestStepState GetGuideQuestFocusState() const;
    std::int64_t GetGuideQuestFocusProgressValue() const;
    void SetGuideQuestFocus(int step, GuideQuestStepState state);
    void AddGuideQuestFocusProgress(std::int64_t amount);
    void ResetGuideQuestProgress();
    Event<int, GuideQuestStepState> OnGuideQuestFocusChanged;
    Event<std::int64_t> OnGuideQuestFocusProgressChanged;

    // The mines. Asking for a room's rocks or barrels gives it its first ones. Entries stay the saved ones: who changes
    // one says so with SetRock.
    std::vector<const UserPersistedRockEntry*> GetRocks(MineType mineType, int roomIndex);
    const UserPersistedRockEntry* TryGetRock(MineType mineType, int roomIndex, int rockIndex);
    void SetRock(MineType mineType, int roomIndex, int rockIndex, int rockID, int currentHp,
                 std::vector<UserPersistedRockDropEntry> remainDrops, RockDestructionCause destructionCause);
    void RecordDestroyedRock(int rockID, RockDestructionCause destructionCause);
    int GetValidRocksCount(MineType mineType, int roomIndex) const;  // that still stand
    int GetValidRocksCount(MineType mineType) const;
    const UserPersistedBombBarrelEntry* TryGetBombBarrel(MineType mineType, int roomIndex, int barrelIndex);
    void SetBombBarrel(MineType mineType, int roomIndex, int barrelIndex, int currentHitCount);
    Event<MineType, int> OnRocksChanged;  // a rock of this room is gone

    // What lies on a room's floor. `uid` names an object of the running world; the next start counts anew.
    OrderedMap<UserOreKey, UserPersistedOreEntry> GetDroppedOres(MineType mineType, int roomIndex) const;
    void SetOre(MineType mineType, int roomIndex, std::int64_t uid, Vector2 diff, OreType oreType);
    void RemoveOre(MineType mineType, int roomIndex, std::int64_t uid);
    OrderedMap<UserOreKey, UserPersistedMineralEntry> GetDroppedMinerals(MineType mineType, int roomIndex) const;
    void SetMineral(MineType mineType, int roomIndex, std::int64_t uid, Vector2 diff);
    void RemoveMineral(MineType mineType, int roomIndex, std::int64_t uid);

    // Records: what the player has done since his first day
    void AddUserProgressRecord(UserProgressRecordType type, std::int64_t amount);
    void AddUserProgressRecord(UserProgressRecordType recordType, ProductType productType, std::int64_t amount);
    std::int64_t GetUserProgressRecord(UserProgressRecordType type) const;
    std::int64_t GetUserProgressRecord(UserProgressRecordType recordType, ProductType productType) const;
    int GetMineralCount() const;
    void AddUserUiActionCount(UIEventType uiEventType, std::int64_t amount);
    std::int64_t GetUserUiActionCount(UIEventType uiEventType) const;
    void AddFieldRewardOfferRecord(int offerID, FieldRewardOfferRecordType recordType, std::int64_t amount);
    std::int64_t GetFieldRewardOfferRecordCount(int offerID, FieldRewardOfferRecordType recordType) const;
    Event<UserProgressRecordType, std::int64_t> OnUserProgressRecordChanged;  // the new total
    Event<UserProgressRecordType, ProductType, std::int64_t> OnUserProgressRecordProductChanged;
    Event<UIEventType, std::int64_t> OnUserUiActionCountChanged;

    // For reports. These alone never cause a save; they go with the next one.
    void AccumulateAnalyticsTime(float deltaTime, MineType mineType);
    void RecordAnalyticsSessionEntered();
    void RecordMineEntered(MineType mineType);
    void RecordMineExited(MineType mineType);
    int GetMineEnterCount(MineType mineType) const;
    int GetMineExitCount(MineType mineType) const;
    std::int64_t RecordOnboardingMainStepCompletionTime(int mainStep);  // seconds since the step before
    bool IsOnboardingMainStepCompleted(int mainStep) const;             // ever
    AnalyticsStepRecordState GetAnalyticsStepRecordState(int mainStep) const;
    AnalyticsUserState GetAnalyticsUserState() const;

private:
    void Flush(bool force);

    int AccountOf(CurrencyType type) const;
    int AccountOf(const CurrencyData& row) const;
    void SetCurrencyAmount(int currencyID, int amount);
    void Earn(CurrencyType type, int value);
    bool TrySpend(CurrencyType type, int value);
    void TellSpent(CurrencyType type, int before, int amount);

    struct TokenUse {
        int amount = 0;     // in the cycle that runs now
        int pauseLeft = 0;  // s
    };
    TokenUse UseOf(const TokenData& token) const;

    int GetWorkerUpgradeBaseLevel(PlaceType placeType) const;
    template <class Key> void Upgrade(OrderedMap<Key, int>& levels, Key key, int levelNow);

    const DesignData& design;
    const std::function<std::int64_t()> utcNow;
    const std::unique_ptr<const IUserDataDefaultsProvider> defaults;
    const std::unique_ptr<UserDataStore> store;
    bool isFlushing = false;
    bool isAnalyticsPending = false;
};
