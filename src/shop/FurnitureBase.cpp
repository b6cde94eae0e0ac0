/*
 * Switches a facility on and off, with a drop or a shake when that happens during play.
 * SetFurnitureActive picks the animation, and the first call after Initialize counts as loading
 * and shows none. While an animation runs, isMoved says that the object is away from baseScale and
 * basePosition, and StopAnimations puts it back there. CleanUp makes the next state count as
 * loading again.
 */
#include "shop/FurnitureBase.h"

#include "contract/InGameOrder.h"
#include "kit/PropertyTweens.h"
#include "services/EffectService.h"

void FurnitureBase::Authored(Fields& field) {
    field("spawnYOffset", spawnYOffset);
    field("popDuration", popDuration, AMoment);
    field("popEase", popEase);
    field("dropDuration", dropDuration, AMoment);
    field("dropEase", dropEase);
    field("inActiveShakeDuration", inActiveShakeDuration, AMoment);
    field("inActiveShakeStrength", inActiveShakeStrength);
    field("inActiveShakeVibrato", inActiveShakeVibrato);
}

void FurnitureBase::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    order = &inGameOrder;
    placeType = place;
    // Each game in this program begins with what is authored.
    if (!startsActive) startsActive = Object().IsActiveSelf();
    Object().SetActive(*startsActive);
    inSequence = false;
}

void FurnitureBase::CleanUp() {
    StopAnimations();
    order = nullptr;
    placeType = {};
    hasAppliedState = false;
}

bool FurnitureBase::IsMinerWithin(float squaredDistance) const {
    const Vector3 way = Object().WorldPosition() - Order().GetPlayerPosition();
    // Compares squares, which spares the root. The limit must therefore be squared too.
    return Dot(way, way) < squaredDistance;
}

void FurnitureBase::SetFurnitureActive(bool active) {
    // Must come first: Appear and Disappear take the present scale and position as the ones to
    // return to, and halfway through an animation those would be wrong.
    StopAnimations();
    const bool wasActive = Object().IsActiveSelf();
    const bool isLoading = !std::exchange(hasAppliedState, true);
    if (active) {
        inSequence |= !wasActive;
        Object().SetActive(true);
        if (!wasActive && !isLoading && UseActivationVfx() && Object().IsActive()) animation = Run(Appear());
    } else if (wasActive && !isLoading && UseInActivationVfx() && Object().IsActive()) {
        animation = Run(Disappear());
    } else {
        Object().SetActive(false);
    }
}

Task<> FurnitureBase::Appear() {
    baseScale = Object().Scale();
    basePosition = Object().WorldPosition();
    isMoved = true;
    PlaySmoke(spawnYOffset);
    Object().SetWorldPosition(basePosition + Vector3{0, spawnYOffset, 0});
    Object().SetScale({});
    co_await ScaleTo(Object(), baseScale, popDuration, popEase);
    co_await MoveInWorld(Object(), basePosition, dropDuration, dropEase);
    // It has dropped in by now, and the squash in Land no longer counts. isMoved stays set until
    // after it, so that stopping midway still restores the scale.
    inSequence = false;
    if (IsInitialized()) co_await Land();  // a mere barrier stands for no place
    isMoved = false;
}

Task<> FurnitureBase::Land() {
    Order().PlayCameraShake(0.12f, 0.2f);
    co_await ScaleTo(Object(), {baseScale.x * 1.14f, baseScale.y * 0.8f, baseScale.z * 1.14f}, 0.08f);
    Order().CheerPlayer();
    co_await ScaleTo(Object(), baseScale, 0.16f, OutBack);
}

Task<> FurnitureBase::Disappear() {
    baseScale = Object().Scale();
    basePosition = Object().WorldPosition();
    isMoved = true;
    co_await Animate(inActiveShakeDuration, Linear, Clock::Game, [this](float share) {
        // Vibrato counts half swings: by default 50 × 0.5 / 2 gives 12.5 full swings. Their width
        // shrinks to nothing towards the end.
        const float swings = inActiveShakeVibrato * inActiveShakeDuration * share / 2;
        const float aside = inActiveShakeStrength * (1 - share) * std::sin(swings * 2 * std::numbers::pi_v<float>);
        Object().SetWorldPosition(basePosition + Vector3{aside, 0, 0});
    });
    isMoved = false;
    // Put back before it is switched off, because the next Appear reads its resting place from
    // here.
    Object().SetWorldPosition(basePosition);
    PlaySmoke(0);
    Object().SetActive(false);
}

void FurnitureBase::PlaySmoke(float height) {
    Service<EffectService>().PlayEffect(
        {.Key = "SmokeEffect", .Position = basePosition, .Offset = {0, height, 0}, .Duration = 1});
}

// Stopped on its way, it stands where it belongs.
void FurnitureBase::StopAnimations() {
    animation.Stop();
    // Without a move under way the base values may be old or never set, so they mustn't be
    // applied.
    if (!std::exchange(isMoved, false)) return;
    inSequence = false;
    Object().SetWorldPosition(basePosition);
    Object().SetScale(baseScale);
}
