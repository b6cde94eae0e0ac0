#include "devtools/RuntimeOnboardingJumpBuilder.h"

#include <map>
#include <set>

#include "contract/CameraCommands.h"
#include "contract/GuidanceCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "data/DesignData.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"
#include "engine/Format.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "guide/OnboardingManager.h"
#include "save/ResourceUserDataDefaultsProvider.h"
#include "save/UserCacheService.h"

namespace {

// What one kind of command leaves in a save. {_order:00} is a field of the command, with two digits.
struct Leaves {
    void Authored(Fields& field) {
        field("place", place);
        field("mockup", mockup);
        field("to", to);
        field("unlock", unlock);
        field("tool", tool);
        field("worker", worker);
        field("facility", facility);
        field("then", then);
    }
    std::string place, mockup;  // is built,
    std::string to = "1";       // to this state, if it is not there yet
    std::string unlock, tool;
    std::string worker, facility;   // gets one level more
    std::vector<std::string> then;  // fields with further commands
};

struct ReplayRules {
    void Authored(Fields& field) {
        field("leaves", leaves, Required);
        field("mockups", mockups, Required);
        field("toolTracks", toolTracks, Required);
        field("nothing", nothing, Required);
        field("refused", refused, Required);
    }
    OrderedMap<std::string, Leaves> leaves;        // by the command's class
    OrderedMap<std::string, std::string> mockups;  // by tool
    OrderedMap<std::string, MineToolType> toolTracks;
    std::vector<std::string> nothing, refused;
};

// Reads a field of each command that has it.
template <class Result> using Reader = std::function<std::optional<Result>(const InGameCommand&)>;
template <class Result, class Command, class Value> Reader<Result> Read(Value Command::*field) {
    return [field](const InGameCommand& command) -> std::optional<Result> {
        const auto* own = dynamic_cast<const Command*>(&command);
        if (!own) return {};
        if constexpr (std::is_enum_v<Value>)
            return ToText(own->*field);
        else
            return own->*field;
    };
}
template <class Result> Result ValueIn(const InGameCommand& command, const std::string& name,
                                       const std::vector<std::pair<std::string, Reader<Result>>>& readers) {
    for (const auto& [known, read] : readers)
        if (known == name)
            if (const std::optional<Result> value = read(command)) return *value;
    throw std::logic_error(NameOf(typeid(command)) + " has no " + name);
}

std::string Filled(const std::string& pattern, const InGameCommand& command) {
    static const std::vector<std::pair<std::string, Reader<TextValue>>> readers = {
        {"_type", Read<TextValue>(&ContentsUnlockCommand::type)},
        {"_productType", Read<TextValue>(&ForgeCommand::productType)},
        {"_productType", Read<TextValue>(&BuildDisplayStandCommand::productType)},
        {"_order", Read<TextValue>(&BuildDisplayStandCommand::order)},
        {"_order", Read<TextValue>(&HireCommand::order)},
        {"_order", Read<TextValue>(&BuildTrainingDummyCommand::order)},
        {"_order", Read<TextValue>(&UpgradeTrainingCenterCommand::order)},
        {"TargetState", Read<TextValue>(&UnlockTrainingCenterCommand::TargetState)},
        {"_placeType", Read<TextValue>(&GiveUpgradeCommand::placeType)},
        {"_mineToolType", Read<TextValue>(&MineToolCommand::mineToolType)},
        {"_oreType", Read<TextValue>(&MineCommand::oreType)},
        {"_room", Read<TextValue>(&MineRoomCommand::room)}};
    const std::size_t open = pattern.find('{');
    if (open == std::string::npos) return pattern;
    const std::size_t close = pattern.find('}', open);
    const std::string field = pattern.substr(open + 1, close - open - 1);
    const std::size_t colon = std::min(field.find(':'), field.size());
    const std::string format = colon < field.size() ? field.substr(colon + 1) : "";
    return pattern.substr(0, open) + ValueIn(command, field.substr(0, colon), readers).Write(format) +
           Filled(pattern.substr(close + 1), command);
}

std::vector<NextCommand> CommandsIn(const std::string& field, const InGameCommand& command) {
    if (const auto* tour = dynamic_cast<const CameraMultiFocusCommand*>(&command);
        tour && field.starts_with("_targets/")) {
        std::vector<NextCommand> commands;
        for (const CameraFocusTargetValue& target : tour->targets) commands.push_back(target.onPingCompleteCommand);
        return commands;
    }
    static const std::vector<std::pair<std::string, Reader<NextCommand>>> readers = {
        {"_onCompleteCommand", Read<NextCommand>(&CameraMultiFocusCommand::onCompleteCommand)},
        {"_onPingCompleteCommand", Read<NextCommand>(&CameraFocusCommand::onPingCompleteCommand)},
        {"_onPongCompleteCommand", Read<NextCommand>(&CameraFocusCommand::onPongCompleteCommand)},
        {"_onEnterCommand", Read<NextCommand>(&FollowCustomerCommand::onEnterCommand)},
        {"_onExitCommand", Read<NextCommand>(&FollowCustomerCommand::onExitCommand)},
        {"_onEnterCommand", Read<NextCommand>(&FollowContainerCommand::onEnterCommand)},
        {"_onExitCommand", Read<NextCommand>(&FollowContainerCommand::onExitCommand)}};
    return {ValueIn(command, field, readers)};
}

int LastStep(const OnboardingSubStepDataSO& track) {
    int last = -1;
    for (const OnboardingStepEntry& entry : track.steps) last = std::max(last, entry.step);
    return last;
}

// Goes through the steps, and notes what each leaves in the save.
class Replay {
public:
    Replay(const DeveloperAccess& game, const ReplayRules& rules, std::set<std::string>& unsupported)
        : game(game), rules(rules), unsupported(unsupported), live(game.parts.user.Data()) {
        data.places = ResourceUserDataDefaultsProvider(game.parts.design).CreateDefaultUserData().places;
        data.activeOnboardingSubSteps = live.activeOnboardingSubSteps;
        data.completedOnboardingSubSteps = live.completedOnboardingSubSteps;
        data.onboardingSubStepProgress = live.onboardingSubStepProgress;
    }

    UserDataRuntime To(int mainStep) {
        data.onboardingMainStep = mainStep;
        CompleteUntil(mainStep, game.onboarding.MainSteps());
        for (const OnboardingSubStepDataSO* track : game.onboarding.SubStepTracks()) {
            if (track->subStepKey.empty()) continue;
            const MineToolType* tool = rules.toolTracks.Find(track->subStepKey);
            const int focus = tool ? FocusOf(*track, *tool) : FocusOf(*track);
            if (tool) SetFocus(*track, focus);
            CompleteUntil(focus, track->steps);
        }
        return std::move(data);
    }

private:
    // Where the player really stands.
    int FocusOf(const OnboardingSubStepDataSO& track) const {
        if (const auto* progress = live.onboardingSubStepProgress.Find(track.subStepKey)) return progress->focusStep;
        const bool isOver = std::ranges::count(live.completedOnboardingSubSteps, track.subStepKey) > 0;
        return isOver ? LastStep(track) + 1 : 0;
    }

    // Tools are given by main steps, so these tracks have to follow them.
    int FocusOf(const OnboardingSubStepDataSO& track, MineToolType tool) const {
        const auto has = [this](MineToolType one) { return data.unlockedMineToolIDs.Contains(static_cast<int>(one)); };
        if (has(tool)) return LastStep(track) + 1;
        return has(MineToolType::Pickaxe) ? 2 : 1;
    }

    void SetFocus(const OnboardingSubStepDataSO& track, int focus) {
        const std::string& key = track.subStepKey;
        data.onboardingSubStepProgress[key] = {.focusStep = focus, .progressCount = 0};
        std::erase(data.activeOnboardingSubSteps, key);
        std::erase(data.completedOnboardingSubSteps, key);
        (LastStep(track) < focus ? data.completedOnboardingSubSteps : data.activeOnboardingSubSteps).push_back(key);
    }

    void CompleteUntil(int step, const std::vector<OnboardingStepEntry>& entries) {
        std::multimap<int, const OnboardingStepData*> done;  // in their order, whatever that of the file is
        for (const OnboardingStepEntry& entry : entries)
            if (entry.step < step) done.emplace(entry.step, &entry.data);
        for (const auto& [number, data] : done) Complete(*data);
    }

    void Complete(const OnboardingStepData& step) {
        if (step.type == OnboardingStepType::DelayOnly) return;
        if (step.type == OnboardingStepType::CommandOnly) return Apply(step.commands);
        Apply(step.startCommands);
        const auto* paid = dynamic_cast<const UnlockBeaconEvent*>(step.requireEvent.get());
        if (paid && paid->type == UnlockBeaconEventType::Completed) Pay(paid->target);
        Apply(step.completeCommands);
    }

    void Pay(UnlockBeacon pad) {
        if (pad == UnlockBeacon::None) return;
        const UnlockBeaconData* price = game.unlockBeacons.DataOf(pad);
        if (!price) throw std::runtime_error("UnlockBeaconData not found: " + ToText(pad));
        data.exp += price->completeExp;
        Apply(price->completeCommands);
    }

    void Apply(const std::vector<NextCommand>& commands) {
        for (const NextCommand& command : commands)
            if (command) Apply(*command);
    }

    void Apply(const InGameCommand& command) {
        const std::string name = NameOf(typeid(command));
        const Leaves* leaves = rules.leaves.Find(name);
        if (!leaves) {
            if (std::ranges::find(rules.nothing, name) == rules.nothing.end()) unsupported.insert(name);
            return;
        }
        const auto said = [&](const std::string& pattern) { return Filled(pattern, command); };
        if (!leaves->unlock.empty())
            if (const auto type = FromText<ContentsUnlockType>(said(leaves->unlock));
                type && *type != ContentsUnlockType::None)
                data.contentsUnlock[*type] = true;
        if (!leaves->tool.empty()) GiveTool(said(leaves->tool));
        const int state = std::stoi(said(leaves->to));
        if (!leaves->place.empty()) Raise(PlaceNamed(said(leaves->place)), state);
        if (!leaves->mockup.empty()) Raise(MockupOf(said(leaves->mockup)), state);
        if (!leaves->worker.empty()) UpgradeWorker(PlaceNamed(said(leaves->worker)));
        if (!leaves->facility.empty()) UpgradeFacility(PlaceNamed(said(leaves->facility)));
        for (const std::string& field : leaves->then) Apply(CommandsIn(field, command));
    }

    static PlaceType PlaceNamed(const std::string& name) {
        const auto place = FromText<PlaceType>(name);
        if (!place || *place == PlaceType::None) throw std::runtime_error("Unsupported place: " + name);
        return *place;
    }
    PlaceType MockupOf(const std::string& tool) const {
        const std::string* mockup = rules.mockups.Find(tool);
        if (!mockup) throw std::runtime_error("Unsupported mine tool mockup: " + tool);
        return PlaceNamed(*mockup);
    }

    void Raise(PlaceType place, int state) {
        if (!data.places.Contains(place) || data.places[place] < state) data.places[place] = state;
    }

    void GiveTool(const std::string& name) {
        const auto tool = FromText<MineToolType>(name);
        if (!tool || *tool == MineToolType::None) throw std::runtime_error("Unsupported mine tool type: " + name);
        data.equippedMineToolID = static_cast<int>(*tool);
        data.unlockedMineToolIDs.Add(data.equippedMineToolID);
    }

    void UpgradeWorker(PlaceType worker) {
        if (!data.workerUpgradeByPlace.Contains(worker)) data.workerUpgradeByPlace[worker] = BaseLevelOf(worker);
        ++data.workerUpgradeByPlace[worker];
    }
    int BaseLevelOf(PlaceType worker) const {
        int level = 0;
        for (const WorkerUpgradeData* upgrade : game.parts.design.GetWorkerUpgradeDataList())
            if (upgrade->PlaceType == worker)
                if (const auto* base = game.parts.design.TryGetWorkerUpgradeBaseLevelData(upgrade->ID))
                    level = base->Level;
        return level;
    }

    void UpgradeFacility(PlaceType facility) {
        const FacilityType type = GetFacilityType(facility);
        if (type == FacilityType::None)
            throw std::runtime_error("지원하지 않는 시설 업그레이드 대상: " + ToText(facility));
        ++data.facilityUpgrade[facility][static_cast<FacilityUpgradeType>(type)];
    }

    const DeveloperAccess& game;
    const ReplayRules& rules;
    std::set<std::string>& unsupported;
    const UserDataRuntime& live;
    UserDataRuntime data;
};

}  // namespace

// What the player has learned outside the onboarding stays his: only the difference between the two steps counts.
RuntimeOnboardingJumpState RuntimeOnboardingJumpBuilder::Build(int mainStep) const {
    const auto isMeant = [&](const OnboardingStepEntry& entry) { return entry.step == mainStep && !entry.isDisabled; };
    if (mainStep < 1 || std::ranges::none_of(game.onboarding.MainSteps(), isMeant))
        throw std::runtime_error(Format("MainStep not found: {0}", {mainStep}));

    ReplayRules rules;
    Fields::Load(rules, "content/devtools/replay.json");
    std::set<std::string> unsupported;
    const UserDataRuntime& live = game.parts.user.Data();
    const int expBefore = Replay(game, rules, unsupported).To(live.onboardingMainStep).exp;
    UserDataRuntime progress = Replay(game, rules, unsupported).To(mainStep);
    if (!unsupported.empty()) {
        std::string error = "Unsupported onboarding commands:";
        for (const std::string& name : unsupported) error += "\n- " + name;
        throw std::runtime_error(error);
    }
    if (mainStep == live.onboardingMainStep)
        progress.onboardingMainStepProgressCount = live.onboardingMainStepProgressCount;
    progress.exp = std::max(0, live.exp + progress.exp - expBefore);
    return RuntimeOnboardingJumpState(std::move(progress));
}
