/*
 * Runs a buyer's visit as a state machine that Tick drives. Initialize must come first, as it sets
 * the order, the body and the intent that the other steps read; then ComeFrom lets him walk in, or
 * Restore puts him straight into the wait. TryTake passes goods to Load, which notes their ore
 * type in visit.received and puts them on the body. Slots, fulfilment and reward are worked out
 * from that list. When the wait runs out, Settle pays and sends him home, and CleanUp empties the
 * visit for the next one.
 */
#include "shop/SpecialCustomerEntity.h"

#include "contract/IPlayerActor.h"
#include "contract/IWorldSnapshotRestoreContext.h"
#include "contract/InGameOrder.h"
#include "contract/TradeEvents.h"
#include "data/names/UserProgressRecordType.h"
#include "engine/Animate.h"
#include "engine/Saturate.h"
#include "engine/physics/Collider.h"
#include "engine/physics/WalkAgent.h"
#include "goods/Ore.h"
#include "goods/Product.h"
#include "kit/SceneUtilities.h"
#include "reports/AnalyticsService.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/SpecialCustomerViews.h"
#include "shop/SpecialCustomerVisual.h"

static const Registered<SpecialCustomerEntity> registeredSpecialCustomerEntity;

void SpecialCustomerEntity::Authored(Fields& field) {
    field("stackLayout", stackLayout);
    field("stackRotationForProduct", stackRotationForProduct);
    field("rotationDuration", rotationDuration, AMoment);
    landing.Authored(field);
}

void SpecialCustomerEntity::OnCreate() { legs = &Object().Need<WalkAgent>(); }

void SpecialCustomerEntity::Initialize(InGameOrder& inGameOrder, SpecialCustomerVisual& newBody,
                                       std::unique_ptr<const SpecialCustomerIntentBase> newIntent) {
    order = &inGameOrder;
    body = &newBody;
    visit.intent = std::move(newIntent);
    orderView = &Object().Need<SpecialCustomerOrderView>();
    emotionView = &Object().Need<CustomerEmotionView>();
    speechBubbleView = &Object().Need<SpecialCustomerSpeechBubbleView>();
    vipView = &Object().Need<SpecialCustomerVipView>();
    // The intent is looked up when the button is pressed, so the subscription must not outlive the
    // visit.
    orderButton = orderView->SubscribeButton(
        [this] { visit.intent->IsForOre() ? order->OpenBigBuyerUIForOre() : order->OpenBigBuyerUI(); });
}

void SpecialCustomerEntity::ComeFrom(const SceneObject& place) {
    // He is placed before the change of state, because entering EnterShop sets him walking from
    // where he stands.
    legs->PlaceAt(place.WorldPosition());
    Object().SetRotation(place.World().Rotation());
    ChangeState(State::EnterShop);
}

void SpecialCustomerEntity::Restore(SpecialCustomerIntentBase::Received goods, float waited,
                                    IWorldSnapshotRestoreContext& context) {
    // Null when he wants ore; the goods are then made as bare ore instead of products.
    const auto* forProduct = dynamic_cast<const SpecialCustomerIntentForProduct*>(visit.intent.get());
    for (const OreType ore : goods) {
        if (!IsDefined(ore) || ore == OreType::None) continue;
        IObject* object = nullptr;
        if (forProduct) {
            object = context.CreateProduct(forProduct->Product, ore);
        } else {
            object = context.CreateOre(ore);
        }
        // Goods are loaded before the change to OrderWait, since entering that state counts them
        // for the slots and the success notice.
        if (object) Load(*object, false);
    }
    if (const SceneObject* place = OrderPoint()) {
        legs->PlaceAt(place->WorldPosition());
        Object().SetRotation(place->World().Rotation());
    }
    ChangeState(State::OrderWait);
    // Must follow ChangeState, which sets the time back to 0.
    visit.elapsedTime = waited;
}

void SpecialCustomerEntity::CleanUp() {
    // The change to None comes first, while the views and the intent are still there, and hides
    // whatever view the state had open.
    ChangeState(State::None);
    ReleaseAll(visit.load);
    // Ended before the visit is emptied, as its callback reads visit.intent.
    orderButton.End();
    Service<ResourceService>().Release(std::exchange(body, nullptr));
    visit = {};
}

void SpecialCustomerEntity::Tick(float deltaTime) {
    body->ShowWalking(legs->IsOnHisWay());
    switch (state) {
        case State::EnterShop:
            // Without an order point he stays in EnterShop, and each tick asks again.
            if (const SceneObject* place = OrderPoint(); place && !legs->IsOnHisWay()) {
                // The turn runs by itself; the wait begins at once, not after rotationDuration.
                Run(TurnTo(Object(), place->World().Rotation(), rotationDuration));
                ChangeState(State::OrderWait);
            }
            break;
        case State::OrderWait: WaitForOrder(deltaTime); break;
        case State::SatisfiedLeave:
        case State::DissatisfiedLeave:
            // Raised on each tick while he stands at home, until CleanUp or another change to
            // None.
            if (!legs->IsOnHisWay()) OnRequestDespawn.Raise();
            break;
        default: break;
    }
}

void SpecialCustomerEntity::ChangeState(State next) {
    const bool hasPaid = state == State::SatisfiedLeave || state == State::DissatisfiedLeave;
    if (hasPaid && next != State::None) return;  // nothing keeps him any more
    LeaveState();
    // Stands between the two calls because LeaveState reads the old state and EnterState the new
    // one. Changing to the state he is already in runs both as well.
    state = next;
    EnterState();
}

void SpecialCustomerEntity::LeaveState() {
    if (state == State::EnterShop) vipView->Hide();
    if (state == State::OrderWait) orderView->Hide();
    if (state == State::SpeechBubble) speechBubbleView->Hide();
}

void SpecialCustomerEntity::EnterState() {
    switch (state) {
        case State::EnterShop:
            vipView->Show();
            if (const SceneObject* place = OrderPoint()) legs->GoTo(place->WorldPosition());
            break;
        case State::OrderWait:
            // Every entry begins the wait anew, also when he comes back from speaking.
            visit.elapsedTime = 0;
            visit.isTimerPaused = false;
            // If he has all he wants on entry, as he may after Restore, the notice counts as
            // opened and the window doesn't open by itself.
            visit.isSuccessNoticeOpened = IsFullyFulfilled();
            ShowOrder();
            orderView->Show();
            break;
        case State::SatisfiedLeave: GoHome(true); break;
        case State::DissatisfiedLeave: GoHome(false); break;
        default: break;
    }
}

void SpecialCustomerEntity::Say(const std::string& messageKey, bool useTyping) {
    ChangeState(State::SpeechBubble);
    // ChangeState refuses once he is leaving, and then he says nothing.
    if (state == State::SpeechBubble) speechBubbleView->Say(messageKey, useTyping);
}

bool SpecialCustomerEntity::CanBeServed() const {
    return state == State::OrderWait || (state == State::SpeechBubble && !legs->IsOnHisWay());
}

SceneObject* SpecialCustomerEntity::OrderPoint() const {
    return visit.intent->IsForOre() ? order->GetSpecialCustomerOrderPointForOre()
                                    : order->GetSpecialCustomerOrderPoint();
}

void SpecialCustomerEntity::WaitForOrder(float deltaTime) {
    // Stands before the pause check, so the time left is shown even while it stands still.
    orderView->SetRemainTime(visit.intent->WaitTime - visit.elapsedTime);
    if (visit.isTimerPaused) return;
    // The first tick with everything delivered opens the window and returns without counting its
    // time. Later ticks count on, so a full order still ends through Settle if nothing else ends
    // it.
    if (IsFullyFulfilled() && !std::exchange(visit.isSuccessNoticeOpened, true))
        return visit.intent->IsForOre() ? order->OpenBigBuyerUIForOre() : order->OpenBigBuyerUI();
    visit.elapsedTime += deltaTime;
    if (visit.elapsedTime >= visit.intent->WaitTime) Settle();
}

// He leaves before he pays: whatever is saved from now on, he can't pay again.
void SpecialCustomerEntity::Settle() {
    const bool isSatisfied = IsFullyFulfilled();
    const int gold = ClampToInt(visit.intent->GetTimeoutReward(visit.received));
    // Empty for a buyer of ore, so only product orders are reported here.
    if (const auto completion = Completion(gold, SpecialCustomerCompletionType::Timeout)) {
        auto& reports = Service<AnalyticsService>();
        isSatisfied ? reports.TrackSpecialCustomerTimeoutFullyCompleted(*completion)
                    : reports.TrackSpecialCustomerTimeoutPartiallyCompleted(*completion);
    }
    order->OpenSpecialCustomerCurrencyCollect(gold, visit.intent->IsForOre(), nullptr);
    ChangeState(isSatisfied ? State::SatisfiedLeave : State::DissatisfiedLeave);
    order->NotifyWorldStateChanged();
    auto& user = Service<UserCacheService>();
    user.AddGold(gold);
    if (isSatisfied) user.AddUserProgressRecord(UserProgressRecordType::SpecialCustomerTimeoutFullyCompletedCount, 1);
}

std::optional<SpecialCustomerCompletion> SpecialCustomerEntity::Completion(int gold,
                                                                           SpecialCustomerCompletionType type) const {
    // Only the product intent has a product and a required quantity to tell of.
    const auto* wanted = dynamic_cast<const SpecialCustomerIntentForProduct*>(visit.intent.get());
    if (!wanted) return {};
    return SpecialCustomerCompletion{wanted->Product, wanted->RequiredQuantity, static_cast<int>(visit.received.size()),
                                     gold, type};
}

void SpecialCustomerEntity::GoHome(bool isSatisfied) {
    legs->GoTo(order->GetCustomerSpawnPoint()->WorldPosition());
    if (isSatisfied) {
        emotionView->Happy();
    } else {
        emotionView->Angry();
    }
    // With 2 of 5 goods the deal is PartiallyCompleted; with none of 5 he goes without an event.
    if (isSatisfied || !visit.received.empty())
        order->SendInGameEvent(SpecialCustomerDealEvent(isSatisfied ? DealResultType::FullyCompleted
                                                                    : DealResultType::PartiallyCompleted));
    OnLeaveStarted.Raise();
}

bool SpecialCustomerEntity::TryPauseOrderWaitTimer() {
    if (state != State::OrderWait) return false;
    visit.isTimerPaused = true;
    return true;
}

bool SpecialCustomerEntity::CanAccept(const IObject& object) const {
    return state == State::OrderWait && visit.intent->Accepts(object, visit.received);
}

bool SpecialCustomerEntity::TryTake(IObject& object, IObjectTransporter*) {
    // Checked again here, so a giver who didn't ask CanAccept is still refused outside OrderWait.
    if (!CanAccept(object)) return false;
    Load(object, true);
    // Load has already added the good to visit.received, so the slots and whoever hears of the
    // change see the new count.
    ShowOrder();
    order->NotifyWorldStateChanged();
    return true;
}

// From now on it is saved with him.
void SpecialCustomerEntity::Load(IObject& object, bool animate) {
    if (auto* product = dynamic_cast<Product*>(&object)) {
        product->ClearMisplaced();
        // Only the material is kept, because the product itself is known from the intent. Restore
        // builds the product again from these two.
        visit.received.push_back(product->Material());
    } else if (auto* ore = dynamic_cast<Ore*>(&object)) {
        ore->ClearMisplaced();
        visit.received.push_back(ore->Type());
    }
    SceneObject& good = object.Transform();
    SceneObject& root = body->StackRoot(visit.intent->IsForOre());
    // The size before the good is added is its index: the first gets 0, the third gets 2.
    const Vector3 place = stackLayout.GetLocalPos(static_cast<int>(visit.load.size()));
    const Vector3 turn = visit.intent->IsForOre() ? Vector3{} : stackRotationForProduct;
    if (animate) {
        // The running landing is kept beside its good, so that ReleaseAll can stop it before the
        // good goes back to its pool.
        visit.load.push_back({object, Run(landing.Play(good, root, place, turn))});
        return;
    }
    // Restored goods lie in place at once, with no landing to stop later.
    SnapTo(good, root, place, turn);
    visit.load.push_back({object, {}});
}

void SpecialCustomerEntity::ShowOrder() const { orderView->SetSlots(visit.intent->GetSlots(visit.received)); }

void SpecialCustomerEntity::OnTouchEnter(Collider& other) {
    if (!other.Object().Find<IPlayerActor>()) return;
    // Need, not Find: a player actor is expected to be a transporter too.
    other.Object().Need<IObjectTransporter>().InteractionEnter(*this);
}

void SpecialCustomerEntity::OnTouchStay(Collider& other) {
    if (!other.Object().Find<IPlayerActor>()) return;
    other.Object().Need<IObjectTransporter>().Interaction(*this);
}
