#include "guide/GuideFocusRuntimeController.h"

#include <algorithm>
#include <cmath>

#include "beacons/BeaconBase.h"
#include "contract/InGameOrder.h"
#include "data/names/PlaygroundType.h"
#include "engine/Scene.h"
#include "engine/graphics/Visuals.h"
#include "engine/physics/WalkMap.h"
#include "engine/ui/Ui.h"
#include "guide/GuideFocusTargetMarker.h"
#include "guide/GuideFocusUiPointer.h"
#include "mine/TeleportCave.h"

static const Registered<GuideFocusRuntimeController> registeredGuideFocusRuntimeController;

static constexpr float positionSmoothTime = 0.08f;  // s
static constexpr float teleportSnapDistance = 4;    // m
static constexpr float minersRing = 0.9f;           // m around his feet

void GuideFocusRuntimeController::Authored(Fields& field) {
    field("maxFocusTime", maxFocusTime);
    field("maxPointerTime", maxPointerTime);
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
    const auto markers = Object().scene.Root().FindInChildren<GuideFocusTargetMarker>();
    const auto found = std::ranges::find(markers, request.targetKey, &GuideFocusTargetMarker::targetKey);
    const bool isWidget = found == markers.end();
    if (request.maxFocusTime <= 0) request.maxFocusTime = isWidget ? maxPointerTime : maxFocusTime;
    if (isWidget) {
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
    const bool hidesActor = HidesActor();
    const bool isPad = target->Find<BeaconBase>();  // so large that nobody has to be led onto it
    // m from its middle: a pad says there what it costs, and a counter would hide the arrow
    constexpr float besidePad = 1.8f, behindCounter = 1.2f;
    const float atTarget = isPad ? besidePad + minersRing : 1.3f;
    if (isSeen && focus.arrowMode != GuideFocusArrowMode::PathOnly && !hidesActor)
        ShowNavigationArrow(seconds);
    else
        navigationArrow->SetActive(false);
    const float nearEnough =
        (hidesActor && !isPad) || !IsInPicture(PlaceOfArrow()) ? atTarget : pathArrivalHideDistance;
    if (isSeen && focus.arrowMode != GuideFocusArrowMode::NavigationOnly && actor && distance > nearEnough)
        ShowPathArrow(isPad ? besidePad : hidesActor ? behindCounter : 0);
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

// What is only a few steps aside of him can already be outside, or behind what the guide says.
bool GuideFocusRuntimeController::IsInPicture(Vector3 place) const {
    constexpr float edge = 90, above = 460;  // units; above is the line of text
    const auto& ui = Service<Ui>();
    const Rect& canvas = ui.Canvas();
    const Rect clear{canvas.x + edge, canvas.y + edge, canvas.width - 2 * edge, canvas.height - edge - above};
    const std::optional<Vector2> point = ui.PointOf(place);
    return point && clear.Contains(*point);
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

// In a mine, a rock may lie there. Nearer to the camera, the arrow is seen at the same spot.
Vector3 GuideFocusRuntimeController::BeforeRocks() const {
    constexpr float rock = 3;  // m that it takes of the view
    const bool isInTown = Service<InGameOrder>().CurrentPlaygroundType() == PlaygroundType::OnGround;
    return isInTown ? Vector3{} : Service<Visuals>().camera.placement.forward * rock;
}

// How far somebody gets this way before he is so near to a place.
static float WayUntilNear(Vector3 place, float distance, Vector3 from, Vector3 direction) {
    const Vector3 there{place.x - from.x, 0, place.z - from.z};
    const float along = Dot(there, direction);
    const float halfChord = distance * distance - (Dot(there, there) - along * along);
    return along > 0 && halfChord > 0 ? along - std::sqrt(halfChord) : INFINITY;
}

void GuideFocusRuntimeController::ShowPathArrow(float keptFree) {
    const Vector3 from = actor->WorldPosition(), end = destination->WorldPosition();
    const Vector3 to = NextTurn(from, end);
    const Vector3 way{to.x - from.x, 0, to.z - from.z};
    const bool hasDirection = Dot(way, way) > 1e-6f;
    const Vector3 direction = hasDirection ? Normalized(way) : Vector3{};
    const float free = WayUntilNear(end, keptFree, from, direction);
    if (hasDirection) {
        const float interval = std::min({pathArrowInterval, way.Length(), std::max(free, minersRing)});
        const Vector3 ahead = direction * interval + Vector3{0, pathHeightOffset, 0};
        pathArrow->SetWorld(Placement::Looking(way, from + ahead - BeforeRocks()));
    }
    pathArrow->SetActive(hasDirection);
}
