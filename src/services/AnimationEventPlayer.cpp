/*
 * Runs the events of a clip's track as its Animator passes their times. OnCreate loads the tracks
 * once. Tick then finds the one for the current state and executes the entries between the
 * progress of the last tick and this one.
 */
#include "services/AnimationEventPlayer.h"

#include "engine/graphics/Animator.h"
#include "services/ResourceService.h"

static const Registered<AnimationEventPlayer> registeredAnimationEventPlayer;

void AnimationEventPlayer::Authored(Fields& field) { field("tracks", trackKeys, AnAsset); }

void AnimationEventPlayer::OnCreate() {
    animator = Object().Find<Animator>();
    for (const std::string& key : trackKeys)
        if (const auto* track = Service<ResourceService>().Load<AnimationEventTrack>(key)) tracks.push_back(track);
}

const AnimationEventTrack* AnimationEventPlayer::GetTrack(const std::string& clip) const {
    for (const AnimationEventTrack* track : tracks)
        if (track->clip == clip) return track;
    return nullptr;
}

void AnimationEventPlayer::Tick() {
    const AnimationEventTrack* track = animator ? GetTrack(animator->State()) : nullptr;
    if (!track) return;
    const float time = animator->Progress() - std::floor(animator->Progress());
    // After a jump back, as from 0.9 to 0.1, no entry could lie between the two, so the span
    // starts anew at 0 and covers all up to 0.1.
    if (track != currentTrack || time < prevNormalizedTime) prevNormalizedTime = 0;
    currentTrack = track;
    const float after = std::exchange(prevNormalizedTime, time);
    for (const AnimationEventTrack::Entry& entry : track->entries)
        if (entry.animationEvent && after < entry.normalizedTime && entry.normalizedTime <= time)
            entry.animationEvent->Execute(Object());
}
