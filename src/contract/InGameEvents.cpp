/*
 * Registers the events by area and decides for each whether it can happen yet for a given player.
 * Every IsPossible only reads the context: it asks for built places, unlocked contents, unlocked
 * tools or the level, and keeps no state. HasAny and CanEnter hold the two questions that several
 * events share, any place of a kind and access to a mine or room. The places are mostly found
 * through the commands that build or unlock them, so both sides use the same mapping.
 */
#include "contract/GuidanceEvents.h"
#include "contract/InGameConditionContext.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TownCommands.h"
#include "contract/TownEvents.h"
#include "contract/TradeEvents.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/MineOf.h"

// These lists are split by area only for reading. An event class of its own needs an entry in one
// of them.
static const AllRegistered<MasterEvent, PlayerEvent, GetItemEvent, InteractionBlocked, CanNotDisplayProduct> ofMiner;

static const AllRegistered<OreStandEvent, CraftStand, DisplayStandEvent, FacilityEvent, WorkbenchEvent,
                           TrainingDummyEvent, PlaceActivateEvent, TownEvent>
    ofTown;

static const AllRegistered<MineEvent, MineToolEvent, DynamiteBoxEvent, MineRoomRemainRockEvent,
                           MineRoomRemainRockRatioEvent>
    ofMines;

static const AllRegistered<GlobalEvent, SpecialCustomerEvent, SpecialCustomerDealEvent, FieldRewardOfferTriggerEvent>
    ofTrade;

static const AllRegistered<UIEvent, UnlockBeaconEvent, CameraFocusEvent, FollowCustomerEvent, DelayCompleteEvent,
                           DialogEndEvent>
    ofGuidance;

// ---- What has to be there before something can happen

using Player = InGameConditionContext;

// One of the places whose names begin so.
static bool HasAny(const Player& player, std::string_view kind) {
    // Goes through the names of all places and stops at the first that matches and has a state
    // above 0. The prefix is compared as text, so renaming a place in the enum can make an event
    // impossible without an error from the compiler. The underscore in the prefixes keeps out a
    // place that is called just by the kind.
    return std::ranges::any_of(NamesOf(PlaceType{}), [&](const auto& place) {
        return place.name.starts_with(kind) && player.GetPlace(place.value) > 0;
    });
}

// Room 1 comes with the mine itself. From room 2 on, the room's own place has to be there too: for
// room 3 the mine and room 3 are asked, but not room 2.
static bool CanEnter(const Player& player, MineType mine, int room = 1) {
    return player.GetPlace(UnlockMineCommand(OreOf(mine)).Place()) > 0 &&
           (room == 1 || player.GetPlace(UnlockMineRoomCommand(OreOf(mine), room).Place()) > 0);
}

bool MasterEvent::IsPossible(const Player& player) const {
    // Moving needs nothing. What has to do with ore needs access to the bronze mine, and giving to
    // a display stand needs any such stand.
    switch (type) {
        case MasterEventType::MoveStart: return true;
        case MasterEventType::BackpackFull:
        case MasterEventType::MineOrePickUp: return CanEnter(player, MineType::Bronze);
        case MasterEventType::DisplayStandGiveComplete: return HasAny(player, "DisplayStand_");
        default: return HasAny(player, "Workbench_");
    }
}

// Possible from the event's level on, so it stays possible after the player has passed it.
bool PlayerEvent::IsPossible(const Player& player) const { return player.GetLevel() >= level; }

// Asks for the stand of this very product; a stand for another one does not help.
bool CraftStand::IsPossible(const Player& player) const {
    return player.GetPlace(BuildCraftStandCommand(productType).Place()) > 0;
}

bool DisplayStandEvent::IsPossible(const Player& player) const {
    return player.GetPlace(BuildDisplayStandCommand(productType, 1).Place()) > 0;
}

bool FacilityEvent::IsPossible(const Player& player) const {
    // Every type but ArriveOnDisplayStand is taken to need a training dummy, so a new type has to
    // be added here if it needs something else.
    return HasAny(player, type == FacilityEventType::ArriveOnDisplayStand ? "DisplayStand_" : "TrainingDummy_");
}

bool WorkbenchEvent::IsPossible(const Player& player) const { return player.GetPlace(PlaceType::Workbench) > 0; }

bool TrainingDummyEvent::IsPossible(const Player& player) const { return HasAny(player, "TrainingDummy_"); }

bool PlaceActivateEvent::IsPossible(const Player& player) const { return player.GetPlace(placeType) > 0; }

bool TownEvent::IsPossible(const Player& player) const {
    return player.GetPlace(PlaceType::Facility_TrainingCenter) > 0;
}

bool MineEvent::IsPossible(const Player& player) const {
    // Entering needs only access to the mine, leaving also the unlocked exit. Everything else is
    // possible in the bronze mine alone, so for another mine these cases answer no however far the
    // player is.
    switch (type) {
        case MineEventType::EnterMine:
        case MineEventType::TryEnterMine: return CanEnter(player, mineType);
        case MineEventType::ExitFromMine:
        case MineEventType::TryExitFromMine:
            return CanEnter(player, mineType) && player.GetContentsUnlocked(ContentsUnlockType::ExitMine);
        case MineEventType::InsertOreToContainer:
        case MineEventType::CompleteOreContainerCreate:
        case MineEventType::CompleteOreContainerTransfer:
        case MineEventType::TransferOreContainer:
            // Asks for a container and not for access to the mine. One container of any kind will
            // do.
            return mineType == MineType::Bronze && HasAny(player, "OreContainer_");
        default: return mineType == MineType::Bronze && CanEnter(player, MineType::Bronze);
    }
}

bool MineToolEvent::IsPossible(const Player& player) const { return player.GetMineToolUnlocked(mineToolType); }

bool DynamiteBoxEvent::IsPossible(const Player& player) const { return HasAny(player, "DynamiteBox_"); }

// The room matters from 2 on; for room 1 access to the mine is enough.
bool MineRoomRemainRockEvent::IsPossible(const Player& player) const { return CanEnter(player, mineType, roomNum); }

bool MineRoomRemainRockRatioEvent::IsPossible(const Player& player) const {
    return CanEnter(player, mineType, roomNum);
}

// Both are needed, whatever the type of the event: the counter has to be built and the customers
// unlocked.
bool GlobalEvent::IsPossible(const Player& player) const {
    return player.GetPlace(PlaceType::Facility_CashCounter) > 0 &&
           player.GetContentsUnlocked(ContentsUnlockType::CustomerManager);
}

bool SpecialCustomerEvent::IsPossible(const Player& player) const {
    return player.GetContentsUnlocked(ContentsUnlockType::SpecialCustomerManager);
}

bool SpecialCustomerDealEvent::IsPossible(const Player& player) const {
    // Borrows the rule of the other event through a temporary. That works because the rule reads
    // only the context and nothing of the event itself.
    return SpecialCustomerEvent().IsPossible(player);
}

bool UIEvent::IsPossible(const Player& player) const {
    const auto isOpen = [&](ContentsUnlockType part) { return player.GetContentsUnlocked(part); };
    // The buttons that open, use and close the same window share one answer, so a new button
    // belongs with its group.
    switch (type) {
        case UIEventType::OpenWeaponUpgrade:
        case UIEventType::UpgradeEquipment:
        case UIEventType::CloseWeaponUpgrade: return isOpen(ContentsUnlockType::WeaponUpgrade);
        case UIEventType::TrainingCenterButton: return isOpen(ContentsUnlockType::ViewTrainingCenter);
        case UIEventType::OpenPlayerUpgrade:
        case UIEventType::UpgradePlayer: return isOpen(ContentsUnlockType::PlayerUpgrade);
        case UIEventType::ToDoGuideButton: return isOpen(ContentsUnlockType::ToDoGuide);
        case UIEventType::OreStandButton: return isOpen(ContentsUnlockType::ViewOreStand);
        case UIEventType::ShopButton: return isOpen(ContentsUnlockType::ViewShop);
        case UIEventType::OpenWorkerUpgrade:
        case UIEventType::UpgradeWorker:
        case UIEventType::CloseWorkerUpgrade: return isOpen(ContentsUnlockType::WorkerUpgrade);
        case UIEventType::OpenFacilityUpgrade:
        case UIEventType::UpgradeFacility:
        case UIEventType::CloseFacilityUpgrade:
            // Either unlock is enough, as these types do not say which facility is meant.
            return isOpen(ContentsUnlockType::DisplayStandUpgrade) || isOpen(ContentsUnlockType::TrainingDummyUpgrade);
        case UIEventType::OpenBigBuyerPopup:
        case UIEventType::CloseBigBuyerPopup: return isOpen(ContentsUnlockType::SpecialCustomerManager);
        case UIEventType::OpenWorkbench:
        case UIEventType::CloseWorkbench:
        // Depends on the built workbench and not on an unlock, the same as WorkbenchEvent.
        case UIEventType::UpgradeMineTool: return player.GetPlace(PlaceType::Workbench) > 0;
        case UIEventType::OpenDynamiteUpgrade:
        case UIEventType::UpgradeDynamite:
        case UIEventType::CloseDynamiteUpgrade: return HasAny(player, "DynamiteBox_");
        case UIEventType::OpenMineTool:
        case UIEventType::FocusMineToolHammer:
        case UIEventType::EquipMineTool:
        case UIEventType::CloseMineTool: return isOpen(ContentsUnlockType::MineTool);
        // Types not named above, such as ConfirmPopup, are always possible. A new type that needs
        // an unlock has to get its own case, or it is possible from the start.
        default: return true;
    }
}
