#pragma once
#include <deque>

#include "guide/OnboardingStepData.h"

class InGameOrder;
class UserCacheService;
enum class UnlockBeacon;

// Leads a new player through his first hour, step by step: each requests commands, waits until something has happened
// often enough, and then the next one begins. What content says is all it knows.
class OnboardingManager {
public:
    OnboardingManager(InGameOrder& order, UserCacheService& user, const OnboardingStepDataGroupSO& steps,
                      const InGameConditionContext& player)
        : order(order), user(user), steps(steps), player(player) {}

    void Start(int mainStep);          // when a game was loaded
    void StartMainStep(int mainStep);  // the one before it is done
    void ReceiveEvent(const InGameEvent& event);

    UnlockBeacon GetFocusUnlock() const;  // the pad that has to be paid now

private:
    int ResolveResumePoint(int mainStep) const;
    void Match(const InGameEvent& event);
    void Complete();
    void Request(const std::vector<NextCommand>& commands);

    InGameOrder& order;
    UserCacheService& user;
    const OnboardingStepDataGroupSO& steps;
    const InGameConditionContext& player;

    const OnboardingStepData* focusMainStep = nullptr;    // none: it is over
    std::deque<std::unique_ptr<InGameEvent>> eventQueue;  // a command can cause the next event
    bool isProcessingEventQueue = false;
};
