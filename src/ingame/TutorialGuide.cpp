#include "ingame/TutorialGuide.h"

#include "contract/IFacility.h"
#include "contract/InGameOrder.h"
#include "contract/ScreenCommands.h"
#include "data/DesignData.h"
#include "data/tables/DialogData.h"
#include "engine/Waits.h"
#include "ingame/BrannicManager.h"
#include "mine/DynamiteBox.h"
#include "mine/OreContainerView.h"
#include "screens/BigBuyerUIPresenter.h"
#include "screens/ContentsUnlockUIPresenter.h"
#include "screens/DialogUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "screens/MineToolUIPresenter.h"
#include "screens/PlayerUpgradeUIPresenter.h"
#include "screens/TutorialGuideUIPresenter.h"
#include "services/UIService.h"
#include "shop/Workbench.h"

// One after the other: there is only one screen of each type, and the player shall read them all.
void TutorialGuide::ShowNews(std::shared_ptr<UIModelBase> popup, float delay) {
    std::erase_if(news, [](const Running& shown) { return !shown.IsRunning(); });
    news.push_back(parts.scene.Run(ShowNext(std::move(popup), delay)));
}

Task<> TutorialGuide::ShowNext(std::shared_ptr<UIModelBase> popup, float delay) {
    co_await Seconds(delay);
    co_await Until([&] { return !parts.ui.IsOpen(popup->Type()); });
    parts.ui.Open(std::move(popup));
}

void TutorialGuide::CleanUp() {
    boxSearch.Stop();
    for (Running& waiting : news) waiting.Stop();
    news.clear();
}

void TutorialGuide::OpenContentsUnlockPopup(ContentsUnlockPopupType type, float delay) {
    ShowNews(std::make_shared<ContentsUnlockUIModel>(type), delay);
}

void TutorialGuide::OpenDialog(int id) {
    const std::span<const DialogData> lines = parts.design.GetDialogDataList(id);
    if (lines.empty()) return;
    ShowNews(std::make_shared<DialogUIModel>(lines));
}

void TutorialGuide::PointAt(const TutorialGuideUIModelInitValue& what) {
    parts.ui.Open(std::make_shared<TutorialGuideUIModel>(
        what, [this](const InGameEvent& event) { parts.order.SendInGameEvent(event); }));
}

// It may be about to open.
Task<> TutorialGuide::FindActiveDynamiteBoxAsync() {
    const auto find = [this] { return FindButton(UICommandType::FocusDynamiteBoxButton); };
    co_await SecondsOrUntil(1.5f, find);
    if (Widget* button = find()) PointAt({*button});
}

// A menu with a list of upgrades, at one of which the hand shall point.
static std::optional<UIType> MenuOf(UICommandType type) {
    switch (type) {
        case UICommandType::FocusPlayerUpgradeButton: return UIType::PopupPlayerUpgradeUI;
        case UICommandType::FocusWorkerUpgradeSlot: return UIType::PopupWorkerUpgradeUI;
        case UICommandType::FocusWeaponUpgradeButton: return UIType::PopupWeaponUpgradeUI;
        case UICommandType::FocusFacilityUpgradeSlot: return UIType::PopupFacilityUpgradeUI;
        case UICommandType::FocusWorkbenchSlot: return UIType::PopupWorkbenchUI;
        case UICommandType::FocusDynamiteUpgradeSlot: return UIType::PopupDynamiteUpgradeUI;
        default: return {};
    }
}

void TutorialGuide::Control(const UICommand& command) {
    if (const auto menu = MenuOf(command.type)) {
        if (auto* presenter = parts.ui.Get<UpgradePopupPresenter>(*menu)) presenter->FocusUpgradeSlot(command.intValue);
        return;
    }
    if (command.type == UICommandType::FocusDynamiteBoxButton) {
        boxSearch.Stop();
        boxSearch = parts.scene.Run(FindActiveDynamiteBoxAsync());
        return;
    }
    PrepareHud(command.type);
    if (Widget* button = FindButton(command.type)) return PointAt({*button});
    switch (command.type) {
        case UICommandType::FocusSpecialCustomerOrder:
            if (parts.ui.IsOpen(UIType::PopupBigBuyerUI))
                PointAt({.TargetRect = parts.ui.Get<BigBuyerUIPresenter>(UIType::PopupBigBuyerUI)->FocusOrderSlot(),
                         .IsShowHand = false,
                         .AllowCutoutClickThrough = false});
            break;
        case UICommandType::UnlockPlayerUpgradeSlot:
            if (auto* menu = parts.ui.Get<PlayerUpgradeUIPresenter>(UIType::PopupPlayerUpgradeUI))
                menu->UnlockPlayerUpgradeSlot(command.intValue);
            break;
        case UICommandType::CloseTutorialGuide: parts.ui.Close(UIType::TutorialGuideUI); break;
        case UICommandType::OpenContentsUnlockPopup: OpenContentsUnlockPopup(command.contentsUnlockPopupType); break;
        default: break;
    }
}

// Some buttons are not there until the guide speaks of them.
void TutorialGuide::PrepareHud(UICommandType type) {
    auto& hud = *parts.ui.Get<IInGameUIModelUpStream>(UIType::InGameUI);
    const InGameUIView& view = Ref(parts.ui.Get<InGameUIPresenter>(UIType::InGameUI))->View();
    const auto showAlone = [&](const Button& button) {
        button.Object().SetActive(true);
        view.rightButtonArea->SetEnabled(false);
    };
    switch (type) {
        case UICommandType::ActivePlayerUpgradeButton:
            return hud.SetUpgradeButtonUnlocked(ContentsUnlockType::PlayerUpgrade, true);
        case UICommandType::ActiveWorkerUpgradeButton:
            return hud.SetUpgradeButtonUnlocked(ContentsUnlockType::WorkerUpgrade, true);
        case UICommandType::ActiveWeaponUpgradeButton:
            return hud.SetUpgradeButtonUnlocked(ContentsUnlockType::WeaponUpgrade, true);
        case UICommandType::ActiveTrainingCenterButton: return showAlone(*view.btnTrainingCenter);
        case UICommandType::ActiveToDoGuideButton: return showAlone(*view.btnToDoGuide);
        case UICommandType::ShowBottomUI: return hud.ShowBottomUI();
        case UICommandType::HideBottomUI: return hud.HideBottomUI();
        default: return;
    }
}

// The button above a stand or a dummy, if the miner stands so near that he sees one.
static Widget* FacilityUpgradeButton(const BrannicManager& world) {
    for (FurnitureBase* furniture : world.FurnitureBases)
        if (const auto* facility = dynamic_cast<IFacility*>(furniture);
            facility && facility->IsFacilityUpgradeButtonVisible())
            return &facility->FacilityUpgradeButtonRect();
    return nullptr;
}

static Widget* DynamiteBoxButton(const MineLayout& mine) {
    for (int roomNo = 1; const MineRoom* room = mine.GetRoom(roomNo); ++roomNo)
        if (const DynamiteBox* box = room->GetDynamiteBox(); box && box->IsOpen()) return &box->ButtonRect();
    return nullptr;
}

// Nullptr if it is not there, or the command is no such one.
Widget* TutorialGuide::FindButton(UICommandType type) const {
    const InGameUIView& hud = Ref(parts.ui.Get<InGameUIPresenter>(UIType::InGameUI))->View();
    const MineLayout* mine = parts.world.GetMineLayout(parts.order.CurrentPlaygroundType());
    const auto* tools =
        parts.ui.IsOpen(UIType::PopupMineToolUI) ? parts.ui.Get<MineToolUIPresenter>(UIType::PopupMineToolUI) : nullptr;
    switch (type) {
        case UICommandType::ActivePlayerUpgradeButton: return hud.playerUpgrade.rectangle.Get();
        case UICommandType::ActiveWorkerUpgradeButton: return hud.workerUpgrade.rectangle.Get();
        case UICommandType::ActiveWeaponUpgradeButton: return hud.weaponUpgrade.rectangle.Get();
        case UICommandType::ActiveMineToolButton: return hud.mineTool.rectangle.Get();
        case UICommandType::ActiveTrainingCenterButton: return hud.rectTrainingCenter.Get();
        case UICommandType::ActiveToDoGuideButton: return hud.rectToDoGuide.Get();
        case UICommandType::FocusBigBuyerPopup: return hud.specialCustomerForProduct.button->Object().Find<Widget>();
        case UICommandType::FocusMineToolHammerButton: return tools ? &tools->GetHammerButtonRect() : nullptr;
        case UICommandType::FocusMineToolEquipButton: return tools ? &tools->GetEquipButtonRect() : nullptr;
        case UICommandType::FocusMineToolCloseButton: return tools ? &tools->GetCloseButtonRect() : nullptr;
        case UICommandType::FocusFacilityUpgradeButton: return FacilityUpgradeButton(parts.world);
        case UICommandType::FocusWorkbenchButton:
            if (const auto* bench = parts.world.FindBuilt<Workbench>(PlaceType::Workbench)) return &bench->ButtonRect();
            return nullptr;
        case UICommandType::FocusDynamiteBoxButton: return mine ? DynamiteBoxButton(*mine) : nullptr;
        case UICommandType::FocusOreContainerTransferButton:
            return mine ? mine->GetOreContainer().TransferButtonRect().Find<Widget>() : nullptr;
        default: return nullptr;
    }
}
