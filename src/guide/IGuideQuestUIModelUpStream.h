#pragma once
#include <cstdint>
#include <string_view>

#include "services/UIPresenterBase.h"

// What the card of a quest shows.
struct GuideQuestUIState {
    int step = 0;                    // 0: there is no quest, and no card
    std::string_view titleKey = {};  // of the authored quest, which outlives its card
    std::int64_t current = 0;
    std::int64_t target = 0;      // 0: nothing can be counted
    bool claimable = false;       // done, but not paid yet
    bool playCompletion = false;  // then the card asks for the payment by itself
    int rewardGold = 0;
    int rewardSpecialOre = 0;
    bool hasShortcut = false;
    bool operator==(const GuideQuestUIState&) const = default;
};

// What the quests tell their card.
class IGuideQuestUIModelUpStream : public IUIUpStream {
public:
    virtual void Refresh(const GuideQuestUIState& state) = 0;
};
