#pragma once
#include "contract/IProductSmith.h"
#include "kit/StateMachine.h"
#include "shop/CraftMaterialStand.h"
#include "shop/CraftOutputStand.h"
#include "shop/FadingView.h"
#include "shop/StayZone.h"

class IProductMaker;
class Visual;

class CraftProgressView final : public ProgressView {};

// A forge for one kind of weapon. While somebody stands at its anvil, he takes one ore after the other from the tray
// beside it, hammers it into a weapon and lays that on the table. If he leaves, the ore stays on the anvil, and whoever
// comes next goes on with it.
class CraftMakingStand final : public FurnitureBase, public IProductSmith {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void Tick(float deltaTime) override;
    void CleanUp() override;
    void ApplyState(int state) override;

    Vector3 MakerPosition() const override { return makingZone->Object().WorldPosition(); }
    Vector3 MakerRotation() const override { return makingZone->Object().World().Rotation(); }
    bool TrySetup(IProductMaker& newMaker) override;
    void Unlink(IProductMaker& oldMaker) override;

    void RefreshMakingTime();    // the maker works faster or slower than before
    float MakingTime() const;    // s, with the maker who is here; never 0
    bool TryMarkProductBlock();  // once for each visit of the miner with weapons in his hands

    ProductType Type() const { return productType; }
    bool HasMaker() const { return maker; }
    bool IsMaker(const IProductMaker& one) const { return maker == &one; }
    bool IsMaking() const { return machine.CurrentState() == &making; }
    bool HasOre() const { return bool(consumeOre); }
    SceneObject& ZoneTransform() const { return makingZone->Object(); }
    CraftMaterialStand& MaterialStand() const { return *materialStand; }
    CraftOutputStand& OutputStand() const { return *outputStand; }

private:
    struct Idle final : IState {
        explicit Idle(CraftMakingStand& stand) : stand(stand) {}
        void Enter() override;
        void Update(float) override;
        CraftMakingStand& stand;
    };
    struct Ready final : IState {
        explicit Ready(CraftMakingStand& stand) : stand(stand) {}
        void Enter() override;
        void Update(float deltaTime) override;
        CraftMakingStand& stand;
        float timer = 0;  // s
    };
    struct Making final : IState {
        explicit Making(CraftMakingStand& stand) : stand(stand) {}
        void Enter() override;
        void Update(float deltaTime) override;
        void Exit() override;
        float Ratio() const;
        CraftMakingStand& stand;
        float timer = 0;  // s; kept when the maker leaves
        float makingTime = 0;
        bool hasDeformed1 = false;
        bool hasDeformed2 = false;
    };

    void TakeNextOre();
    void PutOreOnAnvil();
    void DeformOre(float height);
    void HeatOre();
    void FinishProduct();

    void OnStay(Collider& other);
    void OnExit(Collider& other);
    void ShowParts();
    Task<> Strike();
    void Breathe(float deltaTime);

    ProductType productType = ProductType::Sword;  // its place says which
    std::string model;
    Ref<StayZone> makingZone;
    Ref<CraftMaterialStand> materialStand;
    Ref<CraftOutputStand> outputStand;
    Ref<Visual> visual;
    Ref<SceneObject> standRoot;  // on the anvil
    Ref<SceneObject> smoke;
    Landing landing;  // of ore on the anvil
    Vector3 spin;     // degrees, of an ore that lies there
    CraftProgressView* progressView = nullptr;

    StateMachine machine;
    Idle idle{*this};
    Ready ready{*this};
    Making making{*this};
    IProductMaker* maker = nullptr;
    Subscription staying;
    Subscription leaving;

    Ref<Ore> consumeOre;  // on the anvil
    Running oreMotion;
    bool isPrepared = false;  // the ore has been laid down
    bool isHotMetal = false;  // and glows
    bool hasMarkedProductBlock = false;

    Running strike;
    bool isStriking = false;
    float bellowsTime = 0;  // s
};
