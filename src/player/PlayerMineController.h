#pragma once
#include <array>
#include <span>

#include "contract/IMineTarget.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Shape.h"
#include "player/MineAttackAreaInfo.h"
#include "player/PlayerServices.h"

struct BuffDetailData;
class Collider;
class PlayerAnimation;
class PlayerMineToolController;
class PlayerStatus;
class PlayerVisual;
struct PlayerMiningConfig;

// Decides what the miner hits in a mine, and when. If something breakable is near enough, he digs by himself; each blow
// then hits the best targets that his tool reaches.
class PlayerMineController {
public:
    PlayerMineController(PlayerVisual& visual, PlayerAnimation& animation, const PlayerMineToolController& tools,
                         const PlayerMiningConfig& config, const PlayerStatus& status, PlayerServices services,
                         const SceneObject& miner);

    // Looks around. He begins to dig when there has been something for a moment, and ends when there has been nothing.
    void Update(float deltaTime, bool isMoving);

    // A blow lands.
    void OnSwingAnimationEvent(bool isMoving);

    void UpdateDynamiteTarget();
    void ClearTargets();
    void ResetRuntimeState();

    MineAttackAreaInfo GetAttackAreaInfo() const;  // all zero if he has no tool

    void ApplyDiggingCountBuff(const BuffDetailData* data);
    void ApplyDiggingRangeBuff(const BuffDetailData* data);

    bool IsMining = false;

    // These are good until the next look around, which is every frame.
    IMineTarget* DetectedPriorityTarget = nullptr;  // what he turns to
    IDynamiteTarget* DynamiteTargetRock = nullptr;

private:
    struct Candidate {
        IMineTarget* target = nullptr;
        float sqrDistance = 0;  // from where he looks, in the plan
        float angle = 0;        // degrees from where he looks
        bool IsBetterThan(const Candidate& other) const;
    };

    bool CollectTargets(bool isMoving);
    std::span<Collider* const> FindNear(const Shape& space, LayerMask layers);
    Candidate Judge(IMineTarget& target) const;
    void Insert(const Candidate& candidate, int maxTargets);
    int MaxAttackTargets() const;
    float Ranged(float length) const;
    int ApplyDamage();

    PlayerVisual& visual;
    PlayerAnimation& animation;
    const PlayerMineToolController& tools;
    const PlayerMiningConfig& config;
    const PlayerStatus& status;
    PlayerServices services;
    const SceneObject& miner;
    LayerMask breakable;
    LayerMask rocks;

    std::array<Collider*, 16> nearby{};
    std::array<Candidate, 8> targets{};  // the best first
    int targetCount = 0;
    float mineDetectTimer = 0;
    float mineLostTimer = 0;
    const BuffDetailData* diggingCountBuff = nullptr;
    const BuffDetailData* diggingRangeBuff = nullptr;
};
