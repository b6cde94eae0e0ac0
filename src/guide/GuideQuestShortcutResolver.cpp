/*
 * Works out from a quest's condition where its shortcut leads, which row the finger shows
 * afterwards, and what its title is. Each answer comes from a chain of casts in which the first
 * matching kind wins, and a kind without a branch gives an empty result. The ShortcutTo for
 * conditions hands actions, records and upgrade scopes on to its overloads. Nothing here keeps any
 * state, so the same condition gives the same answer at any time.
 */
#include "guide/GuideQuestShortcutResolver.h"

#include "contract/InGameConditions.h"
#include "data/names/MinePlaces.h"
#include "data/names/WeaponPlaces.h"
#include "engine/ui/CodeTexts.h"

using Shortcut = std::shared_ptr<const InGameShortcut>;

// The values are passed on to the constructor of Kind as they are, so their order and types must
// fit it.
template <class Kind, class... Values> static Shortcut Make(Values... values) {
    return std::make_shared<Kind>(values...);
}

// Gives nullptr for nullptr as well as for another kind, so a missing condition runs through a
// whole chain to its empty end. It also matches what derives from Kind, so a derived kind must be
// asked for before its base if the two shall differ.
template <class Kind> static const Kind* As(const InGameCondition* condition) {
    return dynamic_cast<const Kind*>(condition);
}

// An upgrade leads to the same screen as its opening: OpenPlayerUpgrade and UpgradePlayer both
// give the player's upgrades. The button actions lead to a place in the world instead.
static Shortcut ShortcutTo(UIEventType action) {
    switch (action) {
        case UIEventType::OpenWeaponUpgrade:
        case UIEventType::UpgradeEquipment: return Make<OpenWeaponUpgradeShortcut>();
        case UIEventType::OpenPlayerUpgrade:
        case UIEventType::UpgradePlayer: return Make<OpenPlayerUpgradeShortcut>();
        case UIEventType::OpenWorkerUpgrade:
        case UIEventType::UpgradeWorker: return Make<OpenWorkerUpgradeShortcut>();
        case UIEventType::TrainingCenterButton: return Make<FocusPlaceShortcut>(PlaceType::Facility_TrainingCenter);
        case UIEventType::OreStandButton: return Make<FocusPlaceShortcut>(PlaceType::OreStand_Bronze);
        case UIEventType::ShopButton: return Make<FocusPlaceShortcut>(PlaceType::ExpansionArea);
        case UIEventType::ActiveTrainingDummyRepairAlert: return Make<FocusRepairableTrainingDummyShortcut>();
        // An empty pointer, which CreateDefaultShortcuts turns into an empty list.
        default: return {};
    }
}

static Shortcut ShortcutTo(UserProgressRecordType record) {
    using enum UserProgressRecordType;
    switch (record) {
        // These six are all led to a target in the mine, whether the quest counts hits, broken
        // rocks or loaded ore.
        case MineOrePickupCount:
        case RockAttackCount:
        case OreInsertedToContainerCount:
        case RockBreakCount:
        case OreContainerTransferCount:
        case SpecialOreMinedAmount: return Make<FocusMineMiningTargetShortcut>();
        // Only gold collected from beacons has a way to show. GoldEarnedAmount ends at the
        // default, since it has no case here.
        case GoldBeaconCollectedGold: return Make<FocusNearestActiveGoldBeaconShortcut>();
        case CheckoutCompleteCount: return Make<FocusPlaceShortcut>(PlaceType::Facility_CashCounter);
        case TrainingDummyRepairCompleteCount: return Make<FocusRepairableTrainingDummyShortcut>();
        case SpecialCustomerFullyCompletedCount:
        case SpecialCustomerPartiallyCompletedCount: return Make<FocusSpecialCustomerShortcut>();
        default: return {};
    }
}

// Only these two scopes have a shortcut. The others still get a title from upgradeTitles, so such
// a quest can have a name but no way there by default.
static Shortcut ShortcutTo(GuideQuestUpgradeScope scope) {
    if (scope == GuideQuestUpgradeScope::Player) return Make<OpenPlayerUpgradeShortcut>();
    if (scope == GuideQuestUpgradeScope::Worker) return Make<OpenWorkerUpgradeShortcut>();
    return {};
}

// For the upgrades of player, worker and equipment only the screen is chosen here, not the row.
// RequestShortcut asks GetOfferKey for that once the shortcuts have been carried out, so a new
// kind of upgrade needs a branch in both.
static Shortcut ShortcutTo(const InGameCondition* condition) {
    if (As<PlayerUpgradeLevelCondition>(condition)) return Make<OpenPlayerUpgradeShortcut>();
    if (As<WorkerUpgradeLevelCondition>(condition)) return Make<OpenWorkerUpgradeShortcut>();
    if (As<EquipmentUpgradeLevelCondition>(condition)) return Make<OpenWeaponUpgradeShortcut>();
    if (const auto* tool = As<MineToolUpgradeLevelCondition>(condition))
        return Make<OpenMineToolUpgradeShortcut>(tool->toolType);
    if (const auto* upgrades = As<TotalUpgradeCountCondition>(condition)) return ShortcutTo(upgrades->scope);
    if (const auto* facility = As<FacilityUpgradeLevelCondition>(condition))
        return Make<FocusPlaceShortcut>(facility->place);
    // Leads to the entrance for entering and leaving alike; the access type matters only for the
    // title.
    if (const auto* mine = As<MineEnterCountCondition>(condition))
        return Make<FocusPlaceShortcut>(MinePlaces::GetEntrancePlaceType(mine->mineType));
    if (const auto* shelf = As<DisplayStandProductDisplayCountCondition>(condition))
        return Make<FocusDisplayStandShortcut>(shelf->productType);
    // The condition names a product, but the way leads to a place, so the forge is looked up
    // first.
    if (const auto* forge = As<GuideQuestEquipmentActionCountCondition>(condition))
        return Make<FocusPlaceShortcut>(ForgeOf(forge->productType));
    if (const auto* action = As<GuideQuestUiActionCountCondition>(condition)) return ShortcutTo(action->uiEventType);
    if (const auto* place = As<PlaceStateCondition>(condition)) return Make<FocusPlaceShortcut>(place->placeType);
    // Takes the required state from the condition's own constant, so that the shortcut looks for
    // the same state as the quest.
    if (const auto* places = As<PlaceStateCountCondition>(condition))
        return Make<FocusPlaceGroupShortcut>(places->group, PlaceStateCountCondition::RequiredPlaceState);
    if (const auto* record = As<GuideQuestRecordCondition>(condition)) return ShortcutTo(record->recordType);
    return {};
}

// Gives a list of one or none. An empty pointer must not get into it: HasShortcut only asks
// whether a quest's list is empty, and would offer a way that leads nowhere.
InGameShortcuts GuideQuestShortcutResolver::CreateDefaultShortcuts(const InGameCondition* condition) {
    const Shortcut shortcut = ShortcutTo(condition);
    return shortcut ? InGameShortcuts{shortcut} : InGameShortcuts();
}

// The text of the enumeration's value is the key, and must match the targetKey of the row's
// marker. A condition on the worker Worker_Cashier gives "Worker_Cashier", and the finger goes to
// the row with that name.
std::string GuideQuestShortcutResolver::GetOfferKey(const InGameCondition* condition) {
    if (const auto* miner = As<PlayerUpgradeLevelCondition>(condition)) return ToText(miner->type);
    if (const auto* worker = As<WorkerUpgradeLevelCondition>(condition)) return ToText(worker->place);
    if (const auto* facility = As<FacilityUpgradeLevelCondition>(condition)) return ToText(facility->place);
    if (const auto* weapon = As<EquipmentUpgradeLevelCondition>(condition)) return ToText(weapon->type);
    // Tool and upgrade are joined with nothing between them, so the rows' markers must be named in
    // the same way and order.
    if (const auto* tool = As<MineToolUpgradeLevelCondition>(condition))
        return ToText(tool->toolType) + ToText(tool->upgradeType);
    // RequestShortcut takes this as a sign that no finger is needed after the shortcut.
    return "";
}

// ---- titles

// By number, from the first that has one.
template <class Kind, std::size_t count>
static std::string TitleOf(const char* const (&titles)[count], Kind kind, int first) {
    // For records, which begin at 1, number 1 gives index 0 and so the first title, and 12 gives
    // index 11, the last. Numbers 0 and 13 fall outside and give an empty text. The count is cast
    // to int so that a negative index is compared as a signed number.
    const int index = static_cast<int>(kind) - first;
    return index < 0 || index >= static_cast<int>(count) ? "" : titles[index];
}

// The position is the meaning: the entries must follow the numbers of UserProgressRecordType
// without a gap. A value put in between would shift all later titles by one, without an error from
// the compiler.
static constexpr const char* recordTitles[] = {"UI_TEXT_GUIDE_PICK_UP_ORE"_text,
                                               "UI_TEXT_GUIDE_COMPLETE_CRAFT"_text,
                                               "UI_TEXT_GUIDE_ATTACK_ROCKS"_text,
                                               "UI_TEXT_GUIDE_LOAD_ORE_INTO_MINE_CART"_text,
                                               "UI_TEXT_GUIDE_BREAK_ROCKS"_text,
                                               "UI_TEXT_GUIDE_USE_MINE_CART"_text,
                                               "UI_TEXT_GUIDE_MINE_SPECIAL_ORE"_text,
                                               "UI_TEXT_GUIDE_EARN_GOLD"_text,
                                               "UI_TEXT_GUIDE_COMPLETE_CHECKOUT"_text,
                                               "UI_TEXT_GUIDE_REPAIR_DUMMY"_text,
                                               "UI_TEXT_GUIDE_COMPLETE_SPECIAL_CUSTOMER"_text,
                                               "UI_TEXT_GUIDE_PARTIAL_SPECIAL_CUSTOMER"_text};

// Follows the numbers of UIEventType in the same way, but from 0: number 4 gives
// "UI_TEXT_GUIDE_UI_OPEN_PLAYER_UPGRADE". An action beyond the last entry has no title.
static constexpr const char* actionTitles[] = {"UI_TEXT_GUIDE_UI_CONFIRM_POPUP"_text,
                                               "UI_TEXT_GUIDE_UI_OPEN_WEAPON_UPGRADE"_text,
                                               "UI_TEXT_GUIDE_UI_UPGRADE_EQUIPMENT"_text,
                                               "UI_TEXT_GUIDE_UI_DUMMY_AREA_BUTTON"_text,
                                               "UI_TEXT_GUIDE_UI_OPEN_PLAYER_UPGRADE"_text,
                                               "UI_TEXT_GUIDE_UI_UPGRADE_PLAYER"_text,
                                               "UI_TEXT_GUIDE_UI_TO_DO_GUIDE_BUTTON"_text,
                                               "UI_TEXT_GUIDE_UI_ORE_STAND_BUTTON"_text,
                                               "UI_TEXT_GUIDE_UI_SHOP_BUTTON"_text,
                                               "UI_TEXT_GUIDE_UI_OPEN_WORKER_UPGRADE"_text,
                                               "UI_TEXT_GUIDE_UI_UPGRADE_WORKER"_text,
                                               "UI_TEXT_GUIDE_UI_OPEN_FACILITY_UPGRADE"_text,
                                               "UI_TEXT_GUIDE_UI_UPGRADE_FACILITY"_text,
                                               "UI_TEXT_GUIDE_UI_CLOSE_FACILITY_UPGRADE"_text,
                                               "UI_TEXT_GUIDE_UI_CLOSE_WEAPON_UPGRADE"_text,
                                               "UI_TEXT_GUIDE_UI_CLOSE_WORKER_UPGRADE"_text,
                                               "UI_TEXT_GUIDE_UI_OPEN_SPECIAL_CUSTOMER_NOTICE_POPUP"_text,
                                               "UI_TEXT_GUIDE_UI_CLOSE_SPECIAL_CUSTOMER_NOTICE_POPUP"_text,
                                               "UI_TEXT_GUIDE_UI_CLICK_TUTORIAL_GUIDE"_text,
                                               "UI_TEXT_GUIDE_UI_SHOW_BOTTOM_UI"_text,
                                               "UI_TEXT_GUIDE_UI_HIDE_BOTTOM_UI"_text,
                                               "UI_TEXT_GUIDE_UI_ACTIVE_DUMMY_REPAIR_ALERT"_text};

// Also from 0, by GuideQuestUpgradeScope. The first four are the same keys that a condition on a
// single upgrade level gets below, so both sorts of quest read alike; the fifth names no kind of
// upgrade.
static constexpr const char* upgradeTitles[] = {
    "UI_TEXT_GUIDE_UPGRADE_PLAYER"_text, "UI_TEXT_GUIDE_UPGRADE_WORKER"_text, "UI_TEXT_GUIDE_UPGRADE_FACILITY"_text,
    "UI_TEXT_GUIDE_UPGRADE_WEAPON"_text, "UI_TEXT_GUIDE_UPGRADE"_text};

// This chain is separate from that of the shortcuts, and a kind may have a branch in only one of
// them: PlayerLevelCondition has a title here, but none of its own in ShortcutTo. A new kind has
// to be added to each chain where it shall have an answer.
std::string GuideQuestShortcutResolver::GetDefaultTitleKey(const InGameCondition* condition) {
    if (const auto* record = As<GuideQuestRecordCondition>(condition))
        return TitleOf(recordTitles, record->recordType, 1);
    if (As<PlayerLevelCondition>(condition)) return "UI_TEXT_GUIDE_REACH_PLAYER_LEVEL"_text;
    if (As<PlayerUpgradeLevelCondition>(condition)) return "UI_TEXT_GUIDE_UPGRADE_PLAYER"_text;
    if (As<WorkerUpgradeLevelCondition>(condition)) return "UI_TEXT_GUIDE_UPGRADE_WORKER"_text;
    if (As<FacilityUpgradeLevelCondition>(condition)) return "UI_TEXT_GUIDE_UPGRADE_FACILITY"_text;
    if (As<EquipmentUpgradeLevelCondition>(condition)) return "UI_TEXT_GUIDE_UPGRADE_WEAPON"_text;
    if (As<MineToolUpgradeLevelCondition>(condition)) return "UI_TEXT_GUIDE_UPGRADE_MINE_TOOL"_text;
    // Unlike the shortcut, the title tells leaving from entering; whatever is not an exit reads as
    // entering.
    if (const auto* mine = As<MineEnterCountCondition>(condition))
        return mine->accessType == GuideQuestMineAccessType::Exit ? "UI_TEXT_GUIDE_EXIT_MINE"_text
                                                                  : "UI_TEXT_GUIDE_ENTER_MINE"_text;
    if (As<CraftMaterialOrePutCountCondition>(condition)) return "UI_TEXT_GUIDE_PUT_ORE_ON_BRANNIC"_text;
    if (As<CraftOutputPickupCountCondition>(condition)) return "UI_TEXT_GUIDE_PICK_UP_CRAFT_OUTPUT"_text;
    if (As<DisplayStandProductDisplayCountCondition>(condition)) return "UI_TEXT_GUIDE_DISPLAY_CRAFT_OUTPUT"_text;
    if (const auto* action = As<GuideQuestUiActionCountCondition>(condition))
        return TitleOf(actionTitles, action->uiEventType, 0);
    if (const auto* upgrades = As<TotalUpgradeCountCondition>(condition))
        return TitleOf(upgradeTitles, upgrades->scope, 0);
    // One entrance has a title of its own; any other place is called a building to be built.
    if (const auto* place = As<PlaceStateCondition>(condition))
        return place->placeType == PlaceType::Entrance_Bronze_Room02 ? "UI_TEXT_GUIDE_UNLOCK_MINE_ENTRANCE"_text
                                                                     : "UI_TEXT_GUIDE_BUILD_PLACE"_text;
    // The same for groups: only the training dummies are named, and other groups share the title
    // of a single place.
    if (const auto* places = As<PlaceStateCountCondition>(condition))
        return places->group == GuideQuestPlaceGroup::TrainingDummies ? "UI_TEXT_GUIDE_BUILD_DUMMIES"_text
                                                                      : "UI_TEXT_GUIDE_BUILD_PLACE"_text;
    if (As<MineRoomRemainingRockAtMostCondition>(condition)) return "UI_TEXT_GUIDE_CLEAR_MINE_ROCKS"_text;
    // Reached by a missing condition and by kinds without a branch. A number outside its table
    // gives the same empty text earlier, so a caller can't tell these cases apart.
    return "";
}
