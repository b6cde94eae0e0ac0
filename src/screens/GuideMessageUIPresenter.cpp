#include "screens/GuideMessageUIPresenter.h"

#include <algorithm>

#include "engine/Fields.h"
#include "engine/Scene.h"
#include "engine/ui/Ui.h"
#include "services/UIService.h"

static const Registered<GuideMessageUIView> registeredGuideMessageUIView;
static const Registered<GuideMessageUIPresenter> registeredGuideMessageUIPresenter;

static constexpr int lowSortOrder = 10;
static constexpr int highSortOrder = 25;

void GuideMessageUIModel::SetArgs(std::vector<TextValue> args) {
    value.Args = std::move(args);
    OnArgsChanged.Raise();
}

void GuideMessageUIView::Authored(Fields& field) {
    field("line", line, Required);
    field("topPlace", topPlace);
    field("textMessage", textMessage, Required);
}

void GuideMessageUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    auto message = std::dynamic_pointer_cast<GuideMessageUIModel>(newModel);
    if (!message) return;
    model = std::move(message);
    Object().Need<Widget>().order =
        model->Value().SortOrder == GuideMessageSortOrder::High ? highSortOrder : lowSortOrder;
    Object().SetActive(true);
    const auto& view = Object().Need<GuideMessageUIView>();
    usualPlace = model->Value().IsAtTop ? view.topPlace : lowPlace;
    changes = model->OnArgsChanged.Subscribe([this] { RefreshMessage(); });
    RefreshMessage();
    view.line->pos.y = FreePlace().value_or(usualPlace);
    sinceShown = 0;
}

bool GuideMessageUIPresenter::HidesOffer(float place) const {
    constexpr float comfort = 24;  // units that have to be free around it before it comes
    const auto& view = Object().Need<GuideMessageUIView>();
    const float way = place - view.line->pos.y;
    const bool isThere = way == 0 && Object().Need<Widget>().opacity == 1;
    const Rect text = view.textMessage->Object().Need<Widget>().Place().Moved({0, way});
    return Service<Ui>().HasBoardAt(text.Grown(isThere ? 0 : comfort), BoardWorth::Offer);
}

std::optional<float> GuideMessageUIPresenter::FreePlace() const {
    constexpr float step = 220;  // units
    for (const float place : {usualPlace, usualPlace - step})
        if (!HidesOffer(place)) return place;
    return {};
}

void GuideMessageUIPresenter::OnFrame(float seconds) {
    constexpr float readingTime = 3;  // s
    constexpr float quiet = 2;        // s for which its usual place is free before it comes back there
    constexpr float speed = 6;        // of its opacity, per s
    // Behind a popup's veil, it would be read as part of what that says.
    const bool isCovered =
        model && model->Value().SortOrder == GuideMessageSortOrder::Low && Service<UIService>().IsAnyPopupOpen();
    if (!isCovered) sinceShown += seconds;
    float& opacity = Object().Need<Widget>().opacity;
    float& place = Object().Need<GuideMessageUIView>().line->pos.y;
    const std::optional<float> free = FreePlace();
    if (opacity == 0 && free) place = *free;
    couldRiseFor = place != usualPlace && free == usualPlace ? couldRiseFor + seconds : 0;
    const bool leaves = isCovered || couldRiseFor > quiet || (HidesOffer(place) && (sinceShown > readingTime || free));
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
