/*
 * Walks through the onboarding steps without playing them and tells where their guidance fails.
 * Commands become marks, named by a text, so that what begins a thing and what ends it meet under
 * the same text. The constructor counts the marks and talks of all rows and of the other commands;
 * Run then goes through each row in order and holds its steps against those counts. The hand and
 * the open menu are carried from step to step and start afresh with each row.
 */
#include "ingame/GuidanceCheck.h"

#include <algorithm>

#include "contract/CameraCommands.h"
#include "contract/CustomerCommands.h"
#include "contract/GuidanceCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/ScreenCommands.h"

namespace {

// Something that one command begins, and another one ends.
struct Mark {
    // Also the key: a beginning and an end belong together only if their texts are equal. The
    // messages show it, too.
    std::string what;
    bool begins = true;
    bool isShown = true;  // else it is a rule of the game, which may hold over several steps
};

}  // namespace

// Where a hand points. A press there is this event.
struct GuidanceCheck::Hand {
    UICommandType command;
    UIEventType press;
    std::optional<UIEventType> menu = {};  // that must be open, and the event that tells so
};

// An entry without a third value needs no menu; for the others, CheckHand wants that menu opened
// by an earlier step. A command that isn't listed here doesn't count as a hand.
static constexpr GuidanceCheck::Hand hands[] = {
    {UICommandType::ActivePlayerUpgradeButton, UIEventType::OpenPlayerUpgrade},
    {UICommandType::ActiveWorkerUpgradeButton, UIEventType::OpenWorkerUpgrade},
    {UICommandType::ActiveWeaponUpgradeButton, UIEventType::OpenWeaponUpgrade},
    {UICommandType::ActiveTrainingCenterButton, UIEventType::TrainingCenterButton},
    {UICommandType::ActiveToDoGuideButton, UIEventType::ToDoGuideButton},
    {UICommandType::ActiveMineToolButton, UIEventType::OpenMineTool},
    {UICommandType::FocusBigBuyerPopup, UIEventType::OpenBigBuyerPopup},
    {UICommandType::FocusFacilityUpgradeButton, UIEventType::OpenFacilityUpgrade},
    {UICommandType::FocusWorkbenchButton, UIEventType::OpenWorkbench},
    {UICommandType::FocusDynamiteBoxButton, UIEventType::OpenDynamiteUpgrade},
    {UICommandType::FocusOreContainerTransferButton, UIEventType::ClickTutorialGuide},
    {UICommandType::FocusPlayerUpgradeButton, UIEventType::UpgradePlayer, UIEventType::OpenPlayerUpgrade},
    {UICommandType::FocusWorkerUpgradeSlot, UIEventType::UpgradeWorker, UIEventType::OpenWorkerUpgrade},
    {UICommandType::FocusWeaponUpgradeButton, UIEventType::UpgradeEquipment, UIEventType::OpenWeaponUpgrade},
    {UICommandType::FocusFacilityUpgradeSlot, UIEventType::UpgradeFacility, UIEventType::OpenFacilityUpgrade},
    {UICommandType::FocusWorkbenchSlot, UIEventType::UpgradeMineTool, UIEventType::OpenWorkbench},
    {UICommandType::FocusDynamiteUpgradeSlot, UIEventType::UpgradeDynamite, UIEventType::OpenDynamiteUpgrade},
    {UICommandType::FocusMineToolHammerButton, UIEventType::FocusMineToolHammer, UIEventType::OpenMineTool},
    {UICommandType::FocusMineToolEquipButton, UIEventType::EquipMineTool, UIEventType::OpenMineTool},
    {UICommandType::FocusMineToolCloseButton, UIEventType::CloseMineTool, UIEventType::OpenMineTool},
    {UICommandType::FocusSpecialCustomerOrder, UIEventType::ClickTutorialGuide, UIEventType::OpenBigBuyerPopup},
};

template <class T> static const T* As(const InGameCommand& command) { return dynamic_cast<const T*>(&command); }

using Hand = GuidanceCheck::Hand;
static const std::string anyLine = "a line";
static std::string TalkOf(const std::string& dialogID) { return "talk " + dialogID; }

// Null for a command that isn't a UICommand, and also for a UICommand that isn't in the table.
static const Hand* HandOf(const InGameCommand& command) {
    const auto* ofScreen = As<UICommand>(command);
    const auto* found = ofScreen ? std::ranges::find(hands, ofScreen->type, &Hand::command) : std::end(hands);
    return found == std::end(hands) ? nullptr : found;
}

static std::optional<Mark> MarkOfScreen(const UICommand& command) {
    switch (command.type) {
        case UICommandType::OpenGuideJoystick: return Mark{"the thumb that shows how to walk"};
        case UICommandType::CloseGuideJoystick: return Mark{"the thumb that shows how to walk", false};
        case UICommandType::OpenTouchBlockerUI: return Mark{"what keeps fingers off the screen"};
        case UICommandType::CloseTouchBlockerUI: return Mark{"what keeps fingers off the screen", false};
        case UICommandType::HideBottomUI: return Mark{"the hiding of the buttons", true, false};
        case UICommandType::ShowBottomUI: return Mark{"the hiding of the buttons", false, false};
        case UICommandType::CloseTutorialGuide: return Mark{"the hand", false};
        // All hands share one mark, so pointing at a second button only moves the hand, and one
        // CloseTutorialGuide ends it wherever it points.
        default: return HandOf(command) ? std::optional(Mark{"the hand"}) : std::nullopt;
    }
}

// Both commands of a pair must build the same text from the same field: an arrow ends only through
// a release that names its place. A command that isn't listed gives no mark, and CheckShown passes
// over it.
static std::optional<Mark> MarkOf(const InGameCommand& command) {
    const auto line = [](const std::string& key) { return key.empty() ? anyLine : "the line " + key; };
    const auto arrow = [](auto where) { return "the arrow at " + ToText(where); };
    if (const auto* of = As<ShowNoteMessageCommand>(command)) return Mark{line(of->messageKey)};
    if (const auto* of = As<HideNoteMessageCommand>(command)) return Mark{line(of->messageKey), false};
    if (const auto* of = As<SetGuideFocusCommand>(command)) return Mark{arrow(of->placeType)};
    if (const auto* of = As<ReleaseGuideFocusCommand>(command)) return Mark{arrow(of->placeType), false};
    if (const auto* of = As<SetUnlockBeaconGuideFocusCommand>(command)) return Mark{arrow(of->beacon)};
    if (const auto* of = As<ReleaseUnlockBeaconGuideFocusCommand>(command)) return Mark{arrow(of->beacon), false};
    if (const auto* of = As<UICommand>(command)) return MarkOfScreen(*of);
    if (As<SetCameraFocusOreContainerCommand>(command)) return Mark{"the look at the cart"};
    if (As<ReleaseCameraFocusCommand>(command)) return Mark{"the look at the cart", false};
    if (const auto* of = As<ActivatePlayerBuffCommand>(command)) return Mark{ToText(of->type), true, false};
    if (const auto* of = As<DeactivatePlayerBuffCommand>(command)) return Mark{ToText(of->type), false, false};
    if (const auto* of = As<SetCustomerFastSpawnPointCommand>(command))
        return Mark{"the short way of customers", of->useFastPoint, false};
    if (As<LimitCustomerCapacityCommand>(command)) return Mark{"the limit of one customer", true, false};
    if (As<RestoreCustomerCapacityCommand>(command)) return Mark{"the limit of one customer", false, false};
    // The mark is the absence, so switching the customers off begins it and switching them on ends
    // it.
    if (As<DeactivateCustomerSystemCommand>(command)) return Mark{"the absence of customers", true, false};
    if (As<ActivateCustomerSystemCommand>(command)) return Mark{"the absence of customers", false, false};
    if (As<ChangeSpecialCustomerToSpeechBubbleCommand>(command)) return Mark{"the big buyer's talk", true, false};
    if (As<ChangeSpecialCustomerToOrderWaitCommand>(command)) return Mark{"the big buyer's talk", false, false};
    return {};
}

// Those that are done, and whether the player sees what they have begun. Among the last ones, to hide just any line
// means the step's own.
static void ForEachMark(const OnboardingStepData& step, const std::function<void(const Mark&, bool isSeen)>& visit) {
    // Filled only when the start commands are through, so a hide without a key among those stays
    // "a line". If a step shows two lines, the last one counts.
    std::string own;
    bool isSeen = false;
    const auto look = [&](const InGameCommand& command) {
        std::optional<Mark> mark = MarkOf(command);
        if (!mark) return;
        if (mark->what == anyLine && !own.empty()) mark->what = own;
        visit(*mark, isSeen);
    };
    if (step.type == OnboardingStepType::CommandOnly) ForEachCommand(step.commands, look);
    // Steps of the remaining types leave no marks, even if their lists are filled; CheckUse tells
    // of such lists.
    if (step.type != OnboardingStepType::Standard) return;
    ForEachCommand(step.startCommands, look);
    for (const NextCommand& command : step.startCommands)
        if (command && As<ShowNoteMessageCommand>(*command)) own = MarkOf(*command)->what;
    isSeen = true;
    ForEachCommand(step.completeCommands, look);
}

static bool HasAny(const std::vector<NextCommand>& commands, const std::function<bool(const InGameCommand&)>& is) {
    bool has = false;
    ForEachCommand(commands, [&](const InGameCommand& command) { has |= is(command); });
    return has;
}

// Only a reference to the rows is kept, so they and their step data must live until Run is over.
// The other commands are read here and not needed later.
GuidanceCheck::GuidanceCheck(const std::vector<Row>& rows, const std::vector<NextCommand>& others, TellFault tell)
    : rows(rows), tell(std::move(tell)) {
    // Counted rather than just noted, because CheckShown compares the number of beginnings with
    // the row's own. The unused second argument lets ForEachMark call this, too.
    const auto remember = [this](const Mark& mark, bool = true) { (mark.begins ? begun : ended).insert(mark.what); };
    for (const Row& row : rows)
        for (const Step& step : row) ForEachMark(*step.data, remember);
    // Talks are looked for in all lists of a step, whether its type does them or not, while the
    // marks above come only from the lists that are done.
    std::vector<NextCommand> all = others;
    for (const Row& row : rows)
        for (const Step& step : row)
            for (const auto* commands : {&step.data->commands, &step.data->startCommands, &step.data->completeCommands})
                all.insert(all.end(), commands->begin(), commands->end());
    ForEachCommand(all, [&](const InGameCommand& command) {
        if (const auto* talk = As<DialogCommand>(command)) begun.insert(TalkOf(talk->dialogID));
    });
    ForEachCommand(others, [&](const InGameCommand& command) {
        if (const auto mark = MarkOf(command)) remember(*mark);
    });
}

void GuidanceCheck::Run() {
    for (const Row& row : rows) {
        openMenu = {};
        const Hand* hand = nullptr;
        for (const Step& step : row) {
            CheckUse(step);
            CheckEnd(step);
            CheckHand(step, hand);
        }
        CheckShown(row);
        if (!row.empty() && row.back().data->type == OnboardingStepType::DelayOnly)
            tell(row.back(), ": the last step is a pause, after which nothing comes");
    }
    // Beside the others, the player has something else to do. Once there are quests, their card shows it.
    const auto beginsQuests = [](const InGameCommand& command) {
        const auto* unlock = As<ContentsUnlockCommand>(command);
        return unlock && unlock->type == ContentsUnlockType::GuideQuest;
    };
    // Only the first row is looked at, so there must be at least one. The step that unlocks the
    // quests ends the search; neither it nor what follows is judged.
    for (const Step& step : rows.front()) {
        if (HasAny(step.data->commands, beginsQuests)) break;
        if (step.data->type == OnboardingStepType::Standard &&
            !HasAny(step.data->startCommands, [](const InGameCommand& command) {
                // A rule such as the limit of one customer doesn't count, since it isn't shown. A
                // look of the camera or a talk does, though it leaves no mark.
                const auto mark = MarkOf(command);
                return (mark && mark->begins && mark->isShown) || As<CameraFocusCommand>(command) ||
                       As<DialogCommand>(command);
            }))
            tell(step, ".startCommands: nothing shows the player what to do here");
    }
}

// Each type of step has commands of its own, and does no others.
void GuidanceCheck::CheckUse(const Step& step) const {
    const OnboardingStepData& data = *step.data;
    const bool isStandard = data.type == OnboardingStepType::Standard;
    const auto needNone = [&](const std::vector<NextCommand>& commands, const char* name) {
        if (!commands.empty())
            tell(step, std::string(name) + ": a step that is " + ToText(data.type) + " never does these");
    };
    if (data.type != OnboardingStepType::CommandOnly) needNone(data.commands, ".commands");
    if (!isStandard) needNone(data.startCommands, ".startCommands");
    if (!isStandard) needNone(data.completeCommands, ".completeCommands");
    if (data.type == OnboardingStepType::CommandOnly && data.commands.empty())
        tell(step, ".commands: without one, the step does nothing");
}

// Some events come only if a command causes them.
void GuidanceCheck::CheckEnd(const Step& step) const {
    const OnboardingStepData& data = *step.data;
    const InGameEvent* event = data.requireEvent.get();
    if (data.type != OnboardingStepType::Standard || !event) return;
    const auto* talk = dynamic_cast<const DialogEndEvent*>(event);
    // The event holds a number and the command a text, so 12 becomes "talk 12" before they are
    // compared. The talk may have been begun by another row or by a pad.
    if (talk && !begun.contains(TalkOf(std::to_string(talk->dialogID))))
        tell(step, ".requireEvent: the step waits for the end of a talk that nothing begins");
    // Without start commands, the look is taken to have been begun elsewhere, and nothing is told.
    if (data.startCommands.empty()) return;
    const auto need = [&](const char* what, const std::function<bool(const InGameCommand&)>& causes) {
        if (!HasAny(data.startCommands, causes))
            tell(step, std::string(".startCommands: the step waits for the end of ") + what + " that it never begins");
    };
    if (dynamic_cast<const CameraFocusEvent*>(event))
        need("a look", [](const InGameCommand& command) {
            return As<CameraFocusCommand>(command) || As<CameraMultiFocusCommand>(command) ||
                   As<FollowCustomerCommand>(command) || As<FollowContainerCommand>(command);
        });
    if (dynamic_cast<const FollowCustomerEvent*>(event))
        need("a look", [](const InGameCommand& command) { return As<FollowCustomerCommand>(command); });
}

// Whether a press there is what the step waits for.
static bool Leads(const Hand& hand, const InGameEvent& event) {
    // For this button the step may also wait for the transfer itself, which comes as an event of
    // the mine and not of the screen.
    if (hand.command == UICommandType::FocusOreContainerTransferButton &&
        event.IsSame(MineEvent(MineEventType::TransferOreContainer, 1)))
        return true;
    return event.IsSame(UIEvent(hand.press)) || event.IsSame(UIEvent(UIEventType::ClickTutorialGuide));
}

// It also stays from an earlier step.
void GuidanceCheck::CheckHand(const Step& step, const Hand*& hand) {
    const OnboardingStepData& data = *step.data;
    // The order of the commands counts: a close and then a new hand leaves the new one, the
    // reverse leaves none.
    const auto follow = [&](const InGameCommand& command) {
        const auto* ofScreen = As<UICommand>(command);
        if (ofScreen && ofScreen->type == UICommandType::CloseTutorialGuide) hand = nullptr;
        if (const Hand* next = HandOf(command)) hand = next;
    };
    if (data.type == OnboardingStepType::CommandOnly) ForEachCommand(data.commands, follow);
    if (data.type != OnboardingStepType::Standard || !data.requireEvent) return;
    // A restart may begin with this step, and then no menu is open. With disableInitStep it can't,
    // so a menu opened earlier still counts.
    if (!data.disableInitStep) openMenu = {};
    ForEachCommand(data.startCommands, follow);
    if (hand && !Leads(*hand, *data.requireEvent))
        tell(step, ".requireEvent: the hand points elsewhere, and nothing else can be pressed");
    else if (hand && hand->menu && hand->menu != openMenu)
        tell(step,
             ".startCommands: the hand points into a menu that isn't open; the step before opens it, and "
             "disableInitStep makes a restart begin there");
    // This follows the check because the menu opens only when the step ends. Example: a step waits
    // for OpenWorkbench, and the next one points with FocusWorkbenchSlot. With disableInitStep the
    // next one passes; without it, openMenu is emptied first and the step is told.
    for (const Hand& other : hands)
        if (other.menu && data.requireEvent->IsSame(UIEvent(*other.menu))) openMenu = other.menu;
    ForEachCommand(data.completeCommands, follow);
}

// Keeps two pictures of what is on: open, as if each step were done, and perhaps, which allows for
// skipped ones. The first finds what is left behind. The second prevents a complaint about an end
// whose beginning may still be on because a step was skipped.
void GuidanceCheck::CheckShown(const Row& row) const {
    struct Open {
        const Step* step;
        bool isShown;
    };
    std::map<std::string, Open> open;  // if no step is skipped
    std::set<std::string> perhaps;     // or if some are
    std::multiset<std::string> own;
    for (const Step& step : row)
        ForEachMark(*step.data, [&](const Mark& mark, bool) {
            if (mark.begins) own.insert(mark.what);
        });
    const auto stays = [&](const std::string& what, const Open& left) {
        tell(*left.step, ": nothing ends " + what + (left.isShown ? " when the step is over" : ""));
    };
    for (const Step& step : row) {
        const std::set<std::string> before = perhaps;
        std::set<std::string> touched;
        ForEachMark(*step.data, [&](const Mark& mark, bool isSeen) {
            touched.insert(mark.what);
            if (mark.begins) {
                open[mark.what] = {&step, mark.isShown};
                perhaps.insert(mark.what);
                return;
            }
            // Told only if nothing earlier in the row can have left it on and nobody outside the
            // row begins it. With two beginnings in the row and three in all, the third may be the
            // one that is ended here.
            if (mark.isShown && !perhaps.contains(mark.what) && begun.count(mark.what) == own.count(mark.what))
                tell(step, ": it ends " + mark.what + ", but nothing has begun that");
            else if (const auto opened = open.find(mark.what); !isSeen && mark.isShown &&
                                                               step.data->type == OnboardingStepType::Standard &&
                                                               opened != open.end() && opened->second.step == &step)
                tell(step, ": it ends " + mark.what + " at once, so nobody sees that");
            open.erase(mark.what);
            perhaps.erase(mark.what);
        });
        // Example: step 1 begins the hand, step 2 ends it but may be skipped, and step 3 ends it
        // again. Step 2 takes the hand out of perhaps, this puts it back, and so step 3 is in
        // order.
        if (step.data->skipCondition) perhaps.insert(before.begin(), before.end());
        // A restart that begins with this step wouldn't show what an earlier one left, so the step
        // has to begin or end that itself. What is told leaves open at once and isn't told again
        // at the end of the row.
        std::erase_if(open, [&](const auto& left) {
            const auto& [what, opened] = left;
            const bool isLost =
                opened.isShown && opened.step != &step && !touched.contains(what) && !step.data->disableInitStep;
            if (isLost) stays(what, opened);
            return isLost;
        });
    }
    // Here, ended covers all rows and the other commands, so a rule is told only if no command
    // among them ends it.
    for (const auto& [what, opened] : open)
        if (opened.isShown || !ended.contains(what)) stays(what, opened);  // a rule may end at a moment of its own
}
