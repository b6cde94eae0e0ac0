/*
 * Carries out a UICommand by turning its type into calls on the UI service, the upgrade menus, the
 * tutorial guide or the in-game HUD. ControlUI fetches these first, then defines small lambdas for
 * the patterns that recur, and a single switch picks one of them or a direct call. Commands that
 * highlight a button mostly end in the guide's PointAt, and a target that can't be found just
 * leaves the guide as it was. No state is kept here between two commands.
 */
#include "contract/GuidanceEvents.h"
#include "contract/IFacility.h"
#include "contract/InGameOrder.h"
#include "data/names/ContentsUnlockType.h"
#include "ingame/BrannicManager.h"
#include "ingame/CommandExecutor.h"
#include "ingame/InGameScreens.h"
#include "ingame/Playgrounds.h"
#include "mine/OreContainerView.h"
#include "screens/BigBuyerUIPresenter.h"
#include "screens/GuideJoystickUIPresenter.h"
#include "screens/InGameUIModel.h"
#include "screens/InGameUIPresenter.h"
#include "screens/JoystickUIPresenter.h"
#include "screens/MineToolUIPresenter.h"
#include "screens/PlayerUpgradeUIPresenter.h"
#include "screens/TutorialGuideUIPresenter.h"
#include "services/UIService.h"
#include "shop/Workbench.h"

// What a UICommand asks of the screens.

// The button above a stand or a dummy, if the miner stands so near that he sees one.
static Widget* FacilityUpgradeButton(const BrannicManager& world) {
    // Not all furniture is a facility, hence the cast. The first one in list order with a visible
    // button wins, and the pointer returned refers to that facility's own widget.
    for (FurnitureBase* furniture : world.FurnitureBases)
        if (const auto* facility = dynamic_cast<IFacility*>(furniture);
            facility && facility->IsFacilityUpgradeButtonVisible())
            return &facility->FacilityUpgradeButtonRect();
    // Null is an ordinary answer here: pointAt takes it and does nothing.
    return nullptr;
}

// The in-game UI has to exist for every command, even one that merely closes a popup, because its
// view and model are fetched before the switch.
void CommandExecutor::ControlUI(const UICommand& command) {
    UIService& ui = parts.ui;
    UpgradeMenus& menus = crew.screens.upgradeMenus;
    TutorialGuide& tutorial = crew.screens.tutorial;
    // The flag is turned round here: suppressing the event means not sending it. Only the commands
    // that open the player, worker and weapon upgrades read it.
    const bool sendOpenEvent = !command.suppressGuideQuestUiEvent;
    const InGameUIView& view = Ref(ui.Get<InGameUIPresenter>(UIType::InGameUI))->View();
    auto& hud = *ui.Get<IInGameUIModelUpStream>(UIType::InGameUI);

    // Takes a pointer rather than a reference so that callers can hand over the result of a lookup
    // without testing it.
    const auto pointAt = [&](Widget* button) {
        if (button) tutorial.PointAt({*button});
    };
    // At the latest when the guide speaks of such a button, it opens its menu.
    const auto pointAtNew = [&](ContentsUnlockType upgrade, const InGameUIView::UpgradeButton& button) {
        // Unlocking comes before pointing, so the guide doesn't lead the player to a button that
        // is still locked.
        hud.SetUpgradeButtonUnlocked(upgrade, true);
        pointAt(button.rectangle.Get());
    };
    // Works on the widgets themselves and leaves the unlock state in the HUD model alone, unlike
    // pointAtNew.
    const auto pointAtOnly = [&](const Button& button, const Ref<Widget>& rectangle) {
        button.Object().SetActive(true);
        view.rightButtonArea->SetEnabled(false);
        pointAt(rectangle.Get());
    };
    // The command's intValue is the slot, passed on unchanged. If the menu has no presenter,
    // nothing happens.
    const auto pointAtSlot = [&](UIType menu) {
        if (auto* presenter = ui.Get<UpgradePopupPresenter>(menu)) presenter->FocusUpgradeSlot(command.intValue);
    };
    // Takes the getter as a pointer to member, so the three tool buttons share one check. IsOpen
    // must come first, since the presenter is used without a null test.
    const auto pointAtTool = [&](Widget& (MineToolUIPresenter::*button)() const) {
        if (ui.IsOpen(UIType::PopupMineToolUI))
            pointAt(&(ui.Get<MineToolUIPresenter>(UIType::PopupMineToolUI)->*button)());
    };
    // For a step of the guide that waits until the player closes a popup: perhaps he has done so already.
    const auto confirmClosed = [&](UIType popup, UIEventType event) {
        // For example, CheckOpenWorkbench sends CloseWorkbench at once if that popup is closed;
        // while it is open, nothing is sent from here.
        if (!ui.IsOpen(popup)) parts.order.SendInGameEvent(UIEvent(event));
    };

    using enum UICommandType;
    // Each case ends in a return, so none falls into the next. A default label would silence the
    // compiler's warning about a missing type.
    switch (command.type) {  // lists all of them, so that the compiler names who is missing
        case OpenGuideJoystick: ui.Open(std::make_shared<GuideJoystickUIModel>()); return;
        case CloseGuideJoystick: return ui.Close(UIType::GuideJoystickUI);
        case ReleaseJoystick:
            // Without a joystick on screen there is no input to release, so a missing presenter is
            // passed over.
            if (auto* joystick = ui.Get<JoystickUIPresenter>(UIType::JoystickUI)) joystick->ReleaseInput();
            return;
        case OpenTouchBlockerUI: return crew.playgrounds.BlockTouches();
        case CloseTouchBlockerUI: return ui.Close(UIType::TouchBlockerUI);
        case CloseAllPopups: return ui.CloseAllPopups();
        case CloseTutorialGuide: return ui.Close(UIType::TutorialGuideUI);
        case OpenContentsUnlockPopup: return tutorial.OpenContentsUnlockPopup(command.contentsUnlockPopupType);
        case ShowBottomUI: return hud.ShowBottomUI();
        case HideBottomUI: return hud.HideBottomUI();

        // Only the player upgrade also takes intValue; the worker and weapon menus ignore it.
        case OpenPlayerUpgrade: return menus.OpenPlayerUpgradeUI(sendOpenEvent, command.intValue);
        case OpenWorkerUpgrade: return menus.OpenWorkerUpgradeUI(sendOpenEvent);
        case OpenWeaponUpgrade: return menus.OpenWeaponUpgradeUI(sendOpenEvent);
        case ClosePlayerUpgrade: return ui.Close(UIType::PopupPlayerUpgradeUI);
        case CloseWeaponUpgrade: return ui.Close(UIType::PopupWeaponUpgradeUI);
        case CloseDynamiteUpgrade: return ui.Close(UIType::PopupDynamiteUpgradeUI);
        // Despite their names, the CheckOpen commands act when the popup is not open.
        case CheckOpenWorkerUpgrade:
            return confirmClosed(UIType::PopupWorkerUpgradeUI, UIEventType::CloseWorkerUpgrade);
        case CheckOpenFacilityUpgrade:
            return confirmClosed(UIType::PopupFacilityUpgradeUI, UIEventType::CloseFacilityUpgrade);
        case CheckOpenWeaponUpgrade:
            return confirmClosed(UIType::PopupWeaponUpgradeUI, UIEventType::CloseWeaponUpgrade);
        case CheckOpenWorkbench: return confirmClosed(UIType::PopupWorkbenchUI, UIEventType::CloseWorkbench);
        case CheckOpenDynamiteUpgrade:
            return confirmClosed(UIType::PopupDynamiteUpgradeUI, UIEventType::CloseDynamiteUpgrade);

        case ActivePlayerUpgradeButton: return pointAtNew(ContentsUnlockType::PlayerUpgrade, view.playerUpgrade);
        case ActiveWorkerUpgradeButton: return pointAtNew(ContentsUnlockType::WorkerUpgrade, view.workerUpgrade);
        case ActiveWeaponUpgradeButton: return pointAtNew(ContentsUnlockType::WeaponUpgrade, view.weaponUpgrade);
        case ActiveTrainingCenterButton: return pointAtOnly(*view.btnTrainingCenter, view.rectTrainingCenter);
        case ActiveToDoGuideButton: return pointAtOnly(*view.btnToDoGuide, view.rectToDoGuide);
        // Points only: the HUD model is not told to unlock anything, as it is for the three
        // upgrade buttons above.
        case ActiveMineToolButton: return pointAt(view.mineTool.rectangle.Get());
        // The view offers no rectangle for this button here, so its widget is looked up on the
        // button's object.
        case FocusBigBuyerPopup: return pointAt(view.specialCustomerForProduct.button->Object().Find<Widget>());

        case FocusPlayerUpgradeButton: return pointAtSlot(UIType::PopupPlayerUpgradeUI);
        case FocusWorkerUpgradeSlot: return pointAtSlot(UIType::PopupWorkerUpgradeUI);
        case FocusWeaponUpgradeButton: return pointAtSlot(UIType::PopupWeaponUpgradeUI);
        case FocusFacilityUpgradeSlot: return pointAtSlot(UIType::PopupFacilityUpgradeUI);
        case FocusWorkbenchSlot: return pointAtSlot(UIType::PopupWorkbenchUI);
        case FocusDynamiteUpgradeSlot: return pointAtSlot(UIType::PopupDynamiteUpgradeUI);
        case UnlockPlayerUpgradeSlot:
            if (auto* menu = ui.Get<PlayerUpgradeUIPresenter>(UIType::PopupPlayerUpgradeUI))
                menu->UnlockPlayerUpgradeSlot(command.intValue);
            return;
        case UnlockWorkerUpgradeSlot: return;  // nothing is hidden there
        case FocusMineToolHammerButton: return pointAtTool(&MineToolUIPresenter::GetHammerButtonRect);
        case FocusMineToolEquipButton: return pointAtTool(&MineToolUIPresenter::GetEquipButtonRect);
        case FocusMineToolCloseButton: return pointAtTool(&MineToolUIPresenter::GetCloseButtonRect);
        case FocusSpecialCustomerOrder:
            // Calls PointAt directly because pointAt can set nothing but the target. Here the hand
            // is hidden and clicks through the cutout are refused, so the slot is shown without
            // inviting a press.
            if (ui.IsOpen(UIType::PopupBigBuyerUI))
                tutorial.PointAt({.TargetRect = ui.Get<BigBuyerUIPresenter>(UIType::PopupBigBuyerUI)->FocusOrderSlot(),
                                  .IsShowHand = false,
                                  .AllowCutoutClickThrough = false});
            return;

        // The search runs when the command does. If the miner has walked away and no button is
        // visible by then, the guide points at nothing.
        case FocusFacilityUpgradeButton: return pointAt(FacilityUpgradeButton(parts.world));
        case FocusWorkbenchButton:
            if (auto* bench = parts.world.FindBuilt<Workbench>(PlaceType::Workbench)) pointAt(&bench->ButtonRect());
            return;
        case FocusDynamiteBoxButton: return tutorial.PointAtDynamiteBox();
        case FocusOreContainerTransferButton:
            // Which container is meant depends on the playground the player is in now; where that
            // has no mine layout, the command does nothing.
            if (const MineLayout* mine = parts.world.GetMineLayout(parts.order.CurrentPlaygroundType()))
                pointAt(mine->GetOreContainer().TransferButtonRect().Find<Widget>());
            return;
    }
}
