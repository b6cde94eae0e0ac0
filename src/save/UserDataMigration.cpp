/*
 * Brings saves of older versions up to the current one, and can write the current data in an older
 * form. Going up, each step rewrites the keys that changed in its version, and the steps run from
 * the oldest to the newest. Going back, the data is first written for the wanted version, and then
 * the old keys are put on top.
 */
#include "save/UserDataMigration.h"

#include "data/DesignData.h"
#include "data/names/CurrencyType.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/CurrencyData.h"
#include "data/tables/MineToolData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "engine/Format.h"
#include "save/UserDataPersistence.h"

// Up to version 12, the purse and the count of minerals had keys of their own.
static constexpr std::pair<const char*, CurrencyType> oldPurse[] = {{"gold", CurrencyType::Gold},
                                                                    {"specialOre", CurrencyType::SpecialOre}};

static void MigrateToV13(SaveFile& progression, const DesignData& design) {
    UserDataRuntime data;
    // The old amounts move to the ID of their currency, so the table must have a row for both gold
    // and special ore.
    for (const auto& [key, currency] : oldPurse)
        progression.Load(key, data.currencyAmounts[design.GetCurrencyData(currency)->ID]);
    int minerals = 0;
    progression.Load("mineralCount", minerals);
    data.userProgressRecords[UserProgressRecordType::SpecialOreMinedAmount] = minerals;
    progression.Save("currencyAmounts", data.currencyAmounts);
    progression.Save("userProgressRecords", data.userProgressRecords);
}

static void GoBackBeforeV13(SaveFile& progression, const UserDataRuntime& data, const DesignData& design) {
    for (const auto& [key, currency] : oldPurse)
        progression.Save(key, data.currencyAmounts.GetOr(design.GetCurrencyData(currency)->ID, 0));
    const std::int64_t minerals = data.userProgressRecords.GetOr(UserProgressRecordType::SpecialOreMinedAmount, 0);
    progression.Save("mineralCount", static_cast<int>(minerals));
}

// Up to version 14, all workers of a trade had one level, and every miner had a pickaxe and nothing else.
static void MigrateToV15(SaveFile& progression, const DesignData& design) {
    OrderedMap<WorkerUpgradeType, int> byTrade;
    // The same key holds levels by trade before version 15 and levels by place from then on. It
    // must be read before it is saved below, and this step must not run on data that is already by
    // place.
    progression.Load("workerUpgrade", byTrade);
    OrderedMap<PlaceType, int> byPlace;
    // Every worker takes over the level of the trade: if a trade with two places had level 4, both
    // places get 4. A trade without a stored level adds no entry.
    for (const WorkerUpgradeData* worker : design.GetWorkerUpgradeDataList())
        if (const int* level = byTrade.Find(worker->WorkerUpgradeType)) byPlace[worker->PlaceType] = *level;
    progression.Save("workerUpgrade", byPlace);
    const int pickaxe = design.GetMineToolData(MineToolType::Pickaxe)->ID;
    progression.Save("equippedMineToolID", pickaxe);
    progression.Save("unlockedMineToolIDs", std::vector{pickaxe});
}

static void GoBackBeforeV15(SaveFile& progression, const UserDataRuntime& data, const DesignData& design) {
    OrderedMap<WorkerUpgradeType, int> byTrade;
    for (const auto& [place, level] : data.workerUpgradeByPlace)
        if (const WorkerUpgradeData* worker = design.GetWorkerUpgradeData(place))
            byTrade[worker->WorkerUpgradeType] = std::max(byTrade[worker->WorkerUpgradeType], level);
    progression.Save("workerUpgrade", byTrade);
}

void UserDataMigration::MigrateToCurrent(SaveFile& header, SaveFile& progression, const DesignData& design) {
    int version = 0;
    header.Load("version", version);
    // Stops before progression is touched. Saves newer than this program are refused too, as there
    // is no step that leads down from them.
    if (version < oldestVersion || version > UserDataPersistence::version)
        throw std::runtime_error(Format("UserData schema v{0} is not supported. Supported range: v{1}..v{2}.",
                                        {version, oldestVersion, UserDataPersistence::version}));
    // A save of version 12 goes through both steps, one of 13 or 14 only through the second, and a
    // current one through neither.
    if (version < 13) MigrateToV13(progression, design);
    if (version < 15) MigrateToV15(progression, design);
    // Saved last, so that a step that throws does not leave a header claiming the new version.
    header.Save("version", UserDataPersistence::version);
}

void UserDataMigration::WriteRuntime(SaveFile& file, const UserDataRuntime& data, int version,
                                     const DesignData& design) {
    UserDataPersistence::WriteRuntime(file, data, version);
    // These must follow the general write, so that their form of a key is the one that remains.
    // Version 14 needs only the second, version 12 needs both.
    if (version < 13) GoBackBeforeV13(file, data, design);
    if (version < 15) GoBackBeforeV15(file, data, design);
}
