/*
 * Translates an event of the game into the lifetime record it raises. GetRecord finds out the
 * concrete class of the event, a TypeOf or a direct comparison picks the record, and Count or
 * CountProduct builds the result. These two also turn everything that must not count into the
 * empty record, so the callers need not check. Nothing is stored here: adding the amount up is
 * left to whoever asks.
 */
#include "contract/InGameEventRecordMapper.h"

#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TownEvents.h"
#include "contract/TradeEvents.h"

using enum UserProgressRecordType;

static UserProgressRecordType TypeOf(const CraftStand& event) {
    switch (event.type) {
        case CraftStandEventType::MaterialTaken: return CraftMaterialOrePutCount;
        case CraftStandEventType::MakingEnd: return CraftCompleteCount;
        case CraftStandEventType::OutputTaken: return CraftOutputPickupCount;
        // Through the using enum above, None is the record type. Other events of the stand thus
        // end as an empty record.
        default: return None;
    }
}

static UserProgressRecordType TypeOf(const MineEvent& event) {
    switch (event.type) {
        case MineEventType::AttackToRock: return RockAttackCount;
        case MineEventType::InsertOreToContainer: return OreInsertedToContainerCount;
        case MineEventType::BreakRock: return RockBreakCount;
        case MineEventType::TransferOreContainer: return OreContainerTransferCount;
        case MineEventType::GetSpecialOre: return SpecialOreMinedAmount;
        default: return None;
    }
}

static UserProgressRecordType TypeOf(const GlobalEvent& event) {
    switch (event.type) {
        case GlobalEventType::TakeCoin: return GoldBeaconCollectedGold;
        case GlobalEventType::CheckoutComplete: return CheckoutCompleteCount;
        default: return None;
    }
}

// An amount of 0 or below gives the empty record, so a total can only grow.
static InGameEventRecord Count(UserProgressRecordType type, std::int64_t amount = 1) {
    if (type == None || amount <= 0) return {};
    return {type, ProductType::None, amount};
}

// One event is one piece, so the amount is fixed at 1. Without a valid product nothing is counted,
// not even for the record as a whole.
static InGameEventRecord CountProduct(UserProgressRecordType type, ProductType product) {
    if (type == None || product == ProductType::None || !IsDefined(product)) return {};
    return {type, product, 1};
}

InGameEventRecord InGameEventRecordMapper::GetRecord(const InGameEvent& event) {
    // The first class that fits decides and returns, even if its type counts for nothing; later
    // casts are not tried.
    if (const auto* craft = dynamic_cast<const CraftStand*>(&event))
        return CountProduct(TypeOf(*craft), craft->productType);
    if (const auto* display = dynamic_cast<const DisplayStandEvent*>(&event))
        return CountProduct(display->type == DisplayStandEventType::OutputTaken ? CraftOutputDisplayCount : None,
                            display->productType);
    if (const auto* master = dynamic_cast<const MasterEvent*>(&event))
        return Count(master->type == MasterEventType::MineOrePickUp ? MineOrePickupCount : None);
    // Raises the record by the event's own amount: an amount of 5 adds 5, and 0 adds nothing.
    if (const auto* mine = dynamic_cast<const MineEvent*>(&event)) return Count(TypeOf(*mine), mine->amount);
    if (const auto* global = dynamic_cast<const GlobalEvent*>(&event)) return Count(TypeOf(*global), global->amount);
    if (const auto* dummy = dynamic_cast<const TrainingDummyEvent*>(&event))
        return Count(dummy->type == TrainingDummyEventType::RepairCompleted ? TrainingDummyRepairCompleteCount : None);
    // Each finished deal counts once. Any other result falls through to the empty record at the
    // end.
    if (const auto* deal = dynamic_cast<const SpecialCustomerDealEvent*>(&event)) {
        if (deal->type == DealResultType::FullyCompleted) return Count(SpecialCustomerFullyCompletedCount);
        if (deal->type == DealResultType::PartiallyCompleted) return Count(SpecialCustomerPartiallyCompletedCount);
    }
    return {};
}
