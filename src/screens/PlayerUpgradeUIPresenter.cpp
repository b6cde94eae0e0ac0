/*
 * Lists the player's upgrades in a sliding popup and passes each purchase to the model. The model
 * is set only while the popup is open, and both the row callbacks and the waiting coroutine test
 * it, since they can run after Close.
 */
#include "screens/PlayerUpgradeUIPresenter.h"

#include "data/tables/PlayerUpgradeData.h"
#include "screens/PlayerUpgradeSlotUI.h"
#include "services/ResourceService.h"

static const Registered<PlayerUpgradeUIView> registeredPlayerUpgradeUIView;
static const Registered<PlayerUpgradeUIPresenter> registeredPlayerUpgradeUIPresenter;

void PlayerUpgradeUIView::Authored(Fields& field) {
    UpgradePopupView::Authored(field);
    field("playerScrollView", list, Required);
}

void PlayerUpgradeUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    // A model of another kind becomes null here, and the popup then does not slide in.
    model = std::dynamic_pointer_cast<PlayerUpgradeUIModel>(std::move(newModel));
    if (!model) return;
    SlideIn();
    const auto upgrades = Service<ResourceService>().GetPlayerUpgradeDataList();
    List().Show(static_cast<int>(upgrades.size()), [this, upgrades](SceneObject& cell, int row) {
        const PlayerUpgradeData& upgrade = upgrades[static_cast<std::size_t>(row)];
        auto& slot = cell.Need<PlayerUpgradeSlotUI>();
        slot.Open(upgrade, [this, type = upgrade.PlayerUpgradeType] { return model && model->TryPlayerUpgrade(type); });
        if (model && row == model->UnlockSlot) {
            // Cleared before the celebration, so that it does not play again when the same row is
            // filled once more.
            model->UnlockSlot = -1;
            slot.OnUnlockSlotOpen();
        }
    });
}

void PlayerUpgradeUIPresenter::UnlockPlayerUpgradeSlot(int id) {
    if (model) Run(WaitAndUnlock(id));
}

Task<> PlayerUpgradeUIPresenter::WaitAndUnlock(int id) {
    // The slot may not have a cell yet, so this waits until there is one, or until the popup
    // closes. The model is tested again afterwards to tell the two apart.
    co_await Until([&] { return !model || FindSlot(id); });
    if (model) dynamic_cast<PlayerUpgradeSlotUI&>(*FindSlot(id)).OnUnlockSlotOpen();
}

void PlayerUpgradeUIPresenter::Close() {
    // Dropped before sliding out, so a press on the way out buys nothing and a pending
    // WaitAndUnlock ends.
    model = nullptr;
    SlideOut();
}
