#pragma once
#include "engine/graphics/Effect.h"
#include "services/EffectParam.h"

// One effect while it plays: where it is, what it follows, and when it ends.
class EffectBehaviour final : public Component {
public:
    void Initialize(const EffectParam& param);
    void Replay();
    void Clear();

    const std::string& Key() const { return key; }  // empty: it plays no more
    bool IsPlaying() const { return isPlaying; }
    bool IsOver() const { return param.Duration > 0 && !param.IsLoop && !isDelayed && elapsed >= param.Duration; }

    void Tick(float deltaTime);

    // Until it ends, it has the particles of other effects instead of its own, or beside them.
    void SetParticles(const std::vector<std::string>& effects);
    void AddParticle(const std::string& effect);
    const Effect::Emitter* GetParticleMaterial(int index) const;  // nullptr: it has no more kinds of particles

    int Life() const { return life; }  // which of its lives this is, as it comes back from the pool again and again

private:
    void Play();
    void Stop();
    void Follow();
    Vector3 PullToCamera(Vector3 point) const;

    std::string key;
    EffectParam param;
    Ref<SceneObject> followed;
    float elapsed = 0;
    bool isDelayed = false;
    bool isPlaying = false;
    bool isExchanged = false;             // some of its particles are not its own...
    std::vector<Ref<SceneObject>> added;  // ...and these play them
    int life = 0;
};
