/*
 * Judges whether the numbers of the loaded game make sense side by side: prices and values that
 * jump, upgrades that bring nothing, gifts and texts that promise something else, quests that ask
 * for more than may be left. Run goes through these groups, which add to the list of faults in
 * GameCheck and don't need each other's results. Series of numbers, from levels to pads to rooms,
 * end up in NeedProportion, which compares each step with the others. Many rows are used without
 * asking whether they exist, so the references between tables, which DesignCheck looks at, have to
 * hold first.
 */
#include "FairnessCheck.h"

#include <algorithm>
#include <regex>

#include "GameCheck.h"
#include "contract/InGameConditions.h"
#include "contract/PlaceCommand.h"
#include "data/BuffValueCalculator.h"
#include "data/names/MineOf.h"
#include "data/names/MineUnlockBeaconResolver.h"
#include "data/tuning/CustomerConfig.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Format.h"
#include "guide/GuideQuestShortcutResolver.h"
#include "guide/GuideQuestStepData.h"
#include "guide/UnlockBeaconData.h"
#include "ingame/PatientPlayer.h"
#include "kit/TextReading.h"
#include "services/NeedSettings.h"

namespace {

constexpr MineType allMines[] = {MineType::Bronze, MineType::Silver, MineType::Gold};

class FairnessCheck : GameCheck {
public:
    // Moves the list of faults out at the end, so each object is good for one Run.
    std::vector<std::string> Run() {
        CheckLevels();
        CheckPads();
        CheckRooms();
        CheckWhatThereIs();
        for (const TimePassData& pass : sheets.GetAll<TimePassData>()) CheckBuff(pass);
        for (const FieldRewardOfferData& gift : sheets.GetAll<FieldRewardOfferData>()) CheckGift(gift);
        CheckNumbersInTexts();
        CheckQuests();
        return std::move(faults);
    }

private:
    template <class TData> static std::string PlaceOf(const TData& row) {
        return NameOf(typeid(TData)) + " " + std::to_string(row.ID);
    }
    static std::string Told(double number) { return Format("{0:0.###}", {number}); }

    // ---- Prices and values

    struct Amount {
        std::string name;  // of what has it
        double value;
    };

    // With a digit lost or added, one of them is out of all proportion to the others. What costs nothing is a present.
    void NeedProportion(const std::string& what, std::vector<Amount> amounts) {
        // amounts is a copy, so the zeros can be taken out without touching the caller's list. It
        // also means that nothing is divided by zero below.
        std::erase_if(amounts, [](const Amount& amount) { return amount.value == 0; });
        std::vector<double> steps;
        // steps[i] leads from amounts[i] to amounts[i + 1]. With fewer than two amounts there are
        // no steps, and nothing is judged.
        for (std::size_t i = 1; i < amounts.size(); ++i) steps.push_back(amounts[i].value / amounts[i - 1].value);
        for (std::size_t i = 0; i < steps.size(); ++i) {
            // The measure is the largest of the other steps, but at least 1, so that a series
            // which falls elsewhere doesn't make the limit too narrow. A lone step has no others
            // beside it and may go up to just below 50 times.
            double most = steps.size() > 1 ? 1 : 10;
            for (std::size_t other = 0; other < steps.size(); ++other)
                if (other != i) most = std::max(most, steps[other]);
            // 100, 200, 4000, 800 has the steps 2, 20 and 0.2. For 20, the largest of the others
            // is 2, so it would have to stay below 10 and is a fault; the 0.2 after it is skipped.
            // Downwards the limit is fixed: a step to half or less is a fault, whatever the others
            // do.
            if (steps[i] > 0.5 && steps[i] < 5 * most) continue;
            const Amount &before = amounts[i], &after = amounts[i + 1];
            Need(false, what + ": " + after.name + " has " + Told(after.value) + " after " + Told(before.value) +
                            " of " + before.name + ". Is a digit missing, or one too many?");
            ++i;  // the way back from a wrong one is no other fault
        }
    }

    // Weapon upgrades count in Step, the other levels in Level. For a WeaponUpgradeData, this
    // overload is chosen over the one below because it is no template.
    static int NumberOf(const WeaponUpgradeData& level) { return level.Step; }
    static int NumberOf(const auto& level) { return level.Level; }

    // By number: a sheet may list them in any order.
    template <class TLevel> std::map<int, TLevel> LevelsOf(int id) const {
        // The map sorts by number. If a number comes twice, emplace keeps the first row and drops
        // the second.
        std::map<int, TLevel> levels;
        for (const TLevel& level : sheets.GetGroup<TLevel>(id)) levels.emplace(NumberOf(level), level);
        return levels;
    }

    // Makes a series out of one column of a track, in the order of the levels. value is a pointer
    // to the member, so one function serves for all columns.
    template <class TLevel> void NeedProportion(int id, const char* name, auto value) {
        const std::string kind = std::same_as<TLevel, WeaponUpgradeData> ? "step " : "level ";
        std::vector<Amount> amounts;
        for (const auto& [number, level] : LevelsOf<TLevel>(id))
            amounts.push_back({kind + std::to_string(number), static_cast<double>(level.*value)});
        NeedProportion(NameOf(typeid(TLevel)) + " " + std::to_string(id) + ", " + name, amounts);
    }

    // Whoever pays for a level gets more than he had: of a time, less.
    template <class TLevel, class TTrack> void CheckTracks(const auto& isTime) {
        for (const TTrack& track : sheets.GetAll<TTrack>()) {
            // The first level has nothing before it and passes. Equal is no better: a power of 10,
            // 12, 12 has a fault at the third level. For a time, 10, 8, 9 has one there, since 9
            // is longer than 8.
            std::optional<TLevel> before;
            for (const auto& [number, level] : LevelsOf<TLevel>(track.ID)) {
                Need(!before || (isTime(track) ? level.Value < before->Value : level.Value > before->Value),
                     PlaceOf(level) + ", level " + std::to_string(number) + ": Value is no better than before");
                before = level;
            }
            // This also limits how fast a time may fall: from 10 to 5 is a step of 0.5, which
            // NeedProportion does not accept.
            NeedProportion<TLevel>(track.ID, "Value", &TLevel::Value);
            NeedProportion<TLevel>(track.ID, "Cost", &TLevel::Cost);
            NeedProportion<TLevel>(track.ID, "CostSP", &TLevel::CostSP);
        }
    }

    void CheckLevels() {
        // For tracks where a higher value is better in each case.
        const auto never = [](const auto&) { return false; };
        CheckTracks<PlayerUpgradeLevelData, PlayerUpgradeData>(never);
        CheckTracks<FacilityUpgradeLevelData, FacilityUpgradeData>(never);
        CheckTracks<MineToolDiggingPowerData, MineToolData>(never);
        CheckTracks<MineToolDiggingSpeedData, MineToolData>(never);
        // These two skills are measured as a time despite their names, so less is better. A new
        // skill of that kind has to be added here, or its levels are judged the wrong way round.
        CheckTracks<WorkerUpgradeLevelData, WorkerUpgradeData>([](const WorkerUpgradeData& worker) {
            return worker.WorkerUpgradeType == WorkerUpgradeType::RepairerWorkerRepairSpeed ||
                   worker.WorkerUpgradeType == WorkerUpgradeType::CashierWorkerCheckoutSpeed;
        });
        CheckTracks<DynamiteUpgradeLevelData, DynamiteUpgradeData>([](const DynamiteUpgradeData& dynamite) {
            return dynamite.UpgradeType == DynamiteUpgradeType::ProductionInterval;
        });
        // The names tell what belongs together: that of an upgrade has to begin with that of its
        // facility. New entries in either enum must keep to this.
        for (const FacilityUpgradeData& lesson : sheets.GetAll<FacilityUpgradeData>())
            Need(ToText(lesson.FacilityUpgradeType).starts_with(ToText(lesson.FacilityType)),
                 PlaceOf(lesson) + ": a " + ToText(lesson.FacilityType) + " has no " +
                     ToText(lesson.FacilityUpgradeType));
        for (const WorkerUpgradeData& lesson : sheets.GetAll<WorkerUpgradeData>()) {
            const std::string job = ToText(lesson.ConditionType), skill = ToText(lesson.WorkerUpgradeType);
            // Taking off the 5 letters of "Count" would turn "CashierWorkerCount" into
            // "CashierWorker", which "CashierWorkerCheckoutSpeed" begins with. Conditions that
            // don't end in "WorkerCount" are not compared.
            Need(!job.ends_with("WorkerCount") || skill.starts_with(job.substr(0, job.size() - 5)),
                 PlaceOf(lesson) + ": " + skill + " is for others than " + job + " counts");
        }
        // Weapon steps have columns of their own. They are looked at for jumps only, not for being
        // better than the step before.
        for (const WeaponData& weapon : sheets.GetAll<WeaponData>()) {
            NeedProportion<WeaponUpgradeData>(weapon.ID, "UpgradeCost", &WeaponUpgradeData::UpgradeCost);
            NeedProportion<WeaponUpgradeData>(weapon.ID, "SellPrice", &WeaponUpgradeData::SellPrice);
            NeedProportion<WeaponUpgradeData>(weapon.ID, "TrainingPrice", &WeaponUpgradeData::TrainingPrice);
            NeedProportion<WeaponUpgradeData>(weapon.ID, "AttackPower", &WeaponUpgradeData::AttackPower);
            NeedProportion<WeaponUpgradeData>(weapon.ID, "CraftingTime", &WeaponUpgradeData::CraftingTime);
        }
    }

    void CheckPads() {
        std::map<std::string, std::map<int, Amount>> series;  // "GoldMine3" comes after "GoldMine2"
        for (const UnlockBeaconData& pad : pads.datas) {
            const std::string name = ToText(pad.beacon);
            // "GoldMine3" is taken apart into "GoldMine" and "3". A pad without a digit counts as
            // number 1, so it comes before the numbered ones of its kind.
            std::string kind = name, number;
            std::ranges::copy_if(name, std::back_inserter(number), [](char letter) { return std::isdigit(letter); });
            std::erase_if(kind, [](char letter) { return std::isdigit(letter); });
            series[kind][ToNumber<int>(number).value_or(1)] = {name, static_cast<double>(pad.payment.amount)};
            // Without them, there is an end to the ore of a new player, who may have spent his gold elsewhere.
            Need(pad.payment.amount == 0 || (kind != "BronzeMine" && kind != "BronzeImmortalRock"),
                 "UnlockBeaconDataGroup: " + name + " must be free, or somebody gets stuck before it");
        }
        // Free pads drop out in NeedProportion, so the first one with a price is not compared with
        // a present. A kind with a single price left has no step to judge.
        for (const auto& [kind, prices] : series) {
            std::vector<Amount> inOrder;
            for (const auto& [number, price] : prices) inOrder.push_back(price);
            NeedProportion("UnlockBeaconDataGroup", inOrder);
        }
        for (const MineType mine : allMines)
            for (const auto& [place, name] : NamesOf(EMinePlaceType{})) {
                // If there is no beacon for the place or no pad for the beacon, ore stays None and
                // nothing is wrong. The message is built in any case, hence the second test for
                // pad.
                const auto beacon = MineUnlockBeaconResolver::TryGetTarget(mine, place);
                const UnlockBeaconData* pad = beacon ? pads.TryGet(*beacon) : nullptr;
                const OreType ore = pad ? pad->payment.GetOreType() : OreType::None;
                Need(ore == OreType::None || MineOf(ore) == mine,
                     "UnlockBeaconDataGroup: " + (pad ? ToText(pad->beacon) : "") + " costs ore of another mine");
            }
    }

    // ---- The mines

    void CheckRooms() {
        for (const MineType mine : allMines) {
            // Each of these functions gives, for one rock, the number of a row and the value that
            // counts. The number is there for the message only, to say which rows to look at.
            NeedProportionOfRocks(mine, "StatusData, MaxHp", [&](const RockData& rock) {
                return std::pair(rock.StatusID, design.GetStatusData(rock.StatusID)->MaxHp);
            });
            NeedProportionOfRocks(mine, "RockData, Exp",
                                  [](const RockData& rock) { return std::pair(rock.ID, rock.Exp); });
            NeedProportionOfRocks(mine, "RockDropData, ore", [&](const RockData& rock) {
                int ore = 0;
                for (const RockDropData& drop : design.GetRockDropData(rock.DropID)) {
                    // Other drops are passed over, so the series compares ore alone. The kind of
                    // ore is checked on the way, again for each rock that drops it.
                    if (drop.DropType != RockDropType::Ore) continue;
                    ore += drop.Count;
                    Need(MineOf(drop.OreType) == mine, PlaceOf(drop) + ": " + ToText(drop.OreType) +
                                                           " falls out of a rock in the " + ToText(mine) + " mine");
                }
                return std::pair(rock.DropID, ore);
            });
        }
    }

    // All rocks of a room together. `rowOf` gives the row of each, and what it says.
    void NeedProportionOfRocks(MineType mine, const std::string& what, const auto& rowOf) {
        std::vector<Amount> rooms;
        for (const MineRoomDesignData& room : design.GetMineLayoutDesignData(mine)->Rooms) {
            // A set names a row just once, while the sum counts each rock: three rocks of row 4
            // with 50 each give "a room with 4" and 150.
            std::set<int> rows;
            double sum = 0;
            for (const MineRockDesignData& stone : room.Rocks) {
                const auto [row, value] = rowOf(*design.GetRockData(stone.RockDataID));
                rows.insert(row);
                sum += value;
            }
            std::string name = "a room with";
            for (const int row : rows) name += " " + std::to_string(row);
            rooms.push_back({name, sum});
        }
        // The rooms come in the order of the design, so each step leads from one room to the next.
        // A room whose sum is 0 is left out.
        NeedProportion(what, rooms);
    }

    template <class TLevel> int StarOreFor() const {
        int sum = 0;
        for (const TLevel& level : sheets.GetAll<TLevel>()) sum += level.CostSP;
        return sum;
    }

    // Star ore and experience come out of rocks that break once, from pads and from quests.
    void CheckWhatThereIs() {
        // level ends up as the highest one that a quest or a gate waits for, which need not be the
        // last in the table.
        int starOre = 0, exp = 0, level = 1;
        for (const MineType mine : allMines)
            for (const MineRoomDesignData& room : design.GetMineLayoutDesignData(mine)->Rooms)
                for (const MineRockDesignData& stone : room.Rocks) {
                    const RockData& rock = *design.GetRockData(stone.RockDataID);
                    exp += rock.Exp;
                    for (const RockDropData& drop : design.GetRockDropData(rock.DropID))
                        if (drop.DropType == RockDropType::Mineral) starOre += drop.Count;
                }
        int asked = StarOreFor<PlayerUpgradeLevelData>() + StarOreFor<WorkerUpgradeLevelData>() +
                    StarOreFor<FacilityUpgradeLevelData>() + StarOreFor<DynamiteUpgradeLevelData>() +
                    StarOreFor<MineToolDiggingPowerData>() + StarOreFor<MineToolDiggingSpeedData>();
        for (const UnlockBeaconData& pad : pads.datas) {
            // Every pad gives its experience, whatever it costs, but only special ore adds to what
            // is asked.
            exp += pad.completeExp;
            if (pad.payment.type == UnlockPaymentType::SpecialOre) asked += pad.payment.amount;
        }
        for (const GuideQuestStepEntry& quest : quests.steps) {
            exp += quest.data.reward.exp;
            starOre += quest.data.reward.specialOre;
            if (const auto* wanted = dynamic_cast<const PlayerLevelCondition*>(quest.data.condition.get()))
                level = std::max(level, static_cast<int>(wanted->target));
        }
        for (const auto& gate : resources.Load<ConditionalUnlockDataGroupSO>("Data/LevelUnlockDataGroup.asset")->datas)
            level = std::max(level, gate.requireLevel);
        // Without any reserve: asking for exactly as much as there is still passes, one more is a
        // fault.
        Need(asked <= starOre, "Upgrades and pads ask for " + std::to_string(asked) + " star ore, of " +
                                   std::to_string(starOre) + " in the whole game");
        // A level that is asked for but has no row is a fault too, with the same message.
        const LevelData* last = design.GetLevelData(level);
        Need(last && last->RequireTotalExp <= exp,
             "Level " + std::to_string(level) + " asks for more experience than there is in the whole game");
    }

    // ---- Gifts

    // Of ten, it makes more, but not more than a hundred.
    void CheckBuff(const TimePassData& pass) {
        using enum BuffEffectType;
        int count = 0;
        for (const int id : design.GetBuffData(pass.Value)->BuffKey) {
            const BuffDetailData& detail = *design.GetBuffDetailData(id);
            // Such a detail doesn't count, so a pass that has no others is reported below as one
            // without effect.
            if (detail.EffectType == None) continue;
            ++count;
            const bool isOfMotion = detail.EffectType == MoveSpeed || detail.EffectType == DiggingSpeed ||
                                    detail.EffectType == PickupRadius || detail.EffectType == DiggingRange;
            const float better = BuffValueCalculator::Apply(&detail, 10.0f);
            // Tried out on a value of 10: a buff that makes 15 of it passes, one that leaves it at
            // 10 or makes 120 does not. An unlimited one is judged by its effect instead of its
            // result, and the four effects of motion may not have it.
            Need(detail.ValueMode == BuffValueMode::Unlimited ? !isOfMotion : better > 10 && better <= 100,
                 PlaceOf(detail) + " makes " + Told(better) + " of a " + ToText(detail.EffectType) + " of 10");
        }
        Need(count > 0, PlaceOf(pass) + " has no effect");
    }

    void CheckGift(const FieldRewardOfferData& gift) {
        const ReceiveData& received = *design.GetReceiveData(gift.ReceiveID);
        if (received.ItemType == TradableItemType::TimePass) {
            const TimePassData& pass = *design.GetTimePassData(received.Value1);
            // One thing in common is enough, be it name, description or icon. It is a fault only
            // if all three differ.
            Need(gift.NameKey == pass.NameLocaleKey || gift.DescKey == pass.DescLocaleKey ||
                     gift.IconKey == pass.IconKey,
                 PlaceOf(gift) + " promises something else than " + PlaceOf(pass) + ", which it gives");
            // For a pass, Value2 is a time in seconds, so the text may also give it in minutes.
            NeedNumber(gift.DescKey, received.Value2, true);
        }
        if (received.ItemType == TradableItemType::HandProduct) NeedNumber(gift.DescKey, received.Value2);
        // Leads from a price to its ConsumeData row, whose Value1 is the number of the token that
        // pays.
        const auto tokenOf = [&](int price) { return design.GetTokenData(design.GetConsumeData(price)->Value1); };
        // If both prices are the same row, there is no second one to wait for, so a token without
        // limit is fine.
        Need(gift.PriorityConsume == gift.NormalConsume || !tokenOf(gift.PriorityConsume)->IsUnlimited(),
             PlaceOf(gift) + ": PriorityConsume never runs out, so nobody ever gets the gift for NormalConsume");
    }

    // ---- Texts

    // If there are digits in a text, this number is among them; a time in s or in minutes.
    void NeedNumber(const std::string& key, int number, bool isTime = false) {
        // The first branch takes a placeholder such as {0} whole and leaves group 1 empty, so its
        // digit is not mistaken for a number in the text. The second takes a decimal such as 1.5
        // in one piece.
        static const std::regex digits(R"(\{\d\}|(\d+(\.\d+)?))");
        for (const char* language : {"en", "kr", "jp"}) {
            const std::string& text = *game.texts.Find(key, language);
            bool hasDigits = false, isSaid = false;
            double before = 0;
            for (std::sregex_iterator found(text.begin(), text.end(), digits), end; found != end; ++found) {
                if (!(*found)[1].matched) continue;  // to be filled in
                const double said = std::stod(found->str());
                hasDigits = true;
                // For a time of 90, "90", "1.5" and "1 min 30" all pass: 1.5 * 60 and 1 * 60 + 30
                // both give 90. One match anywhere in the text is enough, whatever other numbers
                // it has.
                isSaid |= said == number || (isTime && (said * 60 == number || before * 60 + said == number));
                before = said;
            }
            // A text without digits passes, as it makes no promise that could be compared.
            Need(!hasDigits || isSaid, "LocalizeTextData " + key + " (" + language + ") promises something else than " +
                                           std::to_string(number));
        }
    }

    void CheckNumbersInTexts() {
        // The numbers come from the settings, while the keys of the texts are fixed here. Whoever
        // changes one of these settings has to look at the text in all three languages.
        const CustomerConfig& customers = *design.GetCustomerConfig();
        NeedNumber("UI_TEXT_CONTENTS_DESC_02", customers.openTheAxeCraft);
        NeedNumber("UI_TEXT_CONTENTS_DESC_03", customers.openTheHammerCraft);
        NeedNumber("UI_TEXT_CONTENTS_DESC_06",
                   static_cast<int>(design.GetMineLayoutDesignData(MineType::Gold)->Rooms.size()));
        NeedNumber("UI_TEXT_BUTTON_GET_MORE", customers.bigBuyerRewardedAdRewardMultiplier);
        NeedNumber("UI_TEXT_TOKEN_FREE_DESC", design.GetTokenData(TokenType::Free)->LimitAmount);
    }

    // ---- Quests

    static bool Builds(const UnlockBeaconData& pad, const PlaceStateCondition& asked) {
        bool isBuilt = false;
        // A pad can have several commands, and one that builds the place asked for is enough. The
        // cast gives null for commands of other kinds.
        ForEachCommand(pad.completeCommands, [&](const InGameCommand& command) {
            const auto* building = dynamic_cast<const PlaceCommand*>(&command);
            isBuilt |= building && building->Place() == asked.placeType;
        });
        return isBuilt;
    }

    // Rocks don't grow again. In the rooms that he has opened for earlier quests, there may be none left.
    void CheckQuests() {
        // Two players to compare: for all, each place is open; for byThen, only the bronze
        // entrance and what earlier quests have asked for. byThen grows during the loop, so this
        // relies on the steps being listed in the order in which they are played.
        PatientPlayer all(design), byThen(design);
        for (const auto& [place, name] : NamesOf(PlaceType{})) all.user.SetPlace(place, 1);
        byThen.user.SetPlace(PlaceType::Entrance_Bronze, 1);
        for (const GuideQuestStepEntry& quest : quests.steps) {
            if (quest.isDisabled) continue;
            const std::string place = "GuideQuestDataGroup, step " + std::to_string(quest.step);
            // May be null. Then the casts below give null as well, and the quest is passed over.
            const InGameCondition* condition = quest.data.condition.get();
            if (const auto* counted = dynamic_cast<const GuideQuestRecordCondition*>(condition);
                counted && counted->scope == GuideQuestRecordScope::Focus &&
                (counted->recordType == UserProgressRecordType::RockBreakCount ||
                 counted->recordType == UserProgressRecordType::SpecialOreMinedAmount)) {
                // Takes the worst case, in which everything in the open rooms is broken already.
                // With 40 in the whole game and 25 of them in open rooms, 15 may be left, so a
                // target of 20 is a fault.
                const std::int64_t left = counted->GetTotal(all) - counted->GetTotal(byThen);
                Need(counted->target <= left, place + ": by then, only " + std::to_string(left) + " may be left");
            }
            const auto* asked = dynamic_cast<const PlaceStateCondition*>(condition);
            if (!asked) continue;
            // From here on the place counts as open, so for later quests its rocks may be gone.
            byThen.user.SetPlace(asked->placeType, 1);
            // A quest that waits for a place must not send the player to a pad that builds another
            // one. Shortcuts of other kinds, and pads without a record, are passed over.
            for (const auto& shortcut : quest.data.shortcuts) {
                const auto* shown = dynamic_cast<const FocusUnlockBeaconShortcut*>(shortcut.get());
                const UnlockBeaconData* pad = shown ? pads.TryGet(shown->unlockBeacon) : nullptr;
                Need(!pad || Builds(*pad, *asked), place + ": the pad that it shows, " +
                                                       (pad ? ToText(pad->beacon) : "") + ", doesn't build " +
                                                       ToText(asked->placeType));
            }
        }
    }

    // Both settings are fetched through resources of the base class, which is built before these
    // members.
    const UnlockBeaconDataGroupSO& pads =
        NeedSettings<UnlockBeaconDataGroupSO>(resources, "Data/UnlockBeaconDataGroup.asset");
    const GuideQuestDataGroupSO& quests =
        NeedSettings<GuideQuestDataGroupSO>(resources, "Data/GuideQuestDataGroup.asset");
};

}  // namespace

std::vector<std::string> FindUnfairness() { return FairnessCheck().Run(); }
