#include "player/PlayerAnimation.h"

#include <cmath>

#include "engine/graphics/Animator.h"
#include "player/PlayerVisual.h"

// Each is compared by its address, so there is only one of each.
static const char* const idle = "Player_IDLE";
static const char* const carryIdle = "CarrierWorker_Carry_Idle";
static const char* const walk = "Player_Walk";
static const char* const run = "Player_Run";
static const char* const carryMove = "Player_Carry_Fast";
static const char* const making = "BlackSmithWorker_Hammer";
static const char* const receipt = "ReceptionWorker_Clean";
static const char* const repair = "RepairWorker";
static const char* const pickaxe = "Player_Pickaxe";
static const char* const pickaxeFirst = "Player_Pickaxe_First";
static const char* const hammer = "Player_Hammer";
static const char* const hammerWalk = "Player_Hammer_Walk";
static const char* const drill = "Player_Drill";
static const char* const drillWalk = "Player_Drill_Walk";
static const char* const dynamiteIdle = "Player_Dynamite_Idle";
static const char* const dynamiteMove = "Player_Dynamite_Move";
static const char* const dynamiteInstall = "Player_Dynamite_Install";

PlayerAnimation::PlayerAnimation(PlayerVisual& visual, std::function<bool()> hasCarryObject,
                                 std::function<MineToolType()> getMineToolType)
    : visual(visual),
      animator(visual.Movements()),
      hasCarryObject(std::move(hasCarryObject)),
      getMineToolType(std::move(getMineToolType)) {}

void PlayerAnimation::Tick(float deltaTime) {
    if (hitStopTimer <= 0) return;
    hitStopTimer -= deltaTime;
    if (hitStopTimer <= 0) StopHitStop();
}

void PlayerAnimation::PlayHitStop(float duration) {
    if (duration <= 0) return;
    animator.speed = 0;
    hitStopTimer = duration;
}

void PlayerAnimation::StopHitStop() {
    animator.speed = 1;
    hitStopTimer = 0;
}

const char* PlayerAnimation::MoveState() const { return isMoveSpeedBuffActive ? run : walk; }

const char* PlayerAnimation::MineToolState(bool isFirstStrike) const {
    switch (getMineToolType()) {
        case MineToolType::Hammer: return hammer;
        case MineToolType::Drill: return drill;
        default: return isFirstStrike ? pickaxeFirst : pickaxe;
    }
}

void PlayerAnimation::PlayIdleOrCarryIdle() { Play(hasCarryObject() ? carryIdle : idle); }
void PlayerAnimation::PlayMoveOrCarryMove() { Play(hasCarryObject() ? carryMove : MoveState()); }
void PlayerAnimation::PlayMaking() { Play(making); }
void PlayerAnimation::PlayReceipt() { Play(receipt); }
void PlayerAnimation::PlayDynamiteLocomotion(bool isMoving) { Play(isMoving ? dynamiteMove : dynamiteIdle); }

void PlayerAnimation::PlayRepair(float speed) {
    animator.stateSpeeds[repair] = speed;
    Play(repair);
}

void PlayerAnimation::PlayMineLocomotion(bool isMoving) {
    if (!isMoving) return Play(idle);
    switch (getMineToolType()) {
        case MineToolType::Hammer: return Play(hammerWalk);
        case MineToolType::Drill: return Play(drillWalk);
        default: return Play(MoveState());
    }
}

void PlayerAnimation::PlayDynamiteInstall(float castDuration) {
    if (currentAnim == dynamiteInstall) return;
    animator.stateSpeeds[dynamiteInstall] = castDuration > 0 ? animator.LengthOf(dynamiteInstall) / castDuration : 1;
    Play(dynamiteInstall);
}

void PlayerAnimation::PlayMineTool(bool isFirstStrike, float swingsPerSecond) {
    const char* state = MineToolState(isFirstStrike);
    if (state == currentAnim && swingsPerSecond == currentSwingsPerSecond) return;
    currentSwingsPerSecond = swingsPerSecond;
    Start(state);
    animator.stateSpeeds[state] = animator.LengthOf(state) * swingsPerSecond;
}

void PlayerAnimation::SetMoveSpeed(float value) {
    for (const char* state : {walk, run, carryMove, hammerWalk, drillWalk, dynamiteMove}) animator.stateSpeeds[state] = value;
}

void PlayerAnimation::PlayBrannicEffect() {
    SceneObject& sparks = visual.BrannicEffect();
    sparks.SetActive(false);
    sparks.SetActive(true);
}

void PlayerAnimation::Play(const char* state) {
    if (state == currentAnim) return;
    using enum PlayerVisual::HeldHammer;
    visual.ShowHammer(state == making ? BlackSmith : state == repair ? Repair : None);
    Start(state);
}

void PlayerAnimation::Start(const char* state) {
    if (state == currentAnim) return;
    const bool isSameTool =
        (state == hammer && currentAnim == hammerWalk) || (state == hammerWalk && currentAnim == hammer);
    animator.Play(state, isSameTool ? 0.1f * animator.LengthOf(currentAnim) : 0);
    currentAnim = state;
}

bool PlayerAnimation::TryConsumeInstallCycle() { return TryConsumeCycleCompleted(dynamiteInstall); }

bool PlayerAnimation::TryConsumeCycleCompleted(const char* state) {
    if (animator.State() != state) {
        cyclePrevProgress = 0;
        return false;
    }
    const float progress = animator.Progress() - std::floor(animator.Progress());
    return progress < std::exchange(cyclePrevProgress, progress);
}
