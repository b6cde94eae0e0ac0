/*
 * Keeps at most one open step per track in `running`, while the step numbers and event counts live
 * in the user's save. An event goes through Match to CountsAsLast, and the one that reaches the
 * target leads through Complete to Finish, which hands over to `order`; the next step comes back
 * in through StartStep. Whatever would begin or end during a sequence is parked in the two pending
 * sets, and ResumePending takes it out when the sequence is idle. Start has to run first, as it
 * clears the old state and subscribes to that moment.
 */
#include "guide/OnboardingManager.h"

#include <algorithm>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "contract/ScreenCommands.h"
#include "engine/AtExit.h"
#include "reports/AnalyticsService.h"
#include "save/AnalyticsUserState.h"
#include "save/UserCacheService.h"

// ---- where the player stands

// Of two with the same number, the later one counts.
const OnboardingStepData* OnboardingManager::Find(const std::string& track, int step) const {
    const OnboardingStepData* found = nullptr;
    const auto look = [&](const std::vector<OnboardingStepEntry>& entries) {
        // A disabled entry doesn't hide an enabled one: if step 3 is there twice and the second is
        // disabled, the first is found.
        for (const OnboardingStepEntry& entry : entries)
            if (entry.step == step && !entry.isDisabled) found = &entry.data;
    };
    if (track == mainTrack) {
        look(steps.mainSteps);
    } else {
        for (const OnboardingSubStepDataSO* beside : tracks)
            if (beside->subStepKey == track) look(beside->steps);
    }
    // Points into the content itself, and `running` keeps such pointers, so the step lists must
    // not change while a track runs.
    return found;
}

// Null unless the track's step has begun and not yet ended. Find with the saved number can still
// give a step then, so the two aren't interchangeable.
const OnboardingStepData* OnboardingManager::Current(const std::string& track) const {
    return running.GetOr(track, nullptr);
}

int OnboardingManager::StepOf(const std::string& track) const {
    return track == mainTrack ? user.GetOnboardingMainStep() : user.GetOnboardingSubStepProgress(track);
}

int OnboardingManager::CountOf(const std::string& track) const {
    return track == mainTrack ? user.GetOnboardingMainStepProgressCount()
                              : user.GetOnboardingSubStepProgressCount(track);
}

void OnboardingManager::SetCount(const std::string& track, int count) {
    if (track == mainTrack) {
        user.SetOnboardingMainStepProgressCount(count);
    } else {
        user.SetOnboardingSubStepProgressCount(track, count);
    }
}

UnlockBeacon OnboardingManager::GetFocusUnlock() const {
    const OnboardingStepData* step = Current(mainTrack);
    const auto* unlock = step ? dynamic_cast<const UnlockBeaconEvent*>(step->requireEvent.get()) : nullptr;
    return unlock ? unlock->target : UnlockBeacon::None;
}

// ---- beginning

void OnboardingManager::Start() {
    running.Clear();
    pendingCompletes.Clear();
    pendingStarts.Clear();
    resumed.Clear();
    // Subscribed before the tracks resume, because StartStep may already have to park some of
    // them.
    sequenceIdle = order.OnSequenceIdle([this] { ResumePending(); });
    std::vector<std::string> keys;
    for (const OnboardingSubStepDataSO* track : tracks) keys.push_back(track->subStepKey);
    user.EnsureActiveOnboardingSubSteps(keys);
    CountEventsAfter([this] {  // what the first ones cause counts for the last ones, too
        Resume(mainTrack);
        // Goes through a copy, since a step that finishes at once can change the list of active
        // tracks.
        for (const std::string& track : std::vector(user.GetActiveOnboardingSubSteps())) Resume(track);
    });
}

// It was open when the last session ended, and nothing opens it again or leads on.
static bool HasLostItsPopup(const OnboardingStepData& step) {
    return step.startCommands.empty() && !step.skipCondition && step.requireEvent &&
           step.requireEvent->IsSame(UIEvent(UIEventType::ConfirmPopup));
}

// Goes back to a step with which a restart can begin.
void OnboardingManager::Resume(const std::string& track) {
    const int saved = StepOf(track);
    // A save without progress gives 0, which becomes step 1 and is written back below.
    int step = std::max(1, saved);
    if (const OnboardingStepData* data = Find(track, step); data && data->disableInitStep)
        for (int earlier = step - 1; earlier >= 1; --earlier)
            if (const OnboardingStepData* other = Find(track, earlier); other && !other->disableInitStep) {
                // If steps 5 and 4 can't begin a restart but step 3 can, a save at 5 goes back to
                // 3. If no earlier one can, it stays at 5.
                step = earlier;
                break;
            }
    if (step != saved) {
        if (track == mainTrack) {
            user.SetOnboardingMainStep(step);
        } else {
            user.SetOnboardingSubStepProgress(track, step);
        }
        // The count belonged to the step that was left; kept, it would shorten the earlier one.
        SetCount(track, 0);
    }
    // Marked before StartStep, which may only park the track. The mark then lasts until the step
    // really begins.
    resumed.Add(track);
    StartStep(track);
}

void OnboardingManager::StartStep(const std::string& track) {
    if (order.IsSequenceRunning()) {
        pendingStarts.Add(track);
        return;
    }
    // A direct start also settles a parked one, or the same step would begin again when the
    // sequence ends.
    pendingStarts.Remove(track);
    const OnboardingStepData* step = Find(track, StepOf(track));
    // Behind the last step there is nothing to run. A side track still reports to `order`, the
    // main one just stops.
    if (!step) {
        running.Remove(track);
        if (track != mainTrack) order.CompleteOnboardingSubStep(track);
        return;
    }
    // Entered before any command is requested, so that an event caused by one finds its step.
    running[track] = step;
    ReportStart(track, *step);
    // A skipped step requests no commands, but is reported as begun and finished. It leaves the
    // mark in `resumed`, so that passes on to the first step that isn't skipped.
    if (step->IsSkippedBy(player)) return Finish(track);
    const bool isResumed = resumed.Remove(track);
    if (step->type == OnboardingStepType::CommandOnly) {
        Request(step->commands, track, *step);
        // If one of the commands has started a sequence, this only parks the completion.
        Complete(track);
    } else if (step->type == OnboardingStepType::DelayOnly) {
        order.RequestInGameCommand(std::make_shared<DelayCommand>(std::max(0.0f, step->delaySeconds)));
    } else {
        Request(step->startCommands, track, *step);
        // The commands may have caused the very event that ends this step, and perhaps begun the
        // next. What follows would then act on the wrong one.
        if (Current(track) != step) return;
        // CountsAsLast saves the count before the step completes. Without this check, a step saved
        // at 3 of 3 would wait for a fourth event.
        const bool hasCountedAll = CountOf(track) >= std::max(1, step->eventTargetCount);  // just before the game ended
        if (hasCountedAll || (isResumed && HasLostItsPopup(*step))) Complete(track);
    }
}

// A message counts what the step waits for.
void OnboardingManager::Request(const std::vector<NextCommand>& commands, const std::string& track,
                                const OnboardingStepData& step) {
    for (const NextCommand& command : commands) {
        const auto* note = dynamic_cast<const ShowNoteMessageCommand*>(command.get());
        if (!note) {
            order.RequestInGameCommand(command);
            continue;
        }
        // The content's command is shared and const, so a new one carries the progress.
        const auto counting =
            std::make_shared<ShowNoteMessageCommand>(note->messageKey, note->activePlayground, note->sortOrder);
        counting->hasProgress = step.requireEvent != nullptr;
        counting->targetCount = std::max(1, step.eventTargetCount);
        // A saved count beyond the target, such as 5 of 3, shows as 3.
        counting->progressCount = std::clamp(CountOf(track), 0, counting->targetCount);
        counting->progressEvent = step.requireEvent;
        order.RequestInGameCommand(counting);
    }
}

// ---- waiting

void OnboardingManager::ReceiveEvent(const InGameEvent& event) {
    if (isProcessingEventQueue) {
        // Copied, because the event belongs to the caller and is matched only after this call has
        // returned.
        eventQueue.push_back(event.Copy());
        return;
    }
    CountEventsAfter([&] {
        if (eventQueue.empty()) {
            Match(event);
        } else {
            eventQueue.push_back(event.Copy());  // an error has left others there
        }
    });
}

// Those that the action causes wait until it is over.
template <class Action> void OnboardingManager::CountEventsAfter(Action action) {
    isProcessingEventQueue = true;
    // Runs after an exception, too; otherwise every later event would be queued and none matched.
    const AtExit done([this] { isProcessingEventQueue = false; });
    action();
    while (!eventQueue.empty()) {
        const std::unique_ptr<InGameEvent> oldest = std::move(eventQueue.front());
        // Out of the queue before it is matched: Match can append new events, and one that throws
        // isn't tried again.
        eventQueue.pop_front();
        Match(*oldest);
    }
}

// The main step first. What completes can start others, and those have not seen this event.
void OnboardingManager::Match(const InGameEvent& event) {
    if (CountsAsLast(mainTrack, event)) Complete(mainTrack);
    // Gathered first, because Complete removes tracks from `running`, which must not happen while
    // it is walked through.
    std::vector<std::string> due;
    for (const auto& [track, step] : running)
        if (track != mainTrack && CountsAsLast(track, event)) due.push_back(track);
    for (const std::string& track : due) Complete(track);
}

// Counts the event as well as asking, so it may be called once per event and track. With a target
// of 3 and a count of 1, the next event gives 2 and false, the one after it 3 and true. Further
// events leave it at 3 while the completion is parked.
bool OnboardingManager::CountsAsLast(const std::string& track, const InGameEvent& event) {
    const OnboardingStepData* step = Current(track);
    if (!step) return false;
    if (step->type == OnboardingStepType::DelayOnly && dynamic_cast<const DelayCompleteEvent*>(&event)) return true;
    if (!step->requireEvent || !step->requireEvent->IsSame(event)) return false;
    const int target = std::max(1, step->eventTargetCount);
    const int count = std::min(CountOf(track) + 1, target);
    SetCount(track, count);
    return count == target;
}

// ---- ending

void OnboardingManager::Complete(const std::string& track) {
    const OnboardingStepData* step = Current(track);
    if (step && order.IsSequenceRunning()) {
        // A set, so a track that reaches its target again during the sequence still completes
        // once.
        pendingCompletes.Add(track);
        return;
    }
    pendingCompletes.Remove(track);
    if (!step) return;
    running.Remove(track);  // what the commands cause must not count for it
    if (step->type == OnboardingStepType::Standard) {
        // Of several messages with a key, the last one is remembered.
        std::string shownKey;
        for (const NextCommand& command : step->startCommands)
            if (const auto* note = dynamic_cast<const ShowNoteMessageCommand*>(command.get());
                note && !note->messageKey.empty())
                shownKey = note->messageKey;
        for (const NextCommand& command : step->completeCommands) {
            const auto* hide = dynamic_cast<const HideNoteMessageCommand*>(command.get());
            // A hide command without a key gets the key of the step's own message; one that names
            // a message goes out unchanged.
            const bool isOwnMessage = hide && hide->messageKey.empty() && !shownKey.empty();
            order.RequestInGameCommand(isOwnMessage ? std::make_shared<HideNoteMessageCommand>(shownKey) : command);
        }
    }
    Finish(track);
}

// Also if it was skipped.
void OnboardingManager::Finish(const std::string& track) {
    running.Remove(track);
    // Must come before `order` moves on, or the next step would begin with this one's count.
    SetCount(track, 0);
    const int number = StepOf(track);
    const OnboardingStepData* step = Find(track, number);
    // Decided before the completion is recorded below, since IsReported asks whether the step was
    // completed earlier.
    const bool isReported = step && IsReported(track, *step);
    if (track != mainTrack) {
        if (isReported) reports.TrackOnboardingSubComplete(track, number);
        return order.CompleteOnboardingSubStep(track);
    }
    user.RecordOnboardingMainStepCompletionTime(number);
    if (isReported) {
        reports.TrackOnboardingMainComplete(number);
        reports.TrackOnboardingMainStepCompleted(number, order.GetAnalyticsUserState());
        reports.TrackOnboardingMainRecord(number, user.GetAnalyticsStepRecordState(number));
    }
    // Comes last, as it can begin the next step, and the reports above are about this one.
    order.CompleteOnboardingMainStep();
}

// A restart can lead through steps that were done before.
bool OnboardingManager::IsReported(const std::string& track, const OnboardingStepData& step) const {
    return step.enableAnalytics && !(track == mainTrack && user.IsOnboardingMainStepCompleted(StepOf(track)));
}

void OnboardingManager::ReportStart(const std::string& track, const OnboardingStepData& step) {
    if (!IsReported(track, step)) return;
    if (track == mainTrack)
        reports.TrackOnboardingMainStart(StepOf(track));
    else
        reports.TrackOnboardingSubStart(track, StepOf(track));
}

// One after the other, as each can begin the next scene. What ends goes before what begins, the main step before
// others.
void OnboardingManager::ResumePending() {
    const auto take = [](OrderedSet<std::string>& waiting) {
        // Needs a set that isn't empty. The key is copied before Remove destroys the original.
        const std::string next = waiting.Contains(mainTrack) ? mainTrack : *waiting.begin();
        waiting.Remove(next);
        return next;
    };
    // Asked anew each round: if the first of three starts a sequence, the other two stay parked
    // until that one ends.
    while (!order.IsSequenceRunning()) {
        if (!pendingCompletes.IsEmpty()) {
            Complete(take(pendingCompletes));
        } else if (!pendingStarts.IsEmpty()) {
            StartStep(take(pendingStarts));
        } else {
            return;
        }
    }
}
