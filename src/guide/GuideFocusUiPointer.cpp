#include "guide/GuideFocusUiPointer.h"

#include <algorithm>

#include "engine/AtExit.h"
#include "engine/Scene.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "guide/GuideFocusTargetMarker.h"
#include "services/UIService.h"

static GuideFocusUiTargetMarker* FindMarker(const Scene& scene, const std::string& key) {
    GuideFocusUiTargetMarker* found = nullptr;
    scene.services.Get<Ui>().Root().VisitTree([&](SceneObject& object) {
        auto* marker = object.IsActive() && !found ? object.Find<GuideFocusUiTargetMarker>() : nullptr;
        if (marker && marker->targetKey == key) found = marker;
    });
    return found;
}

// Over all that lies in the same screen: a list would cut it off.
static SceneObject& ScreenOf(SceneObject& object) {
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
        SceneObject& screen = ScreenOf(target->Object());
        const Ref<SceneObject> finger = scene->services.Get<ScreenTemplates>().Create("guide-finger", screen);
        constexpr int overHud = 2;  // which is several screens
        finger->Need<Widget>().order = screen.Need<Widget>().order.value_or(0) + overHud;
        finger->Need<Widget>().angle = target->uiPointerAngle;
        const AtExit remove([&] {
            if (finger) finger->Destroy();
        });
        co_await Wait([&](const FrameTime& frame) {  // a list may use its row for something else
            left -= frame.seconds;
            if (left <= 0 || !finger || !target || !target->Object().IsActive() ||
                target->targetKey != request.targetKey || isTutorialPointing())
                return true;
            auto& widget = finger->Need<Widget>();
            const Rect screenPlace = widget.Parent()->Place();
            widget.pos = ui.ScreenPlaceOf(target->Object().Need<Widget>()).Center() - screenPlace.Center() +
                         request.uiPointerOffset.value_or(target->uiPointerOffset);
            constexpr float reach = 96;  // down from its middle, while it taps
            widget.pos.y = std::max(widget.pos.y, reach - screenPlace.height / 2);
            return false;
        });
    }
}
