#pragma once
#include "engine/Event.h"
#include "kit/BufferedValue.h"
#include "shop/UpgradePlace.h"

class Dynamite;
class DynamiteBoxStockController;
class DynamiteBoxView;
class PartUI_Gauge;

// Stands in a room of a mine. As long as the mine has dynamite, a stick lies before it for the miner.
class DynamiteBox final : public UpgradePlace {
public:
    void Authored(Fields& field) override;

    void ShareStock(DynamiteBoxStockController& stockController) { stock = &stockController; }  // before all else
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void ApplyState(int state) override;
    void Tick(float deltaTime) override;
    void CleanUp() override;

    bool IsOpen() const { return isOpen; }

private:
    void OpenUpgrades() override;
    void ShowStock();
    void LayDynamite();
    void RemoveDynamite();

    Ref<SceneObject> spawnPoint;
    DynamiteBoxStockController* stock = nullptr;
    PartUI_Gauge* stockText = nullptr;
    DynamiteBoxView* view = nullptr;
    BufferedValue<std::pair<int, int>> shownStock;  // and capacity
    Ref<Dynamite> floorDynamite;
    Subscription pickedUp;
    bool isOpen = false;
};
