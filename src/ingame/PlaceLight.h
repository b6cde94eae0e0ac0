#pragma once
#include <memory>

#include "data/names/PlaygroundType.h"
#include "engine/Ref.h"
#include "engine/graphics/Ground.h"
#include "engine/graphics/Light.h"
#include "ingame/InGameParts.h"

class EffectPlayer;
class MineLook;
class TerrainTextureRuleRuntimeApplicator;

// In what one sees a place: a warm sun over the town; in each mine another darkness around the miner's lamp, which
// deepens on the way down, the rock beyond the rooms, and something in the air.
class PlaceLight {
public:
    PlaceLight(const InGameParts& parts, const TerrainTextureRuleRuntimeApplicator& terrain)
        : parts(parts), terrain(terrain) {}

    void Show(PlaygroundType place);
    void Tick();  // it follows the camera
    void CleanUp();

    // `middle` is that of the picture.
    static Light OfMine(const MineLook& look, Vector3 sunTurn, float depth, Vector3 middle);
    static std::shared_ptr<const Ground> GroundOfMine(Colour rock);

private:
    void ShowAir(const MineLook* look);

    InGameParts parts;
    const TerrainTextureRuleRuntimeApplicator& terrain;
    PlaygroundType shown = PlaygroundType::OnGround;
    Ref<EffectPlayer> air;
};
