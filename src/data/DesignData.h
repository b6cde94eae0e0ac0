#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <span>

#include "data/ItemOrder.h"
#include "data/SheetLog.h"

class Glossary;
class SheetDataContainer;
enum class ContextGoldType;
enum class CurrencyType;
enum class DynamiteUpgradeType;
enum class ExpType;
enum class FacilityType;
enum class FacilityUpgradeType;
enum class MineToolType;
enum class MineType;
enum class PlaceType;
enum class PlayerUpgradeType;
enum class PointType;
enum class TokenType;
struct BuffData;
struct BuffDetailData;
struct ConsumeData;
struct ContextGoldData;
struct CurrencyData;
struct CustomerConfig;
struct CustomerStatusData;
struct DialogData;
struct DynamiteUpgradeData;
struct DynamiteUpgradeLevelData;
struct ExpData;
struct FacilityUpgradeData;
struct FacilityUpgradeLevelData;
struct FieldRewardOfferData;
struct FieldRewardOfferPlacementConfig;
struct FocusDirectionSettings;
struct GameConfig;
struct HandProductData;
struct LevelData;
struct LocalizeTextData;
struct MineLayoutDesignData;
struct MineToolData;
struct MineToolDiggingPowerData;
struct MineToolDiggingSpeedData;
struct MineToolUnlockPickupData;
struct OnboardingStepGoldData;
struct PlayerUpgradeData;
struct PlayerUpgradeLevelData;
struct PointData;
struct ReceiveData;
struct RockData;
struct RockDropData;
struct SpecialOreOrderData;
struct StatusData;
struct TimePassData;
struct TokenData;
struct WeaponData;
struct WeaponUpgradeData;
struct WorkerUpgradeData;
struct WorkerUpgradeLevelData;

// All that designers decide: the tables and the tuning assets. Loaded once, never changed, shared by all copies. The
// framework's own tables are in DataBase.
//
// What is not there is nullptr or an empty list, without a word. Lists stand in the order of the sheet. Include the
// header of the record that you ask for.
class DesignData {
public:
    // What is missing or wrong in the files is told to the log, and the game goes on without. Whoever checks them has a
    // glossary, which hears more.
    DesignData(const std::filesystem::path& folder, const SheetLog& log, Glossary* glossary = nullptr);

    const SheetDataContainer& Sheets() const { return *sheets; }

    // By key.
    const LocalizeTextData* GetLocalizeTextData(std::string_view key) const;
    const LevelData* GetLevelData(int level) const;
    const CurrencyData* GetCurrencyData(int id) const;
    const ContextGoldData* GetContextGoldData(int id) const;
    const TokenData* GetTokenData(int id) const;
    const TimePassData* GetTimePassData(int id) const;
    const ExpData* GetExpData(int id) const;
    const PointData* GetPointData(int id) const;
    const ConsumeData* GetConsumeData(int id) const;
    const ReceiveData* GetReceiveData(int id) const;
    const HandProductData* GetHandProductData(int id) const;
    const WeaponData* GetWeaponData(int id) const;
    const MineToolData* GetMineToolData(int id) const;
    const MineToolUnlockPickupData* GetMineToolUnlockPickupData(int id) const;
    const PlayerUpgradeData* GetPlayerUpgradeData(int upgradeID) const;
    const WorkerUpgradeData* GetWorkerUpgradeData(int upgradeID) const;
    const FacilityUpgradeData* GetFacilityUpgradeData(int upgradeID) const;
    const DynamiteUpgradeData* GetDynamiteUpgradeData(int upgradeID) const;
    const RockData* GetRockData(int id) const;
    const StatusData* GetStatusData(int id) const;
    const BuffData* GetBuffData(int id) const;
    const BuffDetailData* GetBuffDetailData(int id) const;
    const FieldRewardOfferData* GetFieldRewardOfferData(int id) const;
    const CustomerStatusData* GetCustomerStatusData() const;

    // The first of a kind.
    const CurrencyData* GetCurrencyData(CurrencyType type) const;
    const TokenData* GetTokenData(TokenType type) const;
    const ExpData* GetExpData(ExpType type) const;
    const PointData* GetPointData(PointType type) const;
    const MineToolData* GetMineToolData(MineToolType type) const;
    const PlayerUpgradeData* GetPlayerUpgradeData(PlayerUpgradeType type) const;
    const WorkerUpgradeData* GetWorkerUpgradeData(PlaceType place) const;
    const DynamiteUpgradeData* TryGetDynamiteUpgradeData(DynamiteUpgradeType type) const;

    // All.
    std::span<const LocalizeTextData> GetLocalizeTextDataList() const;
    std::span<const CurrencyData> GetCurrencyDataList() const;
    std::span<const ContextGoldData> GetContextGoldDataList() const;
    std::span<const OnboardingStepGoldData> GetOnboardingStepGoldDataList() const;
    std::span<const TokenData> GetTokenDataList() const;
    std::span<const TimePassData> GetTimePassDataList() const;
    std::span<const PointData> GetPointDataList() const;
    std::span<const HandProductData> GetHandProductDataList() const;
    std::span<const PlayerUpgradeData> GetPlayerUpgradeDataList() const;
    std::span<const FacilityUpgradeData> GetFacilityUpgradeDataList() const;
    std::span<const DynamiteUpgradeData> GetDynamiteUpgradeDataList() const;
    std::span<const WeaponData> GetWeaponDataList() const;
    std::span<const FieldRewardOfferData> GetFieldRewardOfferDataList() const;
    std::span<const BuffDetailData> GetBuffDetailDataList() const;
    std::span<const SpecialOreOrderData> GetAllSpecialOreOrderData() const;

    // All, by ascending ID.
    std::vector<const WorkerUpgradeData*> GetWorkerUpgradeDataList() const;
    std::vector<const FacilityUpgradeData*> GetFacilityUpgradeDataList(FacilityType facilityType) const;

    // What belongs together.
    std::span<const RockDropData> GetRockDropData(int id) const;
    std::span<const SpecialOreOrderData> GetSpecialOreOrderData(int id) const;
    std::span<const DialogData> GetDialogDataList(int id) const;
    const DialogData* GetDialogData(int id, int order) const;

    // Levels and steps. There is no next one if its row is missing.
    const WeaponUpgradeData* TryGetWeaponUpgradeData(int weaponID, int step) const;
    const MineToolDiggingPowerData* TryGetMineToolDiggingPowerData(int toolID, int level) const;
    const MineToolDiggingSpeedData* TryGetMineToolDiggingSpeedData(int toolID, int level) const;
    const PlayerUpgradeLevelData* TryGetPlayerUpgradeLevelData(int upgradeID, int level) const;
    const WorkerUpgradeLevelData* TryGetWorkerUpgradeLevelData(int upgradeID, int level) const;
    const WorkerUpgradeLevelData* TryGetWorkerUpgradeBaseLevelData(int upgradeID) const;  // the lowest
    const FacilityUpgradeLevelData* TryGetFacilityUpgradeLevelData(FacilityUpgradeType type, int level) const;
    const DynamiteUpgradeLevelData* TryGetDynamiteUpgradeLevelData(DynamiteUpgradeType type, int level) const;
    std::optional<int> TryGetDynamiteUpgradeMaxLevel(DynamiteUpgradeType type) const;

    // Steps of a weapon that look alike: the whole of which `UpgradeCount` is a part.
    int GetWeaponUpgradeMaxStepCount(int weaponID, int level) const;

    int GetPlayerLevelByExp(std::int64_t exp) const;
    const PointData* GetExpPointData(ExpType type) const;  // the points that add to such experience

    // What such a price consists of; zeros are left out. Nothing if an amount is negative or a currency is missing.
    std::optional<std::vector<ItemOrder>> TryCreateCurrencyOrders(int goldAmount, int specialOreAmount) const;

    const MineLayoutDesignData* GetMineLayoutDesignData(MineType mineType) const;

    // Tuning. An asset that is missing has the values of its class.
    const GameConfig* GetGameConfig() const;
    const CustomerConfig* GetCustomerConfig() const;
    const FocusDirectionSettings* GetFocusDirectionSettings() const;
    const FieldRewardOfferPlacementConfig* GetFieldRewardOfferPlacementConfig() const;

private:
    struct Tuning;  // so whoever changes one setting compiles only what reads it

    std::shared_ptr<const SheetDataContainer> sheets;
    std::shared_ptr<const Tuning> tuning;
};
