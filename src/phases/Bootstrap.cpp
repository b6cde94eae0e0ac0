/*
 * Wires the services together and ties them to the scene's clock. The constructor builds them,
 * registers them, applies the stored settings and then hangs a Driver on the scene's root. From
 * there the scene leads: its start begins the phases, unless a splash is to call Begin, and its
 * frames and physics steps go to the phase machine. The user cache ticks along with the frames.
 */
#include "phases/Bootstrap.h"

#include "engine/ui/Button.h"
#include "engine/ui/Fingers.h"

// Hands on what the scene tells its components.
struct Bootstrap::Driver final : Component {
    void OnStart() override {
        // With a splash nothing begins here, though frames already reach the machine and the user
        // cache.
        if (!waitsForSplash) bootstrap->Begin();
    }
    void OnFrame(float seconds) override {
        Object().scene.Guard([&] { bootstrap->phases.OnUpdate(seconds); });
        // After the phases, so that this tick comes when their changes of the frame are made.
        bootstrap->userCache.Tick(seconds);
    }
    void OnLateFrame(float seconds) override { bootstrap->phases.OnLateUpdate(seconds); }
    void OnPhysicsStep(float seconds) override { bootstrap->phases.OnFixedUpdate(seconds); }

    Bootstrap* bootstrap = nullptr;
    bool waitsForSplash = false;
};

namespace {

// Where nobody knows what will be needed.
struct NoWarmup final : IPoolWarmupPredictor {
    // With no targets, the title fills only its own fixed portion.
    PoolTargets CollectFocusWarmupRequirements() override { return {}; }
};

}  // namespace

// Members are made in the order of their declaration in the header, not of this list, and later
// ones take earlier ones: localCache needs preferences, and the predictor needs resources and
// userCache. Visuals, Texts and Fingers are fetched here, so they must be in the scene beforehand.
Bootstrap::Bootstrap(Scene& scene, SmallFiles& files, const BootstrapSetup& setup)
    : scene(scene),
      performance(setup.device),
      preferences(files),
      resources(scene, setup.lists),
      localCache(preferences),
      sound(scene, resources),
      effects(scene, resources),
      haptics(scene, preferences, setup.haptics),
      fade(scene),
      ui(scene, resources),
      graphicsQuality(localCache, scene.services.Get<Visuals>(), setup.device),
      userCache(resources, setup.saves, [&scene] { return scene.Time().utc; }),
      texts(scene.services.Get<Texts>(), resources),
      statusNotify(scene, scene.services.Get<Texts>()),
      poolWarmupPredictor(setup.makePredictor ? setup.makePredictor(resources, userCache)
                                              : std::make_unique<NoWarmup>()),
      ids(scene),
      phases(scene),
      makeInGamePhase(setup.makeInGamePhase) {
    RegisterServices();
    ApplySettings();
    // One listener serves all buttons, and each button's style picks the sound; without a haptic
    // in the style there is only the sound. The handler reaches its services through `this`, so
    // the subscription is kept as a member beside them.
    buttonPressed = scene.services.Get<Fingers>().pressed.Subscribe([this](const Button& button) {
        sound.PlaySoundEffect({.Key = button.style->sound, .Volume = button.style->volume});
        if (button.style->haptic) haptics.PlayHaptic({*button.style->haptic});
    });
    auto& driver = scene.Root().AddChild("Bootstrap").Add<Driver>();
    // OnStart and the frame calls use this pointer, so none of them may run before it is set.
    driver.bootstrap = this;
    driver.waitsForSplash = setup.waitsForSplash;
}

Bootstrap::~Bootstrap() = default;

void Bootstrap::Begin() {
    // Without a maker Begin does nothing, so a splash may call it in any case.
    if (makeInGamePhase) scene.MakeWhole([this] { phases.Initialize(makeInGamePhase); });
}

void Bootstrap::RegisterServices() {
    scene.services.Register(preferences);
    scene.services.Register(phases);
    scene.services.Register(resources);
    scene.services.Register<DesignData>(resources);  // for whoever only reads tables
    scene.services.Register(localCache);
    scene.services.Register(sound);
    scene.services.Register(effects);
    scene.services.Register(haptics);
    scene.services.Register(fade);
    scene.services.Register(ui);
    scene.services.Register(graphicsQuality);
    scene.services.Register(userCache);
    scene.services.Register(texts);
    scene.services.Register(statusNotify);
    // Registered as the interface, so TitlePhase can ask it without knowing whether a real
    // predictor or NoWarmup answers.
    scene.services.Register(*poolWarmupPredictor);
    scene.services.Register(performance);
    scene.services.Register(ids);
}

void Bootstrap::ApplySettings() {
    graphicsQuality.ApplyStartupQuality();
    scene.physicsStep = performance.BaseFixedDeltaTime();
    // The stored settings are switches, so the volume is either full or none.
    sound.SetSoundEffectVolume(localCache.GetSfxEnabled() ? 1 : 0);
    sound.SetMusicVolume(localCache.GetMusicEnabled() ? 1 : 0);
    haptics.SetEnabled(localCache.GetHapticEnabled());
}
