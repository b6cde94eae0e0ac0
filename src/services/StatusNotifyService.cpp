/*
 * Raises events when the language or the screen size changes. The language changes on request,
 * through SetFocusLanguage, while a task started by the constructor compares the screen size in
 * each frame.
 */
#include "services/StatusNotifyService.h"

#include "engine/ui/Ui.h"

StatusNotifyService::StatusNotifyService(Scene& scene, Texts& texts) : scene(scene), texts(texts) {
    scene.Run(WatchScreen());
}

// The sheets have their own names for two languages. Who speaks another one reads English.
static std::string NameInSheets(const std::string& language) {
    if (language.starts_with("ko") || language == "kr") return "kr";
    if (language.starts_with("ja") || language == "jp") return "jp";
    return "en";
}

bool StatusNotifyService::SetFocusLanguage(const std::string& spoken) {
    const std::string language = NameInSheets(spoken);
    // Compared by the sheets' name: "ko-KR" becomes "kr", so asking for it while "kr" is set
    // raises nothing.
    if (language == CurrentLanguage()) return false;
    // Before the event, so that listeners already find the texts in the new language.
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
