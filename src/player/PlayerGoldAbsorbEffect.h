#pragma once
#include <functional>

#include "engine/Fields.h"

// Coins that burst out of the miner and come back to him, wherever he has gone meanwhile.
class PlayerGoldAbsorbEffect final : public Component {
public:
    void Authored(Fields& field) override;

    // `onComplete` is called when they have all landed; at once if there is nothing to show.
    void Play(int amount, std::function<void()> onComplete);

private:
    Task<> Throw(int count, std::function<void()> onComplete);
    Task<> FlyCoin(float share, float spread);

    int goldPerVisual = 5;              // a coin stands for
    int representativeCoinLimit = 100;  // at once
    float scatterRadius = 1.1f;         // m
    float scatterHeight = 2.4f;         // m
    float totalDuration = 0.9f;         // s
    float spinSpeed = 1080;             // degrees/s
    Vector3 absorbTargetOffset = {0, 1, 0};
    float coinScale = 0.25f;

    int flyingCoins = 0;
};
