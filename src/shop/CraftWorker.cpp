#include "shop/CraftWorker.h"

#include <algorithm>

#include "engine/graphics/Animator.h"
#include "shell/NotiOnHead.h"
#include "shop/CraftMakingStand.h"

static const Registered<CraftWorker> registered;

void CraftWorker::Authored(Fields& field) {
    WorkerBase::Authored(field);
    field("brannicEffect", brannicEffect, Required);
    field("notiNeedOre", needOre.board, Required);
    field("notiNoOutputSpace", noOutputSpace.board, Required);
}

void CraftWorker::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    WorkerBase::Initialize(inGameOrder, place);
    linkedStand = {};
    HideNotices();
}

void CraftWorker::CleanUp() {
    linkedStand = {};
    HideNotices();
    WorkerBase::CleanUp();
}

void CraftWorker::ApplyState(int state) {
    HideNotices();
    Object().SetActive(state > 0);
    if (state <= 0) return;
    PlayAnimation("Idle");
    PlayHireSmoke();
    ApplyUpgradeState();
}

// He hammers as much faster as he is sooner done. Who needs no time at all still has to move.
void CraftWorker::ApplyUpgradeState() {
    const auto timeLeft = [](float rate) { return std::max(1 - std::clamp(rate, 0.0f, 1.0f), 0.05f); };
    animator->stateSpeeds["Making"] = timeLeft(UpgradeBaseValue()) / timeLeft(CraftTimeRate());
}

void CraftWorker::Interaction_Smith(IProductSmith& smith) {
    if (!smith.TrySetup(*this)) return;
    linkedStand = dynamic_cast<CraftMakingStand*>(&smith);
    PlayAnimation("Idle");
}

void CraftWorker::SetPos(Vector3 position, Vector3 rotation) {
    Object().SetWorldPosition(position);
    Object().SetRotation(rotation);
}

void CraftWorker::PlayBrannicEffect() {
    brannicEffect->SetActive(false);
    brannicEffect->SetActive(true);
}

// ---- what keeps him from working

void CraftWorker::Tick(float) {
    const CraftMakingStand* stand = linkedStand.Get();
    const bool isAtWork = stand && stand->Object().IsActive() && stand->IsMaker(*this);
    const bool isFull = isAtWork && stand->OutputStand().IsFull();
    noOutputSpace.Show(isFull);
    needOre.Show(isAtWork && !isFull && !stand->IsMaking() && !stand->HasOre() &&
                 !stand->MaterialStand().HasMaterial());
}

void CraftWorker::HideNotices() {
    needOre.Hide();
    noOutputSpace.Hide();
}

void CraftWorker::Notice::Show(bool show) {
    if (std::exchange(isShown, show) != show) board->Need<NotiOnHead>().SetActive(show);
}

void CraftWorker::Notice::Hide() {
    isShown = false;
    if (!board) return;
    for (NotiOnHead* notice : board->FindInChildren<NotiOnHead>()) notice->ForceOff();
}
