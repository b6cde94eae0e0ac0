#include "guide/OnboardingManager.h"

#include <algorithm>

#include "engine/AtExit.h"
#include "ingame/contract/GuidanceEvents.h"
#include "ingame/contract/InGameConditions.h"
#include "ingame/contract/InGameOrder.h"
#include "ingame/contract/ScreenCommands.h"
#include "save/UserCacheService.h"

void OnboardingManager::Start(int mainStep) {
    const int resumed = ResolveResumePoint(mainStep);
    if (resumed != mainStep) {
        user.SetOnboardingMainStep(resumed);
        user.ResetOnboardingMainStepProgressCount();
    }
    StartMainStep(resumed);
}

int OnboardingManager::ResolveResumePoint(int mainStep) const {
    const int saved = std::max(1, mainStep);
    const auto canResume = [&](int step) {
        const OnboardingStepData* data = steps.TryGetMain(step);
        return data && !data->disableInitStep;
    };
    if (!steps.TryGetMain(saved)) return saved;
    for (int step = saved; step >= 1; --step)
        if (canResume(step)) return step;
    return saved;
}

void OnboardingManager::StartMainStep(int mainStep) {
    focusMainStep = steps.TryGetMain(mainStep);
    if (!focusMainStep) return;
    const OnboardingStepData& step = *focusMainStep;
    const bool isSkipped = step.skipCondition && !dynamic_cast<const NoCondition*>(step.skipCondition.get()) &&
                           step.skipCondition->IsSatisfied(player);
    if (isSkipped) {
        user.ResetOnboardingMainStepProgressCount();
        order.CompleteOnboardingMainStep();
    } else if (step.type == OnboardingStepType::CommandOnly) {
        Request(step.commands);
        Complete();
    } else if (step.type == OnboardingStepType::DelayOnly) {
        order.RequestInGameCommand(std::make_shared<DelayCommand>(std::max(0.0f, step.delaySeconds)));
    } else {
        Request(step.startCommands);
    }
}

// A message counts what the step waits for.
void OnboardingManager::Request(const std::vector<NextCommand>& commands) {
    const OnboardingStepData& step = *focusMainStep;
    for (const NextCommand& command : commands) {
        const auto* note = dynamic_cast<const ShowNoteMessageCommand*>(command.get());
        if (!note) {
            order.RequestInGameCommand(command);
            continue;
        }
        const auto counting =
            std::make_shared<ShowNoteMessageCommand>(note->messageKey, note->activePlayground, note->sortOrder);
        counting->hasProgress = step.requireEvent != nullptr;
        counting->targetCount = std::max(1, step.eventTargetCount);
        counting->progressCount = std::clamp(user.GetOnboardingMainStepProgressCount(), 0, counting->targetCount);
        counting->progressEvent = step.requireEvent;
        order.RequestInGameCommand(counting);
    }
}

void OnboardingManager::ReceiveEvent(const InGameEvent& event) {
    if (isProcessingEventQueue) {
        eventQueue.push_back(event.Copy());
        return;
    }
    isProcessingEventQueue = true;
    const AtExit done([this] { isProcessingEventQueue = false; });
    Match(event);
    while (!eventQueue.empty()) {
        const std::unique_ptr<InGameEvent> oldest = std::move(eventQueue.front());
        eventQueue.pop_front();
        Match(*oldest);
    }
}

void OnboardingManager::Match(const InGameEvent& event) {
    if (!focusMainStep) return;
    if (focusMainStep->type == OnboardingStepType::DelayOnly && dynamic_cast<const DelayCompleteEvent*>(&event))
        return Complete();
    if (!focusMainStep->requireEvent || !focusMainStep->requireEvent->IsSame(event)) return;
    const int target = std::max(1, focusMainStep->eventTargetCount);
    const int count = user.GetOnboardingMainStepProgressCount() + 1;
    user.SetOnboardingMainStepProgressCount(std::min(count, target));
    if (count >= target) Complete();
}

void OnboardingManager::Complete() {
    const OnboardingStepData& step = *focusMainStep;
    user.ResetOnboardingMainStepProgressCount();
    if (step.type == OnboardingStepType::Standard) {
        std::string shownKey;
        for (const NextCommand& command : step.startCommands)
            if (const auto* note = dynamic_cast<const ShowNoteMessageCommand*>(command.get());
                note && !note->messageKey.empty())
                shownKey = note->messageKey;
        for (const NextCommand& command : step.completeCommands) {
            const auto* hide = dynamic_cast<const HideNoteMessageCommand*>(command.get());
            const bool isOwnMessage = hide && hide->messageKey.empty() && !shownKey.empty();
            order.RequestInGameCommand(isOwnMessage ? std::make_shared<HideNoteMessageCommand>(shownKey) : command);
        }
    }
    order.CompleteOnboardingMainStep();
}

UnlockBeacon OnboardingManager::GetFocusUnlock() const {
    const auto* unlock =
        focusMainStep ? dynamic_cast<const UnlockBeaconEvent*>(focusMainStep->requireEvent.get()) : nullptr;
    return unlock ? unlock->target : UnlockBeacon::None;
}
