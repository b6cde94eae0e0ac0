#include "beacons/UnlockBeaconBase.h"

#include <algorithm>

#include "beacons/UnlockBeaconVisual.h"
#include "data/ResourceKey.h"
#include "engine/Random.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Collider.h"
#include "ingame/contract/GuidanceEvents.h"
#include "ingame/contract/IBeaconInteractor.h"
#include "ingame/contract/IPlayerActor.h"
#include "ingame/contract/InGameOrder.h"
#include "ingame/contract/TradeEvents.h"
#include "save/UserCacheService.h"
#include "shell/SceneUtilities.h"
#include "shell/SoundService.h"

static const Registered<UnlockBeaconBase> registered;

static constexpr float tradeDuration = 1;     // s, for the whole price
static constexpr float tradeInterval = 0.1f;  // s, from step to step

void UnlockBeaconBase::Authored(Fields& field) { field("look", look, Required); }

void UnlockBeaconBase::Initialize(InGameOrder& inGameOrder) {
    BeaconBase::Initialize(inGameOrder);
    label = Object().FindInChildren<UnlockBeaconVisual>().front();
    Object().SetActive(false);
}

void UnlockBeaconBase::ApplyState(int state) {
    if (state == 0 || state == 1) Object().SetActive(state == 1);
}

void UnlockBeaconBase::CleanUp() {
    tradingPlayer = nullptr;
    BeaconBase::CleanUp();
}

void UnlockBeaconBase::SetTarget(UnlockBeacon target, const UnlockPayment& newPayment, int newRequiredLevel) {
    Object().SetActive(true);
    unlockTarget = target;
    payment = newPayment;
    requiredLevel = newRequiredLevel;
    isCompleted = hasAskedForHelp = false;
    tradingPlayer = nullptr;
    stepTimer = tradeElapsed = fillElapsed = 0;
    insertSounds = 0;

    // A price may have become lower since; then all is asked for again.
    auto& user = Service<UserCacheService>();
    paid = std::max(0, user.GetUnlockPaymentProgress(target));
    if (paid >= payment.amount && paid > 0) {
        user.ClearUnlockPaymentProgress(target);
        paid = 0;
    }

    look->Show("Unlock" + ToText(payment.type) + "Beacon", {.moving = {"fill"}});
    label->SetPayment(payment);
    label->SetTitle(ResourceKey::GetUnlockBeaconTitle(target));
    const std::string icon = ResourceKey::GetUnlockBeaconIcon(target);
    label->SetIcon(icon.substr(0, icon.rfind('.')));
    wasLevelReached = IsLevelReached();
    ShowPayment();
}

// ---- what it shows

bool UnlockBeaconBase::IsLevelReached() const { return Service<UserCacheService>().GetLevel() >= requiredLevel; }

void UnlockBeaconBase::ShowPayment() {
    label->SetConditionState(wasLevelReached);
    float share = 0;
    if (!wasLevelReached) {
        label->SetRemainTextKey("UI_TEXT_REQUIRE_LEVEL", {requiredLevel});
    } else if (IsFree()) {
        label->SetRemainTextKey("UI_TEXT_FREE");
        share = std::clamp(fillElapsed / tradeDuration, 0.0f, 1.0f);
    } else {
        label->SetRemainText(RemainingAmount());
        share = static_cast<float>(paid) / static_cast<float>(payment.amount);
    }
    look->Current().PosePart("fill", {.size = {1, 1, std::max(share, 0.001f)}});
}

// ---- who stands on it

void UnlockBeaconBase::OnTouchStay(Collider& other) {
    if (auto* player = other.Object().FindInParents<IBeaconInteractor>()) player->Interaction(*this);
}

void UnlockBeaconBase::OnTouchExit(Collider& other) {
    if (auto* player = other.Object().FindInParents<IBeaconInteractor>()) player->EndInteraction(*this);
}

void UnlockBeaconBase::BeginTrade(IBeaconInteractor& player) {
    if (isCompleted) return;
    auto* actor = dynamic_cast<IPlayerActor*>(&player);
    if (!IsLevelReached()) {
        if (actor) actor->SetBlockBubble(true, "UI_TEXT_LEVEL_UNLOCK_CONDITION_DESC", {requiredLevel});
        return;
    }
    if (tradingPlayer == &player) return;
    if (actor && requiredLevel > 0) actor->SetBlockBubble(false);
    tradingPlayer = &player;
    stepTimer = payment.GetOreType() == OreType::None ? 0 : tradeInterval;  // the first ore goes in at once
    fillElapsed = 0;
    insertSounds = 0;
}

void UnlockBeaconBase::EndTrade(IBeaconInteractor& player) {
    if (auto* actor = dynamic_cast<IPlayerActor*>(&player); actor && requiredLevel > 0) actor->SetBlockBubble(false);
    if (tradingPlayer != &player) return;
    tradingPlayer = nullptr;
    insertSounds = 0;
    fillElapsed = 0;
    if (!isCompleted) ShowPayment();
}

void UnlockBeaconBase::OnFrame(float seconds) {
    if (isCompleted || !order) return;
    if (std::exchange(wasLevelReached, IsLevelReached()) != wasLevelReached) ShowPayment();
    if (!tradingPlayer || !wasLevelReached) return;
    if (IsFree()) {
        Fill(seconds);
    } else {
        Pay(seconds);
    }
}

// ---- paying

void UnlockBeaconBase::Fill(float seconds) {
    const int before = static_cast<int>(fillElapsed / tradeInterval);
    fillElapsed += seconds;
    if (static_cast<int>(fillElapsed / tradeInterval) > before) PlayInsertSound();
    ShowPayment();
    if (fillElapsed >= tradeDuration) Complete();
}

void UnlockBeaconBase::Pay(float seconds) {
    for (stepTimer += seconds; stepTimer >= tradeInterval && tradingPlayer; stepTimer -= tradeInterval) {
        if (payment.GetOreType() == OreType::None) {
            PayStep();
        } else {
            PayOre();
        }
    }
}

int UnlockBeaconBase::Wallet() const {
    const auto& user = Service<UserCacheService>();
    return payment.type == UnlockPaymentType::SpecialOre ? user.GetSpecialOre() : user.GetGold();
}

bool UnlockBeaconBase::Spend(int amount) {
    auto& user = Service<UserCacheService>();
    return payment.type == UnlockPaymentType::SpecialOre ? user.TrySpendSpecialOre(amount) : user.TrySpendGold(amount);
}

void UnlockBeaconBase::PayStep() {
    const int wallet = Wallet();
    if (wallet > 0) {
        tradeElapsed += tradeInterval;
        const float share = std::clamp(tradeElapsed / tradeDuration, 0.0f, 1.0f);
        const int goal = static_cast<int>(std::ceil(share * static_cast<float>(payment.amount)));
        const int amount = std::min({goal - paid, RemainingAmount(), wallet});
        if (amount <= 0) return;
        if (Spend(amount)) {
            ThrowCoin();
            Receive(amount);
            if (isCompleted) return;
        }
    }
    AskForHelp();
}

void UnlockBeaconBase::PayOre() {
    if (tradingPlayer->TryConsumeCarriedOre(payment.GetOreType())) Receive(1);
}

void UnlockBeaconBase::Receive(int amount) {
    paid += amount;
    PlayInsertSound();
    Service<UserCacheService>().SetUnlockPaymentProgress(unlockTarget, paid);
    ShowPayment();
    if (paid >= payment.amount) Complete();
}

// Nearly there, and not a coin left: an offer may appear.
void UnlockBeaconBase::AskForHelp() {
    constexpr int mostPercentLeft = 20;
    if (hasAskedForHelp || payment.type != UnlockPaymentType::Gold || Wallet() > 0 ||
        std::int64_t{RemainingAmount()} * 100 > std::int64_t{payment.amount} * mostPercentLeft)
        return;
    hasAskedForHelp = true;
    order->SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::UnlockGoldBeaconInsufficient, 1));
}

void UnlockBeaconBase::ThrowCoin() {
    auto& resources = Service<ResourceService>();
    const bool isGold = payment.type == UnlockPaymentType::Gold;
    SceneObject* coin = resources.Get(isGold ? "Object/Gold.prefab" : "Mineral/Mineral.prefab");
    if (!coin) return;
    coin->SetWorldPosition(tradingPlayer->Transform().WorldPosition() + Vector3{0, 0.9f, 0});
    const auto release = [&resources, coin] { resources.Release(coin); };
    auto& random = Service<Random>();
    AttachTo(*coin, Object(),
             {.offset = {random.Between(-0.3f, 0.3f), 0.1f, random.Between(-0.4f, 0.4f)},
              .duration = 0.4f,
              .jumpPower = random.Between(0.9f, 1.5f),
              .spin = random.Rotation(),
              .onArrived = release,
              .onInterrupted = release});
}

void UnlockBeaconBase::PlayInsertSound() {
    const float pitch = 1 + 0.125f * static_cast<float>(insertSounds++);
    Service<SoundService>().PlaySoundEffect({.Key = "Insert_Gold", .Volume = 0.5f, .Pitch = pitch});
}

void UnlockBeaconBase::Complete() {
    isCompleted = true;
    paid = payment.amount;
    if (!IsFree()) Service<UserCacheService>().ClearUnlockPaymentProgress(unlockTarget);
    if (IBeaconInteractor* player = std::exchange(tradingPlayer, nullptr)) player->EndInteraction(*this);
    Object().SetActive(false);
    order->SendInGameEvent(UnlockBeaconEvent(unlockTarget));
}
