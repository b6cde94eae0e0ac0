/*
 * Walks the game's tables in the order in which a player meets their entries, and reports a later
 * one that is worse than the one before, or better by far. Four checks, for levels, caves, orders
 * and pads, turn rows into plain lists of doubles, and NeedProgress compares the neighbours in
 * them. Rules that are no matter of order, such as two rocks in one cell, go straight to Need. All
 * findings gather in faults, which Run moves out at the end, so an object is good for one run.
 */
#include "ProgressCheck.h"

#include <algorithm>

#include "GameCheck.h"
#include "data/names/MineOf.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "guide/UnlockBeaconData.h"
#include "kit/TextReading.h"
#include "services/NeedSettings.h"

namespace {

// Says which way the numbers improve. Less is for durations, where a smaller value is the better
// one.
enum class Better { More, Less };

class ProgressCheck : GameCheck {
public:
    std::vector<std::string> Run() {
        CheckLevels();
        CheckCaves();
        CheckOrders();
        CheckPads();
        return std::move(faults);
    }

private:
    // The limit itself is already too much: after a price of 10, 99 passes and 100 is reported.
    static constexpr double mostDearer = 10;  // times as much as the step before
    // Also the limit for how far the prices of one ore may lie apart within one level, in
    // CheckOrders.
    static constexpr double mostBetter = 3;

    // A stream drops the trailing zeros that std::to_string would write: 2.5 stays "2.5". It keeps
    // six significant digits, so a large number is told rounded.
    static std::string Told(double number) {
        std::ostringstream text;
        text << number;
        return text.str();
    }

    // Each is at least as good as the one before it, but not more than so many times.
    void NeedProgress(const std::string& what, const std::vector<double>& values, double most,
                      Better better = Better::More, bool mayStay = true) {
        // Starts at the second value, so a list with none or one has nothing to compare and
        // passes.
        for (std::size_t i = 1; i < values.size(); ++i) {
            // For Less the pair is swapped, so that the same two tests serve both directions.
            // Times of 10 and then 8 give worse = 8 and good = 10: 8 < 10 is a step forward, and
            // 10 < 8 * 3 is not too large a step.
            const auto [worse, good] =
                better == Better::More ? std::pair(values[i - 1], values[i]) : std::pair(values[i], values[i - 1]);
            const std::string told = what + ": " + Told(values[i]) + " comes after " + Told(values[i - 1]);
            Need(worse < good || (mayStay && worse == good), told + ", which is no step forward");
            // Nothing can be a multiple of zero, so zero is treated apart. With More, any value
            // may follow a 0; with Less, worse is the later value, and a time that falls to 0 is
            // reported.
            Need(worse == 0 ? better == Better::More : good < worse * most, told + ", which is far too large a step");
        }
    }

    // ---- Levels

    template <class TLevel> static std::vector<double> ValuesOf(std::span<const TLevel> levels, auto value) {
        // Keeps the order of the rows, and that order alone decides what counts as earlier and
        // later.
        std::vector<double> values;
        for (const TLevel& level : levels) values.push_back(static_cast<double>(level.*value));
        return values;
    }

    // Prices are in the rows from which a step leads on, or in those to which it leads.
    template <class TLevel>
    void NeedDearer(const std::string& what, std::span<const TLevel> levels, int TLevel::*cost, bool leadsToRow) {
        // Without this, size() - 1 would wrap around for an empty group, and subspan(1) would
        // start behind its end.
        if (levels.empty()) return;
        // Of three rows there are two steps. If prices stand in the rows to which a step leads,
        // rows 2 and 3 count; otherwise rows 1 and 2, because nothing follows the last one and its
        // price means nothing.
        const auto steps = leadsToRow ? levels.subspan(1) : levels.first(levels.size() - 1);
        NeedProgress(what, ValuesOf(steps, cost), mostDearer);
    }

    // TTrack is what can be improved, and TLevel holds its levels, grouped under the ID of the
    // track. isTime is asked for each track, because one sheet can mix durations with values that
    // should grow. Value has to change with each step, while the two costs may stay the same.
    template <class TLevel, class TTrack> void CheckTracks(const auto& isTime, bool leadsToRow = false) {
        for (const TTrack& track : sheets.GetAll<TTrack>()) {
            const auto levels = sheets.GetGroup<TLevel>(track.ID);
            const std::string place = NameOf(typeid(TLevel)) + " " + std::to_string(track.ID);
            NeedProgress(place + ", Value", ValuesOf(levels, &TLevel::Value), mostBetter,
                         isTime(track) ? Better::Less : Better::More, false);
            NeedDearer<TLevel>(place + ", Cost", levels, &TLevel::Cost, leadsToRow);
            NeedDearer<TLevel>(place + ", CostSP", levels, &TLevel::CostSP, leadsToRow);
        }
    }

    void CheckLevels() {
        const auto never = [](const auto&) { return false; };
        CheckTracks<PlayerUpgradeLevelData, PlayerUpgradeData>(never);
        CheckTracks<FacilityUpgradeLevelData, FacilityUpgradeData>(never);
        // The tool sheets hold their prices in the row that is reached, hence the true.
        CheckTracks<MineToolDiggingPowerData, MineToolData>(never, true);
        CheckTracks<MineToolDiggingSpeedData, MineToolData>(never, true);
        // Both of these are called speeds, but their values have to fall from level to level, like
        // durations.
        CheckTracks<WorkerUpgradeLevelData, WorkerUpgradeData>([](const WorkerUpgradeData& worker) {
            return worker.WorkerUpgradeType == WorkerUpgradeType::RepairerWorkerRepairSpeed ||
                   worker.WorkerUpgradeType == WorkerUpgradeType::CashierWorkerCheckoutSpeed;
        });
        CheckTracks<DynamiteUpgradeLevelData, DynamiteUpgradeData>([](const DynamiteUpgradeData& dynamite) {
            return dynamite.UpgradeType == DynamiteUpgradeType::ProductionInterval;
        });
        for (const WeaponData& weapon : sheets.GetAll<WeaponData>()) {
            const auto steps = sheets.GetGroup<WeaponUpgradeData>(weapon.ID);
            const std::string place = "WeaponUpgradeData " + std::to_string(weapon.ID);
            NeedDearer<WeaponUpgradeData>(place + ", UpgradeCost", steps, &WeaponUpgradeData::UpgradeCost, false);
            // A sword that sells for the same after an upgrade is reported; the three lists below
            // may stand still for a level.
            NeedProgress(place + ", SellPrice", ValuesOf(steps, &WeaponUpgradeData::SellPrice), mostBetter,
                         Better::More, false);
            NeedProgress(place + ", TrainingPrice", ValuesOf(steps, &WeaponUpgradeData::TrainingPrice), mostBetter);
            NeedProgress(place + ", AttackPower", ValuesOf(steps, &WeaponUpgradeData::AttackPower), mostBetter);
            NeedProgress(place + ", CraftingTime", ValuesOf(steps, &WeaponUpgradeData::CraftingTime), mostBetter,
                         Better::Less);
        }
        const CustomerStatusData& customer = *design.GetCustomerStatusData();
        const auto dummies = sheets.GetGroup<FacilityUpgradeLevelData>(int(FacilityUpgradeType::TrainingDummyHealth));
        // The result is cut to a whole number, so only full blows count: 999 health against 50 a
        // blow makes 19, one too few. It takes the first dummy level and the first weapon row of
        // the sheet, so both must exist.
        const int blows =
            dummies.front().Value / (customer.AttackPower + sheets.GetAll<WeaponUpgradeData>()[0].AttackPower);
        Need(blows >= 20, "A new dummy only bears " + std::to_string(blows) + " blows of customers");
        std::vector<double> gold;
        for (const OnboardingStepGoldData& step : sheets.GetAll<OnboardingStepGoldData>()) gold.push_back(step.Gold);
        // Gold may grow up to a hundredfold between steps here, not just tenfold, and may stay the
        // same.
        NeedProgress("OnboardingStepGoldData, Gold", gold, 100);
    }

    // ---- Caves

    // A cave has one kind of each look. The next cave's are harder, and hold more.
    void CheckCaves() {
        // Lives across all three mines, unlike the maps below, so that a look used again in a
        // later mine is noticed.
        std::map<std::string, std::pair<RockType, MineType>> looks;
        for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
            const MineLayoutDesignData& layout = *design.GetMineLayoutDesignData(mine);
            const std::string file = "MineLayoutDesignData_" + ToText(mine);
            // Each list gets one value for each room in which the look occurs. A room without it
            // leaves no gap: a look in rooms 0 and 2 is compared directly between those two.
            std::map<std::string, std::vector<double>> hits, ores, exp;  // by look
            for (std::size_t room = 0; room < layout.Rooms.size(); ++room) {
                const std::string place = file + ", _rooms[" + std::to_string(room) + "]";
                std::map<std::string, int> kinds;
                std::set<std::pair<int, int>> cells;
                for (const MineRockDesignData& stone : layout.Rooms[room].Rocks) {
                    Need(cells.emplace(stone.Grid.x, stone.Grid.y).second, place + ": two rocks lie in the cell " +
                                                                               std::to_string(stone.Grid.x) + ", " +
                                                                               std::to_string(stone.Grid.y));
                    const RockData& rock = *design.GetRockData(stone.RockDataID);
                    // emplace leaves an earlier entry alone, so kind tells the first rock with
                    // this look in the room. A second one with the same ID is fine, one with
                    // another ID is reported, and neither adds values again.
                    const auto [kind, isNew] = kinds.emplace(rock.Visual, rock.ID);
                    Need(kind->second == rock.ID, place + ": the rocks " + std::to_string(kind->second) + " and " +
                                                      std::to_string(rock.ID) + " look the same");
                    if (!isNew) continue;
                    const int ore = CheckDrops(rock, mine);
                    // Special rocks belong to no mine, so they may look the same in all of them.
                    // The look of any other rock is tied to the mine where it was first met.
                    const MineType home = rock.RockType == RockType::Special ? MineType::None : mine;
                    Need(looks.emplace(rock.Visual, std::pair(rock.RockType, home)).first->second ==
                             std::pair(rock.RockType, home),
                         NameOfRock(rock) + ": " + rock.Visual + " is the look of other rocks");
                    hits[rock.Visual].push_back(design.GetStatusData(rock.StatusID)->MaxHp);
                    ores[rock.Visual].push_back(ore);
                    exp[rock.Visual].push_back(rock.Exp);
                }
            }
            for (const auto& [values, name] : {std::pair(&hits, "MaxHp"), {&ores, "the ore"}, {&exp, "Exp"}})
                for (const auto& [look, inRooms] : *values)
                    NeedProgress(file + ", " + name + " of " + look + " from room to room", inRooms, mostBetter);
            for (const ImmortalRockDesignData& rock : layout.ImmortalRocks)
                Need(MineOf(rock.DropOreType) == mine,
                     file + ", _immortalRocks: " + ToText(rock.DropOreType) + " comes from another mine");
        }
        // The opposite direction: a row of drops that no rock refers to could never be seen in the
        // game.
        for (const RockDropData& drop : sheets.GetAll<RockDropData>())
            Need(std::ranges::count(sheets.GetAll<RockData>(), drop.ID, &RockData::DropID) > 0,
                 "RockDropData " + std::to_string(drop.ID) + " falls out of no rock");
    }

    static std::string NameOfRock(const RockData& rock) { return "RockData " + std::to_string(rock.ID); }

    // The count of all ore. Star ore is in special rocks only.
    int CheckDrops(const RockData& rock, MineType mine) {
        int ore = 0;
        bool hasStars = false;
        for (const RockDropData& drop : design.GetRockDropData(rock.DropID)) {
            hasStars |= drop.DropType == RockDropType::Mineral;
            if (drop.DropType != RockDropType::Ore) continue;
            ore += drop.Count;
            Need(MineOf(drop.OreType) == mine, "RockDropData " + std::to_string(drop.ID) + ": " + ToText(drop.OreType) +
                                                   " falls out of a rock in the " + ToText(mine) + " mine");
        }
        Need(ore > 0, NameOfRock(rock) + " holds no ore");
        // Compares both ways at once: star ore outside a special rock and a special rock without
        // star ore are equally wrong.
        Need(hasStars == (rock.RockType == RockType::Special),
             NameOfRock(rock) +
                 (hasStars ? " holds star ore, so it must be Special" : " is Special, but holds no star ore"));
        return ore;
    }

    // ---- Big orders

    // For the same ore, a buyer who comes later pays no less.
    void CheckOrders() {
        // Both maps are sorted, so levels come up in rising order below, however the rows of the
        // sheet are arranged.
        std::map<OreType, std::map<int, std::pair<double, double>>> prices;  // by level, the lowest and the highest
        constexpr int mostRare = 3;                                          // pieces, which he finds by chance
        for (const SpecialOreOrderData& order : sheets.GetAll<SpecialOreOrderData>()) {
            // An ore that is its own base type may be asked for in any quantity.
            Need(order.OreType == ToBaseType(order.OreType) || order.Quantity <= mostRare,
                 "SpecialOreOrderData " + std::to_string(order.ID) + " asks for " + std::to_string(order.Quantity) +
                     " pieces of " + ToText(order.OreType));
            const double price = static_cast<double>(order.Price) * order.BonusMultiplier;
            // The first order of a level sets both ends to its price; later ones find the same
            // pair and widen it.
            auto& [lowest, highest] =
                prices[order.OreType].emplace(order.UnlockLevel, std::pair(price, price)).first->second;
            lowest = std::min(lowest, price);
            highest = std::max(highest, price);
        }
        for (const auto& [ore, byLevel] : prices) {
            const std::string place = "SpecialOreOrderData, Price of " + ToText(ore) + " with its bonus";
            const std::pair<const int, std::pair<double, double>>* before = nullptr;
            for (const auto& level : byLevel) {
                const auto [lowest, highest] = level.second;
                Need(highest < lowest * mostBetter, place + ": at level " + std::to_string(level.first) + ", both " +
                                                        Told(lowest) + " and " + Told(highest));
                // Sets the dearest order of the level before against the cheapest of this one.
                // With 100 to 150 and then 140 to 200, the step from 150 to 140 is reported,
                // though most of the prices rose.
                if (before) NeedProgress(place, {before->second.second, lowest}, mostDearer);
                // Points into the map itself, as level is a reference; a copy would be gone by the
                // next round.
                before = &level;
            }
        }
    }

    // ---- Pads

    // "GoldMine3" comes after "GoldMine2".
    void CheckPads() {
        const auto& pads =
            NeedSettings<UnlockBeaconDataGroupSO>(game.bootstrap->resources, "Data/UnlockBeaconDataGroup.asset");
        std::map<std::string, std::map<int, double>> series;
        for (const UnlockBeaconData& pad : pads.datas) {
            std::string name = ToText(pad.beacon), number;
            // Splits a name into its letters and its number; where no number can be read, the pad
            // counts as the first of its series.
            std::ranges::copy_if(name, std::back_inserter(number), [](char letter) { return std::isdigit(letter); });
            std::erase_if(name, [](char letter) { return std::isdigit(letter); });
            // The kind of payment is part of the key, so amounts are compared only with others of
            // the same kind.
            series[name + ", " + ToText(pad.payment.type)][ToNumber<int>(number).value_or(1)] = pad.payment.amount;
        }
        for (const auto& [name, prices] : series) {
            // The keys are numbers, not text, so pad 10 comes after pad 9.
            std::vector<double> inOrder;
            for (const auto& [number, price] : prices) inOrder.push_back(price);
            NeedProgress("UnlockBeaconDataGroup, " + name, inOrder, 50);
        }
    }
};

}  // namespace

std::vector<std::string> FindProgressFaults() { return ProgressCheck().Run(); }
