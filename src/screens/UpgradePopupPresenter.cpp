#include "screens/UpgradePopupPresenter.h"

#include "save/UserCacheService.h"
#include "screens/UpgradeSlot.h"
#include "shell/UIPopupSlideTransition.h"
#include "shell/UIService.h"

void UpgradePopupView::Authored(Fields& field) {
    field("btnClose", btnClose, Required);
    field("btnDimmed", btnDimmed, Required);
}

void UpgradePopupPresenter::OnCreate() {
    const auto& view = *Object().Find<UpgradePopupView>();
    for (const auto& button : {view.btnClose, view.btnDimmed})
        presses.push_back(button->clicked.Subscribe([this] { Service<UIService>().Close(Type()); }));
}

void UpgradePopupPresenter::RefreshUI() {
    if (!changes.empty()) List().Refresh();
}

void UpgradePopupPresenter::SlideIn() {
    auto& user = Service<UserCacheService>();
    changes.clear();
    changes.push_back(user.OnUpgradeChanged.Subscribe([this] { RefreshUI(); }));
    changes.push_back(user.OnMineToolUpgradeChanged.Subscribe([this](int) { RefreshUI(); }));
    for (auto* wallet : {&user.OnGoldChanged, &user.OnSpecialOreChanged})
        changes.push_back(wallet->Subscribe([this](int, int) { ShowPrices(); }));
    Object().SetActive(true);
    slide.Stop();
    slide = Run(Object().Find<UIPopupSlideTransition>()->Open());
}

void UpgradePopupPresenter::SlideOut() {
    changes.clear();
    slide.Stop();
    slide = Run(SlideOutAndHide());
}

Task<> UpgradePopupPresenter::SlideOutAndHide() {
    co_await Object().Find<UIPopupSlideTransition>()->Close();
    Object().SetActive(false);
}

// Only these, so that the glow of a purchase goes on when the next gold comes in.
void UpgradePopupPresenter::ShowPrices() {
    for (UpgradeSlot* slot : Object().FindInChildren<UpgradeSlot>())
        if (slot->Object().IsActive()) slot->ShowPrices();
}
