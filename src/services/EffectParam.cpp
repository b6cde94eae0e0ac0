/*
 * Reads the authored settings of an effect and joins them with what the caller knows, its place,
 * rotation and target, into the EffectParam for one play.
 */
#include "services/EffectParam.h"

void EffectData::Authored(Fields& field) {
    field("key", key, AnAsset.In("Effect/", ".prefab"));
    field("scale", scale, MoreThan(0));
    field("offset", offset);
    field("offsetRotation", offsetRotation);
    field("cameraPullDistance", cameraPullDistance);
    field("duration", duration, AMoment);
    field("delay", delay, AMoment);
    // EffectBehaviour would play a speed of 0 or less at 1.
    field("speed", speed, MoreThan(0));
    field("isLoop", isLoop);
    field("isReplayOnPlay", isReplayOnPlay);
    field("followSocket", followSocket, ASocket);
    field("isFollowPosition", isFollowPosition);
    field("isFollowRotation", isFollowRotation);
    field("isFollowScale", isFollowScale);
}

// The target is passed on even if no follow flag is set, and EffectBehaviour then leaves the
// effect where it started.
EffectParam EffectData::ToParam(Vector3 position, Vector3 rotation, SceneObject* followTarget) const {
    // Designated initializers must keep the order in which EffectParam declares its fields, so a
    // new one has to go in at the matching place.
    return {.Key = key,
            .Position = position,
            .Offset = offset,
            .OffsetRotation = offsetRotation,
            .CameraPullDistance = cameraPullDistance,
            .Rotation = rotation,
            .Scale = scale,
            .FollowTarget = followTarget,
            .Duration = duration,
            .Delay = delay,
            .Speed = speed,
            .IsLoop = isLoop,
            .IsReplayOnPlay = isReplayOnPlay,
            .FollowSocket = followSocket,
            .IsFollowPosition = isFollowPosition,
            .IsFollowRotation = isFollowRotation,
            .IsFollowScale = isFollowScale};
}
