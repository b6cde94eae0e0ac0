#pragma once
#include "data/tuning/TerrainTextureRuleBakeData.h"
#include "engine/Json.h"

// Draws the layers of the ground into `ruleData`, from town.json: the roads that are always there, those that come with
// a pad, and the shop's floor in its three sizes.
void DrawTownRules(const Json& plan, const TerrainData& terrain, TerrainTextureRuleData& ruleData);

// Paints the ground in advance. Patches are painted over the base alone; where some of them touch, that isn't what all
// of them together look like, so one more patch follows for what still differs.
TerrainTextureRuleBakeData BakeTerrain(const TerrainData& terrain, const TerrainTextureRuleData& ruleData);
