/*
 * Finds what the miner can dig, decides when he starts and stops, and deals the damage of each
 * blow. Update and OnSwingAnimationEvent both call CollectTargets, which rebuilds `targets` and
 * DetectedPriorityTarget from a physics query; ApplyDamage then goes through that list. The search
 * for a dynamite target is separate, but ranks rocks with the same Judge and IsBetterThan. The
 * targets are plain pointers that own nothing, so they are dropped and found again rather than
 * kept.
 */
#include "player/PlayerMineController.h"

#include <algorithm>
#include <limits>

#include "contract/FloatingTextItemParams.h"
#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "data/BuffValueCalculator.h"
#include "data/names/RockDestructionCause.h"
#include "engine/physics/Physics.h"
#include "player/PlayerAnimation.h"
#include "player/PlayerMineToolController.h"
#include "player/PlayerMiningConfig.h"
#include "player/PlayerStatus.h"
#include "player/PlayerVisual.h"
#include "services/HapticService.h"

// Drops the height, so that distances and angles are measured in the plan.
static Vector3 Level(Vector3 way) { return {way.x, 0, way.z}; }

// Two masks, because he digs at rocks and bomb barrels alike, but dynamite looks for rocks only.
PlayerMineController::PlayerMineController(PlayerVisual& visual, PlayerAnimation& animation,
                                           const PlayerMineToolController& tools, const PlayerMiningConfig& config,
                                           const PlayerStatus& status, PlayerServices services,
                                           const SceneObject& miner)
    : visual(visual),
      animation(animation),
      tools(tools),
      config(config),
      status(status),
      services(services),
      miner(miner),
      breakable(services.physics.layers.Mask({"Rock", "BombBarrel"})),
      rocks(services.physics.layers.Mask({"Rock"})) {}

void PlayerMineController::Update(float deltaTime, bool isMoving) {
    constexpr float startDelay = 0.2f;
    constexpr float stopDelay = 0.2f;
    visual.isMineToolAnchorMoving = isMoving;
    if (CollectTargets(isMoving)) {
        mineLostTimer = 0;
        mineDetectTimer += deltaTime;
        // The sight must be unbroken, as one look without a target sets this timer back to 0. With
        // frames of 0.1 s, he starts at the second look.
        if (mineDetectTimer >= startDelay) IsMining = true;
        return;
    }
    mineDetectTimer = 0;
    if (!IsMining) return;
    mineLostTimer += deltaTime;
    // Until the delay is over IsMining stays true, so a short gap between two rocks does not
    // interrupt him.
    if (mineLostTimer < stopDelay) return;
    mineLostTimer = 0;
    ClearTargets();
    IsMining = false;
}

void PlayerMineController::ClearTargets() {
    DetectedPriorityTarget = nullptr;
    targets = {};
    targetCount = 0;
}

// Forgets targets and timers, but leaves the buffs in force.
void PlayerMineController::ResetRuntimeState() {
    IsMining = false;
    mineDetectTimer = mineLostTimer = 0;
    visual.isMineToolAnchorMoving = false;
    ClearTargets();
    DynamiteTargetRock = nullptr;
}

void PlayerMineController::ApplyDiggingCountBuff(const BuffDetailData* data) {
    // Keeps the pointer, not a copy, so the data must live until another call replaces it. The old
    // targets were chosen under the old limit and are dropped.
    diggingCountBuff = data;
    ClearTargets();
}

void PlayerMineController::ApplyDiggingRangeBuff(const BuffDetailData* data) {
    diggingRangeBuff = data;
    ClearTargets();
}

float PlayerMineController::Ranged(float length) const { return BuffValueCalculator::Apply(diggingRangeBuff, length); }

int PlayerMineController::MaxAttackTargets() const {
    const int base = config.GetAttackSetting(tools.EquippedType()).MaxTargetCount;
    const int wanted = BuffValueCalculator::Apply(diggingCountBuff, std::max(base, 1));
    // The upper bound is the size of `targets`, 8, so a buff that asks for 12 gets 8. A tool's
    // count below 1 is raised to 1 before the buff is applied.
    return std::clamp(wanted, 1, static_cast<int>(targets.size()));
}

std::span<Collider* const> PlayerMineController::FindNear(const Shape& space, LayerMask layers) {
    // The span looks into `nearby`, so the next call overwrites what this one returned.
    return {nearby.data(), services.physics.Find(space, layers, nearby)};
}

PlayerMineController::Candidate PlayerMineController::Judge(IMineTarget& target) const {
    const Vector3 way = Level(target.Transform().WorldPosition() - visual.MineDetector().WorldPosition());
    return {&target, Dot(way, way), AngleBetween(miner.World().forward, way)};
}

// At about the same distance, what lies straight ahead is better.
bool PlayerMineController::Candidate::IsBetterThan(const Candidate& other) const {
    // Compares squares, so the tie gets narrower with distance: 1 and 1.1 m differ by 0.21 and the
    // angle decides, while 3 and 3.1 m differ by 0.61 and the nearer one wins.
    constexpr float tie = 0.25f;
    if (std::abs(sqrDistance - other.sqrDistance) > tie) return sqrDistance < other.sqrDistance;
    return angle < other.angle;
}

// Two questions about everything near: whether he notices it, and whether his tool reaches it. He digs only if there is
// something for each.
bool PlayerMineController::CollectTargets(bool isMoving) {
    ClearTargets();
    const MineAttackAreaInfo area = GetAttackAreaInfo();
    // One query serves both questions, so its ball must cover the tool's area, moved by its
    // offset, as well as the range in which he notices things.
    float reach = area.AttackRange + area.Offset.Length();
    // The farthest point of a rectangle is a corner: width 2, height 3 and no offset give hypot(1,
    // 3), about 3.16.
    if (area.ShapeType == MineAttackShapeType::Rect)
        reach = std::hypot(area.AttackWidth / 2 + std::abs(area.Offset.x), area.AttackHeight + std::abs(area.Offset.y));
    reach = std::max(reach, area.DetectRange);

    const int maxTargets = MaxAttackTargets();
    constexpr float far = std::numeric_limits<float>::max();
    // So far away that the first real candidate beats it.
    Candidate best{nullptr, far, far};
    for (const Collider* collider : FindNear(Shape::Ball(area.Origin, reach), breakable)) {
        auto* target = collider->Object().FindInParents<IMineTarget>();
        const auto isKnown = [&](const Candidate& known) { return known.target == target; };
        // Two colliders can lead to the same target, which must not take two places in the list.
        // Null is asked about first, since the empty places hold null as well.
        if (!target || !target->CanBeMined() || std::any_of(targets.begin(), targets.end(), isKnown)) continue;
        const Candidate candidate = Judge(*target);
        // Standing, he notices things all around him; moving, only those within DetectAngle, so he
        // does not turn to what he passes.
        const bool isNoticed = candidate.sqrDistance <= area.DetectRange * area.DetectRange &&
                               (!isMoving || candidate.angle <= area.DetectAngle);
        if (isNoticed && candidate.IsBetterThan(best)) best = candidate;
        // Does not depend on isNoticed: a blow can also hit what he would not have turned to.
        if (area.IsReached(target->Transform().WorldPosition())) Insert(candidate, maxTargets);
    }
    DetectedPriorityTarget = best.target;
    return best.target && targetCount > 0;
}

// The range buff stretches the tool's area but not DetectRange, so he hits farther without
// noticing more.
MineAttackAreaInfo PlayerMineController::GetAttackAreaInfo() const {
    const MineToolAttackSetting& setting = config.GetAttackSetting(tools.EquippedType());
    return {.Origin = visual.MineDetector().WorldPosition(),
            .Forward = miner.World().forward,
            .ShapeType = setting.ShapeType,
            .AttackAngle = setting.Circle.AttackAngle,
            .AttackRange = Ranged(setting.Circle.AttackRange),
            .AttackWidth = Ranged(setting.Rect.Width),
            .AttackHeight = Ranged(setting.Rect.Height),
            .DetectAngle = setting.DetectAngle,
            .DetectRange = setting.DetectRange,
            .Offset = setting.Offset()};
}

// What is better depends on the pair, so this is no order that std::sort could use.
void PlayerMineController::Insert(const Candidate& candidate, int maxTargets) {
    // Walks up from the end past each worse entry. If two are allowed and A and B are held, a
    // candidate that beats B but not A gets index 1, and B drops out.
    int index = targetCount;
    while (index > 0 && candidate.IsBetterThan(targets[index - 1])) --index;
    if (index >= maxTargets) return;
    targetCount = std::min(targetCount + 1, maxTargets);
    // Moves the tail back by one place, from its end because the ranges overlap; in a full list
    // the last entry is overwritten.
    std::move_backward(targets.begin() + index, targets.begin() + targetCount - 1, targets.begin() + targetCount);
    targets[index] = candidate;
}

void PlayerMineController::OnSwingAnimationEvent(bool isMoving) {
    // Looks again, since things may have moved or broken since the last Update. Without a hit
    // there is no haptic, no hit stop and no event.
    if (!IsMining || !CollectTargets(isMoving) || ApplyDamage() == 0) return;
    services.haptics.PlayHaptic(HapticParam::Medium());
    animation.PlayHitStop(config.hitStopDuration);
    services.order.SendInGameEvent(MineEvent(MineEventType::AttackToRock, 1));
}

// A hit can have all kinds of consequences, down to empty targets, so each is looked up anew.
int PlayerMineController::ApplyDamage() {
    int hits = 0;
    const int damage = status.DiggingPower();
    // Goes through the whole array rather than up to targetCount: unused places hold null and are
    // skipped, and so is the rest if a hit clears the list.
    for (const Candidate& candidate : targets) {
        IMineTarget* target = candidate.target;
        if (!target || !target->CanBeMined()) continue;
        target->TakeDamage(damage,
                           {MineAttackerType::Player, miner, tools.EquippedType(), RockDestructionCause::Unknown});
        services.order.ShowDamageText(target->Transform().WorldPosition(),
                                      {.message = std::to_string(damage), .duration = 0.5f});
        ++hits;
    }
    return hits;
}

void PlayerMineController::UpdateDynamiteTarget() {
    // Cleared first, so that a search without a result leaves no old rock behind.
    DynamiteTargetRock = nullptr;
    constexpr float far = std::numeric_limits<float>::max();
    Candidate best{nullptr, far, far};
    const Shape near = Shape::Ball(visual.MineDetector().WorldPosition(), config.dynamiteDetectRange);
    for (const Collider* collider : FindNear(near, rocks)) {
        auto* target = collider->Object().FindInParents<IMineTarget>();
        auto* holder = dynamic_cast<IDynamiteTarget*>(target);
        // A cast from null gives null, so this also covers a collider without a target, before
        // `target` is used.
        if (!holder || !target->CanBeMined()) continue;
        const Candidate candidate = Judge(*target);
        // The query goes by colliders, this by the target's own position in the plan, so a rock
        // whose edge is in the ball can still be too far.
        if (candidate.sqrDistance > config.dynamiteDetectRange * config.dynamiteDetectRange) continue;
        // The angle counts here even when he stands still, unlike in CollectTargets.
        if (candidate.angle > config.dynamiteDetectAngle || !candidate.IsBetterThan(best)) continue;
        best = candidate;
        DynamiteTargetRock = holder;
    }
}
