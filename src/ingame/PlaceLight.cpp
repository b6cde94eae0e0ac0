#include "ingame/PlaceLight.h"

#include "engine/graphics/Palette.h"

Light TownLight() {
    return {.sunTurn = {50, -55, 0},
            .sun = Colour{1, .90f, .74f} * .92f,
            .fromAbove = {.35f, .385f, .47f},
            .fromBelow = {.30f, .245f, .20f}};
}

Light MineLight(Vector3 miner) {
    return {.sunTurn = {58, -30, 0},
            .sun = Colour{.66f, .74f, 1} * .34f,
            .fromAbove = {.135f, .135f, .275f},
            .fromBelow = {.075f, .062f, .135f},
            .fog = Colour::FromSrgb({0x1B, 0x14, 0x30}),
            .fogShare = .7f,
            .fogMiddle = miner};
}

std::shared_ptr<const Ground> MineGround(const Palette& palette) {
    Ground ground;
    ground.paints[Ground::Base] = palette["caveTop"];
    return std::make_shared<const Ground>(ground);
}
