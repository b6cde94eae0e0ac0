#pragma once
#include <functional>
#include <memory>
#include <span>

#include "data/ConstantValue.h"
#include "data/names/BuffEffectType.h"
#include "data/names/BuffType.h"
#include "data/names/PlaygroundType.h"
#include "engine/Event.h"
#include "player/IPlayerActorEventSink.h"
#include "player/PlayerActor.h"
#include "player/PlayerAnimation.h"
#include "player/PlayerCarryInventory.h"
#include "player/PlayerDynamiteController.h"
#include "player/PlayerFeedbackController.h"
#include "player/PlayerHands.h"
#include "player/PlayerMineCarryController.h"
#include "player/PlayerMineController.h"
#include "player/PlayerMineToolController.h"
#include "player/PlayerMoveInputReader.h"
#include "player/PlayerObjectTransport.h"
#include "player/PlayerStackSway.h"
#include "player/PlayerStatus.h"

class CraftMakingStand;
class PlayerHolder;

// The mind of the miner whom the player steers: it walks him, mines and trades for him, and decides what he does with
// everything that his body meets. It begins asleep in town; asleep, he stands still and ignores the world.
class PlayerEntity final : public IPlayerActorEventSink {
public:
    // `stick` answers where the thumb points: x to the right, y away from the player, no longer than 1.
    PlayerEntity(PlayerHolder& holder, InGameOrder& order, std::function<Vector2()> stick);
    ~PlayerEntity() override;

    void Tick(float deltaTime);

    void WakeUp();
    void Sleep();
    void SetPlayground(PlaygroundType type);
    void TeleportTo(Vector3 position, Vector3 rotation);
    SceneObject& Transform() const { return actor.Object(); }

    // A walk that the game makes him take, asleep or awake, in real time.
    Task<> AutoMoveToAsync(Vector3 targetPosition) { return AutoMove(actor.Object(), *this, targetPosition); }
    float GetAutoMoveDuration(Vector3 targetPosition) const;  // s

    void SetCarryAnchor(bool show, bool immediate);
    void ShowShouldCompleteBubble() { feedback.ShowShouldCompleteBubble(); }
    void PlayExpGain(int amount, std::optional<Vector3> from);
    void Cheer();  // if he stands in the town, and nothing keeps him busy

    void EquipMineTool(int toolID);
    void ShowEquippedMineToolTemporarily(MineToolType type);  // these three only in town
    void RestoreEquippedMineTool();
    void HideEquippedMineToolTemporarily();

    void ApplyUpgradeState();  // after an upgrade was bought
    void ActivateBuff(BuffType type, float value);
    void DeactivateBuff(BuffType type) { ActivateBuff(type, 0); }

    PlayerStatus& Status() { return status; }
    MineAttackAreaInfo GetAttackAreaInfo() const { return mining.GetAttackAreaInfo(); }

    // What he carries in the mine, for whoever puts it elsewhere. He no longer has it.
    std::vector<Ore*> ReturnCarriedOreList() { return mineCarry.ReturnCarriedOreList(); }
    void ReceiveHandProducts(std::span<Product* const> products);

    // Gives back everything that he has. He is of no use afterwards.
    void ReleaseSceneActor();

    float RepairTime() const override;
    float CheckoutDuration() const override { return ConstantValue::CASH_COUNTER_CHECKOUT_DURATION; }
    float CraftTimeRate() const override { return craftSpeedBuff; }
    void OnObjectHolderInteractionEnter(IObjectHolder& holder) override;
    void OnObjectHolderInteraction(IObjectHolder& holder) override;
    void OnProductSmithInteraction(IProductSmith& smith) override;
    void OnProductMakerSetPosition(Vector3 position, Vector3 rotation) override;
    void OnCashCounterInteraction(CashCounter& cashCounter) override;
    void OnCashCounterCheckout(CashCounter& cashCounter) override;
    void OnCashCounterCheckoutFinished(CashCounter& cashCounter) override;
    void OnTrainingDummyInteraction(TrainingDummy& trainingDummy) override;
    void OnTrainingDummyRepairFinished(TrainingDummy& trainingDummy) override;
    void OnUnlockBeaconInteraction(UnlockBeaconBase& unlockBeacon) override;
    void OnUnlockBeaconInteractionEnd(UnlockBeaconBase& unlockBeacon) override;
    bool TryConsumeCarriedOre(OreType oreType) override;
    void OnGoldBeaconInteraction(GoldBeacon& goldBeacon) override;
    void OnTeleportBeaconInteraction(TeleportBeacon& teleportBeacon) override;
    void OnOreInteraction(Ore& ore) override { mineCarry.Interaction(ore); }
    void OnOrePickUpInteraction(Ore& ore) override { mineCarry.PickUpInteraction(ore); }
    void OnMineralPickUpInteraction(Mineral& mineral) override;
    void OnDynamitePickUpInteraction(Dynamite& dynamite) override;
    bool HasCarriedObject() const override { return inventory.HasAny(); }
    bool HasCarriedProduct() const override { return inventory.HasProduct(); }
    bool IsMineMode() const override { return playgroundType != PlaygroundType::OnGround; }
    bool CanInteract() const override { return isAwake && IsIn(idle); }
    void SetBlockBubble(bool show) override { feedback.SetBlockBubble(show); }
    void SetBlockBubble(bool show, const std::string& textKey, const std::vector<TextValue>& args) override {
        feedback.SetBlockBubble(show, textKey, args);
    }
    std::optional<FootstepSound> GetFootstepSoundData() const override;
    void PlayBrannicEffect() override { animation.PlayBrannicEffect(); }
    void PlayRepairHitFx() override;
    void OnMineSwingAnimationEvent() override;
    void OnMineFirstStrikeEndAnimationEvent() override;
    void OnDynamiteInstallAnimationEvent() override { dynamite.NotifyInstallAnimationEvent(); }
    void EnterCraftReadyAnimation() override;
    void EnterCraftMakingAnimation() override;

private:
    bool IsIn(const IState& state) const { return mainState.CurrentState() == &state; }
    void ToIdle();

    void TickGround(float deltaTime);
    void MoveGround(Vector3 direction, float deltaTime, bool isWalking);
    void TickMine(float deltaTime);
    void TickMining(float deltaTime);
    void TickDynamite(const PlayerMoveInputState& thumb, float deltaTime);
    void AnimateMine();
    void MoveMine(Vector3 direction, float deltaTime);
    void TurnMine(Vector3 direction, float deltaTime);
    const IMineTarget* WorkTarget() const;  // that he digs at
    void Walk(Vector3 direction, float deltaTime);
    void TurnTowards(Vector3 direction, float deltaTime);
    void PauseAfterSwing(MineToolType tool);
    void CelebrateLevel();
    static Task<> CheerOnce(PlayerEntity& player);
    static Task<> AutoMove(SceneObject& body, PlayerEntity& player, Vector3 targetPosition);

    void SubscribeBuffs();
    void ApplyBuff(BuffEffectType effectType);
    void RefreshMoveSpeedAnimation();
    void RefreshLocomotionAnimation();
    void RefreshCarryNotice();
    void SyncMineToolUpgradeStatus();

    // Whether he has to put something down before he can work there. Then he says so, and `mayTell` is asked whether
    // the world shall hear it, too, if it is goods.
    bool IsBlocked(const std::function<bool()>& mayTell);
    void TakePlace(Vector3 position, Vector3 rotation);  // where he works
    bool CanInteractBeacon() const;
    bool IsTradingWith(const UnlockBeaconBase& unlockBeacon) const { return hands.TradedBeacon() == &unlockBeacon; }
    static Task<> FlyToMiner(SceneObject& body, PlayerEntity& player, Ref<Mineral> mineral);
    void ShowDynamiteCast(bool isShown);
    void InstallDynamite();
    void ReleaseHeldDynamite();

    PlayerHolder& holder;
    PlayerActor& actor;
    PlayerVisual& visual;
    PlayerServices services;
    LayerMask groundLayer;
    const PlayerMiningConfig& miningConfig;
    const PlayerCarryConfig& carryConfig;
    float repairTime;  // s, without help

    PlayerStatus status;
    PlayerMineToolController tools;
    PlayerCarryInventory inventory;
    PlayerMoveInputReader input;
    PlayerFeedbackController feedback;
    PlayerAnimation animation;
    PlayerStackSway sway;
    PlayerHands hands;
    PlayerObjectTransport transport;
    PlayerMineCarryController mineCarry;
    PlayerMineController mining;
    PlayerDynamiteController dynamite;

    StateMachine mainState;  // what his body does
    PlayerIdleState idle;
    PlayerMoveState move;
    PlayerRepairState repair;
    PlayerCraftState craft;
    PlayerCashState cash;

    bool isAwake = false;
    PlaygroundType playgroundType = PlaygroundType::OnGround;
    float walkedDistance = 0;  // m, since he last told of it

    // In the mine
    bool isMoving = false;  // the thumb wants him to
    bool isMining = false;  // his body shows it
    bool isFirstMiningStrike = true;
    const IMineTarget* facedTarget = nullptr;  // he has turned to it, or walked into it

    Ref<Dynamite> heldDynamite;
    bool isDynamiteCastShown = false;
    Running lastStep;  // to where he works
    Running hop;       // or over what is in the way; in the air, he can't turn back
    Running cheering;
    CraftMakingStand* craftStand = nullptr;  // at which he works, or worked last
    TrainingDummy* repairDummy = nullptr;    // that he is mending
    float repairSpeedBuff = 0;
    float craftSpeedBuff = 0;
    std::vector<Subscription> subscriptions;
    Ref<PlayerActor> body = actor;  // which may go before his mind does
};
