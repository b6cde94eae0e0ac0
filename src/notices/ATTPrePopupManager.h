#pragma once
#include "engine/Scene.h"

// Prepares the player for the question whether ads may know what he does. It speaks the language of the machine.
class ATTPrePopupManager {
public:
    explicit ATTPrePopupManager(Scene& scene) : scene(scene) {}

    // Calls back when the player goes on; at once if it can't be shown, or is already.
    void ShowPopup(std::function<void()> onHideCallback);
    bool IsVisiblePopup() const { return isVisible; }
    void Hide() { isVisible = false; }  // only forgets it; the view stays up to its answer

private:
    Scene& scene;
    bool isVisible = false;
};
