#include "screens/GuideMessageUIPresenter.h"

#include <algorithm>

#include "engine/Fields.h"
#include "engine/Scene.h"
#include "engine/ui/Ui.h"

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
    if (!message) return;
    model = std::move(message);
    Object().Need<Widget>().order =
        model->Value().SortOrder == GuideMessageSortOrder::High ? highSortOrder : lowSortOrder;
    Object().SetActive(true);
    changes = model->OnArgsChanged.Subscribe([this] { RefreshMessage(); });
    RefreshMessage();
    sinceShown = 0;
}

void GuideMessageUIPresenter::OnFrame(float seconds) {
    constexpr float readingTime = 3;  // s
    constexpr float speed = 6;        // of its opacity, per s
    constexpr float comfort = 24;     // units that have to be free around it before it comes back
    sinceShown += seconds;
    const auto& ui = Service<Ui>();
    float& opacity = Object().Need<Widget>().opacity;
    const Rect place = Object().Need<GuideMessageUIView>().textMessage->Object().Need<Widget>().Place();
    const bool leaves =
        sinceShown > readingTime && ui.HasBoardAt(place.Grown(opacity < 1 ? comfort : 0), BoardWorth::Price);
    opacity = std::clamp(opacity + (leaves ? -speed : speed) * seconds, 0.0f, 1.0f);
}

void GuideMessageUIPresenter::RefreshMessage() {
    Object().Need<GuideMessageUIView>().textMessage->ShowKey(model->Value().Message, model->Value().Args);
}

void GuideMessageUIPresenter::Close() {
    changes = {};
    model.reset();
    Object().SetActive(false);
}
