#pragma once
#include "contract/IRepairer.h"
#include "shop/WorkerBase.h"

class Visual;

// Goes to broken training dummies and mends them, one after the other. Where the town has put him he waits when all are
// whole. Several may head for the same one; once somebody has begun, the others look for another.
class RepairerWorker final : public WorkerBase, public IRepairer {
public:
    void OnCreate() override;
    void Tick(float) override;
    void CleanUp() override;
    void ApplyUpgradeState() override;

    void Interaction(TrainingDummy& dummy) override;
    void RepairFinished(TrainingDummy& dummy) override;
    float RepairTime() const override { return UpgradeValue(); }

    bool IsRepairing() const { return bool(repairDummy); }
    void PlayRepairHitFx();

private:
    void OnHired() override { RefreshAnimation(); }
    void LookForWork();
    void RefreshAnimation();
    void ShowHammer(bool show);

    Visual* visual = nullptr;
    bool isHammerShown = true;       // as the model has it
    bool isGoingHome = false;        // or is there
    Ref<TrainingDummy> targetDummy;  // he is on his way to it
    Ref<TrainingDummy> repairDummy;
};
