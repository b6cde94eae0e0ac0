/*
 * Turns a group into a fixed list of places and answers questions about it by walking that list
 * with the states from the context. A group without a list is empty: it contains nothing, counts 0
 * and yields None.
 */
#include "contract/GuideQuestPlaceGroupResolver.h"

#include <algorithm>

#include "contract/InGameConditionContext.h"

std::span<const PlaceType> GuideQuestPlaceGroupResolver::Places(GuideQuestPlaceGroup group) {
    using enum PlaceType;
    // Static, because the returned span only points at the array and must outlive the call.
    static constexpr PlaceType trainingDummies[] = {TrainingDummy_01, TrainingDummy_02, TrainingDummy_03,
                                                    TrainingDummy_04, TrainingDummy_05, TrainingDummy_06,
                                                    TrainingDummy_07, TrainingDummy_08};
    if (group == GuideQuestPlaceGroup::TrainingDummies) return trainingDummies;
    return {};
}

bool GuideQuestPlaceGroupResolver::Contains(GuideQuestPlaceGroup group, PlaceType placeType) {
    return std::ranges::count(Places(group), placeType) > 0;
}

int GuideQuestPlaceGroupResolver::CountAtState(const InGameConditionContext& context, GuideQuestPlaceGroup group,
                                               int state) {
    return static_cast<int>(
        std::ranges::count_if(Places(group), [&](PlaceType place) { return context.GetPlace(place) == state; }));
}

PlaceType GuideQuestPlaceGroupResolver::FindFirstNotAtState(const InGameConditionContext& context,
                                                            GuideQuestPlaceGroup group, int state) {
    // The order of the array decides: if 03 and 05 both differ, 03 is returned.
    for (const PlaceType place : Places(group))
        if (context.GetPlace(place) != state) return place;
    return PlaceType::None;
}
