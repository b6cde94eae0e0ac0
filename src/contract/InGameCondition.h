#pragma once
#include "contract/InGameConditionContext.h"
#include "engine/Fields.h"

// A test of how far the player has come, written in content: for steps of quests and of the onboarding, and for pads.
class InGameCondition : public Authorable {
public:
    virtual bool IsSatisfied(const InGameConditionContext& context) const = 0;
};

// A condition that can also say how far one is on the way to it.
class IProgressCondition {
public:
    virtual std::int64_t GetCurrent(const InGameConditionContext& context) const = 0;
    virtual std::int64_t GetTarget(const InGameConditionContext& context) const = 0;

protected:
    ~IProgressCondition() = default;
};
