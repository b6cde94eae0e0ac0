/*
 * Defines the two-way link between the game and the HUD. The game sets state through
 * IInGameUIModelUpStream; the model keeps it and raises events. In the other direction, wishes and
 * questions go through the callbacks in InGameUIModelDependencies. The model keeps the flags and
 * unlocked upgrades itself, while the set of visible buttons is fetched from the game at each
 * Refresh.
 */
#pragma once
#include <functional>
#include <vector>

#include "data/names/ContentsUnlockType.h"
#include "data/names/PlaygroundType.h"
#include "engine/Event.h"
#include "offers/ActiveBuffInfo.h"
#include "services/UIPresenterBase.h"

// Which buttons of the HUD there are in the town or in a mine.
struct InGameUIButtonVisibleState {
    // All start as false, so whoever builds this state names just the buttons to be shown.
    bool weaponUpgrade = false;
    bool playerUpgrade = false;
    bool workerUpgrade = false;
    bool trainingCenter = false;
    bool oreStand = false;
    bool shop = false;
    bool toDoGuide = false;
    bool specialCustomerForProduct = false;
    bool specialCustomerForOre = false;
};

// Which kinds of upgrades have been unlocked.
struct InGameUIUpgradeButtonState {
    bool playerUpgrade = false;
    bool workerUpgrade = false;
    bool weaponUpgrade = false;
    bool mineToolUpgrade = false;
    // SetUpgradeButtonUnlocked uses this to skip changes that change nothing. Being defaulted, it
    // also covers fields added later.
    bool operator==(const InGameUIUpgradeButtonState&) const = default;
};

// What the HUD asks of the game. Those with a value here may be left out.
struct InGameUIModelDependencies {
    // A callback without a default is empty until it is set, and calling an empty std::function
    // throws std::bad_function_call.
    std::function<void()> OpenPlayerUpgradeUI;
    std::function<void()> OpenWorkerUpgradeUI;
    std::function<void()> OpenWeaponUpgradeUI;
    std::function<void()> OpenMineToolUpgradeUI = [] {};
    std::function<void()> OpenCheatUI = [] {};
    std::function<bool()> HasAnyAvailablePlayerUpgrade;
    std::function<bool()> HasAnyAvailableWorkerUpgrade;
    std::function<bool()> HasAnyAvailableWeaponUpgrade;
    std::function<bool()> HasAnyAvailableMineToolUpgrade = [] { return false; };
    std::function<bool()> HasAnyRepairRequiredDummy;
    std::function<void()> ActiveTrainingDummyRepairAlert;
    std::function<void()> FocusToDoPosition;
    std::function<void()> FocusTrainingCenter;
    std::function<void()> FocusOreStand;
    std::function<void()> FocusShop;
    std::function<void()> OnGold;
    std::function<void()> OnSpecialOre;
    std::function<void()> OnSpecialCustomer;
    std::function<void()> OnSpecialCustomerForOre;
    std::function<int()> OnSpeed;  // switches to the next speed of the game, and tells it
    // Called at each Refresh with the playground given there.
    std::function<InGameUIButtonVisibleState(PlaygroundType)> GetButtonVisibleState;
    // The model's constructor already calls this, once for each of the four upgrade flags, so it
    // must be set and ready to answer by then.
    std::function<bool(ContentsUnlockType)> IsContentsUnlocked;
    // Returns a reference, so the list must outlive the call; it can't be a local of the callback.
    std::function<const std::vector<ActiveBuffInfo>&()> GetActiveBuffs;
    // One callback serves both customers, told apart by the flag, while the times and red dots
    // below have one for each.
    std::function<std::string(bool ofOre)> GetSpecialCustomerGood;  // what he wants
    std::function<float()> GetSpecialCustomerRemainingTime;         // s
    std::function<bool()> GetSpecialCustomerRedDotActive;
    std::function<float()> GetSpecialCustomerRemainingTimeForOre;
    std::function<bool()> GetSpecialCustomerRedDotActiveForOre;
};

struct InGameUIModelInitValue {
    // Only the starting values; later changes go through SetSpeedButtonVisible and
    // SetCheatButtonVisible.
    bool isSpeedButtonVisible = false;
    bool isCheatButtonVisible = false;
};

// What the game tells the HUD.
class IInGameUIModelUpStream : public IUIUpStream {
public:
    virtual void SetSpeedButtonVisible(bool visible) = 0;
    virtual void SetCheatButtonVisible(bool visible) = 0;
    virtual void SetSideButtonsActive(bool active) = 0;
    virtual void SetUpgradeButtonUnlocked(ContentsUnlockType type, bool unlocked) = 0;
    virtual void Refresh(PlaygroundType playground) = 0;
    virtual void NotifyRightButtonAreaChanged() = 0;
    virtual void NotifyActiveBuffsChanged() = 0;
    virtual void ShowBottomUI() = 0;
    virtual void HideBottomUI() = 0;
};

// What stands between the game and the HUD: state from above, wishes from below.
class InGameUIModel final : public UIModelBase, public IInGameUIModelUpStream {
public:
    InGameUIModel(InGameUIModelDependencies dependencies, const InGameUIModelInitValue& initValue);

    UIType Type() const override { return UIType::InGameUI; }

    void SetSpeedButtonVisible(bool visible) override;
    void SetCheatButtonVisible(bool visible) override;
    void SetSideButtonsActive(bool active) override;
    void SetUpgradeButtonUnlocked(ContentsUnlockType type, bool unlocked) override;
    void Refresh(PlaygroundType playground) override;
    // Carries no data and keeps no state, so each call raises the event, as does the one below.
    void NotifyRightButtonAreaChanged() override { OnRightButtonAreaChanged.Raise(); }
    void NotifyActiveBuffsChanged() override { OnActiveBuffsChanged.Raise(); }
    // This, HideBottomUI and SetSideButtonsActive share one flag, so the last call wins. A second
    // ShowBottomUI in a row raises nothing.
    void ShowBottomUI() override { SetSideButtonsActive(true); }
    void HideBottomUI() override { SetSideButtonsActive(false); }

    const InGameUIModelDependencies& Game() const { return game; }
    bool GetSpeedButtonVisible() const { return isSpeedButtonVisible; }
    bool GetCheatButtonVisible() const { return isCheatButtonVisible; }
    bool GetSideButtonsActive() const { return sideButtonsActive; }
    const InGameUIUpgradeButtonState& GetUpgradeButtonState() const { return upgradeButtons; }

    // The starting values raise no event, so a listener has to read the getters once for itself.
    Event<bool> OnSpeedButtonVisibleChanged;
    Event<bool> OnCheatButtonVisibleChanged;
    Event<bool> OnSideButtonsActiveChanged;
    // Refresh raises this with a temporary, so a listener that needs the state later must copy it.
    Event<const InGameUIButtonVisibleState&> OnButtonVisibleStateChanged;
    Event<const InGameUIUpgradeButtonState&> OnUpgradeButtonStateChanged;
    Event<> OnRightButtonAreaChanged;
    Event<> OnActiveBuffsChanged;

private:
    // Must stay above upgradeButtons: members are initialised in the order of declaration, and the
    // constructor asks `game` for the unlocked upgrades.
    InGameUIModelDependencies game;
    bool isSpeedButtonVisible;
    bool isCheatButtonVisible;
    // Not among the starting values a caller can choose: the side buttons begin active, so a first
    // SetSideButtonsActive(true) raises nothing.
    bool sideButtonsActive = true;
    InGameUIUpgradeButtonState upgradeButtons;
};
