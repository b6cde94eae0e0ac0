/*
 * Reads animation tracks from authored data and defines two events their entries can hold, an
 * effect and a sound. Each keeps its own data and turns it into a param only when executed, for
 * the object whose animation reached that moment.
 */
#include "services/AnimationEventTrack.h"

#include "engine/Scene.h"
#include "services/EffectService.h"
#include "services/SoundService.h"

static const Registered<AnimationEventTrack> registeredAnimationEventTrack;

void AnimationEventTrack::Authored(Fields& field) {
    field("clip", clip);
    field("entries", entries);
}

void AnimationEventTrack::Entry::Authored(Fields& field) {
    field("label", label);
    field("normalizedTime", normalizedTime);
    field("animationEvent", animationEvent);
}

namespace {

class EffectAnimationEvent final : public AnimationEventBase {
public:
    void Authored(Fields& field) override { field("data", data, Required); }
    void Execute(SceneObject& owner) const override {
        const Placement& place = owner.World();
        // The effect starts at the owner's place and rotation and gets the owner as its target,
        // but whether it then goes along depends on the follow flags in the data.
        owner.scene.services.Get<EffectService>().PlayEffect(data.ToParam(place.at, place.Rotation(), &owner));
    }

private:
    EffectData data;
};

class SoundAnimationEvent final : public AnimationEventBase {
public:
    void Authored(Fields& field) override { field("data", data, Required); }
    void Execute(SceneObject& owner) const override {
        owner.scene.services.Get<SoundService>().PlaySoundEffect(data.ToParam(&owner));
    }

private:
    SoundEffectData data;
};

const Registered<EffectAnimationEvent> registeredEffectAnimationEvent;
const Registered<SoundAnimationEvent> registeredSoundAnimationEvent;

}  // namespace
