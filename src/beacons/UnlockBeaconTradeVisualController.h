#pragma once
#include "engine/Fields.h"

// Coins that fly in high arcs from whoever pays onto the pad. The same few are thrown again and again.
class UnlockBeaconTradeVisualController final : public Component {
public:
    void Authored(Fields& field) override;
    void OnDisable() override;
    void OnFrame(float seconds) override;

    void Play(SceneObject& payer, SceneObject& target) {
        from = payer;
        to = target;
    }
    void Stop();  // what is in the air still lands
    bool IsFlowing() const;

private:
    struct Coin {
        float timer = 0;  // s
        Vector3 start;
        Vector3 end;
        float height = 0;
    };
    void Fly(SceneObject& visual, Coin& coin, float seconds) const;
    Coin Launch(SceneObject& visual) const;

    std::vector<Ref<SceneObject>> visuals;
    float interval = 0.11f;  // s from launch to launch
    float duration = 0.4f;   // s
    float arcHeight = 8;     // m
    float arcMin = 0.6f;
    float arcMax = 1.2f;
    float rotationSpeed = 750;  // degrees/s

    std::vector<Coin> coins;  // one for each visual, which is on while its coin flies
    std::size_t index = 0;    // the next one
    float spawnTimer = 0;     // s
    Ref<SceneObject> from;    // while it plays
    Ref<SceneObject> to;
};
