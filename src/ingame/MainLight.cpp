/*
 * Keeps three authored colour shares and, when asked, turns its own object to the given rotation
 * and returns a Light with that same turn and those colours.
 */
#include "ingame/MainLight.h"

#include "engine/Fields.h"

static const Registered<MainLight> registeredMainLight;

void MainLight::Authored(Fields& field) {
    field("sun", sun, Required);
    field("fromAbove", fromAbove, Required);
    field("fromBelow", fromBelow, Required);
}

Light MainLight::ShineFrom(Vector3 turn) {
    const auto colour = [](Vector3 shares) { return Colour{shares.x, shares.y, shares.z}; };
    Object().SetRotation(turn);
    return {.sunTurn = turn, .sun = colour(sun), .fromAbove = colour(fromAbove), .fromBelow = colour(fromBelow)};
}
