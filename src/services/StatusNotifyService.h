#pragma once
#include "engine/Scene.h"
#include "engine/Vector2.h"
#include "engine/ui/Texts.h"

// Tells when the language or the size of the screen changes.
class StatusNotifyService {
public:
    StatusNotifyService(Scene& scene, Texts& texts);

    const std::string& CurrentLanguage() const { return texts.Language(); }

    // As the device or the sheets name it. False if it is the current one.
    bool SetFocusLanguage(const std::string& spoken);

    Event<const std::string&> OnLanguageChanged;
    Event<Vector2> OnResolutionChanged;  // in pixels; raised in the first frame, too

private:
    Task<> WatchScreen();

    Scene& scene;
    Texts& texts;
};
