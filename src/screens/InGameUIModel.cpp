/*
 * Holds the HUD state that the game sets and passes changes on as events. Flags and unlocked
 * upgrades are stored before their event is raised, so a listener that calls a getter finds the
 * new value, and setting the same value again raises nothing.
 */
#include "screens/InGameUIModel.h"

static void Change(bool& value, bool newValue, const Event<bool>& changed) {
    if (std::exchange(value, newValue) != newValue) changed.Raise(newValue);
}

// Asks through `game`, because `dependencies` has been moved from by then. Later unlocks arrive
// through SetUpgradeButtonUnlocked.
InGameUIModel::InGameUIModel(InGameUIModelDependencies dependencies, const InGameUIModelInitValue& initValue)
    : game(std::move(dependencies)),
      isSpeedButtonVisible(initValue.isSpeedButtonVisible),
      isCheatButtonVisible(initValue.isCheatButtonVisible),
      upgradeButtons{.playerUpgrade = game.IsContentsUnlocked(ContentsUnlockType::PlayerUpgrade),
                     .workerUpgrade = game.IsContentsUnlocked(ContentsUnlockType::WorkerUpgrade),
                     .weaponUpgrade = game.IsContentsUnlocked(ContentsUnlockType::WeaponUpgrade),
                     .mineToolUpgrade = game.IsContentsUnlocked(ContentsUnlockType::MineTool)} {}

void InGameUIModel::SetSpeedButtonVisible(bool visible) {
    Change(isSpeedButtonVisible, visible, OnSpeedButtonVisibleChanged);
}

void InGameUIModel::SetCheatButtonVisible(bool visible) {
    Change(isCheatButtonVisible, visible, OnCheatButtonVisibleChanged);
}

void InGameUIModel::SetSideButtonsActive(bool active) { Change(sideButtonsActive, active, OnSideButtonsActiveChanged); }

void InGameUIModel::SetUpgradeButtonUnlocked(ContentsUnlockType type, bool unlocked) {
    // The change is made on a copy so that it can be compared with the old state. A type without a
    // flag here leaves the copy equal, and no event follows.
    InGameUIUpgradeButtonState changed = upgradeButtons;
    switch (type) {
        case ContentsUnlockType::PlayerUpgrade: changed.playerUpgrade = unlocked; break;
        case ContentsUnlockType::WorkerUpgrade: changed.workerUpgrade = unlocked; break;
        case ContentsUnlockType::WeaponUpgrade: changed.weaponUpgrade = unlocked; break;
        case ContentsUnlockType::MineTool: changed.mineToolUpgrade = unlocked; break;
        default: break;
    }
    if (changed == upgradeButtons) return;
    upgradeButtons = changed;
    OnUpgradeButtonStateChanged.Raise(upgradeButtons);
}

void InGameUIModel::Refresh(PlaygroundType playground) {
    // Nothing is stored or compared: each call asks the game again and raises the event.
    OnButtonVisibleStateChanged.Raise(game.GetButtonVisibleState(playground));
}
