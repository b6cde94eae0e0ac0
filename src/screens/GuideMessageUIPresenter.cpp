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
    const auto found = Object().scene.Root().FindInChildren<UnlockBeaconBase>();
    pads.assign(found.begin(), found.end());
}

void GuideMessageUIPresenter::OnFrame(float seconds) {
    constexpr float readingTime = 3;  // s
    constexpr float pale = 0.2f;
    constexpr float speed = 4;  // of its opacity, per s
    sinceShown += seconds;
    float& opacity = Object().Need<Widget>().opacity;
    const float wanted = sinceShown > readingTime && HidesAPad() ? pale : 1;
    opacity += std::clamp(wanted - opacity, -speed * seconds, speed * seconds);
}

bool GuideMessageUIPresenter::HidesAPad() const {
    const auto& ui = Service<Ui>();
    const Rect message = ui.ScreenPlaceOf(*Object().Need<GuideMessageUIView>().textMessage->Object().Find<Widget>());
    return std::ranges::any_of(pads, [&](const Ref<UnlockBeaconBase>& pad) {
        if (!pad || !pad->Object().IsActive()) return false;
        const Placement& ground = pad->Object().World();
        const auto low = ui.PointOf(ground.Point({-1, 0, -1.3f}));  // m; it lies there as the camera looks
        const auto high = ui.PointOf(ground.Point({1, 0, 1.3f}));
        return low && high && !message.Overlap({low->x, low->y, high->x - low->x, high->y - low->y}).IsEmpty();
    });
}

void GuideMessageUIPresenter::RefreshMessage() {
    Object().Need<GuideMessageUIView>().textMessage->ShowKey(model->Value().Message, model->Value().Args);
}

void GuideMessageUIPresenter::Close() {
    changes = {};
    model.reset();
    Object().SetActive(false);
}
