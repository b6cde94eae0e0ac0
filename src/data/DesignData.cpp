#include "data/DesignData.h"

#include "data/SheetDataContainer.h"
#include "data/SheetDataLoader.h"
#include "data/names/MineType.h"
#include "data/tuning/CustomerConfig.h"
#include "data/tuning/FieldRewardOfferPlacementConfig.h"
#include "data/tuning/FocusDirectionSettings.h"
#include "data/tuning/GameConfig.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Glossary.h"

struct DesignData::Tuning {
    std::array<MineLayoutDesignData, 3> mines;
    GameConfig game;
    CustomerConfig customers;
    FocusDirectionSettings focusDirection;
    FieldRewardOfferPlacementConfig offerPlacement;
};

DesignData::DesignData(const std::filesystem::path& folder, const SheetLog& log, Glossary* glossary) {
    const auto fileOf = [&](const std::string& name) { return folder / "assets" / (name + ".json"); };
    const auto load = [&](const std::string& name, auto& asset) {
        try {
            Fields::Load(asset, fileOf(name), glossary);
            return true;
        } catch (const std::exception& error) {
            (glossary ? glossary->fault : log)(error.what());
            asset = {};
            return false;
        }
    };
    const auto loadIfThere = [&](const std::string& name, auto& asset) {
        if (exists(fileOf(name))) return load(name, asset);
        (glossary ? glossary->remark : log)("There is no " + fileOf(name).string() + ".");
        return false;
    };
    SheetDataLoadConfig config;
    ABTestValueConfig variants;
    if (!load("SheetDataLoadConfig", config) && glossary) config = SheetDataLoadConfig::OfAllTables();
    load("ABTestValueConfig", variants);
    sheets =
        std::make_shared<SheetDataContainer>(LoadSheets(config, variants, {folder / "sheets", log, glossary}), log);

    auto assets = std::make_shared<Tuning>();
    for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
        load("Data/MineLayoutDesignData_" + ToText(mine), assets->mines[int(mine)]);
    if (!loadIfThere("Data/GameConfig", assets->game)) assets->game.guideQuestAutoClaimReward = false;
    loadIfThere("Data/CustomerConfig", assets->customers);
    load("Data/FocusDirectionSettings", assets->focusDirection);
    load("Data/FieldRewardOfferPlacementConfig", assets->offerPlacement);
    tuning = std::move(assets);
}

// nullptr if no row has this value.
template <class TData> static const TData* FirstWith(std::span<const TData> rows, auto field, auto value) {
    const auto row = std::ranges::find(rows, value, field);
    return row == rows.end() ? nullptr : &*row;
}

template <class TData> static std::vector<const TData*> ByID(std::span<const TData> rows) {
    std::vector<const TData*> sorted;
    for (const TData& row : rows) sorted.push_back(&row);
    std::ranges::sort(sorted, {}, &TData::ID);
    return sorted;
}

const LocalizeTextData* DesignData::GetLocalizeTextData(std::string_view key) const {
    return sheets->GetSingle<LocalizeTextData>(key);
}
const LevelData* DesignData::GetLevelData(int level) const { return sheets->GetSingle<LevelData>(level); }
const CurrencyData* DesignData::GetCurrencyData(int id) const { return sheets->GetSingle<CurrencyData>(id); }
const ContextGoldData* DesignData::GetContextGoldData(int id) const { return sheets->GetSingle<ContextGoldData>(id); }
const TokenData* DesignData::GetTokenData(int id) const { return sheets->GetSingle<TokenData>(id); }
const TimePassData* DesignData::GetTimePassData(int id) const { return sheets->GetSingle<TimePassData>(id); }
const ExpData* DesignData::GetExpData(int id) const { return sheets->GetSingle<ExpData>(id); }
const PointData* DesignData::GetPointData(int id) const { return sheets->GetSingle<PointData>(id); }
const ConsumeData* DesignData::GetConsumeData(int id) const { return sheets->GetSingle<ConsumeData>(id); }
const ReceiveData* DesignData::GetReceiveData(int id) const { return sheets->GetSingle<ReceiveData>(id); }
const HandProductData* DesignData::GetHandProductData(int id) const { return sheets->GetSingle<HandProductData>(id); }
const WeaponData* DesignData::GetWeaponData(int id) const { return sheets->GetSingle<WeaponData>(id); }
const MineToolData* DesignData::GetMineToolData(int id) const { return sheets->GetSingle<MineToolData>(id); }
const MineToolUnlockPickupData* DesignData::GetMineToolUnlockPickupData(int id) const {
    return sheets->GetSingle<MineToolUnlockPickupData>(id);
}
const PlayerUpgradeData* DesignData::GetPlayerUpgradeData(int upgradeID) const {
    return sheets->GetSingle<PlayerUpgradeData>(upgradeID);
}
const WorkerUpgradeData* DesignData::GetWorkerUpgradeData(int upgradeID) const {
    return sheets->GetSingle<WorkerUpgradeData>(upgradeID);
}
const FacilityUpgradeData* DesignData::GetFacilityUpgradeData(int upgradeID) const {
    return sheets->GetSingle<FacilityUpgradeData>(upgradeID);
}
const DynamiteUpgradeData* DesignData::GetDynamiteUpgradeData(int upgradeID) const {
    return sheets->GetSingle<DynamiteUpgradeData>(upgradeID);
}
const RockData* DesignData::GetRockData(int id) const { return sheets->GetSingle<RockData>(id); }
const StatusData* DesignData::GetStatusData(int id) const { return sheets->GetSingle<StatusData>(id); }
const BuffData* DesignData::GetBuffData(int id) const { return sheets->GetSingle<BuffData>(id); }
const BuffDetailData* DesignData::GetBuffDetailData(int id) const { return sheets->GetSingle<BuffDetailData>(id); }
const FieldRewardOfferData* DesignData::GetFieldRewardOfferData(int id) const {
    return sheets->GetSingle<FieldRewardOfferData>(id);
}
const CustomerStatusData* DesignData::GetCustomerStatusData() const { return sheets->GetSingle<CustomerStatusData>(1); }

const CurrencyData* DesignData::GetCurrencyData(CurrencyType type) const {
    return FirstWith(sheets->GetAll<CurrencyData>(), &CurrencyData::Type, type);
}
const TokenData* DesignData::GetTokenData(TokenType type) const {
    return FirstWith(sheets->GetAll<TokenData>(), &TokenData::Type, type);
}
const ExpData* DesignData::GetExpData(ExpType type) const {
    return FirstWith(sheets->GetAll<ExpData>(), &ExpData::Type, type);
}
const PointData* DesignData::GetPointData(PointType type) const {
    return FirstWith(sheets->GetAll<PointData>(), &PointData::Type, type);
}
const MineToolData* DesignData::GetMineToolData(MineToolType type) const {
    return FirstWith(sheets->GetAll<MineToolData>(), &MineToolData::Type, type);
}
const PlayerUpgradeData* DesignData::GetPlayerUpgradeData(PlayerUpgradeType type) const {
    return FirstWith(sheets->GetAll<PlayerUpgradeData>(), &PlayerUpgradeData::PlayerUpgradeType, type);
}
const WorkerUpgradeData* DesignData::GetWorkerUpgradeData(PlaceType place) const {
    return FirstWith(sheets->GetAll<WorkerUpgradeData>(), &WorkerUpgradeData::PlaceType, place);
}
const DynamiteUpgradeData* DesignData::TryGetDynamiteUpgradeData(DynamiteUpgradeType type) const {
    return FirstWith(sheets->GetAll<DynamiteUpgradeData>(), &DynamiteUpgradeData::UpgradeType, type);
}

std::span<const LocalizeTextData> DesignData::GetLocalizeTextDataList() const {
    return sheets->GetAll<LocalizeTextData>();
}
std::span<const CurrencyData> DesignData::GetCurrencyDataList() const { return sheets->GetAll<CurrencyData>(); }
std::span<const ContextGoldData> DesignData::GetContextGoldDataList() const {
    return sheets->GetAll<ContextGoldData>();
}
std::span<const OnboardingStepGoldData> DesignData::GetOnboardingStepGoldDataList() const {
    return sheets->GetAll<OnboardingStepGoldData>();
}
std::span<const TokenData> DesignData::GetTokenDataList() const { return sheets->GetAll<TokenData>(); }
std::span<const TimePassData> DesignData::GetTimePassDataList() const { return sheets->GetAll<TimePassData>(); }
std::span<const PointData> DesignData::GetPointDataList() const { return sheets->GetAll<PointData>(); }
std::span<const HandProductData> DesignData::GetHandProductDataList() const {
    return sheets->GetAll<HandProductData>();
}
std::span<const PlayerUpgradeData> DesignData::GetPlayerUpgradeDataList() const {
    return sheets->GetAll<PlayerUpgradeData>();
}
std::span<const FacilityUpgradeData> DesignData::GetFacilityUpgradeDataList() const {
    return sheets->GetAll<FacilityUpgradeData>();
}
std::span<const DynamiteUpgradeData> DesignData::GetDynamiteUpgradeDataList() const {
    return sheets->GetAll<DynamiteUpgradeData>();
}
std::span<const WeaponData> DesignData::GetWeaponDataList() const { return sheets->GetAll<WeaponData>(); }
std::span<const FieldRewardOfferData> DesignData::GetFieldRewardOfferDataList() const {
    return sheets->GetAll<FieldRewardOfferData>();
}
std::span<const BuffDetailData> DesignData::GetBuffDetailDataList() const { return sheets->GetAll<BuffDetailData>(); }
std::span<const SpecialOreOrderData> DesignData::GetAllSpecialOreOrderData() const {
    return sheets->GetAll<SpecialOreOrderData>();
}

std::vector<const WorkerUpgradeData*> DesignData::GetWorkerUpgradeDataList() const {
    return ByID(sheets->GetAll<WorkerUpgradeData>());
}

std::vector<const FacilityUpgradeData*> DesignData::GetFacilityUpgradeDataList(FacilityType facilityType) const {
    auto rows = ByID(sheets->GetAll<FacilityUpgradeData>());
    std::erase_if(rows, [&](const FacilityUpgradeData* row) { return row->FacilityType != facilityType; });
    return rows;
}

std::span<const RockDropData> DesignData::GetRockDropData(int id) const { return sheets->GetGroup<RockDropData>(id); }
std::span<const SpecialOreOrderData> DesignData::GetSpecialOreOrderData(int id) const {
    return sheets->GetGroup<SpecialOreOrderData>(id);
}
std::span<const DialogData> DesignData::GetDialogDataList(int id) const { return sheets->GetGroup<DialogData>(id); }
const DialogData* DesignData::GetDialogData(int id, int order) const {
    return FirstWith(GetDialogDataList(id), &DialogData::Order, order);
}

const WeaponUpgradeData* DesignData::TryGetWeaponUpgradeData(int weaponID, int step) const {
    return FirstWith(sheets->GetGroup<WeaponUpgradeData>(weaponID), &WeaponUpgradeData::Step, step);
}
const MineToolDiggingPowerData* DesignData::TryGetMineToolDiggingPowerData(int toolID, int level) const {
    return FirstWith(sheets->GetGroup<MineToolDiggingPowerData>(toolID), &MineToolDiggingPowerData::Level, level);
}
const MineToolDiggingSpeedData* DesignData::TryGetMineToolDiggingSpeedData(int toolID, int level) const {
    return FirstWith(sheets->GetGroup<MineToolDiggingSpeedData>(toolID), &MineToolDiggingSpeedData::Level, level);
}
const PlayerUpgradeLevelData* DesignData::TryGetPlayerUpgradeLevelData(int upgradeID, int level) const {
    return FirstWith(sheets->GetGroup<PlayerUpgradeLevelData>(upgradeID), &PlayerUpgradeLevelData::Level, level);
}
const WorkerUpgradeLevelData* DesignData::TryGetWorkerUpgradeLevelData(int upgradeID, int level) const {
    return FirstWith(sheets->GetGroup<WorkerUpgradeLevelData>(upgradeID), &WorkerUpgradeLevelData::Level, level);
}
const WorkerUpgradeLevelData* DesignData::TryGetWorkerUpgradeBaseLevelData(int upgradeID) const {
    const auto rows = sheets->GetGroup<WorkerUpgradeLevelData>(upgradeID);
    const auto lowest = std::ranges::min_element(rows, {}, &WorkerUpgradeLevelData::Level);
    return lowest == rows.end() ? nullptr : &*lowest;
}
const FacilityUpgradeLevelData* DesignData::TryGetFacilityUpgradeLevelData(FacilityUpgradeType type, int level) const {
    return FirstWith(sheets->GetGroup<FacilityUpgradeLevelData>(int(type)), &FacilityUpgradeLevelData::Level, level);
}
const DynamiteUpgradeLevelData* DesignData::TryGetDynamiteUpgradeLevelData(DynamiteUpgradeType type, int level) const {
    const DynamiteUpgradeData* upgrade = TryGetDynamiteUpgradeData(type);
    if (!upgrade) return nullptr;
    return FirstWith(sheets->GetGroup<DynamiteUpgradeLevelData>(upgrade->ID), &DynamiteUpgradeLevelData::Level, level);
}
std::optional<int> DesignData::TryGetDynamiteUpgradeMaxLevel(DynamiteUpgradeType type) const {
    const DynamiteUpgradeData* upgrade = TryGetDynamiteUpgradeData(type);
    if (!upgrade) return {};
    const auto rows = sheets->GetGroup<DynamiteUpgradeLevelData>(upgrade->ID);
    if (rows.empty()) return {};
    return std::max(0, std::ranges::max(rows, {}, &DynamiteUpgradeLevelData::Level).Level);
}

int DesignData::GetWeaponUpgradeMaxStepCount(int weaponID, int level) const {
    int count = 0;
    for (const WeaponUpgradeData& row : sheets->GetGroup<WeaponUpgradeData>(weaponID))
        if (row.Level == level && row.UpgradeCount >= count) ++count;
    return count;
}

int DesignData::GetPlayerLevelByExp(std::int64_t exp) const {
    int level = 1;
    for (const LevelData* next; (next = GetLevelData(level + 1)) && exp >= next->RequireTotalExp;) ++level;
    return level;
}

const PointData* DesignData::GetExpPointData(ExpType type) const {
    const ExpData* exp = GetExpData(type);
    if (!exp) return nullptr;
    const auto adds = [&](const PointData& point) { return point.Type == PointType::Exp && point.Value == exp->ID; };
    const auto points = GetPointDataList();
    const auto found = std::ranges::find_if(points, adds);
    return found == points.end() ? nullptr : &*found;
}

std::optional<std::vector<ItemOrder>> DesignData::TryCreateCurrencyOrders(int goldAmount, int specialOreAmount) const {
    if (goldAmount < 0 || specialOreAmount < 0) return {};
    std::vector<ItemOrder> orders;
    for (const auto& [type, amount] :
         {std::pair{CurrencyType::Gold, goldAmount}, std::pair{CurrencyType::SpecialOre, specialOreAmount}}) {
        if (amount == 0) continue;
        const CurrencyData* currency = GetCurrencyData(type);
        if (!currency) return {};
        orders.push_back({TradableItemType::Currency, currency->ID, amount});
    }
    return orders;
}

const MineLayoutDesignData* DesignData::GetMineLayoutDesignData(MineType mineType) const {
    return IsDefined(mineType) && mineType != MineType::None ? &tuning->mines[int(mineType)] : nullptr;
}

const GameConfig* DesignData::GetGameConfig() const { return &tuning->game; }
const CustomerConfig* DesignData::GetCustomerConfig() const { return &tuning->customers; }
const FocusDirectionSettings* DesignData::GetFocusDirectionSettings() const { return &tuning->focusDirection; }
const FieldRewardOfferPlacementConfig* DesignData::GetFieldRewardOfferPlacementConfig() const {
    return &tuning->offerPlacement;
}
