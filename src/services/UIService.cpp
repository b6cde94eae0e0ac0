#include "services/UIService.h"

#include <algorithm>

#include "data/ResourceKey.h"
#include "engine/Format.h"
#include "uikit/LetSeeFirst.h"

static std::string_view NameOf(UIType type) { return NamesOf(type)[static_cast<std::size_t>(type)].name; }
static bool IsPopup(UIType type) { return NameOf(type).starts_with("Popup"); }

// Of several screens of the same order, the last child is drawn last.
void UIService::PutOnTop(SceneObject& screen) const {
    SceneObject& screens = *screen.Parent();
    screen.SetParent(scene.Root());
    screen.SetParent(screens);
}

// Half open, it would cover the game for ever, and never open again.
template <class Screen, class Action> static void HideOnError(Screen& screen, Action action) {
    try {
        action();
    } catch (...) {
        screen.model = screen.closing = nullptr;
        if (screen.presenter) screen.presenter->Object().SetActive(false);
        throw;
    }
}

// The presenter may open, close and ask for screens, its own as well: so it is called with everything in order.
UIPresenterBase* UIService::OpenScreen(std::shared_ptr<UIModelBase> model) {
    const UIType type = model->Type();
    Screen& screen = Find(type);
    if (!screen.presenter) {
        screen.presenter = resources.Get<UIPresenterBase>(Format(ResourceKey::UI_FORMAT, {std::string(NameOf(type))}));
        screen.model = nullptr;
    }
    if (!screen.presenter) return nullptr;
    if (!screen.model) {
        SceneObject& object = screen.presenter->Object();
        PutOnTop(object);
        if (auto* popup = IsPopup(type) ? object.Find<Widget>() : nullptr) scene.Run(LetSeeFirst(popup));
    }
    screen.model = model;
    HideOnError(screen, [&] { screen.presenter->Open(std::move(model)); });
    return screen.presenter.Get();
}

void UIService::Close(UIType type) {
    Screen& screen = Find(type);
    if (!screen.model || !screen.presenter || screen.closing == screen.model) return;
    const auto model = screen.closing = screen.model;
    HideOnError(screen, [&] { screen.presenter->Close(); });
    screen.closing = nullptr;
    if (screen.model == model) screen.model = nullptr;  // or else somebody has opened it again meanwhile
}

void UIService::CloseAllPopups() {
    for (const auto& [type, name] : NamesOf(UIType{}))
        if (IsPopup(type)) Close(type);
}

bool UIService::IsAnyPopupOpen() const {
    return std::ranges::any_of(screens,
                               [](const Screen& screen) { return screen.model && IsPopup(screen.model->Type()); });
}

void UIService::Tick(float deltaTime) {
    for (Screen& screen : screens)
        if (screen.model && screen.presenter) scene.Guard([&] { screen.presenter->Tick(deltaTime); });
}
