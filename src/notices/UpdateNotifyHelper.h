#pragma once
#include "engine/Scene.h"

// Shows the update notice whose screen the settings name.
class UpdateNotifyHelper {
public:
    enum class EResult { Update = 1, NotNow = 2 };

    explicit UpdateNotifyHelper(Scene& scene) : scene(scene) {}

    void ShowPopup(std::function<void(EResult)> onHideCallback);
    void HidePopup();  // without an answer
    bool IsVisiblePopup() const { return onHide != nullptr; }

private:
    class AppUpdateNotifyPopupView* TryLoadView() const;

    Scene& scene;
    std::function<void(EResult)> onHide;  // while it is shown
};
