/*
 * Gives the world one object to touch, whatever role the miner plays for it, and turns each
 * contact into a call on the sink. Initialize has to come first, since the forwarding methods
 * reach the sink through Sink(), which throws while none is set. Answers such as durations and
 * permissions travel back the same way, and the body stores none of them. Its own state is just
 * the authored parts, the turning speed and the pointer to the sink.
 */
#pragma once
#include "contract/IBeaconInteractor.h"
#include "contract/ICashier.h"
#include "contract/IObjectHolder.h"
#include "contract/IPlayerActor.h"
#include "contract/IProductMaker.h"
#include "contract/IRepairer.h"
#include "engine/physics/CharacterMover.h"
#include "player/IPlayerActorEventSink.h"

// Declared ahead only: SetPickupRadius, which needs the whole class, is defined in the source
// file.
class PlayerOrePickupTrigger;

// The miner's body: all that the world can touch of him. It plays his roles for everything that he meets, and tells his
// mind of each contact; that is where it is decided what he does.
class PlayerActor final : public Component,
                          public IPlayerActor,
                          public IObjectTransporter,
                          public IProductMaker,
                          public ICraftMakerPresentation,
                          public IBeaconInteractor,
                          public ICashier,
                          public IRepairer {
public:
    void Authored(Fields& field) override;

    // From now on, the sink hears of everything; nullptr: nobody does.
    void Initialize(IPlayerActorEventSink* newSink) { sink = newSink; }

    SceneObject& Transform() const override { return Object(); }
    // The part behind this reference comes from Authored, so it can be asked for only once the
    // fields are bound. The same holds for CarryAnchor and SetPickupRadius.
    CharacterMover& Mover() const { return *characterController; }
    SceneObject& CarryAnchor() const { return *carryAnchor; }  // for what he carries in town
    float RotationSpeed() const { return rotationSpeed; }
    void SetPickupRadius(float radius);

    // His hands and feet have found something.
    void PickUpInteraction(Ore& ore) { Sink().OnOrePickUpInteraction(ore); }
    void PickUpInteraction(Mineral& mineral) { Sink().OnMineralPickUpInteraction(mineral); }
    void PickUpInteraction(Dynamite& dynamite) { Sink().OnDynamitePickUpInteraction(dynamite); }
    // An ore can be met in two ways, and they reach the sink as different calls: a kick as
    // OnOreInteraction, a pick-up as OnOrePickUpInteraction. Mixing them up would still compile,
    // since both take an Ore.
    void KickInteraction(Ore& ore) { Sink().OnOreInteraction(ore); }

    // Even these plain questions throw std::logic_error while there is no sink; they don't fall
    // back to false.
    bool HasCarriedObject() const override { return Sink().HasCarriedObject(); }
    bool HasCarriedProduct() const override { return Sink().HasCarriedProduct(); }
    bool IsMineMode() const override { return Sink().IsMineMode(); }
    bool CanInteract() const override { return Sink().CanInteract(); }
    void SetBlockBubble(bool show) override { Sink().SetBlockBubble(show); }
    void SetBlockBubble(bool show, const std::string& textKey, const std::vector<TextValue>& args) override {
        Sink().SetBlockBubble(show, textKey, args);
    }

    void InteractionEnter(IObjectHolder& holder) override { Sink().OnObjectHolderInteractionEnter(holder); }
    void Interaction(IObjectHolder& holder) override { Sink().OnObjectHolderInteraction(holder); }

    void Interaction_Smith(IProductSmith& smith) override { Sink().OnProductSmithInteraction(smith); }
    void SetPos(Vector3 position, Vector3 rotation) override { Sink().OnProductMakerSetPosition(position, rotation); }
    float CraftTimeRate() const override { return Sink().CraftTimeRate(); }
    void EnterCraftReadyAnimation() override { Sink().EnterCraftReadyAnimation(); }
    void EnterCraftMakingAnimation() override { Sink().EnterCraftMakingAnimation(); }

    bool TryConsumeCarriedOre(OreType oreType) override { return Sink().TryConsumeCarriedOre(oreType); }
    // The overloads named Interaction are chosen at compile time by the declared type of the
    // argument. A beacon derived from UnlockBeaconBase lands here unless it has an overload of its
    // own.
    void Interaction(UnlockBeaconBase& unlockBeacon) override { Sink().OnUnlockBeaconInteraction(unlockBeacon); }
    void EndInteraction(UnlockBeaconBase& unlockBeacon) override { Sink().OnUnlockBeaconInteractionEnd(unlockBeacon); }
    void Interaction(GoldBeacon& goldBeacon) override { Sink().OnGoldBeaconInteraction(goldBeacon); }
    void Interaction(TeleportBeacon& teleportBeacon) override { Sink().OnTeleportBeaconInteraction(teleportBeacon); }

    void Interaction(CashCounter& cashCounter) override { Sink().OnCashCounterInteraction(cashCounter); }
    void Checkout(CashCounter& cashCounter) override { Sink().OnCashCounterCheckout(cashCounter); }
    void CheckoutFinished(CashCounter& cashCounter) override { Sink().OnCashCounterCheckoutFinished(cashCounter); }
    float CheckoutDuration() const override { return Sink().CheckoutDuration(); }

    void Interaction(TrainingDummy& trainingDummy) override { Sink().OnTrainingDummyInteraction(trainingDummy); }
    void RepairFinished(TrainingDummy& trainingDummy) override { Sink().OnTrainingDummyRepairFinished(trainingDummy); }
    float RepairTime() const override { return Sink().RepairTime(); }

    // What the movements of his body say.
    IPlayerActorEventSink& Sink() const;

private:
    Ref<CharacterMover> characterController;
    float rotationSpeed = 10;  // the share of the way that he turns in a second, tenfold
    Ref<SceneObject> carryAnchor;
    Ref<PlayerOrePickupTrigger> pickupTrigger;

    // Not owned: nothing here deletes it. It has to outlive its use by this body, or be replaced
    // through Initialize before it goes.
    IPlayerActorEventSink* sink = nullptr;
};
