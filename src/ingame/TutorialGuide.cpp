/*
 * Opens popups with news one after the other, and points the guide at a button. Each piece of news
 * gets its own task that waits for its turn, and the tasks are kept so that CleanUp can stop them.
 * The search for a dynamite box is a task as well, of which one runs at a time.
 */
#include "ingame/TutorialGuide.h"

#include "contract/InGameOrder.h"
#include "data/DesignData.h"
#include "data/tables/DialogData.h"
#include "engine/Waits.h"
#include "ingame/BrannicManager.h"
#include "mine/DynamiteBox.h"
#include "screens/ContentsUnlockUIPresenter.h"
#include "screens/DialogUIPresenter.h"
#include "screens/TutorialGuideUIPresenter.h"
#include "services/UIService.h"

// One after the other: there is only one screen of each type, and the player shall read them all.
void TutorialGuide::ShowNews(std::shared_ptr<UIModelBase> popup) {
    // Finished tasks are dropped here, so the list holds little more than what is still waiting.
    std::erase_if(news, [](const Running& shown) { return !shown.IsRunning(); });
    news.push_back(parts.scene.Run(ShowNext(std::move(popup))));
}

Task<> TutorialGuide::ShowNext(std::shared_ptr<UIModelBase> popup) {
    // It waits only for a popup of the same type, so a dialog doesn't hold up an unlock popup.
    co_await Until([&] { return !parts.ui.IsOpen(popup->Type()); });
    parts.ui.Open(std::move(popup));
}

void TutorialGuide::CleanUp() {
    boxSearch.Stop();
    for (Running& waiting : news) waiting.Stop();
    news.clear();
}

void TutorialGuide::OpenContentsUnlockPopup(ContentsUnlockPopupType type) {
    ShowNews(std::make_shared<ContentsUnlockUIModel>(type));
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

static Widget* FindDynamiteBoxButton(const MineLayout* mine) {
    // Rooms count from 1, and the first number without a room ends the search.
    for (int roomNo = 1; const MineRoom* room = mine ? mine->GetRoom(roomNo) : nullptr; ++roomNo)
        if (const DynamiteBox* box = room->GetDynamiteBox(); box && box->IsOpen()) return &box->ButtonRect();
    return nullptr;
}

void TutorialGuide::PointAtDynamiteBox() {
    // Otherwise an older search could still point at its button.
    boxSearch.Stop();
    boxSearch = parts.scene.Run(FindActiveDynamiteBoxAsync());
}

// It may be about to open.
Task<> TutorialGuide::FindActiveDynamiteBoxAsync() {
    const auto find = [this] {
        return FindDynamiteBoxButton(parts.world.GetMineLayout(parts.order.CurrentPlaygroundType()));
    };
    co_await SecondsOrUntil(1.5f, find);
    // The wait also ends when the time is up, so the button is looked up again and may be missing.
    if (Widget* button = find()) PointAt({*button});
}
