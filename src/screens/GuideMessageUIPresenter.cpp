/*
 * Shows a guide message and keeps it current: SetArgs on the model raises an event, and the
 * presenter answers by showing the key with the new arguments.
 */
#include "screens/GuideMessageUIPresenter.h"

#include "engine/Fields.h"
#include "engine/ui/Widget.h"

static const Registered<GuideMessageUIView> registeredGuideMessageUIView;
static const Registered<GuideMessageUIPresenter> registeredGuideMessageUIPresenter;

static constexpr int lowSortOrder = 10;
static constexpr int highSortOrder = 25;

void GuideMessageUIModel::SetArgs(std::vector<TextValue> args) {
    value.Args = std::move(args);
    OnArgsChanged.Raise();
}

void GuideMessageUIView::Authored(Fields& field) { field("textMessage", textMessage, Required); }

void GuideMessageUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    auto message = std::dynamic_pointer_cast<GuideMessageUIModel>(newModel);
    // A model of another type is ignored, and a message already open stays.
    if (!message) return;
    model = std::move(message);
    Object().Need<Widget>().order =
        model->Value().SortOrder == GuideMessageSortOrder::High ? highSortOrder : lowSortOrder;
    Object().SetActive(true);
    changes = model->OnArgsChanged.Subscribe([this] { RefreshMessage(); });
    // The event reports only later changes, so the first text needs this call.
    RefreshMessage();
}

void GuideMessageUIPresenter::RefreshMessage() {
    Object().Need<GuideMessageUIView>().textMessage->ShowKey(model->Value().Message, model->Value().Args);
}

void GuideMessageUIPresenter::Close() {
    // RefreshMessage reads the model unchecked, so the subscription goes before the model does.
    changes = {};
    model.reset();
    Object().SetActive(false);
}
