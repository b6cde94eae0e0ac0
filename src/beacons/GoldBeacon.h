#pragma once
#include "beacons/BeaconBase.h"
#include "engine/physics/TouchListener.h"
#include "services/SoundParam.h"

class GoldBeaconVisualController;
class IBeaconInteractor;

// Where the money lies that customers have paid, until the miner comes for it. He has it at once; the coins that fly to
// him are only to be looked at.
class GoldBeacon final : public BeaconBase, public TouchListener {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void ApplyState(int) override {}
    void Tick(float deltaTime) override;

    void AddGold(int amount, bool animated = true);
    void GiveGold(IBeaconInteractor& player);
    int StoredGold() const { return storedGold; }
    void RestoreGoldSnapshot(int gold);

    void OnTouchEnter(Collider& other) override;

private:
    Ref<GoldBeaconVisualController> visual;
    bool autoFillEnabled = true;
    int autoFillAmount = 5;
    float autoFillInterval = 1;  // s
    SoundEffectData giveSoundEffect;

    int storedGold = 0;
    float autoFillTimer = 0;  // s
};
