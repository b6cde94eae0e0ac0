/*
 * Runs what the upgrade popups share: sliding, refreshing and pointing the tutorial at a slot.
 * Derived presenters call SlideIn when they open and SlideOut when they close. The subscriptions
 * in changes double as the open flag: a changed upgrade refills the list, a changed wallet only
 * rewrites prices. Pointing is a task of its own, which SlideOut stops.
 */
#include "screens/UpgradePopupPresenter.h"

#include <algorithm>

#include "save/UserCacheService.h"
#include "screens/TutorialGuideUIPresenter.h"
#include "screens/UpgradeSlot.h"
#include "services/UIService.h"
#include "uikit/UIPopupSlideTransition.h"

void UpgradePopupView::Authored(Fields& field) {
    field("btnClose", btnClose, Required);
    field("btnDimmed", btnDimmed, Required);
}

void UpgradePopupPresenter::OnCreate() {
    const auto& view = Object().Need<UpgradePopupView>();
    for (const auto& button : {view.btnClose, view.btnDimmed})
        presses.push_back(button->clicked.Subscribe([this] { Service<UIService>().Close(Type()); }));
}

void UpgradePopupPresenter::RefreshUI() {
    if (IsOpen()) List().Refresh();
}

void UpgradePopupPresenter::SlideIn() {
    auto& user = Service<UserCacheService>();
    // SlideIn may come while the popup is already open; without this, each change would then be
    // heard twice.
    changes.clear();
    changes.push_back(user.OnUpgradeChanged.Subscribe([this] { RefreshUI(); }));
    changes.push_back(user.OnMineToolUpgradeChanged.Subscribe([this](int) { RefreshUI(); }));
    for (auto* wallet : {&user.OnGoldChanged, &user.OnSpecialOreChanged})
        changes.push_back(wallet->Subscribe([this](int, int) { ShowPrices(); }));
    Object().SetActive(true);
    // SlideOutAndHide may still be running from a close just before. Left alone, it would
    // deactivate the popup that is now opening.
    slide.Stop();
    slide = Run(Object().Need<UIPopupSlideTransition>().Open());
}

void UpgradePopupPresenter::SlideOut() {
    // From here on IsOpen is false although the popup is still sliding, so RefreshUI and
    // FocusUpgradeSlot leave the list alone.
    changes.clear();
    pointing.Stop();
    slide.Stop();
    slide = Run(SlideOutAndHide());
}

Task<> UpgradePopupPresenter::SlideOutAndHide() {
    co_await Object().Need<UIPopupSlideTransition>().Close();
    Object().SetActive(false);
}

// Only these, so that the glow of a purchase goes on when the next gold comes in.
void UpgradePopupPresenter::ShowPrices() {
    for (UpgradeSlot* slot : Object().FindInChildren<UpgradeSlot>())
        if (slot->Object().IsActive()) slot->ShowPrices();
}

// What was pointed at before is done; and perhaps the player has to scroll first.
void UpgradePopupPresenter::FocusUpgradeSlot(int id) {
    pointing.Stop();
    Service<UIService>().Close(UIType::TutorialGuideUI);
    if (IsOpen()) pointing = Run(PointAtSlot(id));
}

UpgradeSlot* UpgradePopupPresenter::FindSlot(int id) const {
    const auto slots = Object().FindInChildren<UpgradeSlot>();
    // An inactive cell keeps the ID it was last given, so only active ones count.
    const auto found =
        std::ranges::find_if(slots, [&](UpgradeSlot* slot) { return slot->Object().IsActive() && slot->ID() == id; });
    return found == slots.end() ? nullptr : *found;
}

Task<> UpgradePopupPresenter::PointAtSlot(int id) {
    co_await Until([&] { return FindSlot(id) != nullptr; });
    const auto hand = std::make_shared<TutorialGuideUIModel>(TutorialGuideUIModelInitValue{});
    const auto follow = [&] {
        // While the slot is scrolled out of sight, the hand keeps its last target.
        if (UpgradeSlot* slot = FindSlot(id)) hand->SetTarget(slot->GuideTarget(), &slot->HandTarget());
    };
    // The target must be set before the guide opens, because the guide closes at once without one.
    follow();
    Service<UIService>().Open(hand);
    co_await Until([&] {  // scrolled, the list shows it in another cell
        follow();
        // The guide's presenter shares this model until its Close resets the pointer. Then only
        // the local one is left and the task ends; a copy kept anywhere else would hold it here.
        return hand.use_count() == 1;  // the hand has gone
    });
}
