#include "app/DesignCheck.h"

#include "data/ConstantValue.h"
#include "data/names/MineType.h"
#include "data/names/MineUnlockBeaconResolver.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Format.h"
#include "guide/GuideQuestStepData.h"
#include "guide/UnlockBeaconData.h"

namespace {

// Goes through the columns of a row, which say what they need.
struct CellCheck {
    template <class T, class... Needs> void operator()(std::string_view column, const T& value, const Needs&... needs) {
        name = column;
        (Check(value, needs), ...);
    }
    void ByMemberName(std::string_view, const auto&) {}
    void InAnyCase(std::string_view, const auto&, bool) {}

    void Check(double number, const Limits& limits) const {
        if (const std::string problem = ProblemOf(number, limits); !problem.empty())
            glossary.tell(Format("{0}: {1}: {2}.", {glossary.file, Place(), problem}));
    }
    void Check(const std::string& value, const Noun& noun) const { glossary.Ask(noun, value, Place()); }
    void Check(int id, const Noun& noun) const { glossary.Ask(noun, std::to_string(id), Place()); }
    void Check(const std::vector<int>& ids, const Noun& noun) const {
        for (const int id : ids) Check(id, noun);
    }

    std::string Place() const { return "row " + row + ", " + std::string(name); }

    Glossary& glossary;
    const std::string row;
    std::string_view name = {};  // of the column
};

}  // namespace

DesignCheck::DesignCheck(const std::filesystem::path& folder, Glossary& glossary, const ABTestValueConfig& variants)
    : folder(folder), glossary(glossary), variants(variants) {
    Explain();
}

SheetDataContainer DesignCheck::LoadTables() {
    const SheetLog log = [this](const std::string& line) { glossary.tell(line); };
    SheetDataLoadConfig config;
    Fields::Load(config, folder / "assets/SheetDataLoadConfig.json");
    return {LoadSheets(config, variants, {folder / "sheets", log}), log};
}

void DesignCheck::Explain() {
    glossary.Explain(AText, [this](const auto& asked) { return HasText(asked.name, asked.noun.values); });
    glossary.Explain({"table"}, [](const auto& asked) { return FromText<ESheetData>(asked.name).has_value(); });
    ForEachSheet([&](auto kind) {
        using TData = typename decltype(kind)::Data;
        if constexpr (!std::same_as<TData, LocalizeTextData>)
            glossary.Explain({ToText(kind.id).c_str()}, [this](const auto& asked) {
                return !sheets.GetGroup<TData>(std::stoi(asked.name)).empty();
            });
    });
}

// In all languages, and nothing in it waits for a value that nobody has.
bool DesignCheck::HasText(const std::string& key, int values) const {
    const auto* text = sheets.GetSingle<LocalizeTextData>(key);
    if (!text) return false;
    const std::vector<TextValue> filled(values, 1);
    for (const std::string& inLanguage : {text->en, text->kr, text->jp}) {
        if (inLanguage.empty()) return false;
        try {
            Format(inLanguage, filled);
        } catch (const std::exception&) {
            return false;
        }
    }
    return true;
}

void DesignCheck::Run() {
    CheckCells();
    CheckLevels();
    CheckOffers();
    CheckOnlyRows();
    const auto attempt = [this](auto check) {
        try {
            check();
        } catch (const std::exception& error) {
            glossary.tell(error.what());
        }
    };
    attempt([this] { CheckPads(); });
    attempt([this] { CheckQuests(); });
    for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) attempt([&] { CheckMine(mine); });
}

template <class TData> std::string DesignCheck::FileOf() const {
    const std::string table = NameOf(typeid(TData));
    const int variant = variants.ValueOf(table);
    return folder / "sheets" / (table + (variant ? std::to_string(variant) : "") + ".csv");
}

template <class TData> std::string DesignCheck::Row(const TData& row) const {
    return FileOf<TData>() + ": row " + std::to_string(row.Key());
}

void DesignCheck::CheckCells() {
    ForEachSheet([&](auto kind) {
        using TData = typename decltype(kind)::Data;
        glossary.file = FileOf<TData>();
        if constexpr (!std::same_as<TData, LocalizeTextData>)
            for (TData row : sheets.GetAll<TData>()) {
                CellCheck check{glossary, std::to_string(row.Key())};
                row.Columns(check);
            }
    });
    for (const RockDropData& drop : sheets.GetAll<RockDropData>())
        Need(drop.DropType != RockDropType::Ore || drop.OreType != OreType::None, Row(drop) + " is no ore.");
}

// The rows of each track count up without a gap, and each track has some.
template <class TLevel, class TTrack> void DesignCheck::NeedLevels(int TLevel::*number, int first) const {
    for (const TTrack& track : sheets.GetAll<TTrack>()) {
        const auto levels = sheets.GetGroup<TLevel>(track.Key());
        Need(!levels.empty(), Row(track) + " has no " + NameOf(typeid(TLevel)) + ".");
        int expected = first;
        for (const TLevel& level : levels) {
            const int next = level.*number;
            Need(next == expected,
                 Row(level) + ": " + std::to_string(expected) + " is missing before " + std::to_string(next) + ".");
            expected = next + 1;
        }
    }
    for (const TLevel& level : sheets.GetAll<TLevel>())
        Need(sheets.GetSingle<TTrack>(level.Key()), Row(level) + " belongs to no " + NameOf(typeid(TTrack)) + ".");
}

void DesignCheck::CheckLevels() {
    NeedLevels<PlayerUpgradeLevelData, PlayerUpgradeData>(&PlayerUpgradeLevelData::Level, 1);
    NeedLevels<WorkerUpgradeLevelData, WorkerUpgradeData>(&WorkerUpgradeLevelData::Level, 1);
    NeedLevels<FacilityUpgradeLevelData, FacilityUpgradeData>(&FacilityUpgradeLevelData::Level, 0);
    NeedLevels<DynamiteUpgradeLevelData, DynamiteUpgradeData>(&DynamiteUpgradeLevelData::Level, 1);
    NeedLevels<MineToolDiggingPowerData, MineToolData>(&MineToolDiggingPowerData::Level, 1);
    NeedLevels<MineToolDiggingSpeedData, MineToolData>(&MineToolDiggingSpeedData::Level, 1);
    NeedLevels<WeaponUpgradeData, WeaponData>(&WeaponUpgradeData::Step, 0);
    int level = 1, exp = -1;
    for (const LevelData& row : sheets.GetAll<LevelData>()) {
        Need(row.Level == level++, Row(row) + ": the level before it is missing.");
        Need(row.RequireTotalExp > exp, Row(row) + " asks for no more than the one before.");
        exp = row.RequireTotalExp;
    }
}

// What offers give and take exists.
template <class TData> void DesignCheck::NeedOrders() const {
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
    for (const FieldRewardOfferData& gift : sheets.GetAll<FieldRewardOfferData>())
        for (const int price : {gift.PriorityConsume, gift.NormalConsume})
            if (const ConsumeData* row = sheets.GetSingle<ConsumeData>(price))
                Need(row->ItemType == TradableItemType::Token, Row(gift) + " must cost a token.");
}

template <class TData> void DesignCheck::NeedRow(int id, const std::string& whose) const {
    Need(sheets.GetSingle<TData>(id), Format("{0}: row {1} is missing, that of {2}.", {FileOf<TData>(), id, whose}));
}

// The game asks for the row of a kind.
template <class TData, class TKind> void DesignCheck::NeedEach(TKind TData::*kind) const {
    for (const auto& [value, name] : NamesOf(TKind{}))
        Need(name == "None" || std::ranges::count(sheets.GetAll<TData>(), value, kind) > 0,
             Format("{0}: there is no row for {1}.", {FileOf<TData>(), name}));
}

// Rows that the game asks for by itself.
void DesignCheck::CheckOnlyRows() {
    NeedRow<StatusData>(1, "the miner");
    NeedRow<CustomerStatusData>(1, "customers");
    for (const auto& [type, name] : NamesOf(ProductType{}))
        if (type != ProductType::None) NeedRow<WeaponData>(ConstantValue::EquipID(type), std::string(name));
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

std::string DesignCheck::AssetFile(const std::string& asset) const {
    return folder / "assets/Data" / (asset + ".json");
}

void DesignCheck::CheckPads() {
    UnlockBeaconDataGroupSO prices;
    Fields::Load(prices, AssetFile("UnlockBeaconDataGroup"));
    for (const UnlockBeaconData& pad : prices.datas) pads.insert(pad.beacon);
    for (const char* asset : {"StandAloneUnlockDataGroup", "LevelUnlockDataGroup"}) {
        ConditionalUnlockDataGroupSO gates;
        Fields::Load(gates, AssetFile(asset));
        for (const ConditionalBeaconData& gate : gates.datas)
            Need(pads.contains(gate.beacon), AssetFile(asset) + ": the pad " + ToText(gate.beacon) + " has no price.");
    }
}

// Either would end them all without a word.
void DesignCheck::CheckQuests() {
    const std::string file = AssetFile("GuideQuestDataGroup");
    GuideQuestDataGroupSO quests;
    Fields::Load(quests, file);
    int last = 0;
    for (const GuideQuestStepEntry& quest : quests.steps) last = std::max(last, quest.isDisabled ? 0 : quest.step);
    for (int step = 1; step <= last; ++step) {
        const GuideQuestStepData* quest = quests.TryGet(step);
        Need(quest, Format("{0}: quest {1} is missing.", {file, step}));
        Need(!quest || quest->condition, Format("{0}: quest {1} has no condition.", {file, step}));
    }
}

void DesignCheck::CheckMine(MineType mine) {
    const std::string file = AssetFile("MineLayoutDesignData_" + ToText(mine));
    MineLayoutDesignData design;
    Fields::Load(design, file, &glossary);
    const int roomCount = int(design.Rooms.size());
    for (int number = 1; number <= roomCount; ++number)
        for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{})) {
            if (!design.Rooms[number - 1].Beacons.Of(role).Placed) continue;
            const auto type =
                MineUnlockBeaconResolver::TryGetPlaceType(number, roomCount, !design.ImmortalRocks.empty(), role);
            const auto pad = type ? MineUnlockBeaconResolver::TryGetTarget(mine, *type) : std::nullopt;
            Need(pads.empty() || (pad && pads.contains(*pad)),
                 Format("{0}: _rooms[{1}]: the pad for {2} has no price.", {file, number - 1, name}));
        }
}
