#include <gtest/gtest.h>

#include "contract/GuidanceCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "contract/TownCommands.h"
#include "data/DesignData.h"
#include "ingame/Journey.h"

// The real journey, with some change in memory.
class JourneyWalkTest : public testing::Test {
protected:
    static std::string FaultsOf(const Journey& journey) {
        static const DesignData design("content/journey", [](const std::string& problem) { ADD_FAILURE() << problem; });
        std::string faults;
        for (const std::string& fault : journey.FindUnreachable(design)) faults += fault + "\n";
        return faults;
    }
    static std::vector<OnboardingStepEntry>& StepsOf(Journey& journey) { return journey.onboarding.mainSteps; }
    static UnlockBeaconData& PadOf(Journey& journey, UnlockBeacon beacon) {
        return *std::ranges::find(journey.pads.datas, beacon, &UnlockBeaconData::beacon);
    }
    static ConditionalBeaconData& GateOf(Journey& journey, UnlockBeacon beacon) {
        return *std::ranges::find(journey.standalone.datas, beacon, &ConditionalBeaconData::beacon);
    }
    static void Forget(Journey& journey, UnlockBeacon pad) {
        std::erase_if(journey.pads.datas, [&](const auto& data) { return data.beacon == pad; });
        for (auto* group : {&journey.standalone, &journey.byLevel})
            std::erase_if(group->datas, [&](const auto& gate) { return gate.beacon == pad; });
    }
    static std::shared_ptr<const InGameCondition> Built(PlaceType place) {
        return std::make_shared<PlaceStateCondition>(place, 1);
    }

    const Journey journey = Journey::Load();
};

TEST_F(JourneyWalkTest, APlayerGetsEverywhere) { EXPECT_EQ(FaultsOf(journey), ""); }

TEST_F(JourneyWalkTest, EachPadThatLosesWhatOpensItIsNamedAndNoOther) {
    for (const UnlockBeaconData& pad : journey.pads.datas) {
        Journey changed = journey;
        Forget(changed, pad.beacon);
        changed.pads = journey.pads;
        for (OnboardingStepEntry& step : StepsOf(changed))
            std::erase_if(step.data.startCommands, [&](const NextCommand& command) {
                const auto* shown = dynamic_cast<const ActivateUnlockBeaconCommand*>(command.get());
                return shown && shown->beacon == pad.beacon;
            });
        EXPECT_EQ(FaultsOf(changed), "content/journey/assets/Data/UnlockBeaconDataGroup.json: " + ToText(pad.beacon) +
                                         ": nothing opens this pad.\n");
    }
}

TEST_F(JourneyWalkTest, NamesWhereAPlayerCanGoNoFurther) {
    const struct {
        const char* what;
        std::function<void(Journey&)> change;
        const char* fault;
    } cases[] = {
        {"a step is switched off", [](Journey& all) { StepsOf(all)[14].isDisabled = true; },
         "OnboardingStepDataGroup.json: step 15: it is missing or disabled"},
        {"two steps have one number", [](Journey& all) { StepsOf(all)[14].step = 14; },
         "OnboardingStepDataGroup.json: step 14: there are two with this number"},
        {"a step shows a pad and waits for another one",
         [](Journey& all) {
             StepsOf(all)[14].data.requireEvent = std::make_shared<UnlockBeaconEvent>(UnlockBeacon::DisplayStandSword1);
         },
         "step 15.startCommands: it shows the pad CashCounter, but doesn't wait until it is paid"},
        {"a step waits for a pad that may be paid before",
         [](Journey& all) { StepsOf(all)[29].data.skipCondition = nullptr; },
         "step 30.requireEvent: this may have happened before"},
        {"only visits name a mine",
         [](Journey& all) {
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
    };
    for (const auto& [what, change, fault] : cases) {
        Journey changed = journey;
        change(changed);
        const std::string faults = FaultsOf(changed);
        EXPECT_NE(faults.find(fault), faults.npos) << what << ": " << fault << "\nbut it said: " << faults;
    }
}
