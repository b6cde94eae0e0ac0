/*
 * Asks Journey::FindUnreachable for faults and checks the text it gives. The loaded journey must
 * have none. The other tests spoil one thing at a time, either in a copy of the journey in memory
 * or in one sheet of a copied folder, and then look for the fault that names the spoiled place.
 * FaultsOf joins the faults into one text, FaultsWith does so for a changed sheet, and NeedFaults
 * runs a table of changes, each on a fresh copy of the fixture's journey.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "TempFolder.h"
#include "contract/CustomerCommands.h"
#include "contract/GuidanceCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "contract/ScreenCommands.h"
#include "contract/TownCommands.h"
#include "data/DesignData.h"
#include "engine/Files.h"
#include "ingame/Journey.h"

// The real journey, with some change in memory.
class JourneyWalkTest : public testing::Test {
protected:
    // The design data is read on the first call and kept for all later ones, since the changes
    // made in memory don't touch it. A problem found while loading fails the test that is running.
    static std::string FaultsOf(const Journey& journey) {
        static const DesignData design("content/journey", [](const std::string& problem) { ADD_FAILURE() << problem; });
        return FaultsOf(journey, design);
    }
    // Puts each fault on a line of its own, with a line break after the last one too. An empty
    // text means that there is no fault, and the tests that compare the whole text rely on both.
    static std::string FaultsOf(const Journey& journey, const DesignData& design) {
        std::string faults;
        for (const std::string& fault : journey.FindUnreachable(design)) faults += fault + "\n";
        return faults;
    }
    // The real sheets, but for one piece of a row.
    std::string FaultsWith(const std::string& sheet, const std::string& old, const std::string& changed) const {
        // The whole folder is copied, not just the one sheet, because DesignData loads everything
        // from the folder it is given. The files under content stay as they are.
        const TempFolder folder;
        std::filesystem::copy("content/journey", folder.path, std::filesystem::copy_options::recursive);
        const std::filesystem::path file = folder.path / "sheets" / (sheet + ".csv");
        std::string text = *ReadFile(file);
        // Only the first place where the old piece stands is changed, so it has to be long enough
        // to be found in the right row. When a sheet is edited and the piece is gone, this line
        // tells which one to bring up to date.
        EXPECT_NE(text.find(old), text.npos) << sheet << ": " << old;
        text.replace(text.find(old), old.size(), changed);
        // The stream is a temporary, so it is closed at the end of this statement and the text is
        // on the disk before DesignData reads it.
        std::ofstream(file) << text;
        // Only the sheets differ here. The journey is the unchanged one of the fixture.
        return FaultsOf(journey, DesignData(folder.path, [](const std::string& problem) { ADD_FAILURE() << problem; }));
    }
    static std::vector<OnboardingStepEntry>& StepsOf(Journey& journey) { return journey.onboarding.mainSteps; }
    // Gives the entry itself, so that a change writes into the journey passed in. The beacon must
    // have an entry in pads, as the result of the search is used at once.
    static UnlockBeaconData& PadOf(Journey& journey, UnlockBeacon beacon) {
        return *std::ranges::find(journey.pads.datas, beacon, &UnlockBeaconData::beacon);
    }
    // Looks among the standalone gates only. A pad that is opened by level has no entry here.
    static ConditionalBeaconData& GateOf(Journey& journey, UnlockBeacon beacon) {
        return *std::ranges::find(journey.standalone.datas, beacon, &ConditionalBeaconData::beacon);
    }
    // Takes out the pad and also what opens it, in both groups of gates. Steps that show the pad
    // keep their commands.
    static void Forget(Journey& journey, UnlockBeacon pad) {
        std::erase_if(journey.pads.datas, [&](const auto& data) { return data.beacon == pad; });
        for (auto* group : {&journey.standalone, &journey.byLevel})
            std::erase_if(group->datas, [&](const auto& gate) { return gate.beacon == pad; });
    }
    static std::shared_ptr<const InGameCondition> Built(PlaceType place) {
        return std::make_shared<PlaceStateCondition>(place, 1);
    }
    // Counts from 1 as the fault texts do: Step(journey, 33) is the entry at index 32. It goes by
    // position and not by the step's own number, so the two agree only while the list is in order
    // and has no gaps.
    static OnboardingStepData& Step(Journey& journey, int step) { return StepsOf(journey)[step - 1].data; }
    // The same for a side track, which is found by its key. The key must be spelled just as in the
    // data, odd capitals included.
    static OnboardingStepData& Step(Journey& journey, const char* track, int step) {
        return std::ranges::find(journey.tracks, track, &OnboardingSubStepDataSO::subStepKey)->steps[step - 1].data;
    }
    // Removes every command of this type or of one derived from it and leaves the others in their
    // order.
    template <class Command> static void Drop(std::vector<NextCommand>& commands) {
        std::erase_if(commands, [](const auto& command) { return dynamic_cast<const Command*>(command.get()); });
    }

    // One row of a table: what went wrong in words, the change that does it, and a piece of the
    // fault that must then be named.
    struct Slip {
        const char* what;
        std::function<void(Journey&)> change;
        const char* fault;
    };
    // Looks for a piece of the text, so further faults may stand beside the expected one. If it is
    // missing, the whole text is shown, which helps when only the wording has changed.
    static void NeedFault(const std::string& faults, const std::string& fault, const std::string& what) {
        EXPECT_NE(faults.find(fault), faults.npos) << what << ": " << fault << "\nbut it said: " << faults;
    }
    void NeedFaults(const std::vector<Slip>& slips) const {
        for (const auto& [what, change, fault] : slips) {
            // Each change starts from the fixture's journey, so the rows don't add up and may
            // stand in any order. The changes put in new commands and conditions instead of
            // writing into those that hang on shared pointers.
            Journey changed = journey;
            change(changed);
            NeedFault(FaultsOf(changed), fault, what);
        }
    }

    // Loaded anew for each test and const, so a test has to make a copy before it can spoil
    // anything.
    const Journey journey = Journey::Load();
};

// The tables below rest on this: as the unchanged journey has no fault, whatever they find comes
// from their own change.
TEST_F(JourneyWalkTest, APlayerGetsEverywhere) { EXPECT_EQ(FaultsOf(journey), ""); }

// Stricter than the tables below, as the whole text is compared: a pad that nothing opens must
// give one fault, without a second one for what stands behind it.
TEST_F(JourneyWalkTest, EachPadThatLosesWhatOpensItIsNamedAndNoOther) {
    for (const UnlockBeaconData& pad : journey.pads.datas) {
        Journey changed = journey;
        Forget(changed, pad.beacon);
        // Forget has taken the pad out together with its gates. Putting the pads back leaves a pad
        // that still has its price and its effect, but no gate.
        changed.pads = journey.pads;
        for (OnboardingStepEntry& step : StepsOf(changed))
            std::erase_if(step.data.startCommands, [&](const NextCommand& command) {
                // A main step can open a pad as well, so its command must go too, or the pad would
                // still be reachable. Other commands give null here and stay.
                const auto* shown = dynamic_cast<const ActivateUnlockBeaconCommand*>(command.get());
                return shown && shown->beacon == pad.beacon;
            });
        EXPECT_EQ(FaultsOf(changed), "content/journey/assets/Data/UnlockBeaconDataGroup.json: " + ToText(pad.beacon) +
                                         ": nothing opens this pad.\n");
    }
}

// These rows reach steps through StepsOf, which counts from 0, while the faults count from 1:
// entry 14 is step 15, and quest entry 6 is quest 7. The conditions that can't come true ask for
// OreStand_Gold, a place that nobody builds.
TEST_F(JourneyWalkTest, NamesWhereAPlayerCanGoNoFurther) {
    NeedFaults({
        {"a step is switched off", [](Journey& all) { StepsOf(all)[14].isDisabled = true; },
         "OnboardingStepDataGroup.json: step 15: it is missing or disabled"},
        {"two steps have one number", [](Journey& all) { StepsOf(all)[14].step = 14; },
         "OnboardingStepDataGroup.json: step 14: there are two with this number"},
        {"a step shows a pad and waits for another one",
         [](Journey& all) {
             // The step goes on showing the pad CashCounter but now waits for another pad, so
             // paying the one on show would not lead on.
             StepsOf(all)[14].data.requireEvent = std::make_shared<UnlockBeaconEvent>(UnlockBeacon::DisplayStandSword1);
         },
         "step 15.startCommands: it shows the pad CashCounter, but doesn't wait until it is paid"},
        {"a step waits for a pad that may be paid before",
         [](Journey& all) { StepsOf(all)[29].data.skipCondition = nullptr; },
         "step 30.requireEvent: this may have happened before"},
        {"only visits name a mine",
         [](Journey& all) {
             // Hitting a rock is reported without the name of a mine. An event that asks for both
             // the blow and Silver therefore matches nothing, though each half looks right alone.
             StepsOf(all)[5].data.requireEvent =
                 std::make_shared<MineEvent>(MineEventType::AttackToRock, MineType::Silver, 1);
         },
         "step 6.requireEvent: this never happens"},
        {"a pad waits for itself",
         [](Journey& all) { GateOf(all, UnlockBeacon::Dummy3).requireCondition = Built(PlaceType::TrainingDummy_03); },
         "StandAloneUnlockDataGroup.json: Dummy3: this pad waits for itself"},
        {"a pad waits for a place that nobody builds",
         [](Journey& all) { GateOf(all, UnlockBeacon::Dummy3).requireCondition = Built(PlaceType::OreStand_Gold); },
         "Dummy3.requireCondition: this never comes true"},
        {"a paid pad is there again",
         [](Journey& all) { GateOf(all, UnlockBeacon::Dummy3).completeCondition = Built(PlaceType::OreStand_Gold); },
         "Dummy3.completeCondition: what the pad does never makes this true"},
        {"a pad builds something else",
         [](Journey& all) {
             // The pad still hires somebody, but not the one its completeCondition asks for. It
             // isn't enough that a pad does something: its own effect must be what makes it done.
             PadOf(all, UnlockBeacon::LoadWorker2).completeCommands = {std::make_shared<HireLoadWorkerCommand>(1)};
         },
         "LoadWorker2.completeCondition: what the pad does never makes this true"},
        {"nothing hires a worker", [](Journey& all) { Forget(all, UnlockBeacon::LoadWorker3); },
         "content/town/town.json: LoadWorker3: nothing ever builds or hires it"},
        {"nothing opens a room", [](Journey& all) { Forget(all, UnlockBeacon::SilverMine5); },
         "MineLayoutDesignData_Silver.json: room 5: nothing opens it"},
        {"a tool is sold to nobody",
         [](Journey& all) { PadOf(all, UnlockBeacon::MineToolMockupHammer).completeCommands.clear(); },
         "MineToolData.csv: Hammer: nobody ever gets it"},
        {"a menu stays shut", [](Journey& all) { StepsOf(all)[24].data.commands.clear(); },
         "nothing ever unlocks WeaponUpgrade"},
        {"a step waits for nothing", [](Journey& all) { StepsOf(all)[14].data.requireEvent = nullptr; },
         "step 15.requireEvent: without one, the step never ends"},
        {"a pad is never done", [](Journey& all) { GateOf(all, UnlockBeacon::Dummy3).completeCondition = nullptr; },
         "Dummy3.completeCondition: without one, the pad is there again"},
        {"a quest is missing", [](Journey& all) { all.quests.steps[6].isDisabled = true; },
         "GuideQuestDataGroup.json: quest 7 is missing"},
        {"a quest can't be done",
         [](Journey& all) { all.quests.steps[6].data.condition = Built(PlaceType::OreStand_Gold); },
         "GuideQuestDataGroup.json: step 7.condition: this never comes true"},
        {"a quest asks for more than one can do",
         [](Journey& all) {
             GuideQuestRecordCondition forged;
             forged.recordType = UserProgressRecordType::CraftCompleteCount;
             forged.scope = GuideQuestRecordScope::Focus;
             // The kind of record is one that play can raise, so only the size of the number makes
             // the quest impossible.
             forged.target = 1'000'000;
             all.quests.steps[6].data.condition = std::make_shared<GuideQuestRecordCondition>(forged);
         },
         "GuideQuestDataGroup.json: step 7.condition: this never comes true"},
        {"a step is skipped for something else",
         [](Journey& all) { Step(all, 33).skipCondition = Built(PlaceType::Worker_OreSupport_01); },
         "step 33.skipCondition: this has nothing to do with the pad"},
        {"a pad is done when another one is",
         [](Journey& all) { GateOf(all, UnlockBeacon::Dummy3).completeCondition = Built(PlaceType::TrainingDummy_08); },
         "Dummy3.completeCondition: what the pad does never makes this true"},
    });
}

// What a step begins, it must also end: a line of text, an arrow, the hand, a limit, a talk. The
// rows break such pairs from either side, by dropping the end or the beginning. Step counts from
// 1, so the number in the code is the one in the fault.
TEST_F(JourneyWalkTest, NamesWhatStaysOnTheScreenOrLeadsNowhere) {
    NeedFaults({
        {"nothing hides a line", [](Journey& all) { Drop<HideNoteMessageCommand>(Step(all, 10).completeCommands); },
         "step 10: nothing ends the line UI_TEXT_ONBOARDING_CRAFT when the step is over"},
        {"nothing takes an arrow away",
         [](Journey& all) { Drop<ReleaseGuideFocusCommand>(Step(all, 13).completeCommands); },
         "step 13: nothing ends the arrow at OutputStand_Sword when the step is over"},
        {"an arrow has never been there", [](Journey& all) { Drop<SetGuideFocusCommand>(Step(all, 13).startCommands); },
         "step 13: it ends the arrow at OutputStand_Sword, but nothing has begun that"},
        {"an arrow goes at once",
         [](Journey& all) {
             // The release goes behind the command that sets the arrow, in the same list, so the
             // arrow would be gone before the player has done anything.
             Step(all, 13).startCommands.push_back(
                 std::make_shared<ReleaseGuideFocusCommand>(PlaceType::OutputStand_Sword));
         },
         "step 13: it ends the arrow at OutputStand_Sword at once"},
        {"nobody takes the hand away", [](Journey& all) { Drop<UICommand>(Step(all, 27).completeCommands); },
         "step 27: nothing ends the hand when the step is over"},
        {"the hand points at another button than the step waits for",
         [](Journey& all) {
             // The step keeps its event and only the hand moves, so the player would be led to a
             // button that doesn't end the step.
             Step(all, 26).startCommands = {std::make_shared<UICommand>(UICommandType::ActivePlayerUpgradeButton)};
         },
         "step 26.requireEvent: the hand points elsewhere"},
        {"the hand points into a closed menu", [](Journey& all) { Step(all, 27).disableInitStep = false; },
         "step 27.startCommands: the hand points into a menu that isn't open"},
        {"the hand points at what nobody can buy yet",
         [](Journey& all) {
             // The menu is right but the slot isn't: slot 2 is still closed when the player gets
             // to this step.
             Step(all, 27).startCommands = {std::make_shared<UICommand>(UICommandType::FocusWeaponUpgradeButton, 2)};
         },
         "step 27.startCommands: the hand points at slot 2, which isn't open by then"},
        {"the menu's button isn't shown", [](Journey& all) { Step(all, 26).startCommands.clear(); },
         "step 26.startCommands: nothing shows the player what to do here"},
        {"a rule for the first minutes stays",
         [](Journey& all) { Step(all, "OneCustomerAtATime", 1).completeCommands.clear(); },
         "nothing ends the limit of one customer"},
        {"nobody begins to talk",
         [](Journey& all) {
             // The delay keeps the list from being empty. The fault must come from the missing
             // talk, not from a step without commands.
             Step(all, "GoldMineUnlockBeacon", 5).startCommands = {std::make_shared<DelayCommand>(1.0f)};
         },
         "step 5.requireEvent: the step waits for the end of a talk that nothing begins"},
        {"the hand still points at what has been pressed",
         [](Journey& all) { Step(all, "MIneToolUnlockHammer", 6).startCommands.clear(); },
         "step 6.requireEvent: the hand points elsewhere"},
        {"a pad shall be paid twice", [](Journey& all) { Step(all, 34).eventTargetCount = 2; },
         "step 34.eventTargetCount: this happens only once"},
        {"commands stand where they are never done",
         [](Journey& all) { std::swap(Step(all, 31).commands, Step(all, 31).startCommands); },
         "step 31.startCommands: a step that is CommandOnly never does these"},
    });
}

// Before the first dummy stands, six customers pay and then no more. At 10 gold for a sword they
// bring 60, so a price of 61 for the training center can't be paid.
TEST_F(JourneyWalkTest, NamesPricesAtWhichANewPlayerIsStuck) {
    NeedFaults({
        {"the first customers don't bring so much",
         [](Journey& all) { PadOf(all, UnlockBeacon::TrainingCenter).payment.amount = 61; },
         "TrainingCenter._payment: until there is a dummy, only 6 customers pay"},
        {"he can spend their gold elsewhere",
         [](Journey& all) {
             // With this condition the lift's pad opens before there is a dummy. Gold spent there
             // is missing for the training center, and no further customer makes up for it.
             GateOf(all, UnlockBeacon::BronzeMine2Lift).requireCondition = Built(PlaceType::Entrance_Bronze_Room02);
         },
         "until there is a dummy, only 6 customers pay"},
        {"the guide leads him to what costs a fortune",
         [](Journey& all) { PadOf(all, UnlockBeacon::LoadWorker1).payment.amount = 600; },
         "LoadWorker1._payment: more than 50 customers must pay for this"},
    });
    // The price of a sword stands in a sheet, not in the journey, so this case needs FaultsWith.
    // At 1 gold instead of 10, six customers bring only 6.
    NeedFault(FaultsWith("WeaponUpgradeData", "1,0,1,0,0,10,", "1,0,1,0,0,1,"), "TrainingCenter._payment",
              "a sword costs next to nothing");

    // The six customers in the faults above hold only as long as the yard has room for them.
    // Counted from 0, Queue5 is the sixth place.
    const std::string yard = *ReadFile("content/templates/Furniture/TrainingArea.json");
    EXPECT_NE(yard.find("\"Queue5\""), yard.npos) << "Fewer than six customers can wait there.";
}

TEST_F(JourneyWalkTest, NamesLessonsAndGiftsThatNobodyGets) {
    // Each row gives a sheet, the piece to replace, the new piece and the expected fault. The
    // conditions fail in both directions: 20 repairers or step 73 are never reached, while one
    // load worker is reached too early, before the one to be taught is there.
    for (const auto& [sheet, old, changed, fault] : {
             // The first row names std::array to give the list its type, and the other rows take
             // it over.
             std::array{"WorkerUpgradeData", "RepairerWorkerCount,3", "RepairerWorkerCount,20",
                        "row 12, ConditionValue: all are hired, and he can't be taught"},
             {"WorkerUpgradeData", "LoadWorkerCount,2", "LoadWorkerCount,1",
              "row 6, ConditionValue: he can be taught before he is hired"},
             {"FieldRewardOfferData", "MainOnboarding,37", "MainOnboarding,73",
              "row 1, ConditionValue: nobody ever gets so far"},
         })
        NeedFault(FaultsWith(sheet, old, changed), fault, changed);
}
