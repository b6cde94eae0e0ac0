/*
 * Computes the progress of a player at a given main step by running the commands of all steps
 * before it on an empty save. Build does so twice, for the step where the player is and for the
 * one he shall go to, and uses the first only to find out how much experience belongs to the
 * onboarding. Each Replay goes through the main steps first and then through the tracks of
 * sub-steps, whose state may depend on the tools unlocked before. Commands that can't be replayed
 * are collected in a set that both runs share, and make Build throw.
 */
#include "devtools/RuntimeOnboardingJumpBuilder.h"

#include <map>
#include <set>

#include "contract/GuidanceEvents.h"
#include "contract/MineCommands.h"
#include "data/DesignData.h"
#include "engine/Format.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "guide/OnboardingManager.h"
#include "save/SaveSetup.h"
#include "save/UserCacheService.h"

namespace {

// Gives -1 for a track without steps, so that one past the last is then 0.
int LastStep(const OnboardingSubStepDataSO& track) {
    int last = -1;
    for (const OnboardingStepEntry& entry : track.steps) last = std::max(last, entry.step);
    return last;
}

// Goes through the steps in a save of its own, which nobody plays.
class Replay {
public:
    // `data` refers into `user`, which therefore has to be declared before it. From the live save
    // come only the three records of sub-steps; all else begins as in a new save.
    Replay(const DeveloperAccess& game, std::set<std::string>& unsupported)
        : game(game),
          unsupported(unsupported),
          live(game.parts.user.Data()),
          user(game.parts.design, {}, [] { return 0; }),
          data(user.Data()) {
        data.activeOnboardingSubSteps = live.activeOnboardingSubSteps;
        data.completedOnboardingSubSteps = live.completedOnboardingSubSteps;
        data.onboardingSubStepProgress = live.onboardingSubStepProgress;
    }

    UserDataRuntime To(int mainStep) {
        data.onboardingMainStep = mainStep;
        CompleteUntil(mainStep, game.onboarding.MainSteps());
        for (const OnboardingSubStepDataSO* track : game.onboarding.SubStepTracks()) {
            // Progress is stored under this key, so a track without one has none.
            if (track->subStepKey.empty()) continue;
            const MineToolType tool = ToolOf(track->subStepKey);
            const int focus = tool == MineToolType::None ? FocusOf(*track) : FollowTool(*track, tool);
            CompleteUntil(focus, track->steps);
        }
        // Moves the save out, so a Replay is good for one call.
        return std::move(data);
    }

private:
    // Where the player really stands.
    int FocusOf(const OnboardingSubStepDataSO& track) const {
        // Stored progress goes first. Without it, a completed track counts as one past its last
        // step, so all its steps are replayed, and an unknown one as 0.
        if (const auto* progress = live.onboardingSubStepProgress.Find(track.subStepKey)) return progress->focusStep;
        const bool isOver = std::ranges::count(live.completedOnboardingSubSteps, track.subStepKey) > 0;
        return isOver ? LastStep(track) + 1 : 0;
    }

    // Tools are given by main steps, so tracks that teach what to do with one have to follow them.
    static MineToolType ToolOf(const std::string& track) {
        if (track == "MIneToolUnlockHammer") return MineToolType::Hammer;
        return track == "MineToolUnlockDrill" ? MineToolType::Drill : MineToolType::None;
    }
    int FollowTool(const OnboardingSubStepDataSO& track, MineToolType tool) {
        const auto has = [this](MineToolType one) { return user.IsMineToolUnlocked(static_cast<int>(one)); };
        // With the pickaxe the track waits at step 2, and step 1 is replayed as done; without it,
        // it waits at 1.
        int focus = has(MineToolType::Pickaxe) ? 2 : 1;
        if (has(tool)) {
            focus = LastStep(track) + 1;
            user.SetEquippedMineTool(static_cast<int>(tool));  // its last step
        }
        const std::string& key = track.subStepKey;
        data.onboardingSubStepProgress[key] = {.focusStep = focus, .progressCount = 0};
        // Erased from both lists first, so that the key ends up once and in just one of them. If
        // the last step is 3, a focus of 4 makes the track completed, a focus of 2 active.
        std::erase(data.activeOnboardingSubSteps, key);
        std::erase(data.completedOnboardingSubSteps, key);
        (LastStep(track) < focus ? data.completedOnboardingSubSteps : data.activeOnboardingSubSteps).push_back(key);
        return focus;
    }

    // `step` itself is left out: 5 replays those up to 4, since the player still has to do the
    // fifth.
    void CompleteUntil(int step, const std::vector<OnboardingStepEntry>& entries) {
        std::multimap<int, const OnboardingStepData*> done;  // in their order, whatever that of the file is
        for (const OnboardingStepEntry& entry : entries)
            if (entry.step < step) done.emplace(entry.step, &entry.data);
        // `data` is a step here and hides the save of the same name. Entries with the same number
        // keep the order in which they were added.
        for (const auto& [number, data] : done) Complete(*data);
    }

    void Complete(const OnboardingStepData& step) {
        if (step.type == OnboardingStepType::DelayOnly) return;
        if (step.type == OnboardingStepType::CommandOnly) return Apply(step.commands);
        // In the order of play: what the start gives, then what the pad gives, then what
        // completion gives.
        Apply(step.startCommands);
        const auto* paid = dynamic_cast<const UnlockBeaconEvent*>(step.requireEvent.get());
        if (paid && paid->type == UnlockBeaconEventType::Completed) Pay(paid->target);
        Apply(step.completeCommands);
    }

    // Takes no gold: it only grants what a paid pad leaves behind, its experience and its
    // commands.
    void Pay(UnlockBeacon pad) {
        if (pad == UnlockBeacon::None) return;
        const UnlockBeaconData* price = game.unlockBeacons.DataOf(pad);
        if (!price) throw std::runtime_error("UnlockBeaconData not found: " + ToText(pad));
        user.AddExp(price->completeExp);
        Apply(price->completeCommands);
    }

    void Apply(const std::vector<NextCommand>& commands) {
        // An unsupported command is noted and still applied, so that the replay goes on and Build
        // can name them all at once.
        ForEachCommand(commands, [this](const InGameCommand& command) {
            // What it leaves hangs on the mine in which he is.
            if (dynamic_cast<const RefillDynamiteStockCommand*>(&command)) unsupported.insert(NameOf(typeid(command)));
            command.ApplyTo(user, game.parts.design);
        });
    }

    const DeveloperAccess& game;
    std::set<std::string>& unsupported;
    const UserDataRuntime& live;
    UserCacheService user;
    UserDataRuntime& data;
};

}  // namespace

// What the player has learned outside the onboarding stays his: only the difference between the two steps counts.
RuntimeOnboardingJumpState RuntimeOnboardingJumpBuilder::Build(int mainStep) const {
    const auto isMeant = [&](const OnboardingStepEntry& entry) { return entry.step == mainStep && !entry.isDisabled; };
    if (mainStep < 1 || std::ranges::none_of(game.onboarding.MainSteps(), isMeant))
        throw std::runtime_error(Format("MainStep not found: {0}", {mainStep}));

    std::set<std::string> unsupported;
    const UserDataRuntime& live = game.parts.user.Data();
    // With 130 now, 100 replayed up to the current step and 40 up to the new one, the player gets
    // 130 + 40 - 100 = 70. The 30 that he earned elsewhere stay his.
    const int expBefore = Replay(game, unsupported).To(live.onboardingMainStep).exp;
    UserDataRuntime progress = Replay(game, unsupported).To(mainStep);
    if (!unsupported.empty()) {
        std::string error = "Unsupported onboarding commands:";
        for (const std::string& name : unsupported) error += "\n- " + name;
        throw std::runtime_error(error);
    }
    // The count belongs to a step under way, so it is kept only if the step stays the same.
    if (mainStep == live.onboardingMainStep)
        progress.onboardingMainStepProgressCount = live.onboardingMainStepProgressCount;
    // A jump back may take off more than he has, hence the 0.
    progress.exp = std::max(0, live.exp + progress.exp - expBefore);
    return RuntimeOnboardingJumpState(std::move(progress));
}
