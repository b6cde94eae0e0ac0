/*
 * Leads a customer through one visit as a state machine: he enters, browses, queues, pays, trains
 * at a dummy and goes home, or leaves angry. ChangeState runs what a state does on entry, and Tick
 * then watches for arrival or elapsed time. Calls from stands, the counter and the training center
 * move him on in between. What belongs to the visit lies in one struct, which CleanUp resets, and
 * from which saved games are written and restored.
 */
#include "shop/CustomerEntity.h"

#include <algorithm>

#include "contract/InGameOrder.h"
#include "contract/TradeEvents.h"
#include "data/ConstantValue.h"
#include "data/ResourceKey.h"
#include "data/names/ActiveCustomerState.h"
#include "data/names/SaleType.h"
#include "data/tables/CustomerStatusData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/Saturate.h"
#include "engine/graphics/Animator.h"
#include "engine/physics/WalkAgent.h"
#include "kit/SceneUtilities.h"
#include "save/SnapshotEntries.h"
#include "save/UserCacheService.h"
#include "services/AnimationEventPlayer.h"
#include "services/ResourceService.h"
#include "shop/CashCounter.h"
#include "shop/CustomerViews.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingCenter.h"
#include "uikit/NotiOnHead.h"

static const Registered<CustomerEntity> registeredCustomerEntity;

namespace {

// Deals the damage at the moment in the attack clip where the hit is placed, not when Attack
// starts the clip. It is given the object that is animated, so it looks for the customer among the
// parents.
class AttackDummyAnimationEvent final : public AnimationEventBase {
public:
    void Authored(Fields&) override {}
    void Execute(SceneObject& owner) const override {
        if (auto* customer = owner.FindInParents<CustomerEntity>()) customer->TryAttackTrainingDummy();
    }
};

const Registered<AttackDummyAnimationEvent> registeredAttackDummyAnimationEvent;

}  // namespace

void CustomerEntity::Authored(Fields& field) {
    field("attachDuration", attachDuration, AMoment);
    field("attachJumpPower", attachJumpPower);
}

void CustomerEntity::OnCreate() {
    legs = &Object().Need<WalkAgent>();
    wish = FindSocket(Object(), "OrderView");
    // The place at rest, from which LiftWish measures how far the wish is raised.
    if (wish) wishPlace = wish->Position();
}

// The views, the body and the order must be set before ChangeState at the end, because entering
// the shop sends him walking at once. Without a given intent the choice is left to ShowOrder,
// which makes it when the wish is first shown.
void CustomerEntity::Initialize(InGameOrder& inGameOrder, SceneObject& newBody, const CustomerIntent* given) {
    if (!wish) throw std::runtime_error(Object().name + " has no OrderView");
    order = &inGameOrder;
    body = newBody;
    animator = &newBody.Need<Animator>();
    hand = FindSocket(newBody, "handR");
    movementEvents = &newBody.Need<AnimationEventPlayer>();
    orderView = &Object().Need<CustomerOrderView>();
    emotionView = &Object().Need<CustomerEmotionView>();
    thinkingView = &Object().Need<CustomerThinkingView>();
    notiDummyBusy = &Object().Need<NotiOnHead>();
    notiDummyBusy->ForceOff();

    if (given) visit.intent = *given;
    // With few customers, everybody's wish shows from afar.
    if (!order->UseDefaultCustomerCapacity()) ShowOrder();
    ChangeState(State::EnterShop);
}

void CustomerEntity::SetPaused(bool isPaused) {
    legs->SetEnabled(!isPaused);
    animator->SetEnabled(!isPaused);
}

// The order matters: legs and animator are switched on again while both are still known, and the
// change to None frees a dummy while visit still names it. Only then are the goods released, visit
// reset and the body given back.
void CustomerEntity::CleanUp() {
    SetPaused(false);
    ChangeState(State::None);
    visit.flight.Stop();
    // The list is emptied before the first release, so that an Arrive that still comes finds
    // nothing in it and does not release the product a second time.
    for (const Ref<Product>& product : std::exchange(visit.incoming, {}))
        if (product) product->Release();
    if (visit.holding) visit.holding->Release();
    visit = {};
    if (body) Service<ResourceService>().Release(body.Get());
    body = {};
    animator = nullptr;
    order = nullptr;
}

// ---- his body

void CustomerEntity::MoveTo(Vector3 place) {
    const Vector3 way = place - Object().WorldPosition();
    // Height is left out. If he stands 0.1 off in both x and z, that is 0.02 against 0.04, and he
    // stays where he is. If he is already walking, he gets the new goal however near it is.
    if (!legs->IsOnHisWay() && way.x * way.x + way.z * way.z <= 0.2f * 0.2f) return;
    legs->GoTo(place);
}

void CustomerEntity::PlaceImmediately(Vector3 place, Vector3 rotation) {
    legs->PlaceAt(place);
    Object().SetRotation(rotation);
}

void CustomerEntity::LookAt(Vector3 place) { legs->LookAt(place); }

// While he is paused his legs are disabled, so he does not count as arrived, and the states that
// wait for arrival hold still.
bool CustomerEntity::IsArrived() const { return legs->IsEnabled() && !legs->IsOnHisWay(); }

void CustomerEntity::Tick(float deltaTime) {
    movementEvents->Tick();
    switch (state) {
        case State::EnterShop:
            if (IsArrived()) ChangeState(State::Browse);
            break;
        case State::Browse: Browse(deltaTime); break;
        case State::AngryLeave:
            if (!IsArrived()) break;
            // Who pays has left the pool in Pay already. Who leaves angry has not been there, so
            // it is done here, before he is despawned.
            OnRequestLeftPool.Raise(*this);
            OnRequestDespawn.Raise(*this);
            break;
        case State::CheckoutWait: WaitForCheckout(); break;
        case State::MoveToTrainingCenter: ThinkAboutTraining(); break;
        case State::MoveToTrainingDummy:
            if (IsArrived()) ChangeState(State::Training);
            break;
        case State::Training: GoOnTraining(deltaTime); break;
        case State::TrainingExit:
            if (!IsArrived()) break;
            ReactHappy();
            // Training is charged on reaching the exit, so it needs the product he still holds, or
            // else the type he wished for.
            ReportSale(true);
            visit.activeCustomerState = {};  // not before: who is saved still owes something
            ChangeState(State::Leave);
            break;
        case State::Leave:
            if (IsArrived()) OnRequestDespawn.Raise(*this);
            break;
        default: break;
    }
    // A listener to OnRequestDespawn may have called CleanUp in the switch above, which leaves no
    // animator. During training Attack and GoOnTraining set speed and clip themselves, and this
    // would overwrite them.
    if (animator && state != State::Training) {
        animator->speed = 1;
        animator->Keep(Movement(), 0.1f);
    }
}

// He stands or walks, and one sees in what mood.
const char* CustomerEntity::Movement() const {
    if (!legs->IsOnHisWay()) return state == State::Browse ? "Choose" : "Idle";
    return state == State::AngryLeave ? "MoveAngry" : state == State::Leave ? "MoveHappy" : "Move";
}

// ---- his day

void CustomerEntity::ChangeState(State next) {
    // However his training ends, the dummy is free again.
    if (state == State::Training && visit.focusDummy) visit.focusDummy->TrainingComplete();
    // Set before entering, because entering may change the state again: Checkout pays and goes on
    // to MoveToTrainingCenter, and without a center from there to Leave, all within one call.
    state = next;
    EnterState();
}

void CustomerEntity::EnterState() {
    switch (state) {
        case State::EnterShop: MoveTo(order->GetShopEntrancePoint()->WorldPosition()); break;
        case State::Browse:
            visit.patienceTimer = visit.loiterTimer = 0;
            // ShowOrder comes first, because it picks a wish if there is none yet, and
            // GoToAnyStand looks for a stand by the type wished for.
            ShowOrder();
            GoToAnyStand();
            break;
        case State::AngryLeave:
            visit.isOrderViewWanted = false;
            orderView->Hide();
            emotionView->Angry();
            MoveTo(order->GetCustomerSpawnPoint()->WorldPosition());
            break;
        case State::CheckoutWait:
            // Clearing isAccepted makes WaitForCheckout ask the counter from the next Tick on.
            visit.isAccepted = visit.isOrderViewWanted = false;
            orderView->SetQuantity(visit.receivedQuantity, visit.intent.quantity);
            orderView->ShowQuantityOnly();
            visit.activeCustomerState = ActiveCustomerState::BeforeCheckoutWaiting;
            break;
        case State::Checkout: Pay(); break;
        case State::MoveToTrainingCenter: {
            visit.isThinking = false;
            TrainingCenter* center = order->GetTrainingCenter();
            if (!center) return ChangeState(State::Leave);
            center->AcceptCustomer(*this);
            break;
        }
        case State::MoveToTrainingDummy:
            thinkingView->Hide();
            // Not through MoveTo, which would drop a goal less than 0.2 away.
            legs->GoTo(visit.focusDummy->GetTrainingPoint());
            break;
        case State::Training:
            LookAt(visit.focusDummy->Object().WorldPosition());
            // Must be zero before Attack, which counts itself as the first blow.
            visit.combo = 0;
            visit.isWaitingForRepair = false;
            Attack();
            break;
        case State::TrainingExit: MoveTo(order->GetTrainingCenterExit()->WorldPosition()); break;
        case State::Leave: MoveTo(order->GetCustomerSpawnPoint()->WorldPosition()); break;
        default: break;
    }
}

void CustomerEntity::Browse(float deltaTime) {
    // Tested before the timers, so somebody who has got what he wants does not lose patience in
    // the same frame.
    if (HasIntentFulfilled()) return ChangeState(State::CheckoutWait);
    visit.patienceTimer += deltaTime;
    visit.loiterTimer += deltaTime;
    orderView->SetRatio(1 - visit.patienceTimer / ConstantValue::CUSTOMER_PATIENCE_TIME);
    if (visit.loiterTimer >= ConstantValue::CUSTOMER_LOITER_INTERVAL) {
        // Subtracting keeps what ran over the interval, so the long run of his walks does not
        // drift with the frame rate.
        visit.loiterTimer -= ConstantValue::CUSTOMER_LOITER_INTERVAL;
        GoToAnyStand();
    }
    // Whoever has got at least one piece pays for that; whoever has nothing leaves angry.
    if (visit.patienceTimer >= ConstantValue::CUSTOMER_PATIENCE_TIME)
        ChangeState(visit.holding ? State::CheckoutWait : State::AngryLeave);
}

void CustomerEntity::GoToAnyStand() {
    DisplayStand* stand = order->GetDisplayStand(visit.intent.productType);
    // Without a stand for his type he stays where he is, and his patience runs on.
    if (!stand) return;
    MoveTo(stand->GetRandomWaitPosition());
    LookAt(stand->Object().WorldPosition());
}

void CustomerEntity::WaitForCheckout() {
    CashCounter* counter = order->GetCashCounter();
    // Asked again in each Tick until the counter accepts him, but not while it is in a sequence.
    if (!visit.isAccepted && counter && !counter->InSequence()) visit.isAccepted = counter->AcceptCustomer(*this);
}

// Relies on CheckoutComplete, which puts the product back into his hand before this state begins,
// because the price depends on its merge level.
void CustomerEntity::Pay() {
    ReportSale(false);
    OnRequestLeftPool.Raise(*this);
    ChangeState(State::MoveToTrainingCenter);
}

void CustomerEntity::ReportSale(bool isTraining) {
    const ProductType type = visit.holding ? visit.holding->Type() : visit.intent.productType;
    const WeaponUpgradeData* upgrade = Service<UserCacheService>().GetWeaponUpgradeData(type);
    if (!upgrade) return;
    if (isTraining) {
        order->ReportSale(SaleType::TrainingCenter, upgrade->TrainingPrice, true);
    } else {
        // A price of 120 at merge level 3 makes 360. The product is formed in 64 bits, so that a
        // high price cannot overflow before it is clamped to an int.
        order->ReportSale(SaleType::CashCounter,
                          ClampToInt(std::int64_t{upgrade->SellPrice} * visit.holding->MergeLevel()), true);
    }
}

void CustomerEntity::ThinkAboutTraining() {
    if (!IsArrived()) return;
    const TrainingCenter* center = order->GetTrainingCenter();
    const bool thinks = center && center->ShouldShowWaitingThinkingView();
    // The exchange stores the new answer and compares it with the old one, so the view is shown or
    // hidden on a change and not in each frame.
    if (std::exchange(visit.isThinking, thinks) == thinks) return;
    if (thinks) {
        thinkingView->Show();
    } else {
        thinkingView->Hide();
    }
}

// ---- what he buys

void CustomerEntity::Interaction(IObjectHolder& holder) {
    auto* stand = dynamic_cast<DisplayStand*>(&holder);
    if (stand && state == State::Browse && !HasIntentFulfilled()) TakeFrom(*stand);
}

void CustomerEntity::TakeFrom(DisplayStand& stand) {
    auto* product = dynamic_cast<Product*>(stand.Give(visit.intent.productType, visit.intent.oreType));
    if (!product) return;
    // The first piece is replaced by a MergeProduct, which takes over its place in the world
    // before the piece is released, so it seems to be the same one flying to his hand. Later
    // pieces fly there themselves and raise the merge level when they arrive.
    if (!visit.holding) {
        auto* merged = Service<ResourceService>().Get<MergeProduct>("Product/MergeProduct.prefab");
        merged->Initialize(product->Type(), product->Material());
        merged->Object().SetWorld(product->Object().World());
        product->Release();
        Hold(*merged);
    } else {
        visit.incoming.push_back(product);
        AttachTo(product->Object(), *hand,
                 {.duration = attachDuration,
                  .jumpPower = attachJumpPower,
                  .spin = Vector3{},
                  .onArrived = [this, arriving = Ref<Product>(product)] { Arrive(arriving); }});
    }
    // Counted as soon as it is taken, though the piece may still be in the air and not yet merged.
    ++visit.receivedQuantity;
    orderView->SetQuantity(visit.receivedQuantity, visit.intent.quantity);
    order->SendInGameEvent(GlobalEvent(GlobalEventType::CustomerPickUp, 1));
}

// Unless he has gone home meanwhile, and it with him.
void CustomerEntity::Arrive(Ref<Product> product) {
    if (!std::erase(visit.incoming, product)) return;
    product->Release();
    if (visit.holding) visit.holding->Merge();
}

void CustomerEntity::Hold(MergeProduct& product) {
    visit.holding = product;
    // A product may be taken up anew while its last flight still runs, and two flights would pull
    // at the hand together.
    visit.flight.Stop();
    visit.flight = AttachTo(product.Object(), *hand,
                            {.duration = attachDuration, .jumpPower = attachJumpPower, .spin = Vector3{}});
}

// Hands the product over to the caller and returns null if he holds none. Its id, material and
// level stay behind in visit, so that a game saved while the product is away can still describe
// it.
MergeProduct* CustomerEntity::Checkout() {
    if (!visit.holding) return nullptr;
    visit.flight.Stop();
    visit.checkoutProductUid = visit.holding->UID();
    visit.checkoutProductMaterial = visit.holding->Material();
    visit.checkoutProductMergeLevel = visit.holding->MergeLevel();
    visit.activeCustomerState = ActiveCustomerState::CheckoutInProgress;
    return std::exchange(visit.holding, {}).Get();
}

// The remembered id is cleared because the product itself is back to ask. Hold must come before
// ChangeState, since entering Checkout reads the merge level from what he holds.
void CustomerEntity::CheckoutComplete(MergeProduct& product) {
    visit.checkoutProductUid = visit.checkoutProductMergeLevel = 0;
    visit.activeCustomerState = ActiveCustomerState::TrainingWaiting;
    Hold(product);
    ReactHappy();
    ChangeState(State::Checkout);
}

// ---- how he tries it

void CustomerEntity::Train(TrainingDummy& dummy) {
    // Set first, because entering the state asks the dummy where to stand.
    visit.focusDummy = dummy;
    ChangeState(State::MoveToTrainingDummy);
}

void CustomerEntity::Attack() {
    const ProductType type = visit.holding ? visit.holding->Type() : visit.intent.productType;
    const std::string clip = "Attack" + ToText(type);
    const CustomerStatusData* status = Service<ResourceService>().GetCustomerStatusData();
    // Makes the clip last exactly one blow: a clip of 1.5 s at two blows a second plays at speed 3
    // and is over after 0.5 s, the same time GoOnTraining waits.
    animator->speed = animator->LengthOf(clip) * status->AttackSpeed;
    animator->Play(clip, 0.05f);
    ++visit.combo;
    visit.blowTime = 0;
}

void CustomerEntity::GoOnTraining(float deltaTime) {
    const CustomerConfig& config = *Service<ResourceService>().GetCustomerConfig();
    const int blows = config.GetAttackComboCount(visit.holding ? visit.holding->Type() : visit.intent.productType);
    // A dummy that no longer exists counts as broken too.
    const bool isBroken = !visit.focusDummy || visit.focusDummy->IsBroken();
    if (isBroken) {
        // With his blows done, or if the config says so, he goes. Otherwise he stands idle until
        // it is repaired, and blowTime does not run meanwhile.
        if (config.isDummyBrokenLeaveImmediately || visit.combo >= blows) return ChangeState(State::TrainingExit);
        visit.isWaitingForRepair = true;
        animator->speed = 1;
        animator->Keep("Idle", 0.1f);
        return;
    }
    visit.blowTime += deltaTime;
    const float blowDuration = 1 / Service<ResourceService>().GetCustomerStatusData()->AttackSpeed;
    // After a repair the flag lets him go on at once, without waiting out the blow that was broken
    // off.
    if (!std::exchange(visit.isWaitingForRepair, false) && visit.blowTime < blowDuration) return;
    // combo counts blows that have begun. With three to do, he leaves after the time of the third
    // has passed, so that the last one is seen to its end.
    if (visit.combo >= blows) return ChangeState(State::TrainingExit);
    Attack();
}

bool CustomerEntity::TryAttackTrainingDummy() {
    // The event comes from the clip and not from the state machine, so everything it needs is
    // tested again here. Where something is missing, no damage is dealt.
    if (state != State::Training || !visit.focusDummy || visit.focusDummy->IsBroken() || !visit.holding) return false;
    const WeaponUpgradeData* upgrade = Service<UserCacheService>().GetWeaponUpgradeData(visit.holding->Type());
    if (!upgrade) return false;
    const CustomerStatusData* status = Service<ResourceService>().GetCustomerStatusData();
    visit.focusDummy->TakeDamage(status->AttackPower + upgrade->AttackPower);
    return true;
}

// ---- what one sees of his mind

void CustomerEntity::ShowOrder() {
    // Picked once for a visit: after that the intent is valid, so showing the order again, as
    // Browse does on entry, keeps the same wish.
    if (!visit.intent.isValid) {
        const PickedCustomerIntent picked = order->PickCustomerIntent();
        visit.intent = {picked.productType, ToBaseType(picked.oreType), picked.weaponLevel, picked.quantity, true};
    }
    orderView->SetQuantity(visit.receivedQuantity, visit.intent.quantity);
    orderView->SetIcon(ResourceService::GetSprite(
        ResourceKey::GetWeaponIcon(visit.intent.productType, visit.intent.oreType, visit.intent.level)));
    visit.isOrderViewWanted = true;
    if (!visit.isOrderViewLocked) orderView->Show();
}

// Locking hides the view but leaves isOrderViewWanted alone, so unlocking brings it back only if
// it is still wanted. A ShowOrder that comes during the lock is made up for in the same way.
void CustomerEntity::LockOrderView(bool isLocked) {
    visit.isOrderViewLocked = isLocked;
    if (isLocked) {
        orderView->Hide();
    } else if (visit.isOrderViewWanted) {
        orderView->Show();
    }
}

void CustomerEntity::LiftWish(float height, float deltaTime) {
    constexpr float speed = 6;  // share of the way in a second
    const float lifted = wish->Position().y - wishPlace.y;
    // Goes a share of the remaining way: from 0 towards 2, a frame of 0.05 s covers 0.3 of it and
    // reaches 0.6. The limit of 1 keeps a frame longer than a sixth of a second from overshooting.
    wish->SetPosition(wishPlace + Vector3{0, lifted + (height - lifted) * std::min(speed * deltaTime, 1.0f), 0});
}

void CustomerEntity::ReactHappy() { emotionView->Happy(); }
void CustomerEntity::ShowAngryEmotionView() { emotionView->ShowAngry(); }
void CustomerEntity::HideEmotionView() { emotionView->Hide(); }
void CustomerEntity::HideThinkingView() { thinkingView->Hide(); }

void CustomerEntity::SetDummyBusyNoti(bool active) { notiDummyBusy->SetActive(active); }

// ---- saved games

// Whoever still looks for more than he has goes to the counter with that, the next time.
std::optional<std::pair<std::int64_t, ActiveCustomerSnapshotEntry>> CustomerEntity::TryCaptureActiveCustomer() const {
    // While the product is at the counter, the id remembered by Checkout stands in for it. Zero
    // means there is neither, and he is not saved.
    const std::int64_t uid = visit.holding ? visit.holding->UID() : visit.checkoutProductUid;
    const auto saved = state == State::Browse ? ActiveCustomerState::BeforeCheckoutWaiting : visit.activeCustomerState;
    if (uid == 0 || saved == ActiveCustomerState::None) return std::nullopt;
    // Pieces still in flight are counted as if they had been merged: level 1 with two on their way
    // is saved as 3.
    const int mergeLevel = visit.holding ? visit.holding->MergeLevel() + static_cast<int>(visit.incoming.size())
                                         : visit.checkoutProductMergeLevel;
    return std::pair(uid, ActiveCustomerSnapshotEntry{
                              .receivedQuantity = visit.receivedQuantity,
                              .intentQuantity = visit.intent.quantity,
                              .productType = visit.holding ? visit.holding->Type() : visit.intent.productType,
                              .oreType = visit.holding ? visit.holding->Material() : visit.checkoutProductMaterial,
                              .mergeLevel = mergeLevel,
                              .state = saved,
                          });
}

// Needs the hand and the views from Initialize. The intent is marked valid so that ShowOrder does
// not pick another one. The product may be null; if given, it is put into his hand at once instead
// of flying there.
void CustomerEntity::RestoreIntent(const ActiveCustomerSnapshotEntry& saved, MergeProduct* product) {
    visit.intent = {saved.productType, ToBaseType(saved.oreType), 0, saved.intentQuantity, true};
    visit.receivedQuantity = saved.receivedQuantity;
    visit.isOrderViewWanted = false;
    orderView->SetQuantity(visit.receivedQuantity, visit.intent.quantity);
    orderView->ShowQuantityOnly();
    if (!product) return;
    visit.holding = *product;
    SnapTo(product->Object(), *hand, {});
    product->Correction({}, {});
}

void CustomerEntity::RestoreQueuedCustomer(const ActiveCustomerSnapshotEntry& saved, MergeProduct* product) {
    RestoreIntent(saved, product);
    visit.activeCustomerState = saved.state;
    if (saved.state == ActiveCustomerState::TrainingWaiting) thinkingView->Show();
    // Stops the walk to the entrance that Initialize began. Tick does nothing to move him on from
    // QueueWait, so he stays in it until a call from outside, such as CheckoutComplete or Train,
    // changes his state.
    legs->Stop();
    ChangeState(State::QueueWait);
}

void CustomerEntity::RestoreTrainingCustomer(const ActiveCustomerSnapshotEntry& saved, MergeProduct* product,
                                             TrainingDummy& dummy) {
    RestoreIntent(saved, product);
    visit.activeCustomerState = ActiveCustomerState::TrainingWaiting;
    // The dummy and his place must be set before ChangeState, because entering Training turns him
    // to the dummy and strikes at once. The number of blows is not saved, so he begins again with
    // the first.
    visit.focusDummy = dummy;
    PlaceImmediately(dummy.GetTrainingPoint(), Object().Rotation());
    TurnTo(Object(), dummy.Object().WorldPosition());
    ChangeState(State::Training);
}
