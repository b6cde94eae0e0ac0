/*
 * Shows a dialog one line at a time, typing out the message. `Open` starts at the first line, and
 * `ShowLine` fills the view and starts `TypeLine`, which reveals the arrow at the end. A press
 * goes to `Next`, which completes the typing, moves on or asks the UI service to close the popup.
 * `model` is set while a dialog is open, and presses without it are ignored.
 */
#include "screens/DialogUIPresenter.h"

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/tables/DialogData.h"
#include "engine/Fields.h"
#include "services/ResourceService.h"
#include "services/UIService.h"
#include "uikit/TypeOut.h"

static const Registered<DialogUIView> registeredDialogUIView;
static const Registered<DialogUIPresenter> registeredDialogUIPresenter;

void DialogUIView::Authored(Fields& field) {
    field("imagePortrait", imagePortrait, Required);
    field("textName", textName, Required);
    field("textMessage", textMessage, Required);
    field("imageNextArrow", imageNextArrow, Required);
    field("btnNext", btnNext, Required);
}

void DialogUIPresenter::Authored(Fields& field) { field("typingInterval", typingInterval, ARound); }

void DialogUIPresenter::OnCreate() {
    press = View().btnNext->clicked.Subscribe([this] { Next(); });
}

void DialogUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<DialogUIModel>(std::move(newModel));
    if (!model) return;
    currentIndex = 0;
    Object().SetActive(true);
    ShowLine();
}

void DialogUIPresenter::ShowLine() {
    const DialogData& line = model->lines[currentIndex];
    const DialogUIView& view = View();
    view.textName->ShowKey(line.NameKey);
    view.textMessage->ShowKey(line.TextKey);
    view.imagePortrait->icon = ResourceService::GetSprite(line.PortraitKey);
    // A line whose portrait yields no sprite hides the image instead of showing an empty one.
    view.imagePortrait->Object().SetActive(!view.imagePortrait->icon.empty());
    view.imageNextArrow->SetActive(false);
    // The typing of the previous line must end first, or two coroutines would work on the same
    // label and arrow.
    typing.Stop();
    typing = Run(TypeLine());
}

Task<> DialogUIPresenter::TypeLine() {
    co_await TypeOut(View().textMessage, typingInterval);
    View().imageNextArrow->SetActive(true);
}

void DialogUIPresenter::Next() {
    if (!model) return;
    if (typing.IsRunning()) {
        // Stopping the coroutine also skips its last step, so the arrow has to be switched on
        // here. The -1 lifts the limit on shown letters.
        typing.Stop();
        View().textMessage->shownLetters = -1;
        View().imageNextArrow->SetActive(true);
    } else if (++currentIndex < model->lines.size()) {
        ShowLine();
    } else {
        Service<UIService>().Close(Type());
    }
}

// The event comes last: whoever hears it may open the popup again.
void DialogUIPresenter::Close() {
    // Clearing `model` first makes a second `Close` send nothing, and a listener that opens a new
    // dialog does not have its model wiped afterwards. `closed` keeps the old lines reachable for
    // the ID.
    const auto closed = std::exchange(model, nullptr);
    Object().SetActive(false);
    if (closed) Service<InGameOrder>().SendInGameEvent(DialogEndEvent(closed->lines[0].ID));
}
