#pragma once
#include <functional>

#include "beacons/GoldBeaconChunkRenderer.h"

// Shows how gold comes and goes: coins jump onto the pile one by one, and when it is taken, they burst out and fly to
// whoever takes it. A few coins stand for much gold. Only what one sees: the gold itself has already changed hands.
class GoldBeaconVisualController final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Refresh(int gold);  // at once
    void PlayAdd(int storedGoldAfter);
    void PlayGive(SceneObject& target, std::function<void()> onComplete);  // all of it

private:
    class BorrowedCoin;
    int FreeCoins() const { return config->representativeCoinLimit - movingGolds; }
    void LandAll();
    Task<> Land(int slot, int voxelsAfter, float delay);
    Task<> Give(std::vector<int> slots, Ref<SceneObject> target, std::function<void()> onComplete);
    Task<> Fly(int slot, Ref<SceneObject> target);

    Ref<GoldBeaconChunkRenderer> chunkRenderer;
    std::string configKey;
    const GoldBeaconConfig* config = nullptr;
    int storedGold = 0;
    int movingGolds = 0;  // coins on their way, in or out
    std::vector<Running> addingGolds;
};
