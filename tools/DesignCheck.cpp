/*
 * Loads the sheets and JSON assets of a content folder and gathers lines about what doesn't fit
 * together. DesignCheck loads the tables while it is built, and its Run goes through the groups of
 * checks, which write to one list instead of stopping at the first fault. The pads that have a
 * price are collected on the way and looked up again for the mines, so the order of the checks
 * matters. FindDesignFaults runs this for the usual tables, then once more for each variant sheet,
 * with that sheet in place of the usual one.
 */
#include "DesignCheck.h"

#include <nlohmann/json.hpp>
#include <set>

#include "data/ColumnDataSet.h"
#include "data/ConstantValue.h"
#include "data/SheetDataContainer.h"
#include "data/names/MineType.h"
#include "data/names/MineUnlockBeaconResolver.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "guide/GuideQuestStepData.h"
#include "guide/UnlockBeaconData.h"
#include "kit/TextReading.h"

namespace {

// One object checks one set of tables, made of the folder and the variants it was given. It is
// good for a single Run, since that moves the list of faults out.
class DesignCheck {
public:
    explicit DesignCheck(const std::filesystem::path& folder, const ABTestValueConfig& variants = {})
        : folder(folder), variants(variants) {}

    // Faults that were logged while loading the tables are in the list already, so they come
    // first. CheckPads has to run before CheckMine, which looks for its pads in the set that
    // CheckPads fills; with an empty set, each placed beacon would seem to have no price.
    std::vector<std::string> Run() {
        CheckReferences();
        CheckTexts();
        CheckLevels();
        CheckOffers();
        CheckOnlyRows();
        CheckPads();
        CheckQuests();
        for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) CheckMine(mine);
        return std::move(faults);
    }

private:
    // Notes a fault and goes on, so that one run tells them all. The text is put together before
    // the call, even when nothing is wrong, so building it must work in both cases.
    void Need(bool isFine, const std::string& fault) {
        if (!isFine) faults.push_back(fault);
    }

    // Groups are looked up by Key() too, so all rows of one group get the same name here.
    template <class TData> static std::string Row(const TData& row) {
        return NameOf(typeid(TData)) + " " + std::to_string(row.Key());
    }

    // The field names a row, or a group of rows, of another table.
    template <class TTarget, class TData> void NeedRows(int TData::*field, const char* name) {
        // An empty group means that nothing has this number. So the same test serves for tables
        // with one row per number and for those with many.
        for (const TData& row : sheets.GetAll<TData>())
            Need(!sheets.GetGroup<TTarget>(row.*field).empty(), Row(row) + ": there is no " + NameOf(typeid(TTarget)) +
                                                                    " " + std::to_string(row.*field) + " for its " +
                                                                    name);
    }
    void CheckReferences() {
        NeedRows<BuffData>(&TimePassData::Value, "Value");
        NeedRows<ExpData>(&PointData::Value, "Value");
        NeedRows<StatusData>(&RockData::StatusID, "StatusID");
        NeedRows<RockDropData>(&RockData::DropID, "DropID");
        NeedRows<MineToolData>(&MineToolUnlockPickupData::MineToolKey, "MineToolKey");
        NeedRows<ReceiveData>(&FieldRewardOfferData::ReceiveID, "ReceiveID");
        NeedRows<ConsumeData>(&FieldRewardOfferData::PriorityConsume, "PriorityConsume");
        NeedRows<ConsumeData>(&FieldRewardOfferData::NormalConsume, "NormalConsume");
        // BuffKey is a list, which NeedRows can't take, so its entries are looked up one by one.
        for (const BuffData& buff : sheets.GetAll<BuffData>())
            for (const int detail : buff.BuffKey)
                Need(sheets.GetSingle<BuffDetailData>(detail),
                     Row(buff) + ": there is no detail " + std::to_string(detail));
        // Only drops of type Ore have to name an ore. With another type, OreType may stay None.
        for (const RockDropData& drop : sheets.GetAll<RockDropData>())
            Need(drop.DropType != RockDropType::Ore || drop.OreType != OreType::None, Row(drop) + " is no ore");
    }

    // Takes one or more text fields of a table. Each key must lead to a row with en, kr and jp
    // filled in; two languages out of three are still a fault.
    template <class TData, class... Fields> void NeedTexts(Fields... fields) {
        for (const TData& row : sheets.GetAll<TData>())
            for (const std::string& key : {row.*fields...}) {
                const LocalizeTextData* text = sheets.GetSingle<LocalizeTextData>(key);
                Need(text && !text->en.empty() && !text->kr.empty() && !text->jp.empty(),
                     Row(row) + ": the text " + key + " is missing");
            }
    }
    // The fields are listed by hand. A new table with texts, or a new text field in one of these,
    // has to be entered here, or it goes unchecked.
    void CheckTexts() {
        NeedTexts<CurrencyData>(&CurrencyData::NameLocaleKey, &CurrencyData::DescLocaleKey);
        NeedTexts<TokenData>(&TokenData::NameLocaleKey, &TokenData::DescLocaleKey);
        NeedTexts<TimePassData>(&TimePassData::NameLocaleKey, &TimePassData::DescLocaleKey);
        NeedTexts<PointData>(&PointData::NameLocaleKey, &PointData::DescLocaleKey);
        NeedTexts<ContextGoldData>(&ContextGoldData::NameLocaleKey, &ContextGoldData::DescLocaleKey);
        NeedTexts<PlayerUpgradeData>(&PlayerUpgradeData::Name, &PlayerUpgradeData::Desc);
        NeedTexts<WorkerUpgradeData>(&WorkerUpgradeData::Name, &WorkerUpgradeData::Desc);
        NeedTexts<FacilityUpgradeData>(&FacilityUpgradeData::Name, &FacilityUpgradeData::Desc);
        NeedTexts<WeaponData>(&WeaponData::NameKey);
        NeedTexts<FieldRewardOfferData>(&FieldRewardOfferData::NameKey, &FieldRewardOfferData::DescKey);
        NeedTexts<DialogData>(&DialogData::NameKey, &DialogData::TextKey);
    }

    // The rows of each track count up without a gap, and each track has some.
    template <class TLevel, class TTrack> void NeedLevels(int TLevel::*number, int first) {
        // Levels 1, 2, 4 give one fault, "3 is missing before 4": the count then goes on from the
        // row that was found, with 5, so a gap isn't told again for the rows after it. A level
        // that comes twice is a fault too, since after 2 a 3 is expected. Rows are taken in the
        // order of the group.
        for (const TTrack& track : sheets.GetAll<TTrack>()) {
            const auto levels = sheets.GetGroup<TLevel>(track.Key());
            Need(!levels.empty(), Row(track) + " has no " + NameOf(typeid(TLevel)));
            int expected = first;
            for (const TLevel& level : levels) {
                const int next = level.*number;
                Need(next == expected,
                     Row(level) + ": " + std::to_string(expected) + " is missing before " + std::to_string(next));
                expected = next + 1;
            }
        }
        // The other direction: the key of a level is the number of its track, and a level whose
        // track is missing was not looked at above.
        for (const TLevel& level : sheets.GetAll<TLevel>())
            Need(sheets.GetSingle<TTrack>(level.Key()), Row(level) + " belongs to no " + NameOf(typeid(TTrack)));
    }
    // Facility levels and weapon steps count from 0, the others from 1.
    void CheckLevels() {
        NeedLevels<PlayerUpgradeLevelData, PlayerUpgradeData>(&PlayerUpgradeLevelData::Level, 1);
        NeedLevels<WorkerUpgradeLevelData, WorkerUpgradeData>(&WorkerUpgradeLevelData::Level, 1);
        NeedLevels<FacilityUpgradeLevelData, FacilityUpgradeData>(&FacilityUpgradeLevelData::Level, 0);
        NeedLevels<DynamiteUpgradeLevelData, DynamiteUpgradeData>(&DynamiteUpgradeLevelData::Level, 1);
        NeedLevels<MineToolDiggingPowerData, MineToolData>(&MineToolDiggingPowerData::Level, 1);
        NeedLevels<MineToolDiggingSpeedData, MineToolData>(&MineToolDiggingSpeedData::Level, 1);
        NeedLevels<WeaponUpgradeData, WeaponData>(&WeaponUpgradeData::Step, 0);
        // Starting at -1 lets the first level ask for 0. From then on the total has to grow with
        // each row, so 0, 100, 100 has a fault at the third. The expected level goes up by one per
        // row whatever the row says, so rows that follow a gap are named as well.
        int level = 1, exp = -1;
        for (const LevelData& row : sheets.GetAll<LevelData>()) {
            Need(row.Level == level++, Row(row) + ": the level before it is missing");
            Need(row.RequireTotalExp > exp, Row(row) + " asks for no more than the one before");
            exp = row.RequireTotalExp;
        }
    }

    // What offers give and take exists.
    template <class TData> void NeedOrders() {
        for (const TData& row : sheets.GetAll<TData>()) {
            // Value1 is the number of a row in the table that ItemType picks, Value2 how much of
            // it is traded.
            const int id = row.Value1;
            // A type without a case of its own ends in false and so is a fault, as None is. A new
            // TradableItemType needs its table here.
            const auto isThere = [&] {
                switch (row.ItemType) {
                    case TradableItemType::Currency: return sheets.GetSingle<CurrencyData>(id) != nullptr;
                    case TradableItemType::Token: return sheets.GetSingle<TokenData>(id) != nullptr;
                    case TradableItemType::TimePass: return sheets.GetSingle<TimePassData>(id) != nullptr;
                    case TradableItemType::Point: return sheets.GetSingle<PointData>(id) != nullptr;
                    case TradableItemType::ContextGold: return sheets.GetSingle<ContextGoldData>(id) != nullptr;
                    case TradableItemType::HandProduct: return sheets.GetSingle<HandProductData>(id) != nullptr;
                    case TradableItemType::None: break;
                }
                return false;
            };
            // An amount of zero or less gets the same message as a row that is missing.
            Need(isThere() && row.Value2 > 0,
                 Row(row) + " trades " + ToText(row.ItemType) + " " + std::to_string(id) + ", of which there is none");
        }
    }
    void CheckOffers() {
        NeedOrders<ReceiveData>();
        NeedOrders<ConsumeData>();
        // A price without a row has been told by CheckReferences, so it is passed over here
        // instead of being named twice.
        for (const FieldRewardOfferData& gift : sheets.GetAll<FieldRewardOfferData>())
            for (const int price : {gift.PriorityConsume, gift.NormalConsume})
                if (const ConsumeData* row = sheets.GetSingle<ConsumeData>(price))
                    Need(row->ItemType == TradableItemType::Token, Row(gift) + " must cost a token");
    }

    // Rows that the game asks for by itself.
    void CheckOnlyRows() {
        // These numbers are fixed and stand in no other table, so CheckReferences can't notice
        // that they are missing.
        Need(sheets.GetSingle<StatusData>(1), "StatusData 1, the miner's, is missing");
        Need(sheets.GetSingle<CustomerStatusData>(1), "CustomerStatusData 1 is missing");
        // Goes through the enum itself, so a product that is added without a weapon shows up here.
        // EquipID turns the product into the number of its row.
        for (const auto& [type, name] : NamesOf(ProductType{}))
            Need(type == ProductType::None || sheets.GetSingle<WeaponData>(ConstantValue::EquipID(type)),
                 "WeaponData has no " + std::string(name));
        // Row number and enum value must agree, so whoever changes one has to change the other.
        for (const FacilityUpgradeData& row : sheets.GetAll<FacilityUpgradeData>())
            Need(row.ID == int(row.FacilityUpgradeType), Row(row) + " must have the number of its FacilityUpgradeType");
    }

    // Gives the records as raw JSON, so names can be checked as they are written. The list is
    // returned by value, and callers may loop over the result directly, since the temporary lives
    // as long as the loop. A file without "_datas" throws.
    Json Records(const std::string& asset) const {
        return ReadJson(folder / "assets/Data" / (asset + ".json")).at("_datas");
    }

    void CheckPads() {
        for (const Json& record : Records("UnlockBeaconDataGroup")) {
            const std::string name = record["_beacon"];
            const auto beacon = FromText<UnlockBeacon>(name);
            Need(beacon.has_value(), "UnlockBeaconDataGroup: there is no pad " + name);
            const Json payment = record.value("_payment", Json());
            // An amount that is left out counts as -1 and fails like a negative one. 0 is a valid
            // price, for a pad that is free.
            Need(payment.is_object() && payment.value("_amount", -1) >= 0, "The pad " + name + " has no price");
            Need(!record["_completeCommands"].empty(), "The pad " + name + " builds nothing");
            // An unknown name has been told above, and there is no pad to remember or to compare
            // the payment with.
            if (!beacon) continue;
            // Remembered even if its record had a fault, so that gates and mines don't complain
            // about the same pad again.
            pads.insert(*beacon);
            // Only the type is set, as the amount was dealt with above. A payment without "_type"
            // counts as gold.
            UnlockPayment price;
            price.type = FromText<UnlockPaymentType>(payment.value("_type", "Gold")).value_or(UnlockPaymentType::Gold);
            Need(price.IsAllowedFor(*beacon), "The pad " + name + " takes no " + ToText(price.type));
        }
        // Needs the full set of pads, so it can't be merged into the loop above: a gate may belong
        // to any pad there.
        for (const char* gates : {"StandAloneUnlockDataGroup", "LevelUnlockDataGroup"})
            for (const Json& gate : Records(gates)) {
                const auto beacon = FromText<UnlockBeacon>(gate["_beacon"].get<std::string>());
                Need(beacon && pads.contains(*beacon),
                     std::string(gates) + ": the pad " + gate["_beacon"].dump() + " has no price");
            }
    }

    // Either would end them all without a word.
    void CheckQuests() {
        GuideQuestDataGroupSO quests;
        Fields::Load(quests, folder / "assets/Data/GuideQuestDataGroup.json");
        int last = 0;
        // Disabled quests don't move the end: with steps 1 to 5, of which 5 is disabled, 1 to 4
        // are asked for.
        for (const GuideQuestStepEntry& quest : quests.steps) last = std::max(last, quest.isDisabled ? 0 : quest.step);
        for (int step = 1; step <= last; ++step) {
            const GuideQuestStepData* quest = quests.TryGet(step);
            Need(quest, "Quest " + std::to_string(step) + " is missing");
            // A missing quest is told once, by the line above; only one that is there is asked for
            // its condition.
            Need(!quest || quest->condition, "Quest " + std::to_string(step) + " has no condition");
        }
    }

    void CheckMine(MineType mine) {
        MineLayoutDesignData design;
        Fields::Load(design, folder / "assets/Data" / ("MineLayoutDesignData_" + ToText(mine) + ".json"));
        const int roomCount = int(design.Rooms.size());
        // Rooms are numbered from 1 in the messages and for the pad lookup, while the list starts
        // at 0.
        for (int number = 1; number <= roomCount; ++number) {
            const MineRoomDesignData& room = design.Rooms[number - 1];
            const std::string place = ToText(mine) + " mine, room " + std::to_string(number) + ": ";
            CheckShape(room, number, place);
            for (const MineRockDesignData& rock : room.Rocks)
                Need(sheets.GetSingle<RockData>(rock.RockDataID),
                     place + "no RockData " + std::to_string(rock.RockDataID));
            for (const MineToolUnlockPickupDesignData& pickup : room.MineToolUnlockPickups)
                Need(sheets.GetSingle<MineToolUnlockPickupData>(pickup.MineToolUnlockPickupID),
                     place + "no MineToolUnlockPickupData " + std::to_string(pickup.MineToolUnlockPickupID));
            for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{})) {
                // Only beacons that the design really places need a pad.
                if (!room.Beacons.Of(role).Placed) continue;
                // The place depends on the number of the room, on how many rooms there are and on
                // whether the mine has immortal rocks, not on the role alone. So adding a room can
                // change which pad an older one needs. If no place or no pad is found, that is the
                // same fault as a pad without a price.
                const auto type =
                    MineUnlockBeaconResolver::TryGetPlaceType(number, roomCount, !design.ImmortalRocks.empty(), role);
                const auto pad = type ? MineUnlockBeaconResolver::TryGetTarget(mine, *type) : std::nullopt;
                Need(pad && pads.contains(*pad), place + "the pad for " + std::string(name) + " has no price");
            }
        }
    }

    // A room that could not be entered, left or crossed by the cart
    void CheckShape(const MineRoomDesignData& room, int number, const std::string& place) {
        Need(number <= MineLayoutDesignData::MaxSupportedRoomCount, place + "there are no places and pads for it");
        // Works both ways: a first room with a door is as wrong as a second one without.
        Need(room.EntranceDoorPlaced == (number > 1), place + "all rooms but the first begin with a door");
        // Columns and Rows are counts, so in a room of 8 columns the door may be at 0 to 7.
        Need(room.EntranceDoorX >= 0 && room.EntranceDoorX < room.Columns, place + "the door is outside");
        Need(room.TeleportCaveY >= 0 && room.TeleportCaveY < room.Rows, place + "the way out is outside");
        Need(room.RailPoints.size() >= 2, place + "rails need at least two points");
        for (const MineRailPointDesignData& point : room.RailPoints)
            Need(point.Grid.x < room.Columns && point.Grid.y < room.Rows, place + "the rails leave it");
    }

    // Whatever the loader logs becomes a fault like those of the checks. The container is given
    // the same log.
    SheetDataContainer LoadTables() {
        const SheetLog log = [this](const std::string& line) { faults.push_back(line); };
        SheetDataLoadConfig config;
        Fields::Load(config, folder / "assets/SheetDataLoadConfig.json");
        return {LoadSheets(config, variants, {folder / "sheets", log}), log};
    }

    const std::filesystem::path folder;
    const ABTestValueConfig variants;
    std::vector<std::string> faults;
    // Must stay below folder, variants and faults: members are built in the order of their
    // declaration, and LoadTables reads the first two and writes to the third.
    const SheetDataContainer sheets = LoadTables();
    // Filled by CheckPads, which also reads it for the gates, and read again by CheckMine.
    std::set<UnlockBeacon> pads;  // that have a price
};

}  // namespace

// "LevelData2" is a variant of "LevelData".
static ColumnDataCollection SheetsIn(const std::filesystem::path& folder, const SheetLog& log) {
    // Reads the folder without choosing a variant, so that all versions of a table lie side by
    // side under its name.
    SheetDataLoadConfig config;
    Fields::Load(config, folder / "assets/SheetDataLoadConfig.json");
    ColumnDataCollection all;
    for (const auto& entry : std::filesystem::directory_iterator(folder / "sheets")) {
        if (entry.path().extension() != ".csv") continue;
        const std::string name = entry.path().stem();
        // For "LevelData2" this is 9, which splits the name into "LevelData" and 2. Without digits
        // at the end, the rest is empty and no number, so it becomes variant 0, the usual table.
        // Digits further ahead stay part of the name.
        const std::size_t end = name.find_last_not_of("0123456789") + 1;
        const int variant = ToNumber<int>(name.substr(end)).value_or(0);
        all[name.substr(0, end)].AddDataRows(variant, ParseCsv(*ReadSheet(entry.path(), config.isEncrypt)), log);
    }
    return all;
}

// A multiset, since tables with groups repeat their keys: 1, 1, 2 is not the same as 1, 2, so a
// lost level is noticed, while the order of the rows makes no difference. The key is the first
// cell, so each row needs at least one.
static std::multiset<std::string> KeysIn(const CsvSheet& sheet) {
    std::multiset<std::string> keys;
    for (const std::vector<std::string>& cells : sheet.rows) keys.insert(cells.front());
    return keys;
}

std::vector<std::string> FindDesignFaults(const std::filesystem::path& folder) {
    std::vector<std::string> faults = DesignCheck(folder).Run();
    const SheetLog log = [&](const std::string& line) { faults.push_back(line); };
    for (const auto& [table, variants] : SheetsIn(folder, log)) {
        // Without a usual sheet there are no keys to compare with, but the variants still get
        // their own check below.
        const CsvSheet* usual = variants.GetDataRows(0);
        if (!usual) log("There are only variants of " + table);
        // Nobody reads these before their test begins.
        for (const auto& [value, sheet] : variants.ABTestGroups()) {
            // 0 is the usual sheet, which the first Run has covered.
            if (value == 0) continue;
            const std::string file = table + std::to_string(value) + ".csv";
            if (usual && KeysIn(sheet) != KeysIn(*usual)) log(file + " has other keys than " + table + ".csv");
            // Everything is checked again with just this table swapped, as a variant can break
            // what other tables refer to. Variants of two tables are not tried together. A fault
            // that lies in another table turns up again under this file's name.
            for (const std::string& fault : DesignCheck(folder, {{{table, value}}}).Run()) log(file + ": " + fault);
        }
    }
    return faults;
}
