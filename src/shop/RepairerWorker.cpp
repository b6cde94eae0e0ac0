/*
 * Sends a worker to broken dummies and keeps his animation and hammer in step with what he does.
 * Tick picks a target and walks him there; the dummy's Interaction turns the target into the
 * repair, and RepairFinished frees him for the next Tick.
 */
#include "shop/RepairerWorker.h"

#include "contract/InGameOrder.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/WalkAgent.h"
#include "shop/TrainingDummy.h"

static const Registered<RepairerWorker> registeredRepairerWorker;

void RepairerWorker::OnCreate() {
    WorkerBase::OnCreate();
    visual = &Object().Need<Visual>();
}

void RepairerWorker::CleanUp() {
    targetDummy = {};
    repairDummy = {};
    WorkerBase::CleanUp();
}

void RepairerWorker::ApplyUpgradeState() { animator->stateSpeeds["Repair"] = SpeedUp(); }

void RepairerWorker::Tick(float) {
    // A target that somebody else has begun is dropped here, so the next line can look for another
    // in the same tick.
    if (targetDummy && (!targetDummy->CanRepair(*this) || targetDummy->HasRepairer())) targetDummy = {};
    if (!IsRepairing() && !targetDummy) LookForWork();
    RefreshAnimation();
}

void RepairerWorker::LookForWork() {
    if (TrainingDummy* broken = Order().GetRepairableDummy()) {
        targetDummy = broken;
        isGoingHome = false;
        return mover->GoTo(broken->Object().WorldPosition());
    }
    // He is sent to wait once; the flag stays true until a new target clears it.
    if (!std::exchange(isGoingHome, true)) GoToWait();
}

// He feels the dummy before he stands at it.
void RepairerWorker::Interaction(TrainingDummy& dummy) {
    // TrySetup stands last, so the dummy is asked only when he has arrived at his own target.
    if (IsRepairing() || targetDummy.Get() != &dummy || mover->IsOnHisWay() || !dummy.TrySetup(*this)) return;
    targetDummy = {};
    repairDummy = dummy;
    mover->LookAt(dummy.Object().WorldPosition());
    RefreshAnimation();
}

void RepairerWorker::RepairFinished(TrainingDummy& dummy) {
    repairDummy = {};
    dummy.Unlink(*this);
    RefreshAnimation();
}

void RepairerWorker::PlayRepairHitFx() {
    if (repairDummy) repairDummy->PlayRepairHitFx();
}

void RepairerWorker::RefreshAnimation() {
    ShowHammer(IsRepairing());
    PlayAnimation(IsRepairing() ? "Repair" : mover->IsOnHisWay() ? "Move" : "Idle");
}

void RepairerWorker::ShowHammer(bool show) {
    // Showing the model again is skipped unless the hammer changes.
    if (std::exchange(isHammerShown, show) == show) return;
    LookOptions look;
    if (!show) look.hidden = {"hammer"};
    visual->Show(visual->Model(), look);
}
