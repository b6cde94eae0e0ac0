/*
 * Adds developer commands that try out services, effects and assets while the game runs, and
 * answers each with a short text. The lists are functions, so their names are gathered when
 * somebody asks for them. The effect commands share one handle: playing an effect fills it, and
 * the later changes work on what it holds. The asset commands share one function that describes a
 * key, which also reports the state after a pool was filled.
 */
#include "devtools/Workshop.h"
#include "engine/Format.h"
#include "engine/Templates.h"
#include "ingame/InGamePhase.h"
#include "services/EffectService.h"
#include "services/GraphicsQualityService.h"
#include "services/HapticService.h"
#include "services/TextService.h"
#include "uikit/ColourText.h"

// The key and the function are taken by value, because the coroutine goes on after co_await, when
// the caller's own strings may be gone. The resources are only referred to and must outlive the
// task. The answer is made after the wait, so its counts include what was added.
static Task<std::string> FillPool(ResourceService& resources, std::string key,
                                  std::function<std::string(const std::string& key)> tell) {
    co_await resources.WarmupPoolBatchAsync({{key, 100}}, 10);
    co_return tell(key);
}

void Workshop::AddServices() {
    lists["*services"] = [this] { return Object().scene.services.All(); };
    Does("ServiceLocator.All", [](const std::string& name) { return name; });
    Does("BrannicLog.MuteTag", [this](const std::string& group) {
        // Switches between the two states. The next line asks again instead of remembering, so the
        // answer tells the state after the switch: a muted tag is unmuted, and the answer is "The
        // log tells of it."
        log->IsMuted(group) ? log->UnmuteTag(group) : log->MuteTag(group);
        return log->IsMuted(group) ? "The log is silent about it." : "The log tells of it.";
    });
    Does("TextService.GetText", [this](const std::string& key) {
        std::string all;
        // The bar is put in only once there is text before it: "a", "b" and "c" become "a | b |
        // c".
        for (const char* language : {"en", "kr", "jp"})
            all += (all.empty() ? "" : " | ") + Service<TextService>().GetText(language, key, {});
        return all;
    });

    Tells("RuntimePerformancePolicy.CurrentSystemInfo",
          [this](auto&) { return Service<RuntimePerformancePolicy>().CurrentSystemInfo.ToText(); });
    Does("HapticService.PlayHaptic", [this](const std::string& type) {
        auto& haptics = Service<HapticService>();
        // An unknown name throws at value(), before anything is played.
        haptics.PlayHaptic({FromText<EHapticType>(type).value(), true});
        return haptics.IsEnabled() ? "" : "The player has switched it off.";
    });
    auto& quality = Service<GraphicsQualityService>();
    lists["*quality"] = [&quality] { return quality.QualityNames(); };
    Does("GraphicsQualityService.SetQualityLevel", [this, &quality](const std::string& name) {
        quality.SetQualityLevel(name, false);
        // Read after the change, so that the answer names the level that the cache gives and not
        // simply the one just chosen.
        const int own = Service<LocalCacheService>().GetGraphicsQualityLevel(quality.CurrentLevel());
        return Format("The next start has {0} again.", {quality.GetQualityName(own)});
    });
    Does("LocalCacheService.Clear", [this](auto&) {
        Service<LocalCacheService>().Clear();
        return "The next start chooses them anew.";
    });
}

void Workshop::AddEffects() {
    auto& effects = Service<EffectService>();
    lists["*effects"] = [this] { return NamesOfAssets("effect"); };
    // A pointer to the handle, not the handle itself, is captured below. A copy in each lambda
    // would still be empty after PlayEffect has filled its own.
    const auto playing = std::make_shared<PlayingEffect>();
    const auto tell = [playing]() -> std::string {
        if (!*playing) return "Play an effect first.";
        std::string colours;
        // The materials have no count here: the loop ends at the first index that gives nullptr.
        // The same index decides whether a comma is needed.
        for (int i = 0; const auto* particles = playing->Get()->GetParticleMaterial(i); ++i) {
            // ColourText wants bytes, so the shares are scaled to 255 and the casts cut off the
            // fraction: 0.5 becomes 127.5 and then 127.
            const Colour srgb = particles->colours[0][0].ToSrgb() * 255;
            colours += (i ? ", " : "") +
                       ColourText({static_cast<std::uint8_t>(srgb.red), static_cast<std::uint8_t>(srgb.green),
                                   static_cast<std::uint8_t>(srgb.blue)});
        }
        return "Its particles begin in " + colours + ".";
    };
    Does("EffectService.PlayEffect", [this, &effects, playing, tell](const std::string& key) {
        // The cast isn't checked at run time, so the registered InGameOrder must be an
        // InGamePhase.
        const auto& player = static_cast<InGamePhase&>(Service<InGameOrder>()).World().Player;
        // An offset from the player, or the position itself as long as there is no player.
        const Vector3 beside{1.5f, 0, 0};
        *playing = effects.PlayEffect(
            {.Key = key, .Position = player ? player->Transform().WorldPosition() + beside : beside, .IsLoop = true});
        return tell();
    });
    // Makes a command that changes the playing effect and then describes it. The inner lambda
    // copies what it needs, because it runs long after this function has returned. With no effect,
    // how isn't called and tell asks for one.
    const auto change = [&](const char* does, auto how) {
        Does(does, [playing, tell, how](const std::string& key) {
            if (*playing) how(*playing->Get(), key);
            return tell();
        });
    };
    change("EffectBehaviour.SetParticles", [](auto& effect, auto& key) { effect.SetParticles({key}); });
    change("EffectBehaviour.AddParticle", [](auto& effect, auto& key) { effect.AddParticle(key); });
    Does("EffectService.ClearAll", [&effects](auto&) {
        effects.ClearAll();
        return "";
    });
}

// The names are those of the files without folder and extension: "a/Hit.ogg" gives "Hit".
// AddSounds filters them further by their beginning.
std::vector<std::string> Workshop::NamesOfAssets(const char* kind) const {
    std::vector<std::string> names;
    for (const auto* asset : Service<ResourceService>().Catalogue().OfKind(kind)) names.push_back(asset->file.stem());
    return names;
}

void Workshop::AddAssets() {
    auto& resources = Service<ResourceService>();
    const auto tell = [&resources](const std::string& key) {
        const auto* asset = resources.Catalogue().Find(key);
        // This must come first, as the last answer reads asset->kind.
        if (!asset) return "There is no " + key + ".";
        // For a pool the numbers matter more than the kind: with 7 of 10 objects inactive, "Rock"
        // gives "Rock: 7 of 10 wait."
        if (resources.IsPooled(key))
            return Format("{0}: {1} of {2} wait.",
                          {key, resources.GetInactivePoolCount(key), resources.GetTotalPoolCount(key)});
        return key + ": " + asset->kind + (resources.IsAlone(key) ? ", the only one" : "");
    };
    Does("ResourceService.Get", tell);
    Does("ResourceService.WarmupPoolBatchAsync",
         [&resources, tell](const std::string& key) { return FillPool(resources, key, tell); });
    Does("PoolHandler.Clear", [this](auto&) {
        Played();  // else the town waits there for the next game, and workers look for it
        return Format("{0} objects are gone.", {Service<Templates>().Clear()});
    });
}
