/*
 * Runs the ore cart: takes ores in, stacks them, shows the load and asks for a ride. A carrier
 * touching the open cart is given it to interact with, and TryTake puts an ore on the stack.
 * Count() is both the load and the index of the next slot, and includes ores still in flight. A
 * full cart or a click ends in RequestTransfer. ApplyRailConfig must come before the cart is
 * opened or restored, since capacity and slots come from config.
 */
#include "mine/OreContainer.h"

#include <cmath>

#include "contract/IWorldSnapshotRestoreContext.h"
#include "contract/InGameOrder.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/CharacterMover.h"
#include "goods/Rock.h"
#include "kit/SceneUtilities.h"
#include "mine/OreContainerView.h"
#include "save/SnapshotEntries.h"

static const Registered<OreContainer> registeredOreContainer;

void OreContainer::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("body", body, Required);
    field("stackRoot", stackRoot, Required);
    field("smokePivot", smokePivot, Required);
    field("goPos4Onboarding", goPos4Onboarding, Required);
    field("solid", solid, Required);
    field("smokeEffect", smokeEffect);
}

void OreContainer::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    FurnitureBase::Initialize(inGameOrder, place);
    view = &Object().Need<OreContainerView>();  // on a board, which makes it later than the cart
    clicked = view->Clicked().Subscribe([this] { RequestTransfer(); });
    hasTransporter = false;
    // Closed at first: config may still be null here, and only an open cart asks for its capacity.
    SetCanTakeOre(false);
}

void OreContainer::ApplyRailConfig(const MineRailConfig& railConfig) {
    config = &railConfig;
    // Only triggers are resized; the colliders one bumps into keep their size.
    for (Collider* collider : Object().FindInChildren<Collider>()) {
        ColliderSettings settings = collider->Settings();
        if (!settings.isTrigger) continue;
        settings.size =
            settings.layer == "OreContainer" ? config->rockBreakerColliderSize : config->interactColliderSize;
        collider->Set(settings);
    }
}

void OreContainer::ApplyState(int state) {
    if (state < 0 || state > 2) return;
    SetFurnitureActive(true);
    body->Need<Visual>().Show("OreContainer", {.hidden = {state == 2 ? "commonContainer" : "upgradedContainer"}});
    if (state == 0) hasTransporter = false;
    SetCanTakeOre(state > 0);
    // Must follow SetCanTakeOre, which in state 0 has just switched the solid part off, though the
    // cart stands there.
    solid->SetActive(true);
}

// The solid part goes with the taking: while it is off, OnTouchStay pushes people aside instead of
// letting them bump into the cart.
void OreContainer::SetCanTakeOre(bool canTake) {
    canTakeOre = canTake;
    solid->SetActive(canTake);
    ShowLoad(true);
    RefreshTransferButton();
}

void OreContainer::ShowLoad(bool isInstant) {
    if (canTakeOre)
        view->ShowLoad(Count(), Capacity(), isInstant);
    else
        view->HideLoad();
}

void OreContainer::RefreshTransferButton() { view->ShowButton(canTakeOre && hasTransporter && HasStoredOre()); }

SceneObject& OreContainer::TransferButtonRect() const { return view->TransferButtonRect(); }

void OreContainer::RequestTransfer() {
    view->ShowButton(false);
    TransferRequested.Raise();
}

bool OreContainer::TryTake(IObject& object, float accelRatio, IObjectTransporter*) {
    auto* ore = dynamic_cast<Ore*>(&object);
    if (!canTakeOre || !ore || Count() >= Capacity()) return false;
    ore->ToIdle();
    ore->SetStableAddress(Place());
    // Read before the ore is added, so the first ore gets slot 0.
    const Vector3 slot = config->stackLayout.GetLocalPos(Count());
    // A ratio of 0 gives the full duration, 1 the shortest, 0.5 the middle between them. The
    // overload without a ratio passes 0.
    const float seconds =
        std::lerp(config->intakeMoveDuration, config->intakeMoveMinDuration, std::clamp(accelRatio, 0.0f, 1.0f));
    const float spin = Service<Random>().Between(config->intakeSpinMin, config->intakeSpinMax);
    // Counted before the flight starts, since Receive takes it off again, whether the ore arrives
    // or is interrupted.
    ++flyingCount;
    const auto receive = [this] { Receive(); };
    storedOres.push_back({*ore, AttachTo(ore->Object(), *stackRoot,
                                         {.offset = slot,
                                          .duration = seconds,
                                          .jumpPower = config->intakeJumpPower,
                                          .spin = Vector3{0, spin, 0},
                                          .onArrived = receive,
                                          .onInterrupted = receive})});
    // One smoke serves all ores in flight; Receive ends it with the last of them.
    if (!intakeSmoke && smokeEffect.IsValid())
        intakeSmoke =
            Service<EffectService>().PlayEffect(smokeEffect.ToParam(smokePivot->WorldPosition(), {}, smokePivot.Get()));
    // The old shake is ended first, so that its straightening of the body does not disturb the new
    // one.
    intakeShake.Stop();
    intakeShake = Run(IntakeShake());
    Order().NotifyWorldStateChanged();
    ShowLoad(false);
    // The ore that fills the cart sends it off, even while it is still flying.
    if (Count() < Capacity()) {
        RefreshTransferButton();
    } else {
        RequestTransfer();
    }
    return true;
}

// An ore has come to lie in the cart, or was taken out on its way.
void OreContainer::Receive() {
    if (--flyingCount == 0) StopIntakeSmoke();
}

void OreContainer::StopIntakeSmoke() {
    if (intakeSmoke) Service<EffectService>().ReleaseBehaviour(intakeSmoke);
    intakeSmoke = {};
}

// Goes backwards to hand out the top ore first. Stopping a flight under way leads to Receive,
// which brings flyingCount down and ends the smoke. Ores that no longer exist are left out.
std::vector<Ore*> OreContainer::PopAllOres() {
    std::vector<Ore*> ores;
    for (auto stored = storedOres.rbegin(); stored != storedOres.rend(); ++stored) {
        stored->flight.Stop();
        if (!stored->ore) continue;
        stored->ore->ToIdle();
        ores.push_back(stored->ore.Get());
    }
    storedOres.clear();
    intakeShake.Stop();
    ShowLoad(false);
    return ores;
}

void OreContainer::CleanUp() {
    for (Ore* ore : PopAllOres()) ore->Release();
    FurnitureBase::CleanUp();
}

Task<> OreContainer::IntakeShake() {
    // Straightens the body even if the shake is stopped halfway.
    const AtExit upright([this] { body->SetRotation({}); });
    auto& random = Service<Random>();
    const Vector3 tilt{random.Between(config->shakeMin, config->shakeMax), 0,
                       random.Between(config->shakeMin, config->shakeMax)};
    co_await TurnTo(*body, tilt, config->shakeInDur, OutQuad);
    co_await TurnTo(*body, {}, config->shakeOutDur, OutQuad);
}

Task<> OreContainer::StartShake() {
    // Both shakes turn the same body, so the one from the intake has to end first.
    intakeShake.Stop();
    const AtExit upright([this] { body->SetRotation({}); });
    for (const Vector3 tilt : config->startShakeRotations)
        co_await TurnTo(*body, tilt, config->startShakeStepDur, OutQuad);
    co_await TurnTo(*body, {}, config->startShakeStepDur, OutQuad);
}

Task<> OreContainer::BrakeShake(float duration) {
    const AtExit upright([this] { body->SetRotation({}); });
    auto& random = Service<Random>();
    float left = duration;
    for (int i = 0; left > 0.001f; ++i) {
        // The last step is cut to what is left: with steps of 0.3, a duration of 1 gives 0.3, 0.3,
        // 0.3 and 0.1, tilting by turns to brakeX1 and brakeX2. Coming to rest takes
        // brakeRestoreDur on top.
        const float step = std::min(random.Between(config->brakeStepMin, config->brakeStepMax), left);
        if (step <= 0.001f) break;  // it shall not sway
        co_await TurnTo(*body, {i % 2 ? config->brakeX2 : config->brakeX1, 0, 0}, step, InOutSine);
        left -= step;
    }
    co_await TurnTo(*body, {}, config->brakeRestoreDur, OutBounce);
}

std::vector<OreStackSnapshotEntry> OreContainer::CaptureOreSnapshot() const {
    std::vector<OreStackSnapshotEntry> entries;
    for (const Stored& stored : storedOres)
        if (stored.ore) entries.push_back({stored.ore->Type()});
    return entries;
}

void OreContainer::RestoreOreSnapshot(std::span<const OreStackSnapshotEntry> entries,
                                      IWorldSnapshotRestoreContext& context) {
    for (const OreStackSnapshotEntry& entry : entries) {
        Ore* ore = context.CreateOre(entry.oreType);
        if (!ore) continue;
        ore->SetStableAddress(Place());
        // Placed at once, without a flight, so flyingCount stays as it is. An ore that could not
        // be created leaves no gap, because the slot follows Count().
        SnapTo(ore->Object(), *stackRoot, config->stackLayout.GetLocalPos(Count()));
        storedOres.push_back({*ore, {}});
    }
    ShowLoad(true);
}

void OreContainer::OnTouchEnter(Collider& other) {
    if (auto* rock = other.Object().FindInParents<Rock>()) {
        RockBreakerTouched.Raise(*rock);
    } else {
        OnTouchStay(other);
    }
}

void OreContainer::OnTouchStay(Collider& other) {
    auto* person = other.Object().Find<CharacterMover>();
    if (person && !solid->IsActive()) PushAside(*person);
    // A closed cart looks for no carrier, so it neither shows its button nor takes anything.
    auto* transporter = canTakeOre ? other.Object().Find<IObjectTransporter>() : nullptr;
    if (!transporter) return;
    hasTransporter = true;
    RefreshTransferButton();
    if (Count() < Capacity()) transporter->Interaction(*this);
}

// To the side on which he stands already.
void OreContainer::PushAside(CharacterMover& person) const {
    constexpr float width = 0.95f, length = 1.05f;  // m, from its middle to that of whoever touches it
    constexpr float hop = 0.2f;                     // m in a step
    const Vector3 away = person.Object().WorldPosition() - Object().WorldPosition();
    const float missing = width - std::abs(away.x);
    // Moves along x only. Someone 0.5 to the right lacks 0.45 and is moved by 0.2, 0.2 and 0.05 in
    // three touches. Standing exactly in the middle, he goes to the positive side.
    if (missing > 0 && std::abs(away.z) < length) person.Move({std::copysign(std::min(missing, hop), away.x), 0, 0});
}

void OreContainer::OnTouchExit(Collider& other) {
    if (!other.Object().Find<IObjectTransporter>()) return;
    // If another carrier still stands there, his next OnTouchStay sets this again.
    hasTransporter = false;
    RefreshTransferButton();
}
