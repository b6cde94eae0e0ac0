/*
 * Takes a pad from its showing through payment to its disappearance. SetTarget loads what was paid
 * earlier; touches are passed to the player, and BeginTrade makes him the tradingPlayer. OnFrame
 * then fills a free pad itself, or leaves the step to OnBeaconUpdate of the kind, from which
 * PayMoney or PayOre is called. Both end in Receive, which saves the progress and calls Complete
 * once the price is reached.
 */
#include "beacons/UnlockBeaconBase.h"

#include <algorithm>

#include "beacons/UnlockBeaconTradeVisualController.h"
#include "beacons/UnlockBeaconVisual.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "data/ResourceKey.h"
#include "engine/Animate.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Board.h"
#include "engine/ui/CodeTexts.h"
#include "kit/SceneUtilities.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "services/SoundService.h"

static constexpr float tradeDuration = 1;  // s, for the whole price

void UnlockBeaconBase::Authored(Fields& field) {
    field("look", look, Expected);
    field.Need(Object().FindFirst<Board>(), "there is no Board, so nobody can read what the pad is for");
    field("paymentTarget", paymentTarget, Required);
    field("tradeVisual", tradeVisual);
    field("insertSoundKey", insertSoundKey, ASound);
    field("insertPitchStep", insertPitchStep);
}

void UnlockBeaconBase::Initialize(InGameOrder& inGameOrder) {
    BeaconBase::Initialize(inGameOrder);
    label = Object().FindFirst<UnlockBeaconVisual>();
    Object().SetActive(false);
}

// States other than 0 and 1 leave the pad as it is.
void UnlockBeaconBase::ApplyState(int state) {
    if (state == 0 || state == 1) Object().SetActive(state == 1);
}

// Nobody stands on a pad that isn't there.
void UnlockBeaconBase::OnDisable() {
    // Vanish leaves the scale at zero, and ApplyState(1) shows the pad without Appear, so the size
    // is restored here.
    Object().SetScale({1, 1, 1});
    if (IBeaconInteractor* player = tradingPlayer.Get()) player->EndInteraction(*this);
}

void UnlockBeaconBase::SetTarget(UnlockBeacon target, const UnlockPayment& newPayment) {
    // Read before the pad is switched on. One that is still shrinking after its completion counts
    // as unseen, so it grows anew for the new target.
    const bool wasSeen = Object().IsActive() && !isCompleted;
    Object().SetActive(true);
    unlockTarget = target;
    payment = newPayment;
    isCompleted = isFilling = false;
    tradingPlayer = {};
    stepTimer = tradeElapsed = fillElapsed = 0;
    insertSounds = 0;
    // The price may have changed since the progress was saved: 80 saved for a price of 50 becomes
    // 50, which IsPaid takes as paid.
    paid = std::clamp(Service<UserCacheService>().GetUnlockPaymentProgress(target), 0, payment.amount);

    if (look) look->Show("Unlock" + ToText(payment.type) + "Beacon", {.moving = {"fill"}});
    if (label) {
        label->SetProgressBar(look);
        label->SetPayment(payment);
        label->SetTitle(ResourceKey::GetUnlockBeaconTitle(target));
        label->SetIcon(ResourceService::GetSprite(ResourceKey::GetUnlockBeaconIcon(target)));
        label->SetMark(ResourceKey::GetUnlockBeaconMark(target));
    }
    // Needs the loaded `paid`, since some kinds forget a full payment here, and comes before
    // ShowPayment so that the label shows the result.
    OnSetPayment();
    ShowPayment(true);

    // A Vanish still under way would switch off the pad that has just got its new target.
    motion.Stop();
    Object().SetScale({1, 1, 1});
    if (!wasSeen && Object().IsActive()) motion = Run(Appear());
}

void UnlockBeaconBase::ForgetProgress() {
    paid = 0;
    Service<UserCacheService>().ClearUnlockPaymentProgress(unlockTarget);
}

Task<> UnlockBeaconBase::Appear() {
    Object().SetScale({});
    co_await ScaleTo(Object(), {1, 1, 1}, 0.18f, OutBack);
}

Task<> UnlockBeaconBase::Vanish() {
    co_await ScaleTo(Object(), {}, 0.12f, InQuad);
    Object().SetActive(false);
}

// ---- who stands on it

void UnlockBeaconBase::OnTouchStay(Collider& other) {
    if (auto* player = other.Object().FindInParents<IBeaconInteractor>()) player->Interaction(*this);
}

void UnlockBeaconBase::OnTouchExit(Collider& other) {
    if (auto* player = other.Object().FindInParents<IBeaconInteractor>()) player->EndInteraction(*this);
}

// A completed pad can still be touched while it shrinks; without this check it could complete
// twice.
void UnlockBeaconBase::BeginTrade(IBeaconInteractor& player) {
    if (!isCompleted) OnBeginTrade(player);
}

void UnlockBeaconBase::OnBeginTrade(IBeaconInteractor& player) {
    // This comes again in every physics step. Going on each time would reset stepTimer before it
    // reaches an interval, and nothing would ever be paid.
    if (tradingPlayer.Get() == &player) return;
    tradingPlayer = player;
    stepTimer = 0;
    if (IsPaid()) return Complete();  // before he went away the last time
    if (IsFree()) StartToFill();
}

// Only the one who trades can end it. What he paid and tradeElapsed stay, so the next visit goes
// on from there.
void UnlockBeaconBase::EndTrade(IBeaconInteractor& player) {
    if (tradingPlayer.Get() != &player) return;
    tradingPlayer = {};
    insertSounds = 0;
    ShowCoinStream(false);
    OnEndTrade(player);
}

// Whoever leaves a free pad too early starts again from nothing. UnlockLevelBeacon overrides this
// without calling it, so there the filling goes on.
void UnlockBeaconBase::OnEndTrade(IBeaconInteractor&) {
    if (!std::exchange(isFilling, false)) return;
    fillElapsed = 0;
    ShowPayment(true);
}

void UnlockBeaconBase::OnFrame(float seconds) {
    if (!order) return;
    sincePaid += seconds;
    if (isFilling) {
        Fill(seconds);
    } else if (!isCompleted) {
        OnBeaconUpdate(seconds);
    }
    if (!label) return;
    label->SetDancing(tradeVisual && tradeVisual->IsFlowing());
    label->Tick(seconds);
}

// ---- paying

void UnlockBeaconBase::StartToFill() {
    isFilling = true;
    fillElapsed = 0;
    insertSounds = 0;
}

void UnlockBeaconBase::Fill(float seconds) {
    const int before = static_cast<int>(fillElapsed / tradeInterval);
    fillElapsed += seconds;
    // Sounds when a multiple of the interval is crossed, as from 0.08 to 0.11 s; a long frame that
    // crosses two still gives one sound.
    if (static_cast<int>(fillElapsed / tradeInterval) > before) PlayInsertSound();
    if (label) label->SetProgress(fillElapsed / tradeDuration, false);
    if (fillElapsed >= tradeDuration) Complete();
}

// Prices in ore get the gold as well, so the answer means something only for money.
int UnlockBeaconBase::Wallet() const {
    const auto& user = Service<UserCacheService>();
    return payment.type == UnlockPaymentType::SpecialOre ? user.GetSpecialOre() : user.GetGold();
}

void UnlockBeaconBase::PayMoney(float seconds) {
    // A slow frame catches up: 0.25 s makes two steps and leaves 0.05 s. Complete clears
    // tradingPlayer, which ends the loop.
    for (stepTimer += seconds; stepTimer >= tradeInterval && tradingPlayer; stepTimer -= tradeInterval) PayStep();
}

void UnlockBeaconBase::PayStep() {
    const int wallet = Wallet();
    if (wallet <= 0) return;
    // Time counts only while he has money. After a reload it starts at zero again, so steps pay
    // nothing until their goal exceeds what is already paid.
    tradeElapsed += tradeInterval;
    const float share = std::min(tradeElapsed / tradeDuration, 1.0f);
    // Large prices don't fit into a float, and the last step must pay all of it.
    const int goal =
        share < 1 ? static_cast<int>(std::ceil(share * static_cast<float>(payment.amount))) : payment.amount;
    // The goal is a running total, rounded up: a price of 250 asks for 25 in the first step, a
    // price of 3 for 1 and then for nothing in the next two.
    const int amount = std::min({goal - paid, RemainingAmount(), wallet});
    if (amount <= 0) return;
    auto& user = Service<UserCacheService>();
    const bool isSpent =
        payment.type == UnlockPaymentType::SpecialOre ? user.TrySpendSpecialOre(amount) : user.TrySpendGold(amount);
    if (isSpent) Receive(amount);
}

// Needs a tradingPlayer. The timer restarts at zero instead of keeping the rest, so a frame takes
// one piece at most, however long it was.
void UnlockBeaconBase::PayOre(float seconds, float interval) {
    stepTimer += seconds;
    if (stepTimer < interval) return;
    stepTimer = 0;
    if (tradingPlayer->TryConsumeCarriedOre(payment.GetOreType())) Receive(1);
}

void UnlockBeaconBase::Receive(int amount) {
    paid += amount;
    sincePaid = 0;
    Service<UserCacheService>().SetUnlockPaymentProgress(unlockTarget, paid);
    // Must come before Complete, which clears the tradingPlayer from whom ThrowOntoPad throws.
    OnPaid();
    PlayInsertSound();
    ShowPayment(false);
    if (IsPaid()) Complete();
}

void UnlockBeaconBase::PlayInsertSound() {
    const float pitch = 1 + insertPitchStep * static_cast<float>(insertSounds++);
    Service<SoundService>().PlaySoundEffect({.Key = insertSoundKey, .Volume = 0.5f, .Pitch = pitch});
}

void UnlockBeaconBase::Complete() {
    // Both flags are set before EndInteraction: should that lead back to EndTrade, OnEndTrade
    // finds no filling to undo and the bar stays full.
    isCompleted = true;
    isFilling = false;
    if (!IsFree()) Service<UserCacheService>().ClearUnlockPaymentProgress(unlockTarget);
    ShowCoinStream(false);
    if (IBeaconInteractor* player = tradingPlayer.Get()) player->EndInteraction(*this);
    tradingPlayer = {};
    motion.Stop();
    motion = Run(Vanish());
    // Sent last, so that a receiver who calls SetTarget at once stops this Vanish instead of being
    // overrun by it.
    order->SendInGameEvent(UnlockBeaconEvent(unlockTarget));
}

// ---- what it shows

void UnlockBeaconBase::ShowPayment(bool instantly) {
    if (!label) return;
    // A free pad has no share to show, and dividing by its price would divide by zero.
    if (IsFree()) {
        label->SetRemainTextKey("UI_TEXT_FREE"_text);
        label->SetProgress(0, instantly);
    } else {
        label->SetRemainText(RemainingAmount());
        label->SetProgress(static_cast<float>(paid) / static_cast<float>(payment.amount), instantly);
    }
}

void UnlockBeaconBase::ShowCoinStream(bool flows) {
    if (!tradeVisual) return;
    if (flows && tradingPlayer && RemainingAmount() > 0) {
        tradeVisual->Play(tradingPlayer->Transform(), *paymentTarget);
    } else {
        tradeVisual->Stop();
    }
}

void UnlockBeaconBase::ThrowOntoPad(const std::string& key) {
    auto& resources = Service<ResourceService>();
    SceneObject* thrown = resources.Get(key, tradingPlayer->Transform().WorldPosition());
    if (!thrown) return;
    // Given for both outcomes, so the thrown object goes back to the resources whether it arrives
    // or is interrupted.
    const auto release = [&resources, thrown] { resources.Release(thrown); };
    AttachTo(*thrown, *paymentTarget,
             {.duration = 0.35f, .jumpPower = 0.8f, .onArrived = release, .onInterrupted = release});
}
