/*
 * Lets a tool float in a room and unlocks it for the player who touches it. Initialize hangs a
 * pooled model on the anchor, Tick moves that anchor, and a touch ends in Interact, which records
 * the unlock, hides the pickup and opens the UI.
 */
#include "goods/MineToolUnlockPickup.h"

#include "contract/IPlayerActor.h"
#include "contract/InGameOrder.h"
#include "data/tables/MineToolData.h"
#include "data/tables/MineToolUnlockPickupData.h"
#include "engine/physics/Collider.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<MineToolUnlockPickup> registeredMineToolUnlockPickup;

void MineToolUnlockPickup::Authored(Fields& field) {
    field("anchor", anchor, Required);
    field("bobHeight", bobHeight);
    field("bobSpeed", bobSpeed);
    field("rotationSpeed", rotationSpeed);
}

void MineToolUnlockPickup::Initialize(int mineToolUnlockPickupID, InGameOrder& inGameOrder) {
    // Gives back the look of an earlier use, so that two models never hang on the anchor. If no
    // row is found below, the key stays 0.
    CleanUp();
    order = &inGameOrder;
    const MineToolUnlockPickupData* data =
        Service<ResourceService>().GetMineToolUnlockPickupData(mineToolUnlockPickupID);
    if (!data) return;
    mineToolKey = data->MineToolKey;
    look = Service<ResourceService>().Get(data->VisualKey, *anchor, Vector3{});
    if (look) look->SetRotation(data->RotationOffset);
}

void MineToolUnlockPickup::CleanUp() {
    // The member is cleared as the look is handed over, so a second call cannot release the same
    // model again.
    Service<ResourceService>().Release(std::exchange(look, nullptr));
    mineToolKey = 0;
}

void MineToolUnlockPickup::Tick(float deltaTime) {
    bobTime += bobSpeed * deltaTime;
    // At 1.5 radians/s one swing up and down takes 2π / 1.5, about 4.2 s.
    anchor->SetPosition({0, bobHeight * std::sin(bobTime), 0});
    anchor->SetRotation(anchor->Rotation() - Vector3{0, rotationSpeed * deltaTime, 0});
}

void MineToolUnlockPickup::OnTouchStay(Collider& other) {
    const auto* player = other.Object().FindInParents<IPlayerActor>();
    if (player && player->CanInteract()) Interact();
}

bool MineToolUnlockPickup::Interact() {
    auto& user = Service<UserCacheService>();
    const MineToolData* tool = Service<ResourceService>().GetMineToolData(mineToolKey);
    // A tool that he already has leaves the pickup lying there and opens nothing.
    if (!tool || user.IsMineToolUnlocked(mineToolKey)) return false;
    user.UnlockMineTool(mineToolKey);
    Object().SetActive(false);
    order->OpenMineToolUnlockUI(tool->Type);
    return true;
}
