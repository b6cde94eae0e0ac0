/*
 * Runs the miner from frame to frame: walking, digging, carrying, his tools and his buffs. Tick
 * goes to TickGround or TickMine, and each reads the thumb, updates the main state, then moves and
 * animates him. The states for idling, walking and working decide which requests take effect,
 * while isAwake stops the ticks as a whole. Numbers flow from upgrades, buffs and tools into
 * status, and from there into speed, pickup radius and notices. SetPlayground switches between
 * town and mine; Sleep ends what a later frame would otherwise have ended.
 */
#include "player/PlayerEntity.h"

#include "beacons/UnlockBeaconBase.h"
#include "contract/IExpGainDisplay.h"
#include "contract/IProductSmith.h"
#include "contract/InGameOrder.h"
#include "contract/MinerEvents.h"
#include "data/DesignData.h"
#include "data/tables/BuffDetailData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "engine/Facing.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/graphics/Visuals.h"
#include "engine/physics/Physics.h"
#include "mine/GroundEntity.h"
#include "player/PlayerCarryConfig.h"
#include "player/PlayerConfig.h"
#include "player/PlayerHolder.h"
#include "player/PlayerMiningConfig.h"
#include "player/PlayerObjectTransportConfig.h"
#include "save/UserCacheService.h"
#include "services/EffectService.h"
#include "services/HapticService.h"
#include "services/ResourceService.h"
#include "services/SoundService.h"
#include "services/UIService.h"
#include "shop/CashCounter.h"

static PlayerServices ServicesOf(const PlayerHolder& holder, InGameOrder& order) {
    const auto& all = holder.Object().scene.services;
    // Filled by position, so the order has to match the members of PlayerServices.
    return {order,
            all.Get<DesignData>(),
            all.Get<ResourceService>(),
            all.Get<UserCacheService>(),
            all.Get<SoundService>(),
            all.Get<HapticService>(),
            all.Get<Physics>(),
            all.Get<Random>()};
}

// How he walks, digs and carries. Without a file, as the class says.
template <class Config> static const Config& Tuning(const PlayerServices& services, const char* name) {
    // There is one such object per config type, and it lives until the program ends. So the
    // reference stays valid when there is no file.
    static const Config standard;
    const auto* loaded = services.resources.Load<Config>("Player/Config/" + std::string(name) + ".asset");
    return loaded ? *loaded : standard;
}

// Members are initialised in the order in which the class declares them, not in the order written
// here. Several need others to exist already: the configs need services, and the inventory keeps
// references to carryConfig and status. The lambdas may name later members, provided nobody calls
// them before the constructor is through.
PlayerEntity::PlayerEntity(PlayerHolder& holder, InGameOrder& order, std::function<Vector2()> stick)
    : holder(holder),
      actor(holder.Actor()),
      visual(holder.Visual()),
      services(ServicesOf(holder, order)),
      groundLayer(services.physics.layers.Mask({"Ground"})),
      miningConfig(Tuning<PlayerMiningConfig>(services, "PlayerMiningConfig")),
      carryConfig(Tuning<PlayerCarryConfig>(services, "PlayerCarryConfig")),
      repairTime(Tuning<PlayerConfig>(services, "PlayerConfig").repairTime),
      tools(visual, services),
      inventory(carryConfig, status),
      input(std::move(stick), holder.Object().scene.services.Get<Visuals>().camera),
      feedback(holder.FeedbackView()),
      animation(
          visual, [this] { return inventory.HasAny(); }, [this] { return tools.EquippedType(); },
          [this] { return hands.TradedBeacon() && hands.TradedBeacon()->IsBeingPaid(); }),
      sway(carryConfig, inventory, actor.CarryAnchor()),
      transport(actor, Tuning<PlayerObjectTransportConfig>(services, "PlayerObjectTransportConfig"), inventory, sway,
                hands, services,
                [this] {
                    RefreshLocomotionAnimation();
                    RefreshCarryNotice();
                }),
      mineCarry(visual, holder.MineCarryActor(), holder.backpack, miningConfig, inventory, hands, services),
      mining(visual, animation, tools, miningConfig, status, services, actor.Object()),
      dynamite(miningConfig.dynamiteInstallCastTime, [this] { InstallDynamite(); }),
      craft([this](IProductSmith& smith) { smith.Unlink(actor); }),
      cash([this](CashCounter& cashCounter) { cashCounter.Unlink(actor); }) {
    // Without a row for this ID, status keeps the values it was built with.
    if (const StatusData* row = services.design.GetStatusData(holder.statusID)) status.Initialize(*row);
    SyncMineToolUpgradeStatus();
    subscriptions.push_back(services.user.OnMineToolUpgradeChanged.Subscribe([this](int toolID) {
        // An upgrade of a tool that he doesn't hold changes nothing in status. EquipMineTool syncs
        // when he takes up another.
        if (toolID == services.user.GetEquippedMineToolID()) SyncMineToolUpgradeStatus();
    }));
    subscriptions.push_back(services.user.OnLevelChanged.Subscribe([this](int before, int now) {
        // A level that is set lower or stays the same isn't celebrated.
        if (before < now) CelebrateLevel();
    }));
    SubscribeBuffs();
    actor.Initialize(this);
    mainState.ChangeState(&idle);
    // Comes after the idle state is set, as it plays the animation of a miner who stands.
    SetPlayground(PlaygroundType::OnGround);
    // The subscriptions report changes from now on. This pass takes in the buffs that run already,
    // and sets the ordinary values for those that don't.
    for (const auto& [effectType, name] : NamesOf(BuffEffectType{})) ApplyBuff(effectType);
}

PlayerEntity::~PlayerEntity() {
    // The counterpart of Initialize(this) in the constructor: it keeps the body from calling a
    // miner who is gone. The body may have gone first, hence the check.
    if (body) body->Initialize(nullptr);
}

void PlayerEntity::ReleaseSceneActor() {
    // Set first, so that no tick or interaction begins while things are being taken apart.
    isAwake = false;
    // The buff handlers touch the effects and notices, so they are cut off before those are shut
    // down.
    subscriptions.clear();
    tools.ReleaseAllMineTools();
    holder.buffEffect->SetActive(false);
    holder.buffAura->SetActive(false);
    // The sway moves the things in the pile, so it has to stop before they are released.
    sway.StopStackItemSwayImmediate();
    inventory.ReleaseAll();
    ReleaseHeldDynamite();
}

// Moving

void PlayerEntity::Tick(float deltaTime) {
    if (!isAwake) return;
    if (IsMineMode()) {
        TickMine(deltaTime);
    } else {
        TickGround(deltaTime);
    }
    // Comes after the tick of the mode, so that time runs for the state that was chosen in this
    // frame.
    animation.Tick(deltaTime);
}

void PlayerEntity::TickGround(float deltaTime) {
    const PlayerMoveInputState thumb = input.GetState();
    // A repair and a hop can't be broken off by the thumb. Every other state on the ground can.
    const bool isBusy = IsIn(repair) || hop.IsRunning();
    const bool isWalking = thumb.IsMoving() && !isBusy;
    // A small step to a stand gives way to the thumb. Otherwise both would pull at his position.
    if (isWalking) lastStep.Stop();
    // This also ends crafting or cashing, because it leaves whatever state he is in.
    if (isWalking && !IsIn(move)) {
        mainState.ChangeState(&move);
        animation.PlayMoveOrCarryMove();
    } else if (!isWalking && IsIn(move)) {
        ToIdle();
    }
    sway.UpdateStackItemsSway(deltaTime, isWalking, thumb.InputMagnitude01());
    // Called when he stands, too: that presses him to the ground and sets the walked distance back
    // to 0.
    if (!isBusy) MoveGround(thumb.MoveDirection, deltaTime, isWalking);
    if (isWalking) TurnTowards(thumb.MoveDirection, deltaTime);
    mainState.Tick(deltaTime);
    hands.Tick(deltaTime);
    if (hands.TradedBeacon()) RefreshLocomotionAnimation();  // he pays as long as he can
    transport.Tick(deltaTime);
}

// Every few steps, the world hears that he walks.
void PlayerEntity::MoveGround(Vector3 direction, float deltaTime, bool isWalking) {
    constexpr float tellEvery = 2;  // m
    const Vector3 before = actor.Object().WorldPosition();
    Walk(direction, deltaTime);
    const Vector3 way = actor.Object().WorldPosition() - before;
    // Measures the way that he really made on the level, so pushing against a wall adds nothing. A
    // stop discards the rest: after 1.5 m and a pause, the next message needs a full 2 m again.
    walkedDistance = isWalking ? walkedDistance + std::hypot(way.x, way.z) : 0;
    if (walkedDistance < tellEvery) return;
    walkedDistance = 0;
    services.order.SendInGameEvent(MasterEvent(MasterEventType::MoveStart));
}

void PlayerEntity::Walk(Vector3 direction, float deltaTime) {
    constexpr float pressure = 2;  // m/s, downwards, so that he never floats
    // At 3 m/s and a frame of 0.02 s, he goes 0.06 m ahead and 0.04 m down.
    actor.Mover().MoveRound(direction * (status.MoveSpeed() * deltaTime) + Vector3{0, -pressure * deltaTime, 0});
}

// He turns fast at first. The last few degrees don't matter, and without them he never trembles.
void PlayerEntity::TurnTowards(Vector3 direction, float deltaTime) {
    constexpr float enough = 10;  // degrees
    SceneObject& body = actor.Object();
    // A direction this short is no heading at all, for example when the thumb rests.
    if (direction.Length() < 0.1f || AngleBetween(body.World().forward, direction) < enough) return;
    // Brings the difference into -180 to 180, so that he turns the shorter way. From 350 to 10
    // degrees, -340 becomes 20.
    const float turn = std::remainder(LookAngle_OnlyYAxis(direction) - body.Rotation().y, 360.0f);
    // At a rotation speed of 10 and a frame of 0.02 s, he makes a fifth of the remaining turn. The
    // cap at 1 keeps a long frame from carrying him past the goal.
    body.SetRotation({0, body.Rotation().y + turn * std::min(actor.RotationSpeed() * deltaTime, 1.0f), 0});
}

void PlayerEntity::TeleportTo(Vector3 position, Vector3 rotation) {
    // A step or hop still running would pull him back to its own goal.
    lastStep.Stop();
    hop.Stop();
    actor.Object().SetPosition(position);
    actor.Object().SetRotation(rotation);
}

float PlayerEntity::GetAutoMoveDuration(Vector3 targetPosition) const {
    const Vector3 way = targetPosition - actor.Object().WorldPosition();
    const float distance = std::hypot(way.x, way.z);
    const float speed = status.MoveSpeed();
    // 0 means that there is nothing to walk: he is there already, or he has no speed to divide by.
    return distance <= 0.01f || speed <= 0 ? 0 : distance / speed;
}

// Walks in a straight line for the time that the distance needs, without asking whether he has
// arrived. If something blocks him, he ends up short of the goal. The main state isn't touched, so
// the animations are started and stopped here.
Task<> PlayerEntity::AutoMove(SceneObject& body, PlayerEntity& player, Vector3 targetPosition) {
    const Vector3 way = targetPosition - body.WorldPosition();
    const Vector3 direction = Normalized({way.x, 0, way.z});
    float left = player.GetAutoMoveDuration(targetPosition);
    if (player.IsMineMode()) {
        player.animation.PlayMineLocomotion(true);
    } else {
        player.animation.PlayMoveOrCarryMove();
    }
    while (left > 0) {
        // Real time, not game time, drives this walk.
        const float seconds = body.scene.Time().realSeconds;
        // The last step is cut to what is left, so the steps add up to the whole duration. For 3 m
        // at 2 m/s that is 1.5 s, whatever the frame rate.
        const float step = std::min(seconds, left);
        left -= step;
        player.TurnTowards(direction, seconds);
        if (player.IsMineMode()) {
            player.Walk(direction, step);
        } else {
            player.MoveGround(direction, step, true);
        }
        co_await NextFrame();
    }
    if (player.IsMineMode()) {
        player.animation.PlayMineLocomotion(false);
    } else {
        player.animation.PlayIdleOrCarryIdle();
    }
}

// Waking and sleeping

void PlayerEntity::WakeUp() {
    // mineCarry keeps a flag of its own, and the two have to agree. Sleep clears both.
    isAwake = mineCarry.isAwake = true;
    // Upgrade values are read anew at each waking, so what has changed while he slept counts from
    // here.
    ApplyUpgradeState();
    if (IsMineMode()) mineCarry.RefreshView(true);
}

// Tick returns at once from now on. Whatever a later frame would have ended has to be ended here:
// the hit stop, the trade, the digging and the cast.
void PlayerEntity::Sleep() {
    isAwake = mineCarry.isAwake = false;
    animation.StopHitStop();
    hands.ToIdle();
    if (IsMineMode()) {
        isMoving = isMining = false;
        // After waking, digging begins with the first blow again.
        isFirstMiningStrike = true;
        facedTarget = nullptr;
        mining.ResetRuntimeState();
        mineCarry.EndOreTransfer();
        mineCarry.RefreshView(true);
        tools.SetMining(false);
        // Has to come before the check of IsEquipped. A stick that isn't placed yet stays in his
        // hand, and the tool remains hidden. One that is placed counts as gone, and he takes up
        // his tool again.
        dynamite.Interrupt();
        ShowDynamiteCast(false);
        if (!dynamite.IsEquipped()) tools.HoldEquippedMineTool();
        mainState.ChangeState(&idle);
        animation.PlayMineLocomotion(false);
    } else {
        // Ends the sway at once, since the ticks that would let it run out no longer come.
        sway.StopStackItemSwayImmediate();
        ToIdle();
    }
}

void PlayerEntity::ToIdle() {
    mainState.ChangeState(&idle);
    animation.PlayIdleOrCarryIdle();
}

void PlayerEntity::SetPlayground(PlaygroundType type) {
    // Set first, because the IsMineMode checks that follow, here and in the functions called, have
    // to see the new place.
    playgroundType = type;
    // Forgets the last request, so that the one below plays in any case on the switched model.
    animation.ResetPlaygroundState();
    tools.SetMining(false);
    visual.SetMineVisual(IsMineMode());
    if (IsMineMode()) {
        tools.HoldEquippedMineTool();
        feedback.SetCarryFullNoti(false);
        animation.PlayMineLocomotion(false);
        mineCarry.RefreshView(true);
    } else {
        tools.HideEquippedMineTool();
        // Dynamite stays behind with the mine; he has no use for it in town.
        ReleaseHeldDynamite();
        animation.PlayIdleOrCarryIdle();
    }
}

void PlayerEntity::SetCarryAnchor(bool show, bool immediate) { visual.SetCarryAnchor(show, immediate); }

void PlayerEntity::ReceiveHandProducts(std::span<Product* const> products) {
    transport.ReceiveProducts(products);
    if (IsMineMode()) mineCarry.AlignLoad();
}

std::optional<FootstepSound> PlayerEntity::GetFootstepSoundData() const {
    // In a mine, a step is silent while he sleeps, stands or digs. In town this check doesn't
    // apply, and the floor alone decides.
    if (IsMineMode() && (!isAwake || !isMoving || mining.IsMining)) return {};
    // The search starts 0.1 m above his position, so that it doesn't begin inside the floor. With
    // a reach of 0.4 m it ends 0.3 m below him.
    const Vector3 above = actor.Object().WorldPosition() + Vector3{0, 0.1f, 0};
    const auto ground = services.physics.Below(above, 0.4f, groundLayer);
    const auto* floor = ground ? ground->collider->Object().FindInParents<GroundEntity>() : nullptr;
    if (!floor || !floor->isWalkable) return {};
    const EGroundType type = floor->TypeAt(above);
    // Wood sounds twice as loud as the other grounds.
    return FootstepSound{GroundEntity::GetFootstepKey(type),
                         GroundEntity::footstepVolume * (type == EGroundType::OnGround_Wood ? 2 : 1)};
}

// Mining

void PlayerEntity::TickMine(float deltaTime) {
    const PlayerMoveInputState thumb = input.GetState();
    isMoving = thumb.IsMoving();
    // Switches between idle and move alone. Any other state stays until its own end.
    if (isMoving && IsIn(idle)) mainState.ChangeState(&move);
    if (!isMoving && IsIn(move)) mainState.ChangeState(&idle);
    TickMining(deltaTime);
    TickDynamite(thumb, deltaTime);
    tools.Tick();
    AnimateMine();
    MoveMine(thumb.MoveDirection, deltaTime);
    TurnMine(thumb.MoveDirection, deltaTime);
    mainState.Tick(deltaTime);
    hands.Tick(deltaTime);
}

void PlayerEntity::TickMining(float deltaTime) {
    if (hands.TradedBeacon()) {
        // While a pad is being paid, he neither digs nor keeps a rock in view.
        mining.ClearTargets();
        mining.IsMining = false;
    } else {
        mining.Update(deltaTime, isMoving);
        // With a stick in hand, the targets are still updated, but this overrules whatever Update
        // has decided about digging. It has to come after it.
        if (dynamite.IsEquipped()) mining.IsMining = false;
    }
}

// His first blow with the pickaxe is another than those that follow. After each, the tool may need a pause.
void PlayerEntity::AnimateMine() {
    // Acts on a change just once. Each new spell of digging therefore starts with the first blow,
    // however the last one ended.
    if (mining.IsMining != isMining) {
        isMining = mining.IsMining;
        isFirstMiningStrike = true;
        tools.SetMining(isMining);
    }
    // The order is the priority: digging, then casting, then holding a stick, then plain walking
    // or standing.
    if (isMining) {
        animation.PlayMineTool(isFirstMiningStrike, status.DiggingSpeed());
        if (animation.TryConsumeMineToolCycle(isFirstMiningStrike)) PauseAfterSwing(tools.EquippedType());
    } else if (dynamite.IsCasting()) {
        animation.PlayDynamiteInstall(miningConfig.dynamiteInstallCastTime);
        // Until the clip has run through once, he keeps crouching at the rock.
        if (!animation.TryConsumeInstallCycle()) return;
        // The stick has left his hand by now, so the controller is freed first and then the tool
        // comes back.
        dynamite.NotifyInstallAnimationFinished();
        tools.HoldEquippedMineTool();
        animation.PlayMineLocomotion(isMoving);  // so that the next stick, if he gets one at once, begins anew
    } else if (dynamite.IsEquipped()) {
        animation.PlayDynamiteLocomotion(isMoving);
    } else {
        animation.PlayMineLocomotion(isMoving);
    }
}

void PlayerEntity::PauseAfterSwing(MineToolType tool) {
    // The pause between blows is played as a hit stop that lasts as long as the tool's cooldown.
    animation.PlayHitStop(miningConfig.GetAttackSetting(tool).AttackCooltime);
}

void PlayerEntity::OnMineSwingAnimationEvent() {
    // The clip may still send its event after he has fallen asleep or begun to pay. Such a blow
    // must not land.
    if (isAwake && !hands.TradedBeacon()) mining.OnSwingAnimationEvent(isMoving);
}

void PlayerEntity::OnMineFirstStrikeEndAnimationEvent() {
    // From the next frame on, AnimateMine asks for the blow that repeats.
    isFirstMiningStrike = false;
    PauseAfterSwing(MineToolType::Pickaxe);
}

// Pushed against a rock that he is breaking, he stands and digs.
void PlayerEntity::MoveMine(Vector3 direction, float deltaTime) {
    const bool isBusy = dynamite.IsCasting() || (isMoving && WorkTarget());
    // Walks with no direction instead of not at all, so that the downward pressure still holds him
    // on the ground.
    Walk(isBusy ? Vector3{} : direction, deltaTime);
    if (isMoving) services.order.SendInGameEvent(MasterEvent(MasterEventType::MoveStart));
}

const IMineTarget* PlayerEntity::WorkTarget() const {
    const IMineTarget* target = mining.IsMining ? mining.DetectedPriorityTarget : nullptr;
    // A rock that is still detected but can no longer be mined counts as none, so that he isn't
    // held in front of it.
    return target && target->CanBeMined() ? target : nullptr;
}

// He looks where the thumb points. When it lets go, he keeps that heading for the rock that he was pushed against, and
// turns to each new one that he digs at.
void PlayerEntity::TurnMine(Vector3 direction, float deltaTime) {
    // His heading is what TickDynamite compares the thumb with. If he turned along, the angle
    // would shrink again and pulling away could fail to cancel the cast.
    if (dynamite.IsCasting()) return;
    const IMineTarget* target = WorkTarget();
    if (isMoving) {
        TurnTowards(direction, deltaTime);
        // Remembers the rock he was pushed against. When the thumb lets go and the rock is the
        // same, the check below leaves his heading as it is.
        facedTarget = target;
        return;
    }
    if (target == facedTarget) return;
    // Not set to the new target, so he goes on turning in the frames that follow until TurnTowards
    // finds him close enough.
    facedTarget = nullptr;
    if (!target) return;
    const Vector3 way = target->Transform().WorldPosition() - actor.Object().WorldPosition();
    TurnTowards({way.x, 0, way.z}, deltaTime);
}

// Stats and buffs

void PlayerEntity::SubscribeBuffs() {
    InGameOrder& order = services.order;
    // The flag that comes with the message isn't used; ApplyBuff looks up the present data itself.
    // The type is copied into the lambda because the loop variable is gone when it is called.
    for (const auto& [effectType, name] : NamesOf(BuffEffectType{}))
        subscriptions.push_back(order.SubscribeBuff(effectType, [this, type = effectType](bool) { ApplyBuff(type); }));
    subscriptions.push_back(order.SubscribeBuffActivated([this] {
        // Switched off and on, so that the effect starts over even if it is still showing from the
        // last buff.
        holder.buffEffect->SetActive(false);
        holder.buffEffect->SetActive(true);
    }));
    subscriptions.push_back(
        order.SubscribeBuffActiveChanged([this](bool isAnyActive) { holder.buffAura->SetActive(isAnyActive); }));
}

void PlayerEntity::ApplyBuff(BuffEffectType effectType) {
    // Null means that the buff isn't running. Below, the pointer also serves as a yes or no.
    const BuffDetailData* detail = services.order.TryGetBuffDetailData(effectType);
    // Comes before the switch, as the cases read speed, capacity and radius back from status.
    status.ApplyBuff(effectType, detail);
    switch (effectType) {
        case BuffEffectType::MoveSpeed:
            animation.isMoveSpeedBuffActive = detail;
            // The speed factor depends on the flag set just above, so it is refreshed after it.
            RefreshMoveSpeedAnimation();
            RefreshLocomotionAnimation();
            break;
        case BuffEffectType::HandCapacity:
        // A changed capacity can make the same load full or no longer full.
        case BuffEffectType::BackpackCapacity: RefreshCarryNotice(); break;
        case BuffEffectType::DiggingCount: mining.ApplyDiggingCountBuff(detail); break;
        case BuffEffectType::DiggingRange: mining.ApplyDiggingRangeBuff(detail); break;
        case BuffEffectType::PickupRadius: actor.SetPickupRadius(status.PickupRadius()); break;
        default: break;
    }
}

void PlayerEntity::RefreshMoveSpeedAnimation() {
    constexpr float stepsFit = 1.6f;  // m/s, at which his feet don't slide
    // Without the buff, 3.2 m/s gives a factor of 2. With it the factor is fixed, whatever his
    // speed is.
    animation.SetMoveSpeed(animation.isMoveSpeedBuffActive ? 1.6f : status.MoveSpeed() / stepsFit);
}

void PlayerEntity::RefreshLocomotionAnimation() {
    if (IsMineMode()) return;  // there, every frame decides anew
    // In the other states, such as repair or craft, nothing happens, so their own animations
    // aren't overwritten.
    if (IsIn(move)) animation.PlayMoveOrCarryMove();
    if (IsIn(idle)) animation.PlayIdleOrCarryIdle();
}

void PlayerEntity::RefreshCarryNotice() {
    feedback.SetCarryFullNoti(!IsMineMode() && inventory.IsFullHand());
    // The index after the last thing is the free place on top, so the notice rises with the pile.
    // In a mine, his arms carry nothing to rise above.
    feedback.RiseAbove(IsMineMode() ? 0 : inventory.GetLocalOffset(inventory.Count()).y);
    if (IsMineMode()) mineCarry.RefreshView(false);
}

void PlayerEntity::ApplyUpgradeState() {
    for (const PlayerUpgradeData& row : services.design.GetPlayerUpgradeDataList())
        status.ApplyUpgrade(row.PlayerUpgradeType, services.order.GetPlayerUpgradeValue(row.PlayerUpgradeType));
    // Follows the loop, because walking speed, radius and capacity are read from the upgraded
    // status.
    RefreshMoveSpeedAnimation();
    actor.SetPickupRadius(status.PickupRadius());
    RefreshCarryNotice();
}

// Status holds a copy of the tool's power and speed. Whoever changes the tool or its upgrade has
// to call this, or he digs with the old values.
void PlayerEntity::SyncMineToolUpgradeStatus() { status.SetToolUpgrade(tools.DiggingPower(), tools.DiggingSpeed()); }

void PlayerEntity::EquipMineTool(int toolID) {
    tools.EquipMineTool(toolID);
    SyncMineToolUpgradeStatus();
}

void PlayerEntity::ShowEquippedMineToolTemporarily(MineToolType type) {
    // In a mine, the tool in his hand is the one that he digs with, so a mere display must not
    // replace it.
    if (!IsMineMode()) tools.HoldMineToolTemporarily(type);
}

void PlayerEntity::RestoreEquippedMineTool() { tools.RestorePreviousMineTool(); }

void PlayerEntity::HideEquippedMineToolTemporarily() {
    if (!IsMineMode()) tools.HideEquippedMineTool();
}

void PlayerEntity::Cheer() {
    // He cheers when nothing else needs his body or his hands. A second call during a cheer is
    // dropped rather than starting it anew.
    if (!IsMineMode() && IsIn(idle) && hands.AreFree() && !inventory.HasAny() && !cheering.IsRunning())
        cheering = actor.Run(CheerOnce(*this));
}

Task<> PlayerEntity::CheerOnce(PlayerEntity& player) {
    co_await Seconds(player.animation.PlayCheer());
    // He may have begun to walk or work in the meantime. This picks the animation by his present
    // state and leaves work alone.
    player.RefreshLocomotionAnimation();
}

void PlayerEntity::CelebrateLevel() {
    services.sounds.PlaySoundEffect({.Key = "Level_Up", .Volume = 1});
    holder.Service<EffectService>().PlayEffect(
        {.Key = "LevelUp", .FollowTarget = actor.Object(), .Duration = 1.5f, .IsFollowPosition = true});
    // The sound and the effect come in any case; the cheer may be refused if he is busy.
    Cheer();
}

void PlayerEntity::PlayExpGain(int amount, std::optional<Vector3> from) {
    if (amount <= 0) return;
    // The points are credited before anything is shown, so they count even when there is no
    // display below. They can also raise his level, which leads to CelebrateLevel.
    services.user.AddExp(amount);
    holder.expUpEffect->SetActive(false);
    holder.expUpEffect->SetActive(true);
    feedback.PlayExpFeedback(amount);
    const auto* hud = holder.Service<UIService>().Get<UIPresenterBase>(UIType::InGameUI);
    if (!hud) return;
    for (IExpGainDisplay* gauge : hud->Object().FindInChildren<IExpGainDisplay>()) gauge->PlayExpGain(amount, from);
}
