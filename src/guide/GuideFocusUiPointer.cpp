/*
 * A task looks for the marker with the wanted key, hangs a finger in its screen and moves it every
 * frame. When the widget goes, changes its key or the tutorial's guide opens, the finger is
 * removed and the search begins again, until the time is used up.
 */
#include "guide/GuideFocusUiPointer.h"

#include "engine/AtExit.h"
#include "engine/Scene.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "guide/GuideFocusTargetMarker.h"
#include "kit/StringExtensions.h"
#include "services/UIService.h"

static GuideFocusUiTargetMarker* FindMarker(const Scene& scene, const std::string& key) {
    GuideFocusUiTargetMarker* found = nullptr;
    scene.services.Get<Ui>().Root().VisitTree([&](SceneObject& object) {
        // The first active match stays, even while the visit goes on.
        auto* marker = object.IsActive() && !found ? object.Find<GuideFocusUiTargetMarker>() : nullptr;
        if (marker && IsSameName(marker->targetKey, key)) found = marker;
    });
    return found;
}

// Over all that lies in the same screen: a list would cut it off.
static SceneObject& ScreenOf(SceneObject& object) {
    // Ends at the topmost widget in an unbroken row of them.
    SceneObject* screen = &object;
    while (screen->Parent()->Find<Widget>()) screen = screen->Parent();
    return *screen;
}

Task<> GuideFocusUiPointer::PointAt(Scene* scene, GuideFocusRequest request) {
    const Ui& ui = scene->services.Get<Ui>();
    const auto& screens = scene->services.Get<UIService>();
    const auto isTutorialPointing = [&] { return screens.IsOpen(UIType::TutorialGuideUI); };
    for (float left = request.maxFocusTime; left > 0;) {
        const Ref<GuideFocusUiTargetMarker> target = FindMarker(*scene, request.targetKey);
        if (!target || isTutorialPointing()) {
            co_await Seconds(0.2f);  // there are many widgets
            continue;
        }
        const Ref<SceneObject> finger =
            scene->services.Get<ScreenTemplates>().Create("guide-finger", ScreenOf(target->Object()));
        // Runs at the end of each round, and also if the task is destroyed while it waits. The
        // finger may have gone with its screen before.
        const AtExit remove([&] {
            if (finger) finger->Destroy();
        });
        co_await Wait([&](const FrameTime& frame) {  // a list may use its row for something else
            left -= frame.seconds;
            if (left <= 0 || !finger || !target || !target->Object().IsActive() ||
                !IsSameName(target->targetKey, request.targetKey) || isTutorialPointing())
                return true;
            auto& widget = finger->Need<Widget>();
            // Widget at (500, 300), parent's middle at (400, 200), marker's default offset (36,
            // -118): the finger gets (136, -18).
            widget.pos = ui.ScreenPlaceOf(target->Object().Need<Widget>()).Center() -
                         widget.Parent()->Place().Center() + request.uiPointerOffset.value_or(target->uiPointerOffset);
            return false;
        });
    }
}
