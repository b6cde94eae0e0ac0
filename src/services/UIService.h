#pragma once
#include <array>

#include "engine/Ref.h"
#include "services/ResourceService.h"
#include "services/UIPresenterBase.h"

// Opens and closes the screens. There is one of each type; once made, it is kept.
class UIService {
public:
    UIService(Scene& scene, ResourceService& resources) : scene(scene), resources(resources) {}

    // Nullptr if there is no such screen yet, or its presenter is no T.
    template <class T = UIPresenterBase> T* Open(std::shared_ptr<UIModelBase> model) {
        return dynamic_cast<T*>(OpenScreen(std::move(model)));
    }

    // The model of an open screen, if T is an IUIUpStream; else the presenter, also while the screen is closed.
    template <class T> T* Get(UIType type) const {
        const Screen& screen = Find(type);
        if constexpr (std::derived_from<T, IUIUpStream>)
            return dynamic_cast<T*>(screen.model.get());
        else
            return dynamic_cast<T*>(screen.presenter.Get());
    }

    void Close(UIType type);
    void CloseAllPopups();
    bool IsAnyPopupOpen() const;
    bool IsOpen(UIType type) const { return Find(type).model != nullptr; }

    void Tick(float deltaTime);

private:
    struct Screen {
        Ref<UIPresenterBase> presenter;
        std::shared_ptr<UIModelBase> model;    // while it is open
        std::shared_ptr<UIModelBase> closing;  // the one whose end the presenter is being told
    };
    void PutOnTop(SceneObject& screen) const;
    UIPresenterBase* OpenScreen(std::shared_ptr<UIModelBase> model);
    Screen& Find(UIType type) { return screens.at(static_cast<std::size_t>(type)); }
    const Screen& Find(UIType type) const { return screens.at(static_cast<std::size_t>(type)); }

    Scene& scene;
    ResourceService& resources;
    std::array<Screen, NamesOf(UIType{}).size()> screens;
    static_assert(int(NamesOf(UIType{}).back().value) + 1 == NamesOf(UIType{}).size(), "UIType counts on from 0");
};
