/*
 * Runs the dynamite upgrade popup: a list with one slot per upgrade, and a stock display that is
 * refreshed on each tick. `Open` keeps the model, slides the popup in and fills the list, whose
 * slots call back into the model to buy. `Close` drops the model, which ends both the refreshing
 * and the buying.
 */
#include "screens/DynamiteUpgradeUIPresenter.h"

#include <algorithm>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/tables/DynamiteUpgradeData.h"
#include "engine/ui/CodeTexts.h"
#include "mine/DynamiteBoxStockController.h"
#include "screens/DynamiteUpgradeSlotUI.h"
#include "services/ResourceService.h"

static const Registered<DynamiteUpgradeUIView> registeredDynamiteUpgradeUIView;
static const Registered<DynamiteUpgradeUIPresenter> registeredDynamiteUpgradeUIPresenter;

void DynamiteUpgradeUIView::Authored(Fields& field) {
    UpgradePopupView::Authored(field);
    field("dynamiteScrollView", list, Required);
    field("textStockCount", textStockCount, Required);
    field("stockSlider", stockSlider, Required);
    field("textStockTimer", textStockTimer, Required);
}

void DynamiteUpgradeUIView::SetStock(const DynamiteBoxStockController& stock) {
    // A capacity of 0 does not count as full, so the display then keeps the timer instead of the
    // maximum text.
    const bool isFull = stock.GetStockCapacity() > 0 && stock.IsFull();
    textStockCount->Show(std::to_string(stock.CurrentStock()) + " / " + std::to_string(stock.GetStockCapacity()));
    // A full stock pins the slider to 1, whatever the progress towards the next stick says. With 3
    // of 5 in stock, the slider shows that progress and not 3/5.
    stockSlider->value = isFull ? 1 : stock.GetProgress();
    if (isFull)
        textStockTimer->ShowKey("UI_TEXT_MAX"_text);
    else
        textStockTimer->Show(std::to_string(stock.GetRemainSeconds()) + "s");
}

void DynamiteUpgradeUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<DynamiteUpgradeUIModel>(std::move(newModel));
    if (!model) return;
    SlideIn();
    const auto upgrades = Service<ResourceService>().GetDynamiteUpgradeDataList();
    List().Show(static_cast<int>(upgrades.size()), [this, upgrades](SceneObject& cell, int row) {
        const DynamiteUpgradeData& upgrade = upgrades[static_cast<std::size_t>(row)];
        // The callback captures the type by value and looks up `model` at the time of the press,
        // so a press after `Close` returns false instead of reaching a model that is gone.
        cell.Need<DynamiteUpgradeSlotUI>().Open(
            upgrade, [this, type = upgrade.UpgradeType] { return model && model->TryUpgradeDynamite(type); });
    });
    // Fills the stock display at once, so that it does not show old values until the next tick.
    Tick(0);
}

void DynamiteUpgradeUIPresenter::Tick(float) {
    if (model && model->StockController) Object().Need<DynamiteUpgradeUIView>().SetStock(*model->StockController);
}

// The event comes last: whoever hears it may open the popup again.
void DynamiteUpgradeUIPresenter::Close() {
    // Comes before the slide, so the popup no longer buys or updates its stock while it moves out.
    model = nullptr;
    SlideOut();
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::CloseDynamiteUpgrade));
}
