#pragma once
#include <functional>
#include <string>

#include "data/names/MineToolType.h"

class Animator;
class PlayerVisual;

// Moves the miner's body. It knows the states of his model by name, and which of them fits what he carries and holds.
class PlayerAnimation {
public:
    PlayerAnimation(PlayerVisual& visual, std::function<bool()> hasCarryObject,
                    std::function<MineToolType()> getMineToolType, std::function<bool()> isPaying);

    void Tick(float deltaTime);
    void ResetPlaygroundState() { currentAnim = nullptr; }  // the next request plays, even what plays already

    void PlayIdleOrCarryIdle();
    void PlayMoveOrCarryMove();
    float PlayCheer();  // s that it takes
    void PlayMaking();
    void PlayReceipt();
    void PlayRepair(float speed);
    void PlayMineLocomotion(bool isMoving);
    void PlayDynamiteLocomotion(bool isMoving);
    void PlayDynamiteInstall(float castDuration);  // it takes just as long

    // A tool's blows. They land as often as he is strong.
    void PlayMineTool(bool isFirstStrike, float swingsPerSecond);

    // Stands still, as a hit that lands makes one do.
    void PlayHitStop(float duration);
    void StopHitStop();

    void SetMoveSpeed(float value);  // a factor of the walks' speed
    void PlayBrannicEffect();

    // Whether a state that loops has begun anew since the last call.
    bool TryConsumeMineToolCycle(bool isFirstStrike) { return TryConsumeCycleCompleted(MineToolState(isFirstStrike)); }
    bool TryConsumeInstallCycle();

    bool isMoveSpeedBuffActive = false;  // he runs

private:
    const std::string& IdleState() const;
    const std::string& MoveState() const;
    const std::string& MineToolState(bool isFirstStrike) const;
    void Play(const std::string& state);
    void Start(const std::string& state);
    bool TryConsumeCycleCompleted(const std::string& state);

    PlayerVisual& visual;
    Animator& animator;
    std::function<bool()> hasCarryObject;
    std::function<MineToolType()> getMineToolType;
    std::function<bool()> isPaying;

    const std::string* currentAnim = nullptr;  // the last one asked for
    float hitStopTimer = 0;
    float currentSwingsPerSecond = 0;
    float cyclePrevProgress = 0;
};
