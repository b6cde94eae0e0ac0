#pragma once
#include <span>

#include "contract/IObjectHolder.h"
#include "engine/Event.h"
#include "engine/physics/TouchListener.h"
#include "goods/Ore.h"
#include "mine/MineRailConfig.h"
#include "services/EffectService.h"
#include "shop/FurnitureBase.h"

class CharacterMover;
class Rock;
class IWorldSnapshotRestoreContext;
class OreContainerView;
struct OreStackSnapshotEntry;

// The ore cart of a mine. The miner, standing beside it, throws in his ore. When it is full, or when he presses the
// button over it, it wants to ride to the town. How it rides is the business of its rail system. On its way it pushes
// aside whoever stands on the rails.
class OreContainer final : public FurnitureBase, public IObjectHolder, public StayListener {
public:
    void Authored(Fields& field) override;

    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void ApplyRailConfig(const MineRailConfig& railConfig);
    void ApplyState(int state) override;  // 0: it stands there and takes nothing; 1: common; 2: improved
    void CleanUp() override;

    bool TryTake(IObject& object, IObjectTransporter* giver) override { return TryTake(object, 0, giver); }
    IObject* Give(const IObjectProperty&, IObjectTransporter*) override { return nullptr; }

    // The nearer the ratio is to 1, the quicker the ore flies.
    bool TryTake(IObject& object, float accelRatio, IObjectTransporter* giver);

    void SetCanTakeOre(bool canTake);
    bool CanTakeOre() const { return canTakeOre; }
    bool HasStoredOre() const { return !storedOres.empty(); }
    int Count() const { return static_cast<int>(storedOres.size()); }
    int Capacity() const { return config->capacity; }

    std::vector<Ore*> PopAllOres();  // the top one first

    // While it rides
    Task<> StartShake();
    Task<> BrakeShake(float duration);

    SceneObject& GoPos4Onboarding() const { return *goPos4Onboarding; }  // where the miner can load it
    SceneObject& TransferButtonRect() const;                             // for arrows that point at it

    std::vector<OreStackSnapshotEntry> CaptureOreSnapshot() const;  // from the bottom up
    void RestoreOreSnapshot(std::span<const OreStackSnapshotEntry> entries, IWorldSnapshotRestoreContext& context);

    Event<> TransferRequested;
    Event<Rock&> RockBreakerTouched;  // a rock is in its way

    void OnTouchEnter(Collider& other) override;
    void OnTouchStay(Collider& other) override;
    void OnTouchExit(Collider& other) override;

private:
    struct Stored {
        Ref<Ore> ore;
        Running flight;  // into the cart
    };
    bool UseActivationVfx() const override { return false; }
    void ShowLoad(bool isInstant);
    void RefreshTransferButton();
    void RequestTransfer();
    void Receive();
    void StopIntakeSmoke();
    Task<> IntakeShake();
    void PushAside(CharacterMover& person) const;

    Ref<SceneObject> body;       // all that is seen of it, with its load; tilts
    Ref<SceneObject> stackRoot;  // on the body
    Ref<SceneObject> smokePivot;
    Ref<SceneObject> goPos4Onboarding;
    Ref<SceneObject> solid;  // what one bumps into while it stands
    EffectData smokeEffect;

    const MineRailConfig* config = nullptr;
    OreContainerView* view = nullptr;
    std::vector<Stored> storedOres;  // from the bottom up
    int flyingCount = 0;
    bool hasTransporter = false;  // somebody who carries something stands beside it
    bool canTakeOre = false;
    Running intakeShake;
    PlayingEffect intakeSmoke;
    Subscription clicked;
};
