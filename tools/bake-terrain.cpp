// Draws the ground of the town from town.json and paints it in advance, for the game: bake-terrain. Run it after every
// change of roads, of the shop's areas, or of the blend settings in TownTerrainRules.json.
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>

#include "TownTerrain.h"
#include "engine/Cryptography.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "ingame/TownPlan.h"

// Reads the plan of the town and the rules on disk, draws the layers afresh into those rules,
// bakes the ground from them and writes both back. The same rules object passes through all of it:
// it is drawn into, baked, asked for names in the report and saved. Patches refer to layers by
// index, so the two written files belong together and must come from one run. Paths are relative,
// so the tool has to start in the folder that holds content.
static const std::filesystem::path rulesFile = "content/town/TownTerrainRules.json";

static Json ToJson(const std::vector<TerrainRuleStateCondition>& conditions) {
    // Starts as an array, so that a layer without conditions is written as [] and not as null.
    Json list = Json::array();
    for (const TerrainRuleStateCondition& one : conditions)
        list.push_back(
            {{"_placeType", ToText(one.placeType)}, {"_minState", one.minState}, {"_maxState", one.maxState}});
    return list;
}

// The layers alone: everything else is the designers' own.
static void SaveRules(const TerrainTextureRuleData& rules) {
    // Parses the file again instead of writing out the struct, so that keys not set below survive.
    // The ordered kind also keeps them in their place.
    nlohmann::ordered_json file = nlohmann::ordered_json::parse(ReadFile(rulesFile).value());
    file["_gridSize"] = {rules.columns, rules.rows};
    file["_worldCellSize"] = rules.worldCellSize;
    // Drops the old list first, or the new layers would be added behind it.
    file["_ruleLayers"] = Json::array();
    for (const TerrainRuleLayerData& layer : rules.ruleLayers)
        file["_ruleLayers"].push_back({{"_name", layer.name},
                                       {"_baseLayer", layer.baseLayer},
                                       {"_priority", layer.priority},
                                       {"_conditions", ToJson(layer.conditions)},
                                       {"_encodedCells", ToBase64(TerrainRuleLayerData::EncodeCellsRle(layer.cells))}});
    WriteFile(rulesFile, file.dump(1) + "\n");
}

static void SaveBake(const TerrainTextureRuleBakeData& bake) {
    Json patches = Json::array();
    for (const TerrainTextureRuleBakePatch& patch : bake.layerPatches)
        patches.push_back({{"_patchHash", patch.patchHash},
                           {"_sourceLayerIndex", patch.sourceLayerIndex},
                           {"_priority", patch.priority},
                           {"_x", patch.rect.x},
                           {"_y", patch.rect.y},
                           {"_width", patch.rect.width},
                           {"_height", patch.rect.height},
                           {"_conditions", ToJson(patch.conditions)},
                           {"_compressedAlphaBytes", ToBase64(patch.compressedAlphaBytes)},
                           {"_compressedMaskBytes", ToBase64(patch.compressedMaskBytes)}});
    const Json file{{"_bakeVersion", bake.bakeVersion},
                    {"_alphaWidth", bake.alphaWidth},
                    {"_alphaHeight", bake.alphaHeight},
                    {"_ruleHash", bake.ruleHash},
                    {"_terrainLayerSignature", bake.terrainLayerSignature},
                    {"_baseBakeHash", bake.baseBakeHash},
                    {"_baseCompressedAlphaBytes", ToBase64(bake.baseCompressedAlphaBytes)},
                    {"_layerPatches", patches}};
    WriteFile(TerrainTextureRuleBakeData::file, file.dump(1) + "\n");
}

// What the last bake still has right, and what is new.
static void TellChanges(const TerrainTextureRuleBakeData& before, const TerrainTextureRuleBakeData& now,
                        const TerrainTextureRuleData& rules) {
    if (before.baseBakeHash != now.baseBakeHash) std::cout << "The base has changed, and with it all patches.\n";
    // Matched by hash, not by position: if the last bake had patches A and B and this one has B
    // and C, only C is told. A patch that has gone isn't mentioned.
    for (const TerrainTextureRuleBakePatch& patch : now.layerPatches)
        if (std::ranges::count(before.layerPatches, patch.patchHash, &TerrainTextureRuleBakePatch::patchHash) == 0)
            std::cout << "painted anew: " << rules.ruleLayers[patch.sourceLayerIndex].name << ", " << patch.rect.width
                      << " x " << patch.rect.height << " texels\n";
}

int main() {
    try {
        const TerrainData terrain = TownPlan::Load().terrain;
        TerrainTextureRuleData rules;
        Fields::Load(rules, rulesFile);
        DrawTownRules(ReadJson("content/town/town.json"), terrain, rules);
        // Has to be loaded before SaveBake replaces the last bake.
        const TerrainTextureRuleBakeData before = TerrainTextureRuleBakeData::Load();
        // An old bake that doesn't fit the rules is only reported; the new one is made either way.
        if (std::string message; !before.TryValidate(rules, message)) std::cout << message << '\n';
        const TerrainTextureRuleBakeData bake = BakeTerrain(terrain, rules);
        TellChanges(before, bake, rules);
        // Nothing is written before baking is done, so an exception up to here leaves both files
        // as they were.
        SaveRules(rules);
        SaveBake(bake);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
