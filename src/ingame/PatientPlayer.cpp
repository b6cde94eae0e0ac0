/*
 * Answers questions about a player as if he had all the time he needs: what is possible has
 * happened endlessly often, and what is not has never happened. Holds gives this object to a
 * condition to put its questions to. Many getters in turn ask an event whether it is possible for
 * this same object, then look up rows in `design` and the present state in `user`. Upgrades climb
 * to the last row in reach, while some records are limited by a lifetime or by the rocks he can
 * get to.
 */
#include "ingame/PatientPlayer.h"

#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/InGameEventRecordMapper.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TownCommands.h"
#include "contract/TownEvents.h"
#include "contract/TradeEvents.h"
#include "data/ConstantValue.h"
#include "data/DesignData.h"
#include "data/tables/MineToolData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/RockData.h"
#include "data/tables/RockDropData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tuning/CustomerConfig.h"
#include "data/tuning/MineLayoutDesignData.h"

bool PatientPlayer::Holds(const InGameCondition& condition) const {
    const auto* counting = dynamic_cast<const ScopedCountCondition*>(&condition);
    // Set before the condition is asked, and back to 0 for one that doesn't count, so nothing from
    // an earlier call lingers. Though const, this method changes what the object holds.
    sinceFocus = counting ? counting->GetTotal(*this) : 0;
    return condition.IsSatisfied(*this);
}

bool PatientPlayer::CanEnter(MineType mine, int room) const {
    return MineRoomRemainRockEvent(mine, room).IsPossible(*this);
}

// There is nothing in between: a possible event satisfies a count however high, an impossible one
// gives 0.
int PatientPlayer::Often(const InGameEvent& event) const { return event.IsPossible(*this) ? endless : 0; }

// ---- In the mines

int PatientPlayer::GetRemainRockCount(MineType mine, int room) const {
    // He is taken to have cleared each room that he can enter. Of 12 rocks, 0 remain there, but
    // all 12 in a room that is closed to him.
    return CanEnter(mine, room) ? 0 : GetTotalRockCount(mine, room);
}

int PatientPlayer::GetTotalRockCount(MineType mine, int room) const {
    const MineLayoutDesignData* layout = design.GetMineLayoutDesignData(mine);
    // Rooms are numbered from 1 here and from 0 in the layout. A mine without a layout has no
    // rocks.
    return layout ? layout->GetRoomRockCount(room - 1) : 0;
}

int PatientPlayer::GetMineRoomCount(MineType mine) const {
    const MineLayoutDesignData* layout = design.GetMineLayoutDesignData(mine);
    return layout ? static_cast<int>(layout->Rooms.size()) : 0;
}

int PatientPlayer::GetMineEnterCount(MineType mine) const {
    return Often(MineEvent(MineEventType::EnterMine, mine, 1));
}

int PatientPlayer::GetMineExitCount(MineType mine) const {
    return Often(MineEvent(MineEventType::ExitFromMine, mine, 1));
}

// ---- Levels

// The highest one that there is, once he can ask for it.
template <class HasLevel> int PatientPlayer::Best(UIEventType upgrade, int level, HasLevel hasLevel) const {
    // Starts at the level he has and climbs while the next one has a row: from 2, with rows up to
    // 5, it asks for 3, 4, 5 and 6 and returns 5. A gap in the rows ends the climb. `hasLevel`
    // must fail at some level, or the loop never ends. If the upgrade can't be asked for, the
    // present level stays.
    if (UIEvent(upgrade).IsPossible(*this))
        while (hasLevel(level + 1)) ++level;
    return level;
}

int PatientPlayer::GetLevel() const { return design.GetPlayerLevelByExp(endless); }

int PatientPlayer::GetPlayerUpgradeLevel(PlayerUpgradeType type) const {
    const PlayerUpgradeData* upgrade = design.GetPlayerUpgradeData(type);
    return Best(UIEventType::UpgradePlayer, user.GetPlayerUpgradeLevel(type),
                [&](int level) { return upgrade && design.TryGetPlayerUpgradeLevelData(upgrade->ID, level); });
}

int PatientPlayer::GetWorkerUpgradeLevel(PlaceType worker) const {
    // A worker whose place he can't have gets no row, so each further level is refused and the
    // present one is returned.
    const WorkerUpgradeData* upgrade = GetPlace(worker) > 0 ? design.GetWorkerUpgradeData(worker) : nullptr;
    return Best(UIEventType::UpgradeWorker, user.GetWorkerUpgradeLevel(worker),
                [&](int level) { return upgrade && design.TryGetWorkerUpgradeLevelData(upgrade->ID, level); });
}

int PatientPlayer::GetFacilityUpgradeLevel(PlaceType place, FacilityUpgradeType type) const {
    const bool isBuilt = GetPlace(place) > 0;
    return Best(UIEventType::UpgradeFacility, user.GetFacilityUpgradeLevel(place, type),
                [&](int level) { return isBuilt && design.TryGetFacilityUpgradeLevelData(type, level); });
}

int PatientPlayer::GetTotalUpgradeCount(GuideQuestUpgradeScope) const {
    return Often(UIEvent(UIEventType::UpgradePlayer));
}

int PatientPlayer::GetEquipmentUpgradeLevel(ProductType product) const {
    // A product that can't be forged keeps its present step, even if its weapon has rows for
    // higher ones.
    const bool isForged = CraftStand({}, product).IsPossible(*this);
    return Best(UIEventType::UpgradeEquipment, user.GetEquipmentStep(product), [&](int step) {
        return isForged && design.TryGetWeaponUpgradeData(ConstantValue::EquipID(product), step);
    });
}

int PatientPlayer::GetMineToolUpgradeLevel(MineToolType tool, MineToolUpgradeType type) const {
    const MineToolData* row = GetMineToolUnlocked(tool) ? design.GetMineToolData(tool) : nullptr;
    // The climb starts from 0 rather than from a level in `user`, so a locked tool yields 0. Power
    // and speed have their own rows and may end at different levels.
    return Best(UIEventType::UpgradeMineTool, 0, [&](int level) {
        return row && (type == MineToolUpgradeType::DiggingPower
                           ? design.TryGetMineToolDiggingPowerData(row->ID, level) != nullptr
                           : design.TryGetMineToolDiggingSpeedData(row->ID, level) != nullptr);
    });
}

bool PatientPlayer::GetMineToolUnlocked(MineToolType tool) const {
    const MineToolData* row = design.GetMineToolData(tool);
    // Taken as it stands in `user`, not as what he might unlock later.
    return row && user.IsMineToolUnlocked(row->ID);
}

int PatientPlayer::GetOnboardingSubStepProgress(const std::string& track) const {
    return user.GetOnboardingSubStepProgress(track);
}

// ---- Records

std::int64_t PatientPlayer::GetUserProgressRecord(UserProgressRecordType type) const {
    return GetUserProgressRecord(type, ProductType::None);
}

// One of each kind that counts for a record.
static std::vector<std::unique_ptr<InGameEvent>> CountedEvents() {
    std::vector<std::unique_ptr<InGameEvent>> events;
    const auto add = [&](const InGameEvent& event) {
        // The events passed in are temporaries, so those that count for a record are copied to
        // outlive the call.
        if (InGameEventRecordMapper::GetRecord(event).HasRecord()) events.push_back(event.Copy());
    };
    for (const auto& [product, name] : NamesOf(ProductType{})) {
        for (const auto& [type, typeName] : NamesOf(CraftStandEventType{})) add(CraftStand(type, product));
        for (const auto& [type, typeName] : NamesOf(DisplayStandEventType{})) add(DisplayStandEvent(type, product));
    }
    for (const auto& [type, name] : NamesOf(MasterEventType{})) add(MasterEvent(type));
    for (const auto& [type, name] : NamesOf(MineEventType{})) add(MineEvent(type, 1));
    for (const auto& [type, name] : NamesOf(GlobalEventType{})) add(GlobalEvent(type, 1));
    for (const auto& [type, name] : NamesOf(TrainingDummyEventType{})) add(TrainingDummyEvent(type));
    for (const auto& [type, name] : NamesOf(DealResultType{})) add(SpecialCustomerDealEvent(type));
    return events;
}

// As often as it can be done by then, however quick he is.
std::int64_t PatientPlayer::Most(UserProgressRecordType type) const {
    const CustomerConfig& shop = *design.GetCustomerConfig();
    // Rounded down to whole times: a lifetime of 1000 seconds at one per 300 gives 3.
    const auto each = [](float seconds) { return static_cast<std::int64_t>(aLifetime / seconds); };
    using enum UserProgressRecordType;
    switch (type) {
        case CheckoutCompleteCount: return each(ConstantValue::CUSTOMER_SPAWN_INTERVAL);
        case CraftMaterialOrePutCount:  // nobody forges for long what nobody buys
        case CraftCompleteCount:
        case CraftOutputPickupCount:
        // The customers are counted first and then multiplied, so 250 customers and a factor of 3
        // allow 750.
        case CraftOutputDisplayCount: return each(ConstantValue::CUSTOMER_SPAWN_INTERVAL) * shop.openTheHammerCraft;
        case SpecialCustomerFullyCompletedCount:
        case SpecialCustomerPartiallyCompletedCount:
            // The shorter wait gives the higher count, which keeps this an upper limit for both
            // kinds.
            return each(std::min(shop.spawnCooltimeForProduct, shop.spawnCooltimeForOre));
        case RockBreakCount: return RocksAndStarOre().first;
        case SpecialOreMinedAmount: return RocksAndStarOre().second;
        default: return endless;
    }
}

// In all caves that he can enter. They don't grow again.
std::pair<std::int64_t, std::int64_t> PatientPlayer::RocksAndStarOre() const {
    std::pair<std::int64_t, std::int64_t> found;
    for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
        for (int room = 1; room <= GetMineRoomCount(mine); ++room) {
            // Past this check the layout is known to exist, since a mine without one has no rooms
            // to loop over.
            if (!CanEnter(mine, room)) continue;
            for (const MineRockDesignData& rock : design.GetMineLayoutDesignData(mine)->Rooms[room - 1].Rocks) {
                const RockData* row = design.GetRockData(rock.RockDataID);
                // A rock counts even without a row of its own. Three rocks that each drop 2
                // minerals add 3 to the first number and 6 to the second; other drops add nothing.
                ++found.first;
                for (const RockDropData& drop : design.GetRockDropData(row ? row->DropID : 0))
                    if (drop.DropType == RockDropType::Mineral) found.second += drop.Count;
            }
        }
    return found;
}

// What no event tells, as earned gold, comes to everybody.
std::int64_t PatientPlayer::GetUserProgressRecord(UserProgressRecordType type, ProductType product) const {
    // Built on the first call and shared by all players, as the events are told whom to judge by
    // only when asked.
    static const auto events = CountedEvents();
    bool isTold = false;
    for (const auto& event : events) {
        const InGameEventRecord record = InGameEventRecordMapper::GetRecord(*event);
        // Without a product, events of any product match; with one, only its own do.
        if (record.Type != type || (product != ProductType::None && record.Product != product)) continue;
        // One possible event is enough for the full amount, which depends on the record's type and
        // not on the product.
        if (event->IsPossible(*this)) return Most(type);
        isTold = true;
    }
    // Matching events that are all impossible give 0; if none matches, nothing here can rule the
    // record out.
    return isTold ? 0 : endless;
}

std::int64_t PatientPlayer::GetUiActionCount(UIEventType type) const { return Often(UIEvent(type)); }
