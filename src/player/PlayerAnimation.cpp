/*
 * Chooses which movement the miner's animator shows and how fast it runs, from what he carries,
 * which tool he has and whether he is paying. Most requests go through Play, which also sets the
 * hammer in his hand, and then Start, which remembers the current state; a repeated request
 * therefore doesn't begin the movement again. PlayMineTool goes to Start directly, because it also
 * has to follow changes of the swing rate. Tick has to run regularly, or a freeze begun by
 * PlayHitStop lasts until StopHitStop is called.
 */
#include "player/PlayerAnimation.h"

#include <cmath>

#include "engine/graphics/Animator.h"
#include "player/PlayerVisual.h"

// Each is compared by its address, so there is only one of each.
static const std::string idle = "Player_IDLE";
static const std::string carryIdle = "CarrierWorker_Carry_Idle";
static const std::string pay = "Player_Pay";
static const std::string cheer = "Player_Cheer";
static const std::string walk = "Player_Walk";
static const std::string run = "Player_Run";
static const std::string carryMove = "Player_Carry_Fast";
static const std::string making = "BlackSmithWorker_Hammer";
static const std::string receipt = "ReceptionWorker_Clean";
static const std::string repair = "RepairWorker";
static const std::string pickaxe = "Player_Pickaxe";
static const std::string pickaxeFirst = "Player_Pickaxe_First";
static const std::string hammer = "Player_Hammer";
static const std::string hammerWalk = "Player_Hammer_Walk";
static const std::string drill = "Player_Drill";
static const std::string drillWalk = "Player_Drill_Walk";
static const std::string dynamiteIdle = "Player_Dynamite_Idle";
static const std::string dynamiteMove = "Player_Dynamite_Move";
static const std::string dynamiteInstall = "Player_Dynamite_Install";

PlayerAnimation::PlayerAnimation(PlayerVisual& visual, std::function<bool()> hasCarryObject,
                                 std::function<MineToolType()> getMineToolType, std::function<bool()> isPaying)
    : visual(visual),
      animator(visual.Movements()),
      hasCarryObject(std::move(hasCarryObject)),
      getMineToolType(std::move(getMineToolType)),
      isPaying(std::move(isPaying)) {}

void PlayerAnimation::Tick(float deltaTime) {
    if (hitStopTimer <= 0) return;
    hitStopTimer -= deltaTime;
    if (hitStopTimer <= 0) StopHitStop();
}

// A new freeze replaces the time left and doesn't add to it: with 0.2 s remaining, a call with
// 0.05 leaves 0.05. It stops the animator as a whole, so the speeds set for single states survive
// it.
void PlayerAnimation::PlayHitStop(float duration) {
    if (duration <= 0) return;
    animator.speed = 0;
    hitStopTimer = duration;
}

void PlayerAnimation::StopHitStop() {
    animator.speed = 1;
    hitStopTimer = 0;
}

const std::string& PlayerAnimation::IdleState() const { return isPaying() ? pay : idle; }
const std::string& PlayerAnimation::MoveState() const { return isMoveSpeedBuffActive ? run : walk; }

const std::string& PlayerAnimation::MineToolState(bool isFirstStrike) const {
    switch (getMineToolType()) {
        case MineToolType::Hammer: return hammer;
        case MineToolType::Drill: return drill;
        default: return isFirstStrike ? pickaxeFirst : pickaxe;
    }
}

// Carrying comes before paying: with something in his hands, isPaying isn't even asked.
void PlayerAnimation::PlayIdleOrCarryIdle() { Play(hasCarryObject() ? carryIdle : IdleState()); }
void PlayerAnimation::PlayMoveOrCarryMove() { Play(hasCarryObject() ? carryMove : MoveState()); }
float PlayerAnimation::PlayCheer() {
    Play(cheer);
    return animator.LengthOf(cheer);
}
void PlayerAnimation::PlayMaking() { Play(making); }
void PlayerAnimation::PlayReceipt() { Play(receipt); }
void PlayerAnimation::PlayDynamiteLocomotion(bool isMoving) { Play(isMoving ? dynamiteMove : dynamiteIdle); }

void PlayerAnimation::PlayRepair(float speed) {
    // Set before Play, which returns early for the current state, so a new speed takes hold even
    // in the middle of a repair.
    animator.stateSpeeds[repair] = speed;
    Play(repair);
}

void PlayerAnimation::PlayMineLocomotion(bool isMoving) {
    if (!isMoving) return Play(IdleState());
    switch (getMineToolType()) {
        case MineToolType::Hammer: return Play(hammerWalk);
        case MineToolType::Drill: return Play(drillWalk);
        default: return Play(MoveState());
    }
}

void PlayerAnimation::PlayDynamiteInstall(float castDuration) {
    // While the installation is the current state, a different castDuration is ignored.
    if (currentAnim == &dynamiteInstall) return;
    // Fits one run of the movement into the cast: 3 s of movement for a cast of 1.5 s gives speed
    // 2. A duration of zero or less would make no sense as a divisor and leaves the speed at 1.
    animator.stateSpeeds[dynamiteInstall] = castDuration > 0 ? animator.LengthOf(dynamiteInstall) / castDuration : 1;
    Play(dynamiteInstall);
}

void PlayerAnimation::PlayMineTool(bool isFirstStrike, float swingsPerSecond) {
    const std::string& state = MineToolState(isFirstStrike);
    // The rate is compared too. If only it has changed, Start does nothing and the swing goes on
    // at its new speed.
    if (&state == currentAnim && swingsPerSecond == currentSwingsPerSecond) return;
    currentSwingsPerSecond = swingsPerSecond;
    Start(state);
    // One run of the movement is one swing: 1.2 s long at 2 swings per second gives speed 2.4, so
    // each takes 0.5 s.
    animator.stateSpeeds[state] = animator.LengthOf(state) * swingsPerSecond;
}

void PlayerAnimation::SetMoveSpeed(float value) {
    for (const std::string* state : {&walk, &run, &carryMove, &hammerWalk, &drillWalk, &dynamiteMove})
        animator.stateSpeeds[*state] = value;
}

void PlayerAnimation::PlayBrannicEffect() {
    SceneObject& sparks = visual.BrannicEffect();
    // Off first, so that switching on is a real change even if the sparks are still active from
    // last time.
    sparks.SetActive(false);
    sparks.SetActive(true);
}

void PlayerAnimation::Play(const std::string& state) {
    if (&state == currentAnim) return;
    using enum PlayerVisual::HeldHammer;
    // Any state other than these two asks for None, so leaving the forge or a repair through Play
    // also puts the hammer away.
    visual.ShowHammer(&state == &making ? BlackSmith : &state == &repair ? Repair : None);
    Start(state);
}

void PlayerAnimation::Start(const std::string& state) {
    if (&state == currentAnim) return;
    const bool isSameTool =
        (&state == &hammer && currentAnim == &hammerWalk) || (&state == &hammerWalk && currentAnim == &hammer);
    // isSameTool is true only if currentAnim points to one of the two hammer states, so it can't
    // be null where it is followed here.
    animator.Play(state, isSameTool ? 0.1f * animator.LengthOf(*currentAnim) : 0);
    currentAnim = &state;
}

bool PlayerAnimation::TryConsumeInstallCycle() { return TryConsumeCycleCompleted(dynamiteInstall); }

// Notices the end of a run by the fraction falling back: 0.95 and then 1.05 gives 0.05 < 0.95, so
// true, once. It must be asked often, since a step from 0.3 to 1.4 gives 0.4 and goes unnoticed.
// The remembered fraction is shared, so asking about two states in turn would mix them up.
bool PlayerAnimation::TryConsumeCycleCompleted(const std::string& state) {
    if (animator.State() != state) {
        // Forgets the old fraction, so that the next installation doesn't count as completed on
        // its first look.
        cyclePrevProgress = 0;
        return false;
    }
    const float progress = animator.Progress() - std::floor(animator.Progress());
    return progress < std::exchange(cyclePrevProgress, progress);
}
