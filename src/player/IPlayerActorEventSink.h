/*
 * Declares the one channel between the miner's body and whatever decides for him. Contacts and
 * moments in his movements come in as calls, while questions about his state are answered through
 * return values. PlayerActor holds a pointer to one implementer and forwards the world's calls to
 * it unchanged, so the rules about what he may do belong in the implementer and not in the body.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/Format.h"
#include "engine/Vector3.h"

// An enum class declared without its values has int beneath it, so it can be passed by value here.
// Its full definition must keep that type or the two won't compile together. The classes are used
// by reference only and need no headers.
enum class OreType;
class CashCounter;
class Dynamite;
class GoldBeacon;
class IObjectHolder;
class IProductSmith;
class Mineral;
class Ore;
class TeleportBeacon;
class TrainingDummy;
class UnlockBeaconBase;

// A sound that a foot makes on the ground.
struct FootstepSound {
    std::string key;
    float volume;
};

// Hears of everything that the miner's body touches and what its movements say. The miner's mind implements it.
class IPlayerActorEventSink {
public:
    virtual ~IPlayerActorEventSink() = default;

    virtual float RepairTime() const = 0;        // s
    virtual float CheckoutDuration() const = 0;  // s
    virtual float CraftTimeRate() const = 0;

    virtual void OnObjectHolderInteractionEnter(IObjectHolder& holder) = 0;
    virtual void OnObjectHolderInteraction(IObjectHolder& holder) = 0;
    virtual void OnProductSmithInteraction(IProductSmith& smith) = 0;
    virtual void OnProductMakerSetPosition(Vector3 position, Vector3 rotation) = 0;
    virtual void OnCashCounterInteraction(CashCounter& cashCounter) = 0;
    virtual void OnCashCounterCheckout(CashCounter& cashCounter) = 0;
    virtual void OnCashCounterCheckoutFinished(CashCounter& cashCounter) = 0;
    virtual void OnTrainingDummyInteraction(TrainingDummy& trainingDummy) = 0;
    virtual void OnTrainingDummyRepairFinished(TrainingDummy& trainingDummy) = 0;
    virtual void OnUnlockBeaconInteraction(UnlockBeaconBase& unlockBeacon) = 0;
    virtual void OnUnlockBeaconInteractionEnd(UnlockBeaconBase& unlockBeacon) = 0;
    // Unlike the contacts around it, this one answers: PlayerActor hands the result straight back
    // to its caller.
    virtual bool TryConsumeCarriedOre(OreType oreType) = 0;
    virtual void OnGoldBeaconInteraction(GoldBeacon& goldBeacon) = 0;
    virtual void OnTeleportBeaconInteraction(TeleportBeacon& teleportBeacon) = 0;
    virtual void OnOreInteraction(Ore& ore) = 0;
    virtual void OnOrePickUpInteraction(Ore& ore) = 0;
    virtual void OnMineralPickUpInteraction(Mineral& mineral) = 0;
    virtual void OnDynamitePickUpInteraction(Dynamite& dynamite) = 0;

    // PlayerActor keeps no copy of these answers and asks again at each call, so they must hold at
    // the moment of asking.
    virtual bool HasCarriedObject() const = 0;
    virtual bool HasCarriedProduct() const = 0;
    virtual bool IsMineMode() const = 0;
    virtual bool CanInteract() const = 0;
    virtual void SetBlockBubble(bool show) = 0;
    virtual void SetBlockBubble(bool show, const std::string& textKey, const std::vector<TextValue>& args) = 0;

    // Nothing where his steps make no sound.
    virtual std::optional<FootstepSound> GetFootstepSoundData() const = 0;
    virtual void PlayBrannicEffect() = 0;
    virtual void PlayRepairHitFx() = 0;
    virtual void OnMineSwingAnimationEvent() = 0;
    virtual void OnMineFirstStrikeEndAnimationEvent() = 0;
    virtual void OnDynamiteInstallAnimationEvent() = 0;
    virtual void EnterCraftReadyAnimation() = 0;
    virtual void EnterCraftMakingAnimation() = 0;
};
