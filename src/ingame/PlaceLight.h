#pragma once
#include <memory>

#include "engine/graphics/Ground.h"
#include "engine/graphics/Light.h"

class Palette;

// A warm sun over the town; in the mines, darkness around the miner's lamp.
Light TownLight();
Light MineLight(Vector3 miner);

// Around the rooms of a mine there is only rock.
std::shared_ptr<const Ground> MineGround(const Palette& palette);
