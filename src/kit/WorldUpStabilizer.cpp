/*
 * Splits a rotation into heading and tilt when the object is created, and in each late frame puts
 * it together again from that tilt and a smoothed heading. The heading follows the parent's, plus
 * a small, limited share of the object's own.
 */
#include "kit/WorldUpStabilizer.h"

#include <algorithm>

#include "engine/Facing.h"
#include "engine/Fields.h"

static const Registered<WorldUpStabilizer> registeredWorldUpStabilizer;

static constexpr float localYawWeight = 0.2f;
static constexpr float maxLocalYaw = 12;   // degrees
static constexpr float yawLerpSpeed = 18;  // share in a second

static float YawOf(const Placement& rotation) {
    // An axis that points almost straight up or down has no usable heading, so the next one is
    // asked.
    for (const Vector3 axis : {rotation.forward, rotation.right})
        if (axis.x * axis.x + axis.z * axis.z >= 0.0001f) return LookAngle_OnlyYAxis(axis);
    return 0;
}

static Placement Inverse(const Placement& rotation) {
    // The world's axes as the rotation sees them make up its inverse; this holds for pure
    // rotations only.
    return {rotation.OwnDirection({1, 0, 0}), rotation.OwnDirection({0, 1, 0}), rotation.OwnDirection({0, 0, 1}), {}};
}

void WorldUpStabilizer::OnCreate() {
    const Placement own = Placement::Turned(Object().Rotation());
    tilt = Inverse(Placement::Turned({0, YawOf(own), 0})) * own;
}

void WorldUpStabilizer::OnLateFrame(float seconds) {
    const float localYaw = YawOf(Placement::Turned(Object().Rotation()) * Inverse(tilt));
    const SceneObject* parent = Object().Parent();
    const Placement around = parent ? Placement::Turned(parent->World().Rotation()) : Placement();
    const float wanted = std::clamp(localYaw, -maxLocalYaw, maxLocalYaw) * localYawWeight + YawOf(around);
    // The remainder takes the short way round: from 350 to 10 degrees it is +20, not -340. The
    // exponential makes the pace independent of the frame rate.
    if (smoothedYaw)
        *smoothedYaw += std::remainder(wanted - *smoothedYaw, 360.0f) * (1 - std::exp(-yawLerpSpeed * seconds));
    else
        smoothedYaw = wanted;
    // The rotation was worked out in the world, so the parent's is taken off before it is set.
    Object().SetRotation((Inverse(around) * Placement::Turned({0, *smoothedYaw, 0}) * tilt).Rotation());
}
