#pragma once
#include "services/EffectBehaviour.h"
#include "services/ResourceService.h"

// An effect that somebody started. Harmless once it is over, though its object then plays for somebody else.
class PlayingEffect {
public:
    PlayingEffect() = default;
    explicit PlayingEffect(EffectBehaviour& behaviour) : behaviour(behaviour), life(behaviour.Life()) {}

    explicit operator bool() const { return behaviour && behaviour->Life() == life && !behaviour->Key().empty(); }
    EffectBehaviour* operator->() const { return behaviour.Get(); }
    EffectBehaviour* Get() const { return *this ? behaviour.Get() : nullptr; }

private:
    Ref<EffectBehaviour> behaviour;
    int life = 0;
};

// Plays the particle effects in content/effects.
class EffectService {
public:
    EffectService(Scene& scene, ResourceService& resources);

    // Empty if there is no such effect. One without a duration, or one that loops, plays until it is released.
    PlayingEffect PlayEffect(const EffectParam& param);

    // It goes at the end of this or the next frame.
    void ReleaseBehaviour(const PlayingEffect& effect);

    void ClearAll();  // at once

    // The first one of this key.
    PlayingEffect FindPlaying(std::string_view key) const;

private:
    Task<> Loop();
    void Return(const PlayingEffect& effect);

    Scene& scene;
    ResourceService& resources;
    std::vector<PlayingEffect> active;
    std::vector<PlayingEffect> released;
    std::string asked;  // kept, because effects come all the time
};
