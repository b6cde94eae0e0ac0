#pragma once
#include "engine/Fields.h"

// Something that happens at a moment of an animation.
class AnimationEventBase : public Authorable {
public:
    virtual void Execute(SceneObject& owner) const = 0;
};

// What happens during one clip.
struct AnimationEventTrack {
    struct Entry {
        std::string label;         // for whoever writes it
        float normalizedTime = 0;  // share of the clip; at 0 and from 1 on it never happens
        std::unique_ptr<AnimationEventBase> animationEvent;

        void Authored(Fields& field);
    };
    std::string clip;
    std::vector<Entry> entries;

    void Authored(Fields& field);
};
