#pragma once
#include "services/AnimationEventTrack.h"

class Animator;

// Makes happen what belongs to the clips of the Animator beside it.
class AnimationEventPlayer final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Tick();  // by the owner, once a frame

    std::vector<const AnimationEventTrack*> tracks;

private:
    const AnimationEventTrack* GetTrack(const std::string& clip) const;

    std::vector<std::string> trackKeys;
    Animator* animator = nullptr;
    const AnimationEventTrack* currentTrack = nullptr;
    float prevNormalizedTime = 0;
};
