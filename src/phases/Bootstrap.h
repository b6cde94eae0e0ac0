#pragma once
#include "kit/SceneUtilities.h"
#include "phases/PhaseStateMachine.h"
#include "save/SaveSetup.h"
#include "save/UserCacheService.h"
#include "services/EffectService.h"
#include "services/FadeService.h"
#include "services/GraphicsQualityService.h"
#include "services/HapticService.h"
#include "services/SoundService.h"
#include "services/StatusNotifyService.h"
#include "services/TextService.h"
#include "services/UIService.h"

struct BootstrapSetup {
    SaveSetup saves;
    std::optional<AuthoredLists> lists;  // if they were read already
    SystemInfoRecommendationInput device;
    IHapticHandler* haptics = nullptr;

    // What lies above the shell.
    std::function<std::unique_ptr<IPoolWarmupPredictor>(ResourceService&, UserCacheService&)> makePredictor;
    PhaseStateMachine::MakePhase makeInGamePhase;  // none: no phase begins, not even the title
    bool waitsForSplash = false;                   // which calls Begin
};

// Starts the game: makes all services and registers them, applies the player's settings, and begins with the title.
class Bootstrap {
public:
    Bootstrap(Scene& scene, SmallFiles& files, const BootstrapSetup& setup);
    ~Bootstrap();

    void Begin();  // with the title

    // The player looks elsewhere, and may never come back.
    void Pause() {
        userCache.SaveDiectly();
        userCache.WaitUntilSaved();
    }
    bool Quit() { return userCache.Finish(); }  // false: the disk refuses what was not saved yet

private:
    struct Driver;
    void RegisterServices();
    void ApplySettings();

    Scene& scene;
    RuntimePerformancePolicy performance;

public:
    // In the order in which they are made and registered.
    Preferences preferences;
    ResourceService resources;
    LocalCacheService localCache;
    SoundService sound;
    EffectService effects;
    HapticService haptics;
    FadeService fade;
    UIService ui;
    GraphicsQualityService graphicsQuality;
    UserCacheService userCache;
    TextService texts;
    StatusNotifyService statusNotify;
    std::unique_ptr<IPoolWarmupPredictor> poolWarmupPredictor;

    TimestampIDGenerator ids;
    PhaseStateMachine phases;

private:
    const PhaseStateMachine::MakePhase makeInGamePhase;
    Subscription buttonPressed;
};
