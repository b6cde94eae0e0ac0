#include "services/StatusNotifyService.h"

#include "engine/ui/Ui.h"

StatusNotifyService::StatusNotifyService(Scene& scene, Texts& texts) : scene(scene), texts(texts) {
    scene.Run(WatchScreen());
}

bool StatusNotifyService::SetFocusLanguage(const std::string& language) {
    if (language == CurrentLanguage()) return false;
    texts.SetLanguage(language);
    OnLanguageChanged.Raise(language);
    return true;
}

Task<> StatusNotifyService::WatchScreen() {
    const Ui& ui = scene.services.Get<Ui>();
    for (Vector2 last;;) {
        co_await NextFrame();
        const Vector2 size = ui.ScreenSize();
        if (size == last) continue;
        last = size;
        scene.Guard([&] { OnResolutionChanged.Raise(size); });
    }
}
