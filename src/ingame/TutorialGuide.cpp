#include "ingame/TutorialGuide.h"

#include "ingame/BrannicManager.h"
#include "ingame/contract/IFacility.h"
#include "ingame/contract/InGameOrder.h"
#include "ingame/contract/ScreenCommands.h"
#include "mine/OreContainerView.h"
#include "screens/ContentsUnlockUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "screens/TutorialGuideUIPresenter.h"
#include "screens/UpgradePopupPresenter.h"
#include "shell/UIService.h"

void TutorialGuide::PointAt(Widget& button) {
    parts.ui.Open(std::make_shared<TutorialGuideUIModel>(
        TutorialGuideUIModelInitValue{button},
        [this](const InGameEvent& event) { parts.order.SendInGameEvent(event); }));
}

void TutorialGuide::OpenContentsUnlockPopup(ContentsUnlockPopupType type) {
    parts.ui.Open(std::make_shared<ContentsUnlockUIModel>(type));
}

void TutorialGuide::FocusSlot(UIType popup, int id) {
    if (auto* presenter = parts.ui.Get<UpgradePopupPresenter>(popup)) presenter->FocusUpgradeSlot(id);
}

// The button above a stand or a dummy, if the miner stands so near that he sees one.
static Widget* FacilityUpgradeButton(const BrannicManager& world) {
    for (FurnitureBase* furniture : world.FurnitureBases)
        if (const auto* facility = dynamic_cast<IFacility*>(furniture);
            facility && facility->IsFacilityUpgradeButtonVisible())
            return &facility->FacilityUpgradeButtonRect();
    return nullptr;
}

bool TutorialGuide::TryControl(const UICommand& command) {
    const InGameUIView& hud = Ref(parts.ui.Get<InGameUIPresenter>(UIType::InGameUI))->View();
    const auto unlock = [&](ContentsUnlockType type, const InGameUIView::UpgradeButton& button) {
        parts.ui.Get<IInGameUIModelUpStream>(UIType::InGameUI)->SetUpgradeButtonUnlocked(type, true);
        PointAt(*button.rectangle);
        return true;
    };
    switch (command.type) {
        case UICommandType::ActivePlayerUpgradeButton:
            return unlock(ContentsUnlockType::PlayerUpgrade, hud.playerUpgrade);
        case UICommandType::ActiveWorkerUpgradeButton:
            return unlock(ContentsUnlockType::WorkerUpgrade, hud.workerUpgrade);
        case UICommandType::ActiveWeaponUpgradeButton:
            return unlock(ContentsUnlockType::WeaponUpgrade, hud.weaponUpgrade);
        case UICommandType::ActiveTrainingCenterButton: PointAt(*hud.rectTrainingCenter); return true;
        case UICommandType::ActiveToDoGuideButton: PointAt(*hud.rectToDoGuide); return true;
        case UICommandType::FocusPlayerUpgradeButton:
            FocusSlot(UIType::PopupPlayerUpgradeUI, command.intValue);
            return true;
        case UICommandType::FocusWorkerUpgradeSlot:
            FocusSlot(UIType::PopupWorkerUpgradeUI, command.intValue);
            return true;
        case UICommandType::FocusWeaponUpgradeButton:
            FocusSlot(UIType::PopupWeaponUpgradeUI, command.intValue);
            return true;
        case UICommandType::FocusFacilityUpgradeSlot:
            FocusSlot(UIType::PopupFacilityUpgradeUI, command.intValue);
            return true;
        case UICommandType::FocusFacilityUpgradeButton:
            if (Widget* button = FacilityUpgradeButton(parts.world)) PointAt(*button);
            return true;
        case UICommandType::FocusOreContainerTransferButton:
            if (const MineLayout* mine = parts.world.GetMineLayout(parts.order.CurrentPlaygroundType()))
                PointAt(mine->GetOreContainer().TransferButtonRect().Need<Widget>());
            return true;
        case UICommandType::CloseTutorialGuide: parts.ui.Close(UIType::TutorialGuideUI); return true;
        case UICommandType::OpenContentsUnlockPopup:
            OpenContentsUnlockPopup(command.contentsUnlockPopupType);
            return true;
        default: return false;
    }
}
