/*
 * Compares the shared stock with the floor in each tick: a stick is laid while there is stock and
 * no sequence runs, and taken back otherwise. Laying costs nothing; the stock falls only at the
 * pick-up, so the number shown includes the stick on the floor. ShareStock has to come before the
 * first Tick, which reads the stock.
 */
#include "mine/DynamiteBox.h"

#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "data/ResourceKey.h"
#include "goods/Dynamite.h"
#include "mine/DynamiteBoxStockController.h"
#include "mine/DynamiteBoxView.h"
#include "services/ResourceService.h"
#include "uikit/PartUI_Gauge.h"

static const Registered<DynamiteBox> registeredDynamiteBox;

void DynamiteBox::Authored(Fields& field) {
    UpgradePlace::Authored(field);
    field("spawnPoint", spawnPoint, Required);
}

void DynamiteBox::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    UpgradePlace::Initialize(inGameOrder, place);
    view = &Object().Need<DynamiteBoxView>();
    stockText = &Object().Need<PartUI_Gauge>();
}

void DynamiteBox::ApplyState(int state) {
    // The old value is kept so that Unlocked is sent only on the change to state 1, not when that
    // state is applied again.
    const bool wasOpen = std::exchange(isOpen, state == 1);
    UpgradePlace::ApplyState(state);
    if (!isOpen) RemoveDynamite();
    if (isOpen && !wasOpen) Order().SendInGameEvent(DynamiteBoxEvent(DynamiteBoxEventType::Unlocked));
}

void DynamiteBox::OpenUpgrades() { Order().OpenDynamiteUpgradeUI(); }

void DynamiteBox::Tick(float deltaTime) {
    UpgradePlace::Tick(deltaTime);
    ShowStock();
    const bool hasStick = stock->CurrentStock() > 0 && !InSequence();
    if (hasStick && !floorDynamite) LayDynamite();
    if (!hasStick) RemoveDynamite();
}

void DynamiteBox::ShowStock() {
    view->Show(*stock);
    if (!(shownStock = std::pair(stock->CurrentStock(), stock->GetStockCapacity())).IsChanged()) return;
    const auto [count, capacity] = shownStock.Confirm();
    stockText->SetText(std::to_string(count) + " / " + std::to_string(capacity));
    stockText->SetRaio(capacity > 0 ? static_cast<float>(count) / static_cast<float>(capacity) : 0, 0);
    stockText->SetRed();
}

void DynamiteBox::LayDynamite() {
    auto* stick = Service<ResourceService>().Get<Dynamite>(ResourceKey::DYNAMITE_DYNAMITE, spawnPoint->WorldPosition());
    if (!stick) return;
    stick->Initialize(Order());
    floorDynamite = *stick;
    pickedUp = stick->OnPickedUp.Subscribe([this](Dynamite&) {
        // Forgotten first, so that a later RemoveDynamite doesn't release the stick the miner has
        // taken.
        floorDynamite = {};
        pickedUp.End();
        stock->Consume();
    });
}

void DynamiteBox::RemoveDynamite() {
    // With no stick out this changes nothing, so Tick may call it in every frame.
    pickedUp.End();
    if (floorDynamite) Service<ResourceService>().Release(floorDynamite.Get());
    floorDynamite = {};
}

void DynamiteBox::CleanUp() {
    RemoveDynamite();
    // Taken from the pool again, the box then counts its next opening as new.
    isOpen = false;
    UpgradePlace::CleanUp();
}
