#pragma once
#include <span>

#include "data/names/GuideQuestPlaceGroup.h"
#include "data/names/PlaceType.h"

class InGameConditionContext;

// Places that a quest takes together.
struct GuideQuestPlaceGroupResolver {
    static std::span<const PlaceType> Places(GuideQuestPlaceGroup group);
    static bool Contains(GuideQuestPlaceGroup group, PlaceType placeType);

    // The state must be exactly this one.
    static int CountAtState(const InGameConditionContext& context, GuideQuestPlaceGroup group, int state);

    // None: all are.
    static PlaceType FindFirstNotAtState(const InGameConditionContext& context, GuideQuestPlaceGroup group, int state);
};
