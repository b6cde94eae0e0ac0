/*
 * Sets the light, the ground's colour and the air effect for the place in view. Show chooses
 * between a mine's look and the town's sun; Tick then works a mine's light out again from where
 * the camera looks, and leaves at once where there is no mine layout.
 */
#include "ingame/PlaceLight.h"

#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/names/MineOf.h"
#include "data/tuning/GameConfig.h"
#include "engine/Scene.h"
#include "engine/graphics/EffectPlayer.h"
#include "engine/graphics/Palette.h"
#include "engine/graphics/Visuals.h"
#include "ingame/BrannicManager.h"
#include "ingame/MainLight.h"
#include "ingame/TerrainTextureRuleRuntimeApplicator.h"
#include "mine/MineLooks.h"
#include "services/GraphicsQualityService.h"

Light PlaceLight::OfMine(const MineLook& look, Vector3 sunTurn, float depth, Vector3 middle) {
    Light light = look.LightAt(depth);
    light.sunTurn = sunTurn;
    light.fogMiddle = middle;
    return light;
}

std::shared_ptr<const Ground> PlaceLight::GroundOfMine(Colour rock) {
    Ground ground;
    ground.paints[Ground::Base] = rock;
    return std::make_shared<const Ground>(ground);
}

void PlaceLight::Show(PlaygroundType place) {
    const auto& services = parts.scene.services;
    auto& visuals = services.Get<Visuals>();
    const MineType mine = MineOf(place);
    const MineLook* look = mine == MineType::None ? nullptr : &services.Get<MineLooks>()[mine];
    // The air is built anew only if the place differs from the last one shown. Showing the same
    // mine twice therefore keeps its effect running, while ground and light are set each time.
    if (std::exchange(shown, place) != place) ShowAir(look);
    if (look) {
        visuals.ground = GroundOfMine(services.Get<Palette>()[look->ground]);
        Tick();
    } else {
        MainLight& day = *Ref(parts.resources.Get<MainLight>(ResourceKey::ALONE_MAINLIGHT));
        visuals.light = day.ShineFrom(parts.design.GetGameConfig()->townLightRotation);
        terrain.Show();
    }
}

void PlaceLight::Tick() {
    const MineLayout* mine = parts.world.GetMineLayout(shown);
    if (!mine) return;
    const auto& services = parts.scene.services;
    auto& visuals = services.Get<Visuals>();
    // The point straight ahead of the camera, at its distance. Depth and fog are taken from there,
    // not from the miner.
    const Vector3 middle = visuals.camera.placement.Point({0, 0, visuals.camera.distance});
    visuals.light = OfMine(services.Get<MineLooks>()[mine->GetMineType()],
                           parts.design.GetGameConfig()->mineLightRotation, mine->DepthAt(middle), middle);
    if (!air) return;
    air->Object().SetPosition({middle.x, 0, middle.z});
    // On the Low preset the effect is hidden, not destroyed, so a higher preset brings it back at
    // the next Tick.
    air->Object().SetActive(services.Get<GraphicsQualityService>().CurrentPreset() > GraphicsQualityPreset::Low);
}

void PlaceLight::ShowAir(const MineLook* look) {
    if (air) air->Object().Destroy();
    if (!look) return;
    air = parts.scene.Root().AddChild("Air").Add<EffectPlayer>();
    air->Play(look->air);
}

void PlaceLight::CleanUp() {
    ShowAir(nullptr);
    // Back to the starting value, so the next mine shown counts as a change and gets its air.
    shown = PlaygroundType::OnGround;
}
