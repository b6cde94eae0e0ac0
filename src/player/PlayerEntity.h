#pragma once
#include <functional>
#include <memory>
#include <span>

#include "engine/Ref.h"
#include "engine/Task.h"
#include "engine/Vector2.h"
#include "player/IPlayerActorEventSink.h"

enum class BuffType;
enum class MineToolType;
enum class PlaygroundType;
class InGameOrder;
class PlayerHolder;
class Product;

// The mind of the miner whom the player steers: it walks him, mines and trades for him, and decides what he does with
// everything that his body meets. It sleeps until it is woken; asleep, he stands still and ignores the world.
class PlayerEntity final : public IPlayerActorEventSink {
public:
    explicit PlayerEntity(PlayerHolder& holder);
    ~PlayerEntity() override;

    // `stick` answers where the thumb points: x to the right, y away from the player, no longer than 1.
    void Initialize(InGameOrder& inGameOrder, std::function<Vector2()> stick);
    void Tick(float deltaTime);

    void WakeUp();
    void Sleep();
    void SetPlayground(PlaygroundType type);
    void TeleportTo(Vector3 position, Vector3 rotation);
    SceneObject& Transform() const;

    // A walk that the game makes him take, asleep or awake, in real time.
    Task<> AutoMoveToAsync(Vector3 targetPosition);
    float GetAutoMoveDuration(Vector3 targetPosition) const;  // s

    void SetCarryAnchor(bool show, bool immediate);
    void ShowShouldCompleteBubble();
    void PlayGoldAbsorb(int amount, std::function<void()> onComplete);
    void PlayExpGain(int amount);

    void EquipMineTool(int toolID);
    void ShowEquippedMineToolTemporarily(MineToolType type);
    void RestoreEquippedMineTool();
    void HideEquippedMineToolTemporarily();

    void ApplyUpgradeState();  // after an upgrade was bought
    void ActivateBuff(BuffType type, float value);
    void DeactivateBuff(BuffType type);

    // What he carries in the mine, for whoever puts it elsewhere. He no longer has it.
    std::vector<Ref<Ore>> ReturnCarriedOreList();
    void ReceiveHandProducts(std::span<Product* const> products);

    void ReleaseSceneActor();  // gives back everything that he has; he is of no use afterwards

    float RepairTime() const override;
    int RepairPriority() const override;
    float CheckoutDuration() const override;
    float CraftTimeRate() const override;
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
    void OnOreInteraction(Ore& ore) override;
    void OnOrePickUpInteraction(Ore& ore) override;
    void OnMineralPickUpInteraction(Mineral& mineral) override;
    void OnDynamitePickUpInteraction(Dynamite& dynamite) override;
    bool HasCarriedObject() const override;
    bool HasCarriedProduct() const override;
    bool IsMineMode() const override;
    bool CanInteract() const override;
    void SetBlockBubble(bool show) override;
    void SetBlockBubble(bool show, const std::string& textKey, const std::vector<std::string>& args) override;
    std::optional<FootstepSound> GetFootstepSoundData() const override;
    void PlayBrannicEffect() override;
    void PlayRepairHitFx() override;
    void OnMineSwingAnimationEvent() override;
    void OnMineFirstStrikeEndAnimationEvent() override;
    void OnDynamiteInstallAnimationEvent() override;
    void EnterCraftReadyAnimation() override;
    void EnterCraftMakingAnimation() override;

private:
    struct Parts;  // his controllers
    std::unique_ptr<Parts> parts;
};
