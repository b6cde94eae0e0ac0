#include "guide/GuideFocusUiPointer.h"

#include <algorithm>

#include "engine/AtExit.h"
#include "engine/Scene.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"

static const Registered<GuideFocusUiTargetMarker> registered;

void GuideFocusUiTargetMarker::Authored(Fields& field) {
    field("targetKey", targetKey, Required);
    field("uiPointerOffset", uiPointerOffset);
}

static Ref<GuideFocusUiTargetMarker> FindMarker(const Scene& scene, const std::string& key) {
    const auto markers = scene.services.Get<Ui>().Root().FindInChildren<GuideFocusUiTargetMarker>();
    const auto found = std::ranges::find_if(
        markers, [&](const auto* marker) { return marker->targetKey == key && marker->Object().IsActive(); });
    return found == markers.end() ? nullptr : *found;
}

static Task<> PointAt(Scene* scene, GuideFocusRequest request) {
    Ref<GuideFocusUiTargetMarker> target;
    float left = request.maxFocusTime;
    co_await Wait([&](const FrameTime& frame) {
        left -= frame.seconds;
        target = FindMarker(*scene, request.targetKey);
        return target || left <= 0;
    });
    if (!target) co_return;
    const Ref<SceneObject> finger = scene->services.Get<ScreenTemplates>().Create("guide-finger", target->Object());
    const AtExit remove([&] {
        if (finger) finger->Destroy();
    });
    finger->Need<Widget>().pos = request.uiPointerOffset.value_or(target->uiPointerOffset);
    co_await Wait([&](const FrameTime& frame) {  // a list may use its row for something else
        left -= frame.seconds;
        return left <= 0 || !target || !target->Object().IsActive() || target->targetKey != request.targetKey;
    });
}

void GuideFocusUiPointer::Focus(const GuideFocusRequest& request) {
    ClearTarget();
    pointing = scene.Run(PointAt(&scene, request));
}
