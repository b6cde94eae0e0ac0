#include "services/UIService.h"

// The presenter may open, close and ask for screens, its own as well: so it is called with everything in order.
UIPresenterBase* UIService::OpenScreen(std::shared_ptr<UIModelBase> model) {
    const UIType type = model->Type();
    Screen& screen = Find(type);
    if (!screen.presenter) {
        const std::string name(NamesOf(type)[static_cast<std::size_t>(type)].second);
        screen.presenter = resources.Get<UIPresenterBase>("UI/" + name + ".prefab");
        screen.model = nullptr;
    }
    if (!screen.presenter) return nullptr;
    screen.model = model;
    screen.presenter->Open(std::move(model));
    return screen.presenter.Get();
}

void UIService::Close(UIType type) {
    Screen& screen = Find(type);
    if (!screen.model || !screen.presenter || screen.closing == screen.model) return;
    const auto model = screen.closing = screen.model;
    screen.presenter->Close();
    screen.closing = nullptr;
    if (screen.model == model) screen.model = nullptr;  // or else somebody has opened it again meanwhile
}

void UIService::CloseAllPopups() {
    for (const auto& [type, name] : NamesOf(UIType{}))
        if (name.starts_with("Popup")) Close(type);
}

void UIService::Tick(float deltaTime) {
    for (Screen& screen : screens)
        if (screen.model && screen.presenter) scene.Guard([&] { screen.presenter->Tick(deltaTime); });
}
