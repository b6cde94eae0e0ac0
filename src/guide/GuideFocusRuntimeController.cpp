/*
 * A request's key is first looked up among the markers in the world; if none has it, the request
 * goes on to the finger on the screen. While a target is held, each late frame works out from the
 * time passed and the miner's distance which of the two arrows are there, and places them. Both
 * arrows must be set by the time of OnCreate, which switches them off. The finger runs as a task
 * of its own, so a new target in the world doesn't end it.
 */
#include "guide/GuideFocusRuntimeController.h"

#include <algorithm>
#include <cmath>

#include "engine/Scene.h"
#include "engine/graphics/Visuals.h"
#include "guide/GuideFocusTargetMarker.h"
#include "guide/GuideFocusUiPointer.h"
#include "kit/StringExtensions.h"

static const Registered<GuideFocusRuntimeController> registeredGuideFocusRuntimeController;

static constexpr float positionSmoothTime = 0.08f;  // s
static constexpr float teleportSnapDistance = 4;    // m

void GuideFocusRuntimeController::Authored(Fields& field) {
    field("maxFocusTime", maxFocusTime);
    field("distanceToFocusTarget", distanceToFocusTarget);
    field("navigationArrowOffset", navigationArrowOffset);
    field("pathHeightOffset", pathHeightOffset);
    field("pathArrowInterval", pathArrowInterval);
    field("pathArrivalHideDistance", pathArrivalHideDistance);
    field("navigationArrow", navigationArrow, Required);
    field("pathArrow", pathArrow, Required);
}

void GuideFocusRuntimeController::OnCreate() { ClearTarget(); }

void GuideFocusRuntimeController::Focus(GuideFocusRequest request) {
    // Comes before the key is checked, so an empty key just takes the arrows away.
    ClearTarget();
    if (request.targetKey.empty()) return;
    const auto markers = Object().scene.Root().FindInChildren<GuideFocusTargetMarker>();
    const auto found = std::ranges::find_if(
        markers, [&](const auto* marker) { return IsSameName(marker->targetKey, request.targetKey); });
    if (found == markers.end()) return Point(std::move(request));
    target = (*found)->Object();
    focus = std::move(request);
    if (focus.maxFocusTime <= 0) focus.maxFocusTime = maxFocusTime;
    focusTimer = 0;
}

void GuideFocusRuntimeController::Point(GuideFocusRequest request) {
    if (request.maxFocusTime <= 0) request.maxFocusTime = maxFocusTime;
    pointer.Stop();
    pointer = Run(GuideFocusUiPointer::PointAt(&Object().scene, std::move(request)));
}

void GuideFocusRuntimeController::ClearTarget() {
    target = {};
    navigationArrow->SetActive(false);
    pathArrow->SetActive(false);
}

void GuideFocusRuntimeController::OnLateFrame(float seconds) {
    if (!target) return ClearTarget();  // it may have been destroyed
    // Runs on while the target is inactive, so it may come back with its time already over.
    focusTimer += seconds;
    if (!target->IsActive()) return;  // until it is back, the arrows stay as they are
    const float distance = actor ? (actor->WorldPosition() - target->WorldPosition()).Length() : INFINITY;
    // With the defaults, at 10 s the arrow is there from 5 m away, but not from 9 m. Without an
    // actor the distance is infinite, and only the time counts.
    const bool isSeen = focusTimer < focus.maxFocusTime || distance < distanceToFocusTarget;
    if (isSeen && focus.arrowMode != GuideFocusArrowMode::PathOnly)
        ShowNavigationArrow(seconds);
    else
        navigationArrow->SetActive(false);
    if (isSeen && focus.arrowMode != GuideFocusArrowMode::NavigationOnly && actor && distance > pathArrivalHideDistance)
        ShowPathArrow();
    else
        pathArrow->SetActive(false);
}

// Follows softly, like a weight on a spring that never swings past its rest, and turns to the camera.
void GuideFocusRuntimeController::ShowNavigationArrow(float seconds) {
    // This offset turns with the marker; the two added next are along the world's axes.
    const Vector3 seen = target->World().Point(target->Need<GuideFocusTargetMarker>().arrowOffset);
    const Vector3 wanted = seen + navigationArrowOffset + Vector3{0, focus.navigationArrowOffsetY, 0};
    const Vector3 away = navigationArrow->WorldPosition() - wanted;
    Vector3 place = wanted;
    // An arrow that was hidden or is too far off jumps to its place, and loses its old speed so
    // that it doesn't drift off again.
    if (navigationArrow->IsActiveSelf() && away.Length() < teleportSnapDistance) {
        const float stiffness = 2 / positionSmoothTime;
        // Stiffness is 2 / 0.08 = 25 per s. At rest and with a frame of 1/60 s, about 93 % of the
        // way is still left afterwards, at any frame rate on the same curve.
        const float decay = std::exp(-stiffness * seconds);
        const Vector3 pull = (followVelocity + away * stiffness) * seconds;
        followVelocity = (followVelocity - pull * stiffness) * decay;
        place = wanted + (away + pull) * decay;
    } else {
        followVelocity = {};
    }
    const Vector3 view = Service<Visuals>().camera.placement.forward;
    navigationArrow->SetWorld(Placement::Looking({view.x, 0, view.z}, place));
    navigationArrow->SetActive(true);
}

void GuideFocusRuntimeController::ShowPathArrow() {
    const Vector3 from = actor->WorldPosition(), to = target->WorldPosition();
    const Vector3 way{to.x - from.x, 0, to.z - from.z};
    // A target straight above or below passes the check of the distance, but gives no direction on
    // the ground to normalize.
    const bool hasDirection = Dot(way, way) > 1e-6f;
    if (hasDirection) {
        const Vector3 ahead = Normalized(way) * pathArrowInterval + Vector3{0, pathHeightOffset, 0};
        pathArrow->SetWorld(Placement::Looking(way, from + ahead));
    }
    pathArrow->SetActive(hasDirection);
}
