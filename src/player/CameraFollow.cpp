/*
 * Moves the camera after a target and lets shots interrupt that. OnLateFrame glides towards the
 * target's pose unless a shot has paused it or a transition is running. Each Play method, like
 * FadeSnapAndReturn, checks its points, stops the former shot and runs a coroutine with the new
 * shotNumber. That coroutine pauses following, moves the lens, reports through Tell, and goes on
 * only if Tell agrees. EndShot then frees the camera and gives back the zoom. All of these write
 * to the same lens, so only one may lead at a time.
 */
#include "player/CameraFollow.h"

#include <algorithm>

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Noise.h"
#include "engine/Random.h"
#include "engine/graphics/Visuals.h"
#include "services/FadeService.h"

static const Registered<CameraFollow> registeredCameraFollow;

// Bounds the zooms that callers and shots ask for; a preset's own field of view is used as it is.
static float ClampFieldOfView(float degrees) { return std::clamp(degrees, 10.0f, 90.0f); }

static float Between(float from, float to, float share) { return from + (to - from) * share; }

// Both sides are approached at the same pace, whatever the frame rate. `share` is what 1/60 s covers of the way left.
static float ShareOfWay(float share, float seconds) {
    // What is left after one step of 1/60 s is 1 - share, and several steps multiply. With a share
    // of 0.1, 1/60 s covers 0.1 and 1/30 s covers 1 - 0.9 * 0.9 = 0.19, as two short steps would.
    // The clamp keeps pow from getting a negative base.
    return 1 - std::pow(1 - std::clamp(share, 0.0f, 1.0f), 60 * seconds);
}

static Placement Between(const Placement& from, const Placement& to, float share) {
    Placement pose = from.TurnedTowards(to, share);
    // Only the turn is taken from TurnedTowards; the position goes along a straight line.
    pose.at = from.at + (to.at - from.at) * share;
    return pose;
}

void CameraFollow::Authored(Fields& field) {
    field("pingMoveDuration", pingMoveDuration, AMoment);
    field("pongMoveDuration", pongMoveDuration, AMoment);
    field("pingPongHoldDuration", pingPongHoldDuration, AMoment);
    field("onboardingHoldZoomRatio", onboardingHoldZoomRatio, MoreThan(0));
}

void CameraFollow::OnDisable() {
    // Stopping the task alone would leave following paused and the shot's zoom in place, so the
    // whole StopPingPong is needed.
    StopPingPong();
    focusTimer.Stop();
    StopTargetTransition();
    shakeDuration = shakeRemaining = 0;
}

Camera& CameraFollow::Lens() const { return Service<Visuals>().camera; }

void CameraFollow::SetViewPreset(CameraViewType type, const CameraViewPreset& preset) {
    presets[static_cast<int>(type)] = preset;
    // A new preset for the view in use shows at once; for another view it waits until SetView
    // picks it.
    if (type == viewType) SetView(type);
}

void CameraFollow::SetView(CameraViewType type) {
    StopTargetTransition();
    const auto& preset = presets[static_cast<int>(type)];
    // A view without a preset changes nothing but the transition, which has been stopped by now.
    if (!preset) return;
    viewType = type;
    smoothSpeed = preset->smoothSpeed;
    targetFieldOfView = preset->fieldOfView;
    // A filled value means that a shot will go back to it. It is replaced, so the shot ends with
    // the new view's zoom and not the old one; empty ones must stay empty, as no shot has put
    // anything aside there.
    for (auto* afterShot : {&fieldOfViewToRestore, &targetFieldOfViewToRestore})
        if (*afterShot) *afterShot = preset->fieldOfView;
    Lens().fieldOfView = preset->fieldOfView;
    Lens().distance = preset->distance;
}

void CameraFollow::SetTarget(SceneObject* newTarget, Vector3 offset) {
    StopTargetTransition();
    // Otherwise the timer of an earlier SetTargetFor would take away the target set here.
    focusTimer.Stop();
    target = newTarget;
    targetOffset = offset;
}

void CameraFollow::SetTargetFor(SceneObject* newTarget, float seconds) {
    SetTarget(newTarget);
    // Has to come after SetTarget, which stops the timer.
    focusTimer = Run(StayAfter(seconds));
}

Task<> CameraFollow::StayAfter(float seconds) {
    co_await Seconds(seconds);
    // With no target OnLateFrame does nothing, so the camera stays where it is.
    target = {};
}

// The camera looks down at its target, with no tilt.
Placement CameraFollow::PoseFor(Vector3 lookTarget, const CameraViewPreset& preset) {
    // Steps back from the target along the turned view, then looks at a point above it. With no
    // pitch or yaw, a distance of 10 and a lookAtHeight of 1, a target at the origin puts the eye
    // at (0, 0, -10), looking along (0, 1, 10). The height changes the direction only, never the
    // eye's place.
    const Placement around = Placement::Turned({preset.pitch, preset.yaw, 0}, lookTarget);
    const Vector3 eye = around.Point({0, 0, -preset.distance});
    return Placement::Looking(lookTarget + Vector3{0, preset.lookAtHeight, 0} - eye, eye);
}

// The target must exist; callers check that first.
Placement CameraFollow::PoseForTarget(const CameraViewPreset& preset, Vector3 offset) const {
    return PoseFor(target->WorldPosition() + offset, preset);
}

void CameraFollow::OnLateFrame(float seconds) {
    // Shots and transitions write to the lens themselves, and following in the same frame would
    // pull it away from them.
    if (isFollowPaused || transition.IsRunning() || !target) return;
    Camera& lens = Lens();
    const Placement wanted = PoseForTarget(ActivePreset(), targetOffset);
    Show(Between(lens.placement, wanted, ShareOfWay(smoothSpeed, seconds)));
    // A zoomSmoothSpeed of 1 covers a tenth of the way left in 1/60 s; from 10 upwards the share
    // is clamped to 1 and the zoom arrives in one frame.
    lens.fieldOfView = Between(lens.fieldOfView, targetFieldOfView, ShareOfWay(0.1f * zoomSmoothSpeed, seconds));
}

void CameraFollow::SnapToTarget() {
    shakeRemaining = 0;  // it was there, and not here
    if (target) Lens().placement = PoseForTarget(ActivePreset(), targetOffset);
}

void CameraFollow::TransitionToTarget(SceneObject* newTarget, Vector3 offset, float fieldOfView, float duration) {
    // Comes first because it stops the former transition, which would otherwise go on towards its
    // own goal.
    SetTarget(newTarget, offset);
    ZoomTarget(fieldOfView);
    if (!newTarget) return;
    if (duration > 0) {
        transition = Run(GoToTarget(duration));
    } else {
        SnapToTarget();
        Lens().fieldOfView = targetFieldOfView;
    }
}

Task<> CameraFollow::GoToTarget(float duration) {
    const Placement start = Lens().placement;
    const float startFieldOfView = Lens().fieldOfView;
    co_await Animate(duration, SmoothStep, Clock::Game, [&](float share) {
        // The goal is worked out anew at each step, so a moving target is still met at the end. If
        // the target goes away meanwhile, only the zoom continues.
        if (target) Show(Between(start, PoseForTarget(ActivePreset(), targetOffset), share));
        Lens().fieldOfView = Between(startFieldOfView, targetFieldOfView, share);
    });
}

void CameraFollow::StopTargetTransition() { transition.Stop(); }

// During a shot that has put this value aside, it tells the zoom that will hold afterwards and not
// the one on screen.
float CameraFollow::GetCurrentFieldOfView() const { return targetFieldOfViewToRestore.value_or(targetFieldOfView); }

void CameraFollow::SetZoom(float fieldOfView, float delay) {
    StopTargetTransition();
    // ZoomTarget runs after the delay, so it takes account of a shot that began while this waited.
    Run(ZoomLater(fieldOfView, delay));
}

Task<> CameraFollow::ZoomLater(float fieldOfView, float delay) {
    co_await Seconds(delay);
    ZoomTarget(fieldOfView);
}

// A shot that has a zoom of its own leaves it to the time after it.
void CameraFollow::ZoomTarget(float fieldOfView) {
    (targetFieldOfViewToRestore ? *targetFieldOfViewToRestore : targetFieldOfView) = ClampFieldOfView(fieldOfView);
}

void CameraFollow::PlayShake(float duration, float strength) {
    shakeDuration = shakeRemaining = std::max(duration, 0.0f);
    // A duration of 0 or less ends a running shake and starts none.
    if (duration <= 0) return;
    shakeStrength = strength;
    auto& random = Service<Random>();
    // Each shake gets its own places in the noise, so it doesn't repeat the last one, and the
    // three axes move apart from each other.
    shakeSeed = {random.Between(0, 1000), random.Between(0, 1000), random.Between(0, 1000)};
}

// Puts the camera there; while it trembles, it looks a little past that.
void CameraFollow::Show(const Placement& pose) {
    Camera& lens = Lens();
    lens.placement = pose;
    if (shakeRemaining <= 0) return;
    // The frame that uses up the rest gets a reach of 0, so the shake ends exactly on the plain
    // pose.
    shakeRemaining = std::max(shakeRemaining - Time().seconds, 0.0f);
    // Weakens in a straight line: a strength of 2 with 0.5 s left of 2 s gives 2 * 0.5 / 2 = 0.5.
    // The check above rules out a shakeDuration of 0.
    const float reach = shakeStrength * shakeRemaining / shakeDuration;
    constexpr float frequency = 24;
    const auto when = static_cast<float>(Time().now * frequency);
    // Centres the noise around zero: 0.5 gives no turn, 1 gives the full reach and 0 the same the
    // other way.
    const auto tremble = [&](float seed) { return (Noise(seed, when) * 2 - 1) * reach; };
    lens.placement =
        pose * Placement::Turned({tremble(shakeSeed.x + 37), tremble(shakeSeed.y + 73), tremble(shakeSeed.z + 109)});
}

void CameraFollow::StopPingPong() {
    shotRun.Stop();
    // Makes the stopped shot's number outdated, also when one of its own callbacks is what starts
    // the next shot.
    ++shotNumber;
    EndShot();
}

// The camera is free again, and sees as much as before the shot.
void CameraFollow::EndShot() {
    isPlaying = false;
    isFollowPaused = false;
    // Gives back only what was put aside. As the values are emptied below, a second call leaves
    // the zoom alone, and ZoomTarget writes to targetFieldOfView again.
    if (fieldOfViewToRestore) Lens().fieldOfView = *fieldOfViewToRestore;
    if (targetFieldOfViewToRestore) targetFieldOfView = *targetFieldOfViewToRestore;
    fieldOfViewToRestore.reset();
    targetFieldOfViewToRestore.reset();
}

CameraFollow::Zoom CameraFollow::BeginZoom(float factor) {
    // Keeps the first value if the shot has zoomed already, so factors don't pile up: from 60 with
    // a factor of 1.25 the goal is 75, and a second call gives 75 again.
    if (!fieldOfViewToRestore) fieldOfViewToRestore = Lens().fieldOfView;
    return {Lens().fieldOfView, ClampFieldOfView(*fieldOfViewToRestore * factor)};
}

Task<> CameraFollow::MoveTo(Placement pose, float duration, std::optional<Zoom> zoom) {
    const Placement start = Lens().placement;
    // Without a zoom of its own, an animated move leads to the active preset's field of view.
    const Zoom way = zoom.value_or(Zoom{Lens().fieldOfView, ActivePreset().fieldOfView});
    if (duration <= 0) {
        Show(pose);
        if (zoom) Lens().fieldOfView = way.to;
        co_return;
    }
    co_await Animate(duration, SmoothStep, Clock::Game, [&](float share) {
        Show(Between(start, pose, share));
        Lens().fieldOfView = Between(way.from, way.to, share);
    });
}

Task<> CameraFollow::ZoomTo(float fieldOfView, float duration) {
    const float start = Lens().fieldOfView;
    if (duration > 0)
        co_await Animate(duration, SmoothStep, Clock::Game,
                         [&](float share) { Lens().fieldOfView = Between(start, fieldOfView, share); });
    // Also serves a duration of 0, where nothing was animated.
    Lens().fieldOfView = fieldOfView;
}

Running CameraFollow::PlayPingPong(CameraPingPong shot) {
    // A shot without its point is turned down before the running one is touched.
    if (!shot.focusPoint) return {};
    // Goes first: it clears isPlaying and raises shotNumber, so the new shot's flag and number
    // must come after it.
    StopPingPong();
    isPlaying = true;
    return shotRun = Run(FlyThereAndBack(std::move(shot), shotNumber));
}

Task<> CameraFollow::FlyThereAndBack(CameraPingPong shot, int number) {
    // A resume given before this shot must not end its hold.
    resume = {};
    // The hold zoom has precedence: with useHoldZoom set, pingZoomOutMul is not used.
    const bool isZoomingOut = !shot.useHoldZoom && shot.pingZoomOutMul > 1;
    if (shot.startDelay > 0) {
        if (isZoomingOut) {
            // Following would pull the field of view back while ZoomTo widens it. With a plain
            // delay, the camera may go on following until the shot starts.
            isFollowPaused = true;
            co_await ZoomTo(BeginZoom(shot.pingZoomOutMul).to, shot.startDelay);
            // Returns without EndShot: StopPingPong has called it for a shot it replaces, and once
            // more would free the camera in the middle of the newer one.
            if (!Tell(number, shot.onZoomOutReady)) co_return;
        } else {
            co_await Seconds(shot.startDelay);
        }
        // The point may have vanished during the delay; the pause and the zoom made so far have to
        // be given back.
        if (!shot.focusPoint) co_return EndShot();
    }
    if (!Tell(number, shot.onStart)) co_return;
    isFollowPaused = true;
    if (!Tell(number, shot.onPingStart)) co_return;

    const float holdDuration = shot.holdDuration.value_or(pingPongHoldDuration);
    const CameraViewPreset preset = ActivePreset();
    const Placement start = Lens().placement;
    std::optional<Zoom> zoom;
    // If the delay was spent zooming out, the lens is there already, and the flight simply holds
    // that width.
    if (isZoomingOut) zoom = BeginZoom(shot.pingZoomOutMul);
    // A ratio of 0.2 gives a factor of 0.8, so 60 narrows to 48. Without a hold there is nothing
    // to narrow for.
    if (shot.useHoldZoom && holdDuration > 0) zoom = BeginZoom(1 - onboardingHoldZoomRatio);

    if (!shot.focusPoint) co_return EndShot();
    co_await MoveTo(PoseFor(shot.focusPoint->WorldPosition(), preset), shot.pingDuration.value_or(pingMoveDuration),
                    zoom);
    if (!Tell(number, shot.onPingComplete)) co_return;
    co_await Seconds(holdDuration);
    if (!Tell(number, shot.onHoldComplete)) co_return;
    // Waits after the hold time, so a resume from outside can lengthen the hold but not shorten
    // it.
    if (shot.waitForExternalResume) co_await resume.Wait();
    if (!Tell(number, shot.onPongStart)) co_return;

    // The way back begins at the held zoom. Without restoreZoomOnPong a widened view stays wide in
    // flight, and the ZoomTo below narrows it afterwards. fieldOfViewToRestore is filled here,
    // since BeginZoom sets it whenever it makes a zoom.
    if (zoom) zoom = {zoom->to, isZoomingOut && !shot.restoreZoomOnPong ? zoom->to : *fieldOfViewToRestore};
    // Goes to where the target is now; if there is none, to where the shot began.
    co_await MoveTo(target ? PoseForTarget(preset, {}) : start, shot.pongDuration.value_or(pongMoveDuration), zoom);
    if (isZoomingOut && !shot.restoreZoomOnPong) co_await ZoomTo(*fieldOfViewToRestore, shot.pingZoomRestoreDuration);
    EndShot();
    Tell(number, shot.onComplete);
}

Running CameraFollow::PlayRoute(CameraRoute shot) {
    const auto isGone = [](const Ref<SceneObject>& point) { return !point; };
    // One missing point turns down the whole route, and the running shot goes on.
    if (shot.focusPoints.empty() || std::ranges::any_of(shot.focusPoints, isGone)) return {};
    StopPingPong();
    isPlaying = true;
    return shotRun = Run(FlyRound(std::move(shot), shotNumber));
}

Task<> CameraFollow::FlyRound(CameraRoute shot, int number) {
    co_await Seconds(shot.startDelay);
    if (!Tell(number, shot.onStart)) co_return;
    isFollowPaused = true;
    const CameraViewPreset preset = ActivePreset();
    std::optional<Zoom> zoom;
    if (shot.useHoldZoom && pingPongHoldDuration > 0) zoom = BeginZoom(1 - onboardingHoldZoomRatio);
    int index = 0;
    for (const Ref<SceneObject>& point : shot.focusPoints) {
        // A point lost on the way cuts the round short, but the flight home still follows.
        if (!point) break;
        co_await MoveTo(PoseFor(point->WorldPosition(), preset), pingMoveDuration, zoom);
        // The first leg does the zooming, say from 60 to 48; the others then go from 48 to 48 and
        // hold it.
        if (zoom) zoom->from = zoom->to;
        if (!Tell(number, shot.onTargetReached, index++)) co_return;
        co_await Seconds(pingPongHoldDuration);
    }
    if (zoom) zoom = {Lens().fieldOfView, *fieldOfViewToRestore};
    co_await MoveTo(target ? PoseForTarget(preset, {}) : Lens().placement, pongMoveDuration, zoom);
    EndShot();
    Tell(number, shot.onComplete);
}

Running CameraFollow::PlayMineRoomUnlock(CameraMineRoomUnlock shot) {
    if (!shot.focusPoint || !shot.camPoint) return {};
    StopPingPong();
    isPlaying = true;
    return shotRun = Run(ShowRoom(std::move(shot), shotNumber));
}

Task<> CameraFollow::ShowRoom(CameraMineRoomUnlock shot, int number) {
    isFollowPaused = true;
    const CameraViewPreset preset = ActivePreset();
    const Placement start = Lens().placement;
    // Both poses are fixed before the first flight, so it doesn't matter if the points move or
    // vanish later.
    const Placement atDoor = PoseFor(shot.focusPoint->WorldPosition(), preset);
    const Placement inRoom = PoseFor(shot.camPoint->WorldPosition(), preset);
    // Both values are put aside, because targetFieldOfView itself changes below. From now on
    // SetView and ZoomTarget write to the saved one, and EndShot brings it back.
    fieldOfViewToRestore = targetFieldOfViewToRestore = targetFieldOfView;
    const Zoom out = {Lens().fieldOfView, ClampFieldOfView(Lens().fieldOfView * shot.config.pingZoomOutMul)};
    // Starts and ends at the same width, so the legs between the doors keep it.
    const Zoom wide = {out.to, out.to};
    targetFieldOfView = out.to;

    co_await MoveTo(atDoor, shot.config.startDelaySeconds, out);
    if (!Tell(number, shot.onZoomOutReady)) co_return;
    co_await Seconds(shot.config.holdDuration);
    co_await MoveTo(inRoom, shot.config.pingDuration, wide);
    co_await Seconds(shot.config.holdDuration);
    co_await MoveTo(atDoor, shot.config.pongDuration, wide);
    // The zoom to return to is read only now, so a preset set during the shot counts.
    co_await MoveTo(target ? PoseForTarget(preset, {}) : start, shot.config.returnDuration,
                    Zoom{out.to, *fieldOfViewToRestore});
    EndShot();
    Tell(number, shot.onComplete);
}

Running CameraFollow::FadeSnapAndReturn(CameraFadeShot shot) {
    if (!shot.focusTarget) return {};
    StopPingPong();
    isPlaying = true;
    return shotRun = Run(JumpThereAndBack(std::move(shot), shotNumber));
}

Task<> CameraFollow::JumpThereAndBack(CameraFadeShot shot, int number) {
    auto& curtain = Service<FadeService>();
    const auto& snapPreset = presets[static_cast<int>(shot.snapView)];
    isFollowPaused = true;
    // Lifts the curtain on each way out, so that an early return while the picture is dark doesn't
    // leave it dark.
    const AtExit rise([&curtain, duration = shot.fadeDuration] { curtain.FadeOut(duration); });
    co_await curtain.FadeInAsync(shot.fadeDuration);
    if (!Tell(number, shot.onSnap)) co_return;
    // The jump happens in the dark. If the target has gone, the camera stays put and the fades run
    // as planned.
    if (shot.focusTarget)
        Lens().placement = PoseFor(shot.focusTarget->WorldPosition(), snapPreset.value_or(ActivePreset()));
    if (shot.zoomOutMul > 1) {
        // Only the lens is widened, say from 40 to 60 with a factor of 1.5; targetFieldOfView
        // keeps its value, and following is paused and can't pull the lens back.
        fieldOfViewToRestore = targetFieldOfView;
        Lens().fieldOfView = ClampFieldOfView(targetFieldOfView * shot.zoomOutMul);
    }
    co_await curtain.FadeOutAsync(shot.fadeDuration);
    co_await Seconds(shot.holdDuration);
    co_await curtain.FadeInAsync(shot.fadeDuration);
    if (!Tell(number, shot.onReturn)) co_return;
    EndShot();
    // Still in the dark: the camera jumps to its target before `rise` lifts the curtain, so no way
    // back is seen.
    SnapToTarget();
    Tell(number, shot.onComplete);
}
