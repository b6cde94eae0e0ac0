/*
 * Starts, ticks and ends particle effects. PlayEffect gets an object from ResourceService and
 * lists a handle to it in `active`. Loop ticks these once a frame and moves the finished ones to
 * `released`, where ReleaseBehaviour puts others too, and hands them back after the ticking, not
 * during it.
 */
#include "services/EffectService.h"

#include <algorithm>

#include "engine/Templates.h"
#include "engine/graphics/EffectPlayer.h"

EffectService::EffectService(Scene& scene, ResourceService& resources) : scene(scene), resources(resources) {
    const auto& templates = scene.services.Get<Templates>();
    for (const AssetCatalogue::Entry* effect : resources.Catalogue().OfKind("effect")) {
        const std::string name = effect->file.stem();
        if (templates.Has("Effect/" + name)) continue;  // it has more to it than particles
        resources.AddTemplate(effect->key, [name](SceneObject& object) {
            object.Add<EffectPlayer>().key = name;
            object.Add<EffectBehaviour>();
        });
    }
    scene.Run(Loop());
}

PlayingEffect EffectService::PlayEffect(const EffectParam& param) {
    if (param.Key.empty()) return {};
    if (param.IsReplayOnPlay)
        if (const PlayingEffect playing = FindPlaying(param.Key)) {
            // Only the key was compared: position, scale and the rest of `param` aren't handed to
            // the effect that plays already.
            playing->Replay();
            return playing;
        }
    asked.assign("Effect/").append(param.Key).append(".prefab");
    auto* behaviour = resources.Get<EffectBehaviour>(asked);
    if (!behaviour) return {};
    behaviour->Initialize(param);
    return active.emplace_back(*behaviour);
}

void EffectService::ReleaseBehaviour(const PlayingEffect& effect) {
    if (effect) released.push_back(effect);
}

PlayingEffect EffectService::FindPlaying(std::string_view key) const {
    for (const PlayingEffect& effect : active)
        if (effect && effect->IsPlaying() && effect->Key() == key) return effect;
    return {};
}

void EffectService::Return(const PlayingEffect& effect) {
    if (!effect) return;
    effect->Clear();
    resources.Release(&effect->Object());
}

void EffectService::ClearAll() {
    // The list is emptied first, so an effect that starts during a Return goes into the new list
    // and doesn't disturb this walk.
    for (const PlayingEffect& effect : std::exchange(active, {})) Return(effect);
}

Task<> EffectService::Loop() {
    for (;; co_await NextFrame()) {
        // If a tick starts another effect, that one lands behind i and gets its first tick in the
        // next frame.
        for (std::size_t i = active.size(); i-- > 0;)
            if (const PlayingEffect effect = active[i]) {
                bool goesOn = false;  // not after an error
                scene.Guard([&] {
                    effect->Tick(scene.Time().seconds);
                    goesOn = !effect->IsOver();
                });
                if (!goesOn) released.push_back(effect);
            }
        // By index and with a copy, since the vector grows if a Return releases further effects;
        // these still go in this pass.
        for (std::size_t i = 0; i < released.size(); ++i) scene.Guard([&] { Return(PlayingEffect(released[i])); });
        released.clear();
        std::erase_if(active, [](const PlayingEffect& effect) { return !effect; });
    }
}
