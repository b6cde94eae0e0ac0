#include "guide/GuideFocusRuntimeController.h"

#include <algorithm>
#include <cmath>

#include "beacons/BeaconBase.h"
#include "contract/InGameOrder.h"
#include "data/names/PlaygroundType.h"
#include "engine/Scene.h"
#include "engine/graphics/Visuals.h"
#include "engine/physics/WalkMap.h"
#include "guide/GuideFocusTargetMarker.h"
#include "guide/GuideFocusUiPointer.h"
#include "mine/TeleportCave.h"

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
    if (request.targetKey.empty()) return;
    if (request.maxFocusTime <= 0) request.maxFocusTime = maxFocusTime;
    const auto markers = Object().scene.Root().FindInChildren<GuideFocusTargetMarker>();
    const auto found = std::ranges::find(markers, request.targetKey, &GuideFocusTargetMarker::targetKey);
    if (found == markers.end()) {
        pointer.Stop();
        pointer = Run(GuideFocusUiPointer::PointAt(&Object().scene, std::move(request)));
        return;
    }
    ClearTarget();
    target = (*found)->Object();
    const auto* cave = target->FindInParents<TeleportCave>();
    destination = cave ? cave->Beacon().Object() : *target;
    focus = std::move(request);
    focusTimer = 0;
}

void GuideFocusRuntimeController::ClearTarget() {
    target = {};
    navigationArrow->SetActive(false);
    pathArrow->SetActive(false);
}

void GuideFocusRuntimeController::OnLateFrame(float seconds) {
    if (!target) return ClearTarget();  // it may have been destroyed
    focusTimer += seconds;
    if (!target->IsActive()) return;  // until it is back, the arrows stay as they are
    const float distance = actor ? (actor->WorldPosition() - destination->WorldPosition()).Length() : INFINITY;
    const bool isSeen = focusTimer < focus.maxFocusTime || distance < distanceToFocusTarget;
    constexpr float atTarget = 1.3f;  // m
    const bool hidesActor = HidesActor();
    const bool isPad = target->Find<BeaconBase>();  // so large that nobody has to be led onto it
    if (isSeen && focus.arrowMode != GuideFocusArrowMode::PathOnly && !hidesActor)
        ShowNavigationArrow(seconds);
    else
        navigationArrow->SetActive(false);
    if (isSeen && focus.arrowMode != GuideFocusArrowMode::NavigationOnly && actor &&
        distance > (hidesActor && !isPad ? atTarget : pathArrivalHideDistance))
        ShowPathArrow();
    else
        pathArrow->SetActive(false);
}

Vector3 GuideFocusRuntimeController::PlaceOfArrow() const {
    return target->WorldPosition() + navigationArrowOffset + Vector3{0, focus.navigationArrowOffsetY, 0};
}

// Then only the arrow on the ground leads on.
bool GuideFocusRuntimeController::HidesActor() const {
    constexpr float halfWidth = .5f, height = 1.1f;             // m, of the arrow, above its tip
    constexpr float actorHalfWidth = .35f, actorHeight = 1.6f;  // m
    if (!actor) return false;
    const Placement& lens = Service<Visuals>().camera.placement;
    const Vector3 way = PlaceOfArrow() - actor->WorldPosition();
    const float aside = std::abs(Dot(way, lens.right)), above = Dot(way, lens.up);
    return Dot(way, lens.forward) < 0 && aside < halfWidth + actorHalfWidth && above > -height * lens.up.y &&
           above < actorHeight * lens.up.y;
}

// Follows softly, like a weight on a spring that never swings past its rest, and turns to the camera.
void GuideFocusRuntimeController::ShowNavigationArrow(float seconds) {
    const Vector3 wanted = PlaceOfArrow();
    const Vector3 away = navigationArrow->WorldPosition() - wanted;
    Vector3 place = wanted;
    if (navigationArrow->IsActiveSelf() && away.Length() < teleportSnapDistance) {
        const float stiffness = 2 / positionSmoothTime;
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

// The first corner of the way that he isn't at yet, or else the target itself.
Vector3 GuideFocusRuntimeController::NextTurn(Vector3 from, Vector3 to) {
    constexpr float atCorner = 0.8f;  // m
    if (!town || Service<InGameOrder>().CurrentPlaygroundType() != PlaygroundType::OnGround) return to;
    const std::vector<Vector3>& way = town->Find(from, to);
    for (std::size_t i = 1; i + 1 < way.size(); ++i)
        if ((way[i] - from).Length() > atCorner) return way[i];
    return to;
}

void GuideFocusRuntimeController::ShowPathArrow() {
    const Vector3 from = actor->WorldPosition();
    const Vector3 to = NextTurn(from, destination->WorldPosition());
    const Vector3 way{to.x - from.x, 0, to.z - from.z};
    const bool hasDirection = Dot(way, way) > 1e-6f;
    if (hasDirection) {
        const float interval = std::min(pathArrowInterval, way.Length());
        const Vector3 ahead = Normalized(way) * interval + Vector3{0, pathHeightOffset, 0};
        pathArrow->SetWorld(Placement::Looking(way, from + ahead));
    }
    pathArrow->SetActive(hasDirection);
}
