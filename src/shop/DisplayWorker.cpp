/*
 * Runs a carrier as a small state machine. In MoveToHold he looks for work on each tick: with
 * goods in hand he seeks a shelf, without them a forge's output stand. The other states walk him
 * to a target and wait there for a time. The goods themselves change hands in Interaction, not in
 * Tick, which only sees the result through HasGoods. Targets carry reservations in his name, so
 * one must be unreserved before it is replaced or forgotten.
 */
#include "shop/DisplayWorker.h"

#include "contract/InGameOrder.h"
#include "data/ConstantValue.h"
#include "engine/graphics/Animator.h"
#include "engine/physics/WalkAgent.h"
#include "goods/ObjectProperties.h"
#include "shop/CraftOutputStand.h"
#include "shop/DisplayStand.h"

static const Registered<DisplayWorker> registeredDisplayWorker;

static constexpr float swapCarryCheckInterval = 2;      // s
static constexpr float animatorSpeedNormalizer = 1.6f;  // m/s at which his steps fit the clip

void DisplayWorker::CleanUp() {
    ReleaseTargets();
    // No room is reserved at the stand he returns goods to, so clearing the reference is enough.
    returnOutputStand = {};
    CarrierWorker::CleanUp();
}

void DisplayWorker::ApplyUpgradeState() {
    mover->speed = UpgradeValue();
    // Scales the clips so that the steps match the ground: at 3.2 m/s they play at double speed.
    for (const char* steps : {"Move", "CarryMove"})
        animator->stateSpeeds[steps] = mover->speed / animatorSpeedNormalizer;
}

// ---- his day

void DisplayWorker::Tick(float deltaTime) {
    switch (state) {
        case State::MoveToHold: Wait(deltaTime); break;
        case State::MoveToTake:
            if (!IsNear()) break;
            if (HasGoods()) {
                // The time runs only while he is near and holds something. Until it is up,
                // Interaction can still fill his hands to capacity.
                timer += deltaTime;
                if (timer >= ConstantValue::DISPLAY_WORKER_TAKE_DELAY) Hold();
            } else if (!targetOutputStand || !targetOutputStand->HasProduct()) {
                if (targetOutputStand) targetOutputStand->Unreserve(*this);
                Hold();
            } else {
                StepUp(targetOutputStand->PickupPoint());
            }
            break;
        case State::MoveToGive: Give(deltaTime); break;
        case State::MoveToReturnCarry:
            if (!IsNear()) break;
            // His hands must be empty before he goes on, or MoveToTake would count the old goods
            // as fetched. TrySwapCarry has already set and reserved the stand he heads for next.
            ReturnCarryToOutputStand();
            ChangeState(State::MoveToTake, targetOutputStand->PickupPoint());
            break;
    }
    ShowWalk();
}

void DisplayWorker::ChangeState(State newState, Vector3 place) {
    state = newState;
    timer = 0;
    GoTo(place);
}

void DisplayWorker::Hold() {
    state = State::MoveToHold;
    timer = 0;
    // Starts full, so the first swap is tried as soon as the timeout has passed, and later ones
    // every 2 s.
    swapCarryCheckTimer = swapCarryCheckInterval;
    GoToWait();
}

void DisplayWorker::Wait(float deltaTime) {
    // On success the state has already changed, so there is nothing left to do. The timer below
    // therefore measures only time spent with goods that no shelf has room for.
    if (HasGoods() ? TryDeliver() : TryFetch()) return;
    if (!HasGoods()) return;
    timer += deltaTime;
    if (timer < Order().GetDisplayWorkerReturnCarryTimeout()) return;
    swapCarryCheckTimer += deltaTime;
    if (swapCarryCheckTimer < swapCarryCheckInterval) return;
    swapCarryCheckTimer = 0;
    TrySwapCarry();
}

// The room that is kept for him counts as taken, so he often finds the same shelf again.
void DisplayWorker::Give(float deltaTime) {
    if (!HasGoods()) return Hold();
    if (!targetDisplayStand || !targetDisplayStand->HasReservableSpace()) {
        const Ref<DisplayStand> last = targetDisplayStand;
        if (!TryAssignDisplayStandTarget()) return Hold();
        // He is sent off again only if the shelf has changed. The timer keeps its value either
        // way.
        if (targetDisplayStand != last) GoTo(targetDisplayStand->Object().WorldPosition());
    }
    if (!IsNear()) return;
    timer += deltaTime;
    if (timer >= ConstantValue::DISPLAY_WORKER_GIVE_DELAY) Hold();
}

bool DisplayWorker::TryFetch() {
    // His old claim is given up before the search, so that it can't count against the stand he is
    // looking for.
    if (targetOutputStand) targetOutputStand->Unreserve(*this);
    targetOutputStand = Order().GetBestTakableOutputStand();
    if (!targetOutputStand) return false;
    targetOutputStand->Reserve(*this, Capacity());
    ChangeState(State::MoveToTake, targetOutputStand->PickupPoint());
    return true;
}

bool DisplayWorker::TryDeliver() {
    if (!TryAssignDisplayStandTarget()) return false;
    ChangeState(State::MoveToGive, targetDisplayStand->Object().WorldPosition());
    return true;
}

bool DisplayWorker::TryAssignDisplayStandTarget() {
    if (targetDisplayStand) targetDisplayStand->Unreserve(*this);
    // Needs something in his hands, since the topmost good decides the kind. Callers check
    // HasGoods first.
    targetDisplayStand = Order().GetAvailableDisplayStand(TopProduct().Type());
    if (targetDisplayStand) targetDisplayStand->Reserve(*this, HandCount());
    return bool(targetDisplayStand);
}

bool DisplayWorker::TrySwapCarry() {
    const ProductType type = TopProduct().Type();
    CraftOutputStand* other = Order().GetSwapTakableOutputStand(type);
    CraftOutputStand* own = Order().GetOutputStand(type);
    // Both stands are needed, one to fetch from and one to put his load back. Failing here leaves
    // his present targets and reservations untouched.
    if (!other || !own) return false;
    ReleaseTargets();
    targetOutputStand = *other;
    other->Reserve(*this, Capacity());
    returnOutputStand = *own;
    ChangeState(State::MoveToReturnCarry, own->PickupPoint());
    return true;
}

void DisplayWorker::ReturnCarryToOutputStand() {
    while (HasGoods()) returnOutputStand->StoreOverflow(dynamic_cast<Product&>(Pop()), true);
    returnOutputStand = {};
}

void DisplayWorker::ReleaseTargets() {
    if (targetOutputStand) targetOutputStand->Unreserve(*this);
    if (targetDisplayStand) targetDisplayStand->Unreserve(*this);
    targetOutputStand = {};
    targetDisplayStand = {};
}

// ---- what he carries

Product& DisplayWorker::TopProduct() const { return dynamic_cast<Product&>(*Top()); }

void DisplayWorker::Interaction(IObjectHolder& holder) {
    if (state == State::MoveToTake && !IsFull()) {
        auto* stand = dynamic_cast<CraftOutputStand*>(&holder);
        // Stands he merely passes on his way are ignored. Only the one he has reserved serves him.
        if (!stand || stand != targetOutputStand.Get()) return;
        if (IObject* product = stand->Give(ObjectOnlyProduct(), this)) Take(*product, {});
    } else if (state == State::MoveToGive) {
        auto* stand = dynamic_cast<DisplayStand*>(&holder);
        if (stand && stand == targetDisplayStand.Get()) Offer(*stand);
    }
}
