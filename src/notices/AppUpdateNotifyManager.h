#pragma once
#include "engine/Scene.h"

// Tells the player that there is a newer version, which he may or must get.
class AppUpdateNotifyManager {
public:
    enum class EResult { Update = 0, NotNow = 1, FailedToShow = 2, AlreadyShowing = 3 };
    using Callback = std::function<void(EResult)>;

    explicit AppUpdateNotifyManager(Scene& scene) : scene(scene) {}

    // With `mvfOn` he must: the notice stays for good, and calls back at each press.
    void ShowPopup(bool mvfOn, Callback onHideCallback);
    bool IsVisiblePopup() const { return isVisible; }
    void Hide() { isVisible = false; }  // only forgets it; the view stays up to its answer

    bool IsIBID(const std::string& deviceId) const;  // this device is spared from updates

private:
    Scene& scene;
    bool isVisible = false;
};
