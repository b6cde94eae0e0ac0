/*
 * Compares the tables with each other once they are loaded. The constructor only teaches the
 * glossary which rows and texts there are; Run then walks the tables by itself. Gaps in what the
 * game asks for directly, such as the first level of the miner's upgrades, go to glossary.fault,
 * while whatever passes through Need is a remark. The answers hold `this`, and the sheets are held
 * by reference, so both must be there until the glossary has answered.
 */
#include "app/DesignCheck.h"

#include "engine/Format.h"

DesignCheck::DesignCheck(const SheetDataContainer& sheets, Glossary& glossary, const ABTestValueConfig& variants)
    : sheets(sheets), glossary(glossary), variants(variants) {
    Explain();
}

void DesignCheck::Explain() {
    glossary.ExplainData(AText, [this](const auto& asked) { return HasText(asked.name, asked.noun.values); });
    glossary.ExplainData({"table"}, [](const auto& asked) { return FromText<ESheetData>(asked.name).has_value(); });
    ForEachSheet([&](auto kind) {
        using TData = typename decltype(kind)::Data;
        // Texts are left out because their keys are words, which std::stoi below would refuse;
        // they have their own answer above.
        if constexpr (!std::same_as<TData, LocalizeTextData>)
            glossary.ExplainData({ToText(kind.id).c_str()}, [this](const auto& asked) {
                // One row with the key is enough, as some tables have several for one key.
                return !sheets.GetGroup<TData>(std::stoi(asked.name)).empty();
            });
    });
    // A mine can't be built without its rocks, nor a rock without its hit points.
    glossary.Explain({"RockData"}, [this](const auto& asked) {
        const auto* rock = sheets.GetSingle<RockData>(std::stoi(asked.name));
        // The answer is only about the rock itself; a missing StatusData is told on the side. It
        // is a fault here because something asks for this rock, while CheckOnlyRows merely remarks
        // on it for all rocks.
        if (rock) NeedRow<StatusData>(rock->StatusID, "rock " + asked.name, glossary.fault);
        return rock != nullptr;
    });
}

// Nothing in it waits for a value that nobody has.
bool DesignCheck::HasText(const std::string& key, int values) const {
    const auto* text = sheets.GetSingle<LocalizeTextData>(key);
    if (!text) return false;
    // The number 1 stands in for each value that the asker will give. With one value, "{0} of {1}"
    // can't be filled, Format throws, and the text counts as missing. This has to work in all
    // three languages.
    const std::vector<TextValue> filled(values, 1);
    for (const std::string& inLanguage : {text->en, text->kr, text->jp}) {
        try {
            Format(inLanguage, filled);
        } catch (const std::exception&) {
            return false;
        }
    }
    return true;
}

void DesignCheck::Run() {
    CheckDrops();
    CheckLevels();
    CheckOffers();
    CheckOnlyRows();
}

// Leads a designer to the file that was really read: variant 2 of RockData is RockData2.csv, and
// variant 0 is plain RockData.csv.
template <class TData> std::string DesignCheck::FileOf() const {
    const std::string table = NameOf(typeid(TData));
    const int variant = variants.ValueOf(table);
    return "content/journey/sheets/" + table + (variant ? std::to_string(variant) : "") + ".csv";
}

template <class TData> std::string DesignCheck::Row(const TData& row) const {
    return FileOf<TData>() + ": row " + std::to_string(row.Key());
}

void DesignCheck::CheckDrops() {
    // Only drops of type Ore need an OreType; for others it is not looked at.
    for (const RockDropData& drop : sheets.GetAll<RockDropData>())
        Need(drop.DropType != RockDropType::Ore || drop.OreType != OreType::None,
             Row(drop) + ", RockDropValue: an ore is wanted here.");
}

// The rows with one key have all numbers without a gap, in whichever order.
template <class TLevel> void DesignCheck::NeedAll(int TLevel::*number, int first) const {
    // Pairs of key and number. A pair that is there already can't be added again, which is how
    // duplicates are found.
    std::set<std::pair<int, int>> numbers;
    for (const TLevel& level : sheets.GetAll<TLevel>()) {
        const bool isNew = numbers.emplace(level.Key(), level.*number).second;
        Need(isNew, Row(level) + ": there are two " + std::to_string(level.*number) + ".");
    }
    // Each number above `first` needs the one below it. With first = 1 and the levels 1, 2 and 5
    // under key 7, only 5 fails, and "4 is missing before 5" is told: a wide gap is one remark,
    // naming its upper end. Levels that start at 2 lack 1 in the same way.
    for (const auto& [key, next] : numbers)
        Need(next <= first || numbers.contains({key, next - 1}),
             Format("{0}: row {1}: {2} is missing before {3}.", {FileOf<TLevel>(), key, next - 1, next}));
}

// Each track has some of them.
template <class TLevel, class TTrack> void DesignCheck::NeedLevels(int TLevel::*number, int first) const {
    // Looks in both directions: a track without levels would not show up among the levels, nor a
    // level without a track among the tracks.
    for (const TTrack& track : sheets.GetAll<TTrack>())
        Need(!sheets.GetGroup<TLevel>(track.Key()).empty(), Row(track) + " has no " + NameOf(typeid(TLevel)) + ".");
    NeedAll(number, first);
    for (const TLevel& level : sheets.GetAll<TLevel>())
        Need(sheets.GetSingle<TTrack>(level.Key()), Row(level) + " belongs to no " + NameOf(typeid(TTrack)) + ".");
}

void DesignCheck::CheckLevels() {
    // The game asks what the miner and his workers can do. He begins with level 1, they with the lowest that there is.
    for (const PlayerUpgradeData& row : sheets.GetAll<PlayerUpgradeData>())
        if (!std::ranges::count(sheets.GetGroup<PlayerUpgradeLevelData>(row.ID), 1, &PlayerUpgradeLevelData::Level))
            glossary.fault(Row(row) + " has no first PlayerUpgradeLevelData.");
    for (const WorkerUpgradeData& row : sheets.GetAll<WorkerUpgradeData>())
        if (sheets.GetGroup<WorkerUpgradeLevelData>(row.ID).empty())
            glossary.fault(Row(row) + " has no WorkerUpgradeLevelData.");
    // The last argument is where counting starts: facilities and weapons have a step 0, the others
    // begin with 1.
    NeedLevels<PlayerUpgradeLevelData, PlayerUpgradeData>(&PlayerUpgradeLevelData::Level, 1);
    NeedLevels<WorkerUpgradeLevelData, WorkerUpgradeData>(&WorkerUpgradeLevelData::Level, 1);
    NeedLevels<FacilityUpgradeLevelData, FacilityUpgradeData>(&FacilityUpgradeLevelData::Level, 0);
    NeedLevels<DynamiteUpgradeLevelData, DynamiteUpgradeData>(&DynamiteUpgradeLevelData::Level, 1);
    NeedLevels<MineToolDiggingPowerData, MineToolData>(&MineToolDiggingPowerData::Level, 1);
    NeedLevels<MineToolDiggingSpeedData, MineToolData>(&MineToolDiggingSpeedData::Level, 1);
    NeedLevels<WeaponUpgradeData, WeaponData>(&WeaponUpgradeData::Step, 0);
    NeedAll(&DialogData::Order, 1);
    for (const LevelData& row : sheets.GetAll<LevelData>()) {
        const LevelData* before = sheets.GetSingle<LevelData>(row.Level - 1);
        Need(before || row.Level == 1, Row(row) + ": the level before it is missing.");
        // The total must really grow: after a level that requires 100, another 100 is told and 101
        // is fine.
        Need(!before || row.RequireTotalExp > before->RequireTotalExp,
             Row(row) + " asks for no more than the one before.");
    }
}

// What offers give and take exists.
template <class TData> void DesignCheck::NeedOrders() const {
    // Value1 is a key whose table depends on ItemType, and Value2 has to be 1 or more. The remark
    // is the same whichever of the two fails. An ItemType of None never passes.
    for (const TData& row : sheets.GetAll<TData>()) {
        const int id = row.Value1;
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
        Need(isThere() && row.Value2 > 0,
             Row(row) + " trades " + ToText(row.ItemType) + " " + std::to_string(id) + ", of which there is none.");
    }
}

void DesignCheck::CheckOffers() {
    NeedOrders<ReceiveData>();
    NeedOrders<ConsumeData>();
    // A price without a ConsumeData row is passed over here; only rows that exist must cost a
    // token.
    for (const FieldRewardOfferData& gift : sheets.GetAll<FieldRewardOfferData>())
        for (const int price : {gift.PriorityConsume, gift.NormalConsume})
            if (const ConsumeData* row = sheets.GetSingle<ConsumeData>(price))
                Need(row->ItemType == TradableItemType::Token, Row(gift) + " must cost a token.");
}

// The caller chooses how serious a gap is by handing over glossary.fault or glossary.remark.
template <class TData> void DesignCheck::NeedRow(int id, const std::string& whose, const Glossary::Tell& tell) const {
    if (!sheets.GetSingle<TData>(id))
        tell(Format("{0}: row {1} is missing, that of {2}.", {FileOf<TData>(), id, whose}));
}

// The game asks for the row of a kind.
template <class TData, class TKind> void DesignCheck::NeedEach(TKind TData::*kind) const {
    // Goes through the values of the enum, not the rows, so a value that was added without a row
    // is noticed. "None" needs no row.
    for (const auto& [value, name] : NamesOf(TKind{}))
        Need(name == "None" || std::ranges::count(sheets.GetAll<TData>(), value, kind) > 0,
             Format("{0}: there is no row for {1}.", {FileOf<TData>(), name}));
}

// Rows that the game asks for by itself.
void DesignCheck::CheckOnlyRows() {
    NeedRow<StatusData>(1, "the miner", glossary.fault);
    NeedRow<CustomerStatusData>(1, "customers", glossary.fault);
    for (const RockData& rock : sheets.GetAll<RockData>())
        NeedRow<StatusData>(rock.StatusID, "rock " + std::to_string(rock.ID), glossary.remark);
    // A row may be found by its ID or by its Type, so the two numbers have to agree.
    for (const CurrencyData& row : sheets.GetAll<CurrencyData>())
        Need(row.ID == int(row.Type), Row(row) + " must have the number of its Type, by which saves know it.");
    for (const FacilityUpgradeData& row : sheets.GetAll<FacilityUpgradeData>())
        Need(row.ID == int(row.FacilityUpgradeType), Row(row) + " must have the number of its FacilityUpgradeType.");
    NeedEach(&CurrencyData::Type);
    NeedEach(&TokenData::Type);
    NeedEach(&ExpData::Type);
    NeedEach(&PointData::Type);
    NeedEach(&MineToolData::Type);
    NeedEach(&DynamiteUpgradeData::UpgradeType);
    NeedEach(&FacilityUpgradeData::FacilityUpgradeType);
}
