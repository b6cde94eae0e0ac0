#pragma once
#include <deque>

#include "engine/Event.h"
#include "engine/OrderedSet.h"
#include "guide/OnboardingStepData.h"

class AnalyticsService;
class InGameOrder;
class UserCacheService;
enum class UnlockBeacon;

// Leads a new player through his first hours, step by step: each requests commands, waits until something has happened
// often enough, and then the next one begins. Beside the main steps run tracks of further ones, each for a moment that
// may come any time. What content says is all it knows.
//
// While a guided scene is played, no step begins or ends: that waits until the last scene is over.
class OnboardingManager {
public:
    using Tracks = std::vector<const OnboardingSubStepDataSO*>;

    OnboardingManager(InGameOrder& order, UserCacheService& user, AnalyticsService& reports,
                      const OnboardingStepDataGroupSO& steps, Tracks tracks, const InGameConditionContext& player)
        : order(order), user(user), reports(reports), steps(steps), tracks(std::move(tracks)), player(player) {}

    void Start();                                   // when a game was loaded
    void StartMainStep() { StartStep(mainTrack); }  // the one before it is done
    void StartSubStep(const std::string& subStepKey) { StartStep(subStepKey); }
    void ReceiveEvent(const InGameEvent& event);

    bool HasMainStep(int step) const { return Find(mainTrack, step); }
    bool HasSubStep(const std::string& subStepKey, int step) const { return Find(subStepKey, step); }
    UnlockBeacon GetFocusUnlock() const;  // the pad that has to be paid now

    // All that there is to learn.
    const std::vector<OnboardingStepEntry>& MainSteps() const { return steps.mainSteps; }
    const Tracks& SubStepTracks() const { return tracks; }

private:
    // The main steps are the track without a key.
    inline static const std::string mainTrack;

    const OnboardingStepData* Find(const std::string& track, int step) const;
    const OnboardingStepData* Current(const std::string& track) const;
    int StepOf(const std::string& track) const;
    int CountOf(const std::string& track) const;
    void SetCount(const std::string& track, int count);

    void Resume(const std::string& track);
    void StartStep(const std::string& track);
    void Request(const std::vector<NextCommand>& commands, const std::string& track, const OnboardingStepData& step);
    template <class Action> void CountEventsAfter(Action action);
    void Match(const InGameEvent& event);
    bool CountsAsLast(const std::string& track, const InGameEvent& event);
    void Complete(const std::string& track);
    void Finish(const std::string& track);
    bool IsReported(const std::string& track, const OnboardingStepData& step) const;
    void ReportStart(const std::string& track, const OnboardingStepData& step);
    void ResumePending();

    InGameOrder& order;
    UserCacheService& user;
    AnalyticsService& reports;
    const OnboardingStepDataGroupSO& steps;
    Tracks tracks;
    const InGameConditionContext& player;

    OrderedMap<std::string, const OnboardingStepData*> running;  // by track
    OrderedSet<std::string> resumed;                             // tracks that have not gone on since the restart
    std::deque<std::unique_ptr<InGameEvent>> eventQueue;         // a command can cause the next event
    bool isProcessingEventQueue = false;

    // What waits for the end of the scene.
    OrderedSet<std::string> pendingCompletes;
    OrderedSet<std::string> pendingStarts;
    Subscription sequenceIdle;
};
