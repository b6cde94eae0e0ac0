/*
 * Links a hired smith to the forge that accepts him, and shows above him why he stands idle.
 * Interaction_Smith remembers the forge, and Tick asks it anew in each frame, so no notice depends
 * on an event that might be missed. The forge drives his animations through the maker interface,
 * and upgrades change how fast the hammering clip runs.
 */
#include "shop/CraftWorker.h"

#include <algorithm>

#include "data/ResourceKey.h"
#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "engine/graphics/Animator.h"
#include "services/ResourceService.h"
#include "shop/CraftMakingStand.h"
#include "uikit/NotiOnHead.h"

static const Registered<CraftWorker> registeredCraftWorker;

void CraftWorker::Authored(Fields& field) {
    WorkerBase::Authored(field);
    field("brannicEffect", brannicEffect, Required);
    field("notiNeedOre", needOreBoard, Required);
    field("notiNoOutputSpace", noOutputSpaceBoard, Required);
}

void CraftWorker::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    WorkerBase::Initialize(inGameOrder, place);
    notiNeedOre = &needOreBoard->Need<NotiOnHead>();
    notiNoOutputSpace = &noOutputSpaceBoard->Need<NotiOnHead>();
    HideNotices();
}

void CraftWorker::CleanUp() {
    linkedStand = {};
    HideNotices();
    WorkerBase::CleanUp();
}

// He hammers as much faster as he is sooner done. Who needs no time at all still has to move.
void CraftWorker::ApplyUpgradeState() {
    // A base rate of 0.2 and a present one of 0.6 leave 0.8 and 0.4 of the time, so he hammers at
    // speed 2. The floor of 0.05 keeps the division from reaching zero.
    const auto timeLeft = [](float rate) { return std::max(1 - std::clamp(rate, 0.0f, 1.0f), 0.05f); };
    animator->stateSpeeds["Making"] = timeLeft(UpgradeBaseValue()) / timeLeft(CraftTimeRate());
}

void CraftWorker::Interaction_Smith(IProductSmith& smith) {
    if (!smith.TrySetup(*this)) return;
    linkedStand = dynamic_cast<CraftMakingStand*>(&smith);
    if (linkedStand)
        notiNoOutputSpace->ShowIcon(
            ResourceService::GetSprite(ResourceKey::GetWeaponIcon(linkedStand->Type(), OreType::Silver, 1)));
    PlayAnimation("Idle");
}

void CraftWorker::SetPos(Vector3 position, Vector3 rotation) {
    Object().SetWorldPosition(position);
    Object().SetRotation(rotation);
}

void CraftWorker::PlayBrannicEffect() {
    // Switching it off first lets the effect start anew when it is still active from the blow
    // before.
    brannicEffect->SetActive(false);
    brannicEffect->SetActive(true);
}

// ---- what keeps him from working

void CraftWorker::Tick(float) {
    const CraftMakingStand* stand = linkedStand.Get();
    // The link outlasts his stay at the anvil, so the forge must confirm that he is still its
    // maker.
    const bool isAtWork = stand && stand->Object().IsActive() && stand->IsMaker(*this);
    const bool isFull = isAtWork && stand->OutputStand().IsFull();
    notiNoOutputSpace->SetActive(isFull);
    notiNeedOre->SetActive(isAtWork && !isFull && !stand->IsMaking() && !stand->HasOre() &&
                           !stand->MaterialStand().HasMaterial());
}

void CraftWorker::HideNotices() {
    // Both are null until Initialize has run, and OnDisable may come earlier.
    for (NotiOnHead* notice : {notiNeedOre, notiNoOutputSpace})
        if (notice) notice->ForceOff();
}
