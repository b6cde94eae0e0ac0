/*
 * Ties the settings for the carried pile to the names under which they are authored: spacing, sway
 * and the swing back after a stop. PlayerEntity loads them once and falls back on the defaults in
 * the header if there is no file.
 */
#include "player/PlayerCarryConfig.h"

static const Registered<PlayerCarryConfig> registeredPlayerCarryConfig;

void PlayerCarryConfig::Authored(Fields& field) {
    // Without authored spacings, both defaults are 0 and GetLocalOffset puts every thing of the
    // pile at the same height.
    field("oreCarrySpacing", oreCarrySpacing);
    field("productCarrySpacing", productCarrySpacing);
    field("oreCarryBaseY", oreCarryBaseY);
    field("productCarryBaseY", productCarryBaseY);
    field("swayAxis", swayAxis);
    field("swayAngleMultiplier", swayAngleMultiplier);
    field("minSwayAngleWhileMoving", minSwayAngleWhileMoving);
    field("swayDuration", swayDuration, AMoment);
    field("swayUpdateInterval", swayUpdateInterval);
    field("useCarryAnchorSway", useCarryAnchorSway);
    field("carryAnchorSwayMultiplier", carryAnchorSwayMultiplier);
    // The string is the key and the member its target, so the two can be renamed separately, but a
    // new string no longer matches what is stored.
    field("swayInertiaByHeight", swayInertiaByHeight);
    field("swayInertiaExponent", swayInertiaExponent);
    field("swayBottomAngleFactor", swayBottomAngleFactor);
    field("swayTopAngleFactor", swayTopAngleFactor);
    field("swayBottomDurationFactor", swayBottomDurationFactor);
    field("swayTopDurationFactor", swayTopDurationFactor);
    field("swayBendOffsetAxis", swayBendOffsetAxis);
    field("swayTopPositionOffset", swayTopPositionOffset);
    field("recoverTopDelayBoost", recoverTopDelayBoost, AMoment);
    field("recoverStep1Angle", recoverStep1Angle);
    field("recoverStep1Duration", recoverStep1Duration);
    field("recoverStep2Angle", recoverStep2Angle);
    field("recoverStep2Duration", recoverStep2Duration);
    field("recoverStep2Delay", recoverStep2Delay);
    field("recoverStep3Angle", recoverStep3Angle);
    field("recoverStep3Duration", recoverStep3Duration);
    field("recoverStep3Delay", recoverStep3Delay);
}
