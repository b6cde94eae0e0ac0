/*
 * Prepares the game while the title is open, with two tasks of the scene. WarmUp fills pools and
 * loads materials; Load waits for it and for a minimum time, then has the curtain drawn. Update
 * looks each frame whether Load has ended, and then changes to the game and has the curtain
 * lifted. Exit stops both tasks, so neither works on after the phase.
 */
#include "phases/TitlePhase.h"

#include "engine/Waits.h"
#include "services/UIService.h"

// Includes the closing of the curtain: 2 - 0.4 leaves 1.6 s before it is drawn.
static constexpr float minLoadingDuration = 2;  // s
static constexpr float curtainDuration = 0.4f;  // s
static constexpr int frameBudget = 100;         // objects

// What is needed soon in any mine, one of each.
static const std::vector<std::string> titlePhasePortion = {
    "Effect/MineGlow_Blue.prefab",
    "Effect/OreContainerBrakeTrail.prefab",
    "Effect/OreContainerMoveTrail.prefab",
    "Effect/RockBreakEffect.prefab",
    "Effect/Rock_Light_Break.prefab",
    "Effect/Rock_Light_Copper.prefab",
    "Effect/Rock_Light_Copper_Line.prefab",
    "Effect/Rock_Light_Gold.prefab",
    "Effect/Rock_Light_Silver.prefab",
    "Effect/Smoke_Cloud_Mine.prefab",
    "Sound/Footstep_Mine.prefab",
    "Sound/Footstep_Rock.prefab",
    "Sound/Hit_Rock.prefab",
    "Sound/sfx_action_mine_open.prefab",
    "Sound/sfx_gather_special.prefab",
    "Sound/sfx_gather_special_break.prefab",
    "Sound/sfx_gather_special_collect.prefab",
    "Sound/sfx_metal_brake.prefab",
    "Sound/sfx_metal_clank.prefab",
    "Customer/Customer.prefab",
    "Human/Human1.prefab",
    "Human/Human2.prefab",
    "Human/Human3.prefab",
    "Human/Human4.prefab",
    "Human/Human5.prefab",
    "Human/Human6.prefab",
};

static const std::vector<std::string> weaponMaterialKeys = {
    "Materials/Weapon/Weapon_Bronze.mat",
    "Materials/Weapon/Weapon_Bronze_Outline_Fill.mat",
    "Materials/Weapon/Weapon_Bronze_Outline_Mask.mat",
    "Materials/Weapon/Weapon_Ghost.mat",
    "Materials/Weapon/Weapon_Gold.mat",
    "Materials/Weapon/Weapon_Gold_Outline_Fill.mat",
    "Materials/Weapon/Weapon_Gold_Outline_Mask.mat",
    "Materials/Weapon/Weapon_Silver.mat",
    "Materials/Weapon/Weapon_Silver_Outline_Fill.mat",
    "Materials/Weapon/Weapon_Silver_Outline_Mask.mat",
};

void TitlePhase::Enter() {
    Machine.Get<UIService>().Open(std::make_shared<TitleUIModel>());
    // Must start before Load, which takes a warmup that isn't running for a finished one.
    warmup = Machine.GetScene().Run(WarmUp());
    loading = Machine.GetScene().Run(Load());
}

Task<> TitlePhase::WarmUp() {
    auto& resources = Machine.Get<ResourceService>();
    PoolTargets portion;
    for (const std::string& key : titlePhasePortion) portion[key] = 1;
    // The three loads run side by side, and the warmup lasts as long as the slowest. Each of the
    // two pool batches is given the whole frameBudget.
    co_await All(resources.EnsurePoolCapacityBatchAsync(portion, frameBudget),
                 resources.EnsurePoolCapacityBatchAsync(
                     Machine.Get<IPoolWarmupPredictor>().CollectFocusWarmupRequirements(), frameBudget),
                 resources.LoadWeaponMaterialsAsync(weaponMaterialKeys));
}

static Task<> DrawCurtain(UIService& ui) {
    ui.Open(std::make_shared<SceneTransitionUIModel>());
    // If the screen offers no curtain, the change goes on without one.
    if (auto* curtain = ui.Get<ICurtain>(UIType::SceneTransitionUI)) co_await curtain->PlayCloseAsync();
}

static Task<> LiftCurtain(UIService& ui) {
    co_await Seconds(0.1f, Clock::Real);  // the first pictures of a world take longest
    auto* curtain = ui.Get<ICurtain>(UIType::SceneTransitionUI);
    // Closes the screen only after a complete opening. On false another motion may have the
    // curtain by now, and closing would take it away from that one.
    if (curtain && co_await curtain->PlayOpenAsync()) ui.Close(UIType::SceneTransitionUI);
}

Task<> TitlePhase::Load() {
    // Needs both: 1.6 s gone and the warmup no longer running. If the warmup takes 5 s, the title
    // stays for those 5 s and the curtain's time.
    co_await SecondsAndUntil(minLoadingDuration - curtainDuration, [this] { return !warmup.IsRunning(); });
    // Runs by itself while Load counts the seconds, so a curtain that doesn't report its end can't
    // hold up the game.
    Machine.GetScene().Run(DrawCurtain(Machine.Get<UIService>()));
    co_await Seconds(curtainDuration);
}

// The game begins here and not in a task, because an error in its world must end the program.
void TitlePhase::Update(float) {
    if (loading.IsRunning()) return;
    auto& ui = Machine.Get<UIService>();
    // Told before the change of phase, because Exit closes the title screen.
    if (auto* title = ui.Get<ILoadingUI>(UIType::TitleUI)) title->NotifyLoadingComplete();
    Machine.ChangeToInGamePhase();
    // Starts after the change, so the world is made behind the curtain. The phase keeps no handle
    // to it, as it has to go on when the phase is over.
    Machine.GetScene().Run(LiftCurtain(ui));
}

void TitlePhase::Exit() {
    // Both have ended on the usual way out; this matters when the phase is left early.
    warmup.Stop();
    loading.Stop();
    Machine.Get<UIService>().Close(UIType::TitleUI);
}
