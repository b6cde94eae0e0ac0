/*
 * Serves the first customer of the line, one product at a time. Tick begins a checkout when he has
 * arrived and somebody serves, then lets its time run until CompleteCheckout hands the product
 * back. A set product is what marks a checkout as in progress. The cashier is linked and unlinked
 * separately through the stay zone, so a checkout can outlast the one who began it.
 */
#include "shop/CashCounter.h"

#include <algorithm>

#include "contract/ICashier.h"
#include "contract/IPlayerActor.h"
#include "contract/InGameOrder.h"
#include "contract/TradeEvents.h"
#include "data/names/UserProgressRecordType.h"
#include "engine/MathUtil.h"
#include "engine/physics/Collider.h"
#include "save/UserCacheService.h"
#include "services/SoundService.h"
#include "shop/TrainingCenter.h"

static const Registered<CashCounter> registeredCashCounter;
static const Registered<CashCounterProgressView> registeredCashCounterProgressView;

void CashCounter::CheckoutSound::Authored(Fields& field) {
    field("sound", sound, Required);
    field("delay", delay, AMoment);
}

void CashCounter::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("stayZone", stayZone, Required);
    field("customerLine", line, Required);
    field("checkoutPoint", checkoutPoint, Required);
    field("goldBeacon", goldBeacon, Required);
    landing.Authored(field);
    field("checkoutSounds", checkoutSounds);
    field("checkoutCompleteSound", checkoutCompleteSound);
    field("checkoutBeginEffect", checkoutBeginEffect);
    field("checkoutEffect", checkoutEffect);
}

void CashCounter::OnCreate() {
    staying = stayZone->TriggerStay.Subscribe([this](Collider& other) { OnStay(other); });
    leaving = stayZone->TriggerExit.Subscribe([this](Collider& other) { OnExit(other); });
}

void CashCounter::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    FurnitureBase::Initialize(inGameOrder, place);
    progressView = &Object().Need<CashCounterProgressView>();
    progressView->FadeOut(true);
    progressView->SetRatio(0);
}

void CashCounter::ApplyState(int state) {
    // Any other state leaves the counter as it is.
    if (state != 0 && state != 1) return;
    SetFurnitureActive(state == 1);
    goldBeacon->Object().SetActive(state == 1);
}

void CashCounter::SetPosition(Vector3 place) {
    StopAnimations();
    if (Object().WorldPosition() == place) return;  // nobody has to move
    Object().SetWorldPosition(place);
    line->PlaceAll();
}

void CashCounter::CleanUp() {
    line->Clear();
    productMotion.Stop();
    // Halfway through a checkout the product lies here and not with the customer, so the counter
    // has to release it.
    if (product) product->Release();
    product = {};
    cashier = nullptr;
    HideWork();
    FurnitureBase::CleanUp();
}

bool CashCounter::AcceptCustomer(CustomerEntity& customer) {
    if (!line->Accept(customer)) return false;
    Order().NotifyWorldStateChanged();
    return true;
}

// ---- who serves

// Not while it still drops into its place, or he would hang in the air beside it.
void CashCounter::OnStay(Collider& other) {
    // One cashier at a time. Whoever stays in the zone is asked again once the place is free.
    if (cashier || InSequence()) return;
    if (auto* one = other.Object().Find<ICashier>()) one->Interaction(*this);
}

void CashCounter::OnExit(Collider& other) {
    if (auto* player = other.Object().Find<IPlayerActor>()) {
        // The next visit may mark the block again.
        hasMarkedProductBlock = false;
        player->SetBlockBubble(false);
    }
    // Unlink ignores all but the linked cashier, so a bystander who leaves interrupts nothing.
    if (auto* one = other.Object().Find<ICashier>()) Unlink(*one);
}

bool CashCounter::TrySetup(ICashier& newCashier) {
    if (cashier) return false;
    cashier = &newCashier;
    // The sounds start over for the new cashier, but checkoutTimer stays. It counts seconds, not a
    // share: 2 s done of 4 are half, and for a cashier who needs 2.5 s they are already four
    // fifths.
    soundTimer = 0;
    nextSound = 0;
    if (IsCheckoutInProgress()) {
        cashier->Checkout(*this);
        ShowWork();
    }
    return true;
}

void CashCounter::Unlink(ICashier& oldCashier) {
    if (cashier != &oldCashier) return;
    // Only the display goes. The product and checkoutTimer stay for whoever comes next.
    if (IsCheckoutInProgress()) HideWork();
    cashier = nullptr;
}

// ---- how

void CashCounter::Tick(float deltaTime) {
    CustomerEntity* first = line->Peek();
    if (!first || !first->IsArrived()) return;
    if (!IsCheckoutInProgress()) return TryServe(*first);
    // Without a cashier the time stands still.
    if (!cashier) return;
    checkoutTimer += deltaTime;
    progressView->SetRatio(Progress());
    PlaySounds(deltaTime);
    // The duration is asked for anew in each tick, so a change takes effect in the middle of a
    // checkout.
    if (checkoutTimer >= cashier->CheckoutDuration()) CompleteCheckout(*first);
}

float CashCounter::Progress() const {
    return MathUtil::Calc_Percent_Between_A_and_B(0, cashier->CheckoutDuration(), checkoutTimer);
}

// Only if there is room for him where he goes next.
void CashCounter::TryServe(CustomerEntity& customer) {
    const TrainingCenter* center = Order().GetTrainingCenter();
    // Without a training center nothing holds the customers back.
    const bool isBusy = center && center->IsFull();
    // Set in each tick until the checkout begins, so the sign follows both the room in the center
    // and the presence of a cashier.
    customer.SetDummyBusyNoti(isBusy && cashier);
    if (cashier && !isBusy) BeginCheckout(customer);
}

void CashCounter::BeginCheckout(CustomerEntity& customer) {
    MergeProduct* handed = customer.Checkout();
    // Nothing has changed yet, so the next tick simply asks him again.
    if (!handed) return;
    // From here on IsCheckoutInProgress is true, which the calls below may rely on.
    product = handed;
    checkoutTimer = soundTimer = 0;
    nextSound = 0;
    productMotion = Run(landing.Play(handed->Object(), checkoutPoint, {}, {}));
    PlayAtCheckout(checkoutBeginEffect);
    ShowWork();
    Order().NotifyWorldStateChanged();
    cashier->Checkout(*this);
    Order().SendInGameEvent(GlobalEvent(GlobalEventType::Checkout, 1));
}

void CashCounter::CompleteCheckout(CustomerEntity& customer) {
    productMotion.Stop();
    // Emptied before anybody is told. CashierWorker unlinks himself in CheckoutFinished, and
    // Unlink must not take this checkout for one that still runs.
    MergeProduct& done = *std::exchange(product, {});
    HideWork();
    Service<SoundService>().PlaySoundEffect(checkoutCompleteSound.ToParam(&Object()));
    Celebrate();
    // He leaves the line before he is told, so the counter is done with him when he gets his
    // product back.
    line->Dequeue();
    customer.CheckoutComplete(done);
    Order().NotifyWorldStateChanged();
    // Checked again, because the calls above run code of other objects that may have unlinked him.
    if (cashier) cashier->CheckoutFinished(*this);
    Order().SendInGameEvent(GlobalEvent(GlobalEventType::CheckoutComplete, 1));
}

// The first weapon that he has ever sold is something else.
void CashCounter::Celebrate() {
    // Compares with zero, so this has to run before the present sale is counted.
    const bool isFirst =
        Service<UserCacheService>().GetUserProgressRecord(UserProgressRecordType::CheckoutCompleteCount) == 0;
    Service<EffectService>().PlayEffect({.Key = isFirst ? "FirstSale" : "Sale",
                                         .Position = checkoutPoint->WorldPosition(),
                                         .Duration = isFirst ? 2 : 0.6f});
    if (isFirst) Service<SoundService>().PlaySoundEffect({.Key = "sfx_ui_success_create2", .Volume = 1});
}

// It goes along if the counter is moved.
PlayingEffect CashCounter::PlayAtCheckout(const EffectData& effect) const {
    const Placement& place = checkoutPoint->World();
    EffectParam param = effect.ToParam(place.at, place.Rotation(), checkoutPoint.Get());
    param.IsFollowPosition = param.IsFollowRotation = true;
    return Service<EffectService>().PlayEffect(param);
}

void CashCounter::ShowWork() {
    // Needs a linked cashier, since Progress divides the time by his duration. Both callers have
    // one.
    progressView->SetRatio(Progress());
    progressView->FadeIn(false);
    // At most one sparkle at a time; HideWork empties it, so the next ShowWork makes a new one.
    if (!sparkle) sparkle = PlayAtCheckout(checkoutEffect);
}

void CashCounter::HideWork() {
    progressView->FadeOut(false);
    Service<EffectService>().ReleaseBehaviour(std::exchange(sparkle, {}));
}

void CashCounter::PlaySounds(float deltaTime) {
    // All have been played; a new checkout or a new cashier starts the row again.
    if (nextSound >= checkoutSounds.size()) return;
    soundTimer += deltaTime;
    if (soundTimer < checkoutSounds[nextSound].delay) return;
    // Each delay counts from the sound before: delays of 0.2 and 0.5 sound at about 0.2 s and 0.7
    // s. At most one is played in a tick.
    soundTimer = 0;
    Service<SoundService>().PlaySoundEffect(checkoutSounds[nextSound++].sound.ToParam(&Object()));
}
