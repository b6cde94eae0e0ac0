#pragma once
#include "contract/IFacility.h"
#include "engine/physics/TouchListener.h"
#include "services/EffectParam.h"
#include "services/SoundParam.h"
#include "shop/FurnitureBase.h"
#include "shop/UpgradeView.h"

class CustomerEntity;
class IRepairer;
class Visual;

// "Data/TrainingDummyConfig.asset". Times are in seconds.
struct TrainingDummyConfig {
    void Authored(Fields& field);

    Vector3 trainingOffset;  // m, from the dummy to whoever trains
    Vector3 punchRotation{0, 0, 7};
    float punchDuration = 1.25f;
    int punchVibrato = 8;
    EffectData repairHitEffect, repairDoneEffect, breakVisualEffect;
    SoundEffectData repairDoneSound;
    int hpPerSegment = 100;
    float backFillSpeed = 1;
    float hpFillFlashPeakAlpha = 1;
    float hpFillFlashDuration = 0.3f;
    FadeConfig hpViewFade, progressViewFade;
};

// What is left of a dummy. The light part behind shows what the last blow took.
class TrainingDummyHpView final : public FadingView {
public:
    void Authored(Fields& field) override;
    void OnFrame(float seconds) override;

    void Use(const TrainingDummyConfig& newConfig);
    void Set(float ratio) { target = ratio; }
    void SetSegmentCount(int count);
    void Flash();

private:
    Task<> Flare();

    Ref<Image> backFill;
    Ref<Image> frontFill;
    Ref<Image> fillFlash;
    Ref<Widget> segmentTemplate;
    const TrainingDummyConfig* config = nullptr;
    std::vector<SceneObject*> segments;
    float target = 1;
    Running flash;
};
class TrainingDummyProgressView final : public ProgressView {};

// Customers try their weapons on it until it breaks. Then somebody has to mend it; several are faster.
class TrainingDummy final : public FurnitureBase, public IFacility, public StayListener {
public:
    void Authored(Fields& field) override;
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void Tick(float deltaTime) override;
    void CleanUp() override;
    void ApplyState(int newState) override;  // 0: not built
    void ApplyUpgradeState();                // one of its upgrades was bought
    void PlayUpgradeFx();
    void SetHpByRatio(float ratio);

    // One customer at a time.
    bool Accept(CustomerEntity& customer);           // and he comes
    bool RestoreTraining(CustomerEntity& customer);  // he is here already
    void TrainingComplete();
    Vector3 GetTrainingPoint() const;
    void TakeDamage(int damage);

    bool CanRepair(const IRepairer& repairer) const;
    bool TrySetup(IRepairer& repairer);
    void Unlink(IRepairer& repairer);
    void PlayRepairHitFx();

    int Hp() const { return hp; }
    bool IsBroken() const { return hp <= 0; }
    bool CanTrain() const { return !IsBroken() && !isOccupied; }
    bool HasRepairer() const { return !repairers.empty(); }
    bool IsRepairAlertRequired() const;
    CustomerEntity* TrainingCustomer() const { return isOccupied ? trainingCustomer.Get() : nullptr; }

    bool IsFacilityUpgradeButtonVisible() const override { return isVisibleUpgradeView; }
    Widget& FacilityUpgradeButtonRect() const override { return upgradeView->ButtonRect(); }
    void SetFacilityUpgradeView(bool active) override { isFacilityUpgradeViewActive = active; }

    void OnTouchEnter(Collider& other) override;
    void OnTouchStay(Collider& other) override;
    void OnTouchExit(Collider& other) override;

private:
    int FocusMaxHp() const;
    void ShowHp();
    void ShowSegments();
    void ShowLook();
    void Break();
    void Mend(float deltaTime);
    void EndRepair();
    void Refill();
    void UpdateViews(float deltaTime);
    Task<> Wobble();
    Task<> SpringUp();
    Task<> Blink();

    Ref<Visual> visual;
    Ref<SceneObject> brokenEffect;
    Ref<SceneObject> upgradeFx;
    const TrainingDummyConfig* config = nullptr;
    TrainingDummyHpView* hpView = nullptr;
    TrainingDummyProgressView* progressView = nullptr;
    UpgradeView* upgradeView = nullptr;

    int state = 0;
    int hp = 0;
    std::vector<IRepairer*> repairers;
    float repairProgress = 0;    // 1: done
    float repairAlertTimer = 0;  // s without anybody who mends it
    float hpViewTimer = 0;       // s that it still shows after a blow
    bool isOccupied = false;
    Ref<CustomerEntity> trainingCustomer;
    bool isVisibleHp = false;
    bool isVisibleUpgradeView = false;
    bool isFacilityUpgradeViewActive = true;  // off while upgrades are being bought
    bool hasArrived = false;                  // the miner
    bool hasCalledMiner = false;              // who still stands here
    Running wobble;
    Running blink;
};
