/*
 * Ties the settings for falling, floating and kicked ore to the names under which they are
 * authored. A quoted name is the key to its value, so renaming one here cuts it off from what the
 * asset holds.
 */
#include "goods/OrePhysicsConfig.h"

static const Registered<OrePhysicsConfig> registeredOrePhysicsConfig;

void OrePhysicsConfig::Authored(Fields& field) {
    field("impulseForceRange", impulseForceRange);
    field("pickUpDelay", pickUpDelay, AMoment);
    field("gravityScale", gravityScale);
    field("torqueRange", torqueRange);
    field("droppedRotateSpeed", droppedRotateSpeed);
    field("droppedFloatSpeed", droppedFloatSpeed);
    field("droppedFloatAmplitude", droppedFloatAmplitude);
    field("kickDuration", kickDuration, AMoment);
    field("kickHorizontalImpulse", kickHorizontalImpulse);
    field("kickUpImpulse", kickUpImpulse);
    field("kickRollTorqueRange", kickRollTorqueRange);
    field("kickWobbleTorqueRange", kickWobbleTorqueRange);
}
