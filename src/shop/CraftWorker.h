#pragma once
#include "contract/IProductMaker.h"
#include "shop/WorkerBase.h"

class CraftMakingStand;
class NotiOnHead;

// A smith for one kind of weapon. He stands at his anvil whenever it is free, and tells from afar what keeps him from
// working: no ore, or no room for what he makes.
class CraftWorker final : public WorkerBase, public IProductMaker, public ICraftMakerPresentation {
public:
    void Authored(Fields& field) override;
    void OnDisable() override { HideNotices(); }
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void Tick(float deltaTime) override;
    void CleanUp() override;
    void ApplyUpgradeState() override;

    void Interaction_Smith(IProductSmith& smith) override;
    void SetPos(Vector3 position, Vector3 rotation) override;
    float CraftTimeRate() const override { return UpgradeValue(); }
    void EnterCraftReadyAnimation() override { PlayAnimation("Idle"); }
    void EnterCraftMakingAnimation() override { PlayAnimation("Making"); }

    void PlayBrannicEffect();  // sparks, at each blow

private:
    void OnHired() override { PlayAnimation("Idle"); }
    void HideNotices();

    Ref<SceneObject> brannicEffect;
    Ref<SceneObject> needOreBoard;
    Ref<SceneObject> noOutputSpaceBoard;
    NotiOnHead* notiNeedOre = nullptr;
    NotiOnHead* notiNoOutputSpace = nullptr;
    Ref<CraftMakingStand> linkedStand;
};
