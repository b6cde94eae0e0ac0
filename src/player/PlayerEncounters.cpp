/*
 * Answers the stands, counters, pads, ore and dynamite that the miner touches. Handlers check
 * whether he is awake, in the right place and free for it, then change his main state, his hands
 * or his animation. Work that has begun ends through its own finish handler, which takes him back
 * to idle. Dynamite passes from its pickup through a tick in each frame to InstallDynamite, with
 * heldDynamite as the link between them.
 */
#include "beacons/UnlockBeaconBase.h"
#include "contract/FloatingTextItemParams.h"
#include "contract/IProductSmith.h"
#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "engine/Animate.h"
#include "engine/Facing.h"
#include "engine/MathUtil.h"
#include "engine/Scene.h"
#include "goods/Dynamite.h"
#include "goods/Mineral.h"
#include "kit/SceneUtilities.h"
#include "mine/OreContainer.h"
#include "mine/TeleportBeacon.h"
#include "player/PlayerActor.h"
#include "player/PlayerEntity.h"
#include "player/PlayerMiningConfig.h"
#include "player/PlayerVisual.h"
#include "save/UserCacheService.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/TrainingDummy.h"

static constexpr float repairClipTime = 4;  // s that a repair takes if its clip runs at its own speed

// What the miner does with everything that he meets. His life of his own is in PlayerEntity.cpp.

// Stands

void PlayerEntity::OnObjectHolderInteractionEnter(IObjectHolder& holder) {
    if (isAwake && !IsMineMode()) transport.InteractionEnter(holder);
}

void PlayerEntity::OnObjectHolderInteraction(IObjectHolder& holder) {
    if (!isAwake) return;
    if (!IsMineMode())
        transport.Interaction(holder);
    else if (auto* cart = dynamic_cast<OreContainer*>(&holder))
        mineCarry.InteractionOreContainer(*cart);
}

// Work: it takes free hands

static Task<> Step(SceneObject& body, Vector3 position, Vector3 rotation) {
    constexpr float duration = 0.15f;  // s
    co_await All(MoveTo(body, position, duration), TurnTo(body, rotation, duration));
}

static Task<> Hop(SceneObject& body, Vector3 position, Vector3 rotation) {
    constexpr float duration = 0.4f;  // s
    constexpr float height = 1.2f;    // m
    co_await All(JumpTo(body, position, height, duration, Linear), TurnTo(body, rotation, duration));
}

// What is farther than a step lies behind the counter or the anvil that he has touched.
void PlayerEntity::TakePlace(Vector3 position, Vector3 rotation) {
    constexpr float longestStep = 1.3f;  // m
    // A hop that is under way is left to finish, so a repeated call can't start it over. A step is
    // replaced by the newer one.
    if (hop.IsRunning()) return;         // there already
    lastStep.Stop();
    SceneObject& body = actor.Object();
    // A place 1 m away is a step of 0.15 s; one 2 m away is a hop of 0.4 s.
    if ((position - body.WorldPosition()).Length() > longestStep)
        hop = actor.Run(Hop(body, position, rotation));
    else
        lastStep = actor.Run(Step(body, position, rotation));
}

// Any load blocks him, but a message goes out just for products. `mayTell` is asked last because
// it can mark the stand as told, and that mark must not be spent on a load of ore. The bubble is
// set in both cases, so that it goes away once his hands are empty.
bool PlayerEntity::IsBlocked(const std::function<bool()>& mayTell) {
    const bool isBlocked = inventory.HasAny();
    feedback.SetBlockBubble(isBlocked);
    if (inventory.HasProduct() && mayTell()) {
        services.sounds.PlaySoundEffect(
            NeedSettings<SoundEffectDataSO>(services.resources, "Data/HandsFullSound.asset").ToParam());
        services.order.SendInGameEvent(InteractionBlocked());
    }
    return isBlocked;
}

void PlayerEntity::OnProductSmithInteraction(IProductSmith& smith) {
    // Null for a smith of another kind. Such a smith gives no message about products, and
    // ActivateBuff then has no stand to refresh.
    auto* stand = dynamic_cast<CraftMakingStand*>(&smith);
    if (!isAwake || IsBlocked([&] { return stand && stand->TryMarkProductBlock(); })) return;
    // TrySetup comes last because it claims the smith for him. If he were busy, that claim would
    // be left without a craft state to end it.
    if (!IsIn(idle) || !smith.TrySetup(actor)) return;
    craftStand = stand;
    // The state gets its smith before it becomes the current one.
    craft.Begin(smith);
    mainState.ChangeState(&craft);
    EnterCraftReadyAnimation();
}

void PlayerEntity::OnProductMakerSetPosition(Vector3 position, Vector3 rotation) { TakePlace(position, rotation); }

void PlayerEntity::EnterCraftReadyAnimation() {
    // The stand may call when he has already walked away. Without this check, the call would
    // overwrite his walk.
    if (IsIn(craft)) animation.PlayIdleOrCarryIdle();
}

void PlayerEntity::EnterCraftMakingAnimation() {
    if (IsIn(craft)) animation.PlayMaking();
}

void PlayerEntity::OnCashCounterInteraction(CashCounter& cashCounter) {
    if (!isAwake || IsBlocked([&] { return cashCounter.TryMarkProductBlock(); })) return;
    // He takes his place behind the counter but stays idle. The state changes when a checkout
    // begins.
    if (IsIn(idle) && cashCounter.TrySetup(actor))
        TakePlace(cashCounter.CashierPosition(), cashCounter.CashierRotation());
}

void PlayerEntity::OnCashCounterCheckout(CashCounter& cashCounter) {
    TakePlace(cashCounter.CashierPosition(), cashCounter.CashierRotation());
    cash.Begin(cashCounter);
    mainState.ChangeState(&cash);
    animation.PlayReceipt();
}

void PlayerEntity::OnCashCounterCheckoutFinished(CashCounter&) { ToIdle(); }

void PlayerEntity::OnTrainingDummyInteraction(TrainingDummy& trainingDummy) {
    // The dummy is claimed after the checks, and OnTrainingDummyRepairFinished gives it back. Here
    // every refusal with a product in hand is told.
    if (!isAwake || IsBlocked([] { return true; }) || !trainingDummy.TrySetup(actor)) return;
    // Set for as long as the repair lasts, so that the blows in the clip find the dummy for their
    // effect.
    repairDummy = &trainingDummy;
    mainState.ChangeState(&repair);
    const Vector3 way = trainingDummy.Object().WorldPosition() - actor.Object().WorldPosition();
    // The target is where he stands already, so the distance is 0 and TakePlace chooses the short
    // step, which just turns him.
    TakePlace(actor.Object().WorldPosition(), {0, LookAngle_OnlyYAxis(way), 0});
    animation.PlayRepair(repairClipTime / repairTime);
}

void PlayerEntity::OnTrainingDummyRepairFinished(TrainingDummy& trainingDummy) {
    repairDummy = nullptr;
    trainingDummy.Unlink(actor);
    ToIdle();
}

void PlayerEntity::PlayRepairHitFx() {
    if (repairDummy) repairDummy->PlayRepairHitFx();
}

// A repair of 4 s with a buff of 0.25 takes 3 s. With a buff of 1 the floor of 0.001 s remains, so
// the result is above zero.
float PlayerEntity::RepairTime() const { return std::max(repairTime * (1 - repairSpeedBuff), 0.001f); }

void PlayerEntity::ActivateBuff(BuffType type, float value) {
    // Keeps the factor 1 - value in RepairTime from going below zero.
    value = std::clamp(value, 0.0f, 1.0f);
    if (type == BuffType::RepairSpeed) {
        repairSpeedBuff = value;
    } else {
        craftSpeedBuff = value;
        // A craft that is under way takes on the new speed at once instead of with the next piece.
        if (IsIn(craft) && craftStand) craftStand->RefreshMakingTime();
    }
}

// Pads

bool PlayerEntity::CanInteractBeacon() const { return isAwake && IsIn(idle) && hands.AreFree(); }

void PlayerEntity::OnUnlockBeaconInteraction(UnlockBeaconBase& unlockBeacon) {
    // A trade that is running is handled first and doesn't ask for free hands, since his hands are
    // busy with this very trade. It goes on while he is awake and idle, and ends otherwise.
    if (IsTradingWith(unlockBeacon)) {
        if (isAwake && IsIn(idle)) return unlockBeacon.BeginTrade(actor);
        return OnUnlockBeaconInteractionEnd(unlockBeacon);
    }
    // A new trade needs all three conditions. If one fails, the pad is told that he isn't trading.
    if (!CanInteractBeacon()) return unlockBeacon.EndTrade(actor);
    unlockBeacon.BeginTrade(actor);
    // It may have taken all that it wanted already, and what it has opened may have put him to sleep.
    if (isAwake && !unlockBeacon.IsCompleted()) hands.TradeWith(unlockBeacon);
}

void PlayerEntity::OnUnlockBeaconInteractionEnd(UnlockBeaconBase& unlockBeacon) {
    unlockBeacon.EndTrade(actor);
    // The pad is told in any case, but his hands may be busy with something else by now, and that
    // must not be stopped.
    if (!IsTradingWith(unlockBeacon)) return;
    hands.ToIdle();
    RefreshLocomotionAnimation();
}

bool PlayerEntity::TryConsumeCarriedOre(OreType oreType) {
    if (!isAwake || !IsMineMode()) return false;
    // From a pile of A, B, C with A wanted, C and B are put aside. If there is no such ore,
    // TryPopOre has put everything back itself, so RestoreGiveBuffer is called just after a
    // success.
    IObject* ore = inventory.TryPopOre(oreType).object;
    if (!ore) return false;
    inventory.RestoreGiveBuffer();
    mineCarry.AlignLoad();
    mineCarry.RefreshView(false);
    // Released last, when the pile is whole again and the view no longer counts this ore.
    ore->Release();
    return true;
}

void PlayerEntity::OnGoldBeaconInteraction(GoldBeacon& goldBeacon) {
    // In a mine he gets the gold whatever he is doing. In town he has to be awake, idle and
    // free-handed.
    if (!IsMineMode() || CanInteractBeacon()) goldBeacon.GiveGold(actor);
}

void PlayerEntity::OnTeleportBeaconInteraction(TeleportBeacon& teleportBeacon) {
    if (isAwake) teleportBeacon.TryTeleport(actor);
}

// Star ore counts at once. Then it flies to him, in an arc that begins away from him, and shrinks.

void PlayerEntity::OnMineralPickUpInteraction(Mineral& mineral) {
    if (!mineral.CanPickUp() || !isAwake || !IsMineMode() || hands.IsTransferringMineOre()) return;
    // Taken out of its pickup state before the flight starts, as the reward is counted right below
    // and must not be counted again.
    mineral.ToIdle();
    services.sounds.PlaySoundEffect({.Key = "sfx_gather_special_collect", .Volume = 1});
    services.user.AddSpecialOre(1);
    // His hands are busy for as long as the flight takes.
    hands.Trade(miningConfig.oreTakeMoveDuration);
    actor.Object().scene.Run(FlyToMiner(actor.Object(), *this, mineral));
    services.order.SendInGameEvent(MineEvent(MineEventType::GetSpecialOre, 1));
}

// The mineral can vanish during the flight, so the Ref is checked in each frame and once more
// after the wait.
Task<> PlayerEntity::FlyToMiner(SceneObject& body, PlayerEntity& player, Ref<Mineral> mineral) {
    const PlayerMiningConfig& config = player.miningConfig;
    SceneObject& object = mineral->Object();
    // Worked out anew in each frame, so the ore follows him when he walks on.
    const auto aim = [&] { return body.WorldPosition() + Vector3{0, 0.75f, 0}; };
    const Vector3 start = object.WorldPosition();
    // From here to `bend`, for a start at 0,0,0 and an aim at 3,0.75,0 with an overshoot of 1 and
    // a vertical of 2: the level direction is 1,0,0, and the bend lies at -1,2,0, behind the ore
    // and above it.
    const Vector3 way = aim() - start;
    const Vector3 bend =
        start - Normalized({way.x, 0, way.z}) * config.oreTakeArcOvershoot + Vector3{0, config.oreTakeArcVertical, 0};
    const Vector3 scale = object.Scale();
    // The delay as a share of the flight: 0.1 s of 0.5 s gives 0.2. Up to that share the ease gets
    // 0. The duration must not be 0.
    const float shrinksFrom = config.oreTakeScaleDelay / config.oreTakeMoveDuration;
    co_await Animate(config.oreTakeMoveDuration, Linear, Clock::Game, [&](float share) {
        if (!mineral) return;
        object.SetWorldPosition(MathUtil::Calc_Bezier(start, bend, aim(), share));
        object.SetScale(scale * (1 - config.oreTakeScaleEase(std::max(share - shrinksFrom, 0.0f))));
    });
    if (!mineral) co_return;
    // The size is restored before the release, so that the mineral isn't handed back shrunken.
    object.SetScale(scale);
    mineral->Release();
    player.services.order.ShowFloatingReward(player.actor.Object().WorldPosition(), {.message = "+1", .duration = 1});
}

// Dynamite

void PlayerEntity::OnDynamitePickUpInteraction(Dynamite& stick) {
    // He holds one stick at a time; while one is equipped, others stay where they are.
    if (!stick.CanPickUp() || !isAwake || !IsMineMode() || dynamite.IsEquipped()) return;
    heldDynamite = stick;
    SnapTo(stick.Object(), visual.DynamiteAnchor(), {});
    dynamite.Equip();
    tools.HideEquippedMineTool();
    stick.Pickup();
}

void PlayerEntity::TickDynamite(const PlayerMoveInputState& thumb, float deltaTime) {
    if (dynamite.IsEquipped()) {
        // The target has to be fresh before the controller's tick, which starts or cancels the
        // cast by it.
        mining.UpdateDynamiteTarget();
        // How far the thumb points away from his heading. TurnMine doesn't turn him during a cast,
        // so the angle grows when the thumb pulls aside.
        const float aside = AngleBetween(actor.Object().World().forward, thumb.MoveDirection);
        dynamite.Tick(deltaTime, mining.DynamiteTargetRock, aside <= miningConfig.dynamiteCastCancelAngle);
    }
    ShowDynamiteCast(dynamite.IsCasting());
    if (dynamite.IsCasting()) feedback.SetDynamiteCastProgress(dynamite.CastProgress());
}

void PlayerEntity::ShowDynamiteCast(bool isShown) {
    // Called in each frame, but the view hears of it just when the value changes.
    if (std::exchange(isDynamiteCastShown, isShown) == isShown) return;
    if (isShown)
        feedback.ShowDynamiteCast();
    else
        feedback.HideDynamiteCast();
}

// It jumps onto the rock, or to the ground if that has just been broken, and stays there whatever becomes of the rock.
void PlayerEntity::InstallDynamite() {
    // Taken out of heldDynamite first, so that ReleaseHeldDynamite can no longer release a stick
    // that has been placed.
    const Ref<Dynamite> stick = std::exchange(heldDynamite, {});
    if (!stick) return;
    stick->ApplyRandomInstallTilt();
    // Looked up again, as the rock may have been broken since the last tick. Without one, the
    // stick lands in front of him with no rotation of its own.
    mining.UpdateDynamiteTarget();
    const SceneObject* rock = mining.DynamiteTargetRock ? &mining.DynamiteTargetRock->GetIgnitePosition() : nullptr;
    const Placement& body = actor.Object().World();
    AttachTo(stick->Object(), actor.Object().scene.Root(),
             {.offset = rock ? rock->WorldPosition() : body.at + body.forward,
              .duration = miningConfig.dynamiteInstallAttachDuration,
              .jumpPower = miningConfig.dynamiteInstallAttachJumpPower,
              .spin = rock ? rock->World().Rotation() : Vector3{},
              .onArrived = [stick] { stick->Ignite(); }});
}

void PlayerEntity::ReleaseHeldDynamite() {
    // Emptied in the same step, so a second call doesn't release the same stick again.
    services.resources.Release(std::exchange(heldDynamite, {}).Get());
    ShowDynamiteCast(false);
    dynamite.Unequip();
}
