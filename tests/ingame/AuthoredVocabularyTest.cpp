/*
 * Checks the commands, events and conditions that designers write as JSON, by reading each through
 * a small holder. One test walks through the content files and expects that everything in them can
 * be read. The other reads values that are wrong on purpose and expects a message that names the
 * field. A fault can show itself in two ways, as an exception from Fields::Fill or as a line from
 * the glossary, and the second test gathers both in one string.
 */
#include <nlohmann/json.hpp>

#include "TestGame.h"
#include "app/DesignCheck.h"
#include "contract/InGameCondition.h"
#include "ingame/Journey.h"

namespace {

// The least that can be filled from JSON: one field of the common base type, so the "type" inside
// the object decides which class is made. Leaving the field out would be a fault.
struct Holder {
    void Authored(Fields& field) { field("held", held, Required); }
    std::unique_ptr<Authorable> held;
};

}  // namespace

// Commands, events and conditions stand deep inside of steps, quests and pads. This finds and reads them all.
TEST_F(TestGame, EveryCommandEventAndConditionInContentIsKnownWithAllItsFields) {
    int count = 0;
    // A std::function and not auto, because the lambda has to call itself by name.
    const std::function<void(const Json&)> visit = [&](const Json& json) {
        if (json.is_object() && json.contains("type")) {
            const std::string type = json["type"];
            // Other objects have a "type" as well, so the ending of the name tells whether this is
            // something to read. Objects passed over here are still searched for parts below.
            if (type.ends_with("Command") || type.ends_with("Event") || type.ends_with("Condition")) {
                Holder holder;
                // The object is wrapped as "held" and read under its own type name, so a failure
                // says what it was. No glossary is handed over, so this tests the reading and not
                // whether the names in it exist. The expectation does not stop the walk, and one
                // run lists every failure it meets.
                EXPECT_NO_THROW(Fields::Fill(holder, type, Json{{"held", json}}, scene.Root()));
                ++count;
            }
        }
        // True for objects and arrays; for an object the loop yields the values. It also descends
        // into what was just read, so a command inside another one is read once more on its own
        // and counted too.
        if (json.is_structured())
            for (const Json& part : json) visit(part);
    };
    // The path is relative, so the test has to run from the directory that contains content.
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/journey/assets/Data"))
        if (file.path().extension() == ".json") visit(ReadJson(file.path()));
    // Without this the test would pass with nothing checked, for example if the files moved
    // elsewhere or the endings of the names changed.
    EXPECT_GT(count, 500);
}

// What each command, condition and event says about one wrong value.
TEST_F(TestGame, WhatCannotBeCarriedOutIsNamedWithItsField) {
    // Pairs of JSON and a piece of the expected message. The piece may be any part of it: where
    // just "_order" or "_state" stands, it is enough that the field is named. Many cases leave the
    // field out, so its default value has to be refused as well. For a field inside a list the
    // path carries the index, as in _targets[0]._unlockBeacon. A new command with a limit on its
    // values gets its line here.
    const struct {
        const char *authored, *fault;
    } cases[] = {
        {R"({"type": "BuildCraftStandCommand", "_productType": "None"})", "_productType: there is no such place"},
        {R"({"type": "HireCraftWorkerCommand", "_productType": "None"})", "_productType: there is no such place"},
        {R"({"type": "BuildDisplayStandCommand", "_productType": "Hammer", "_order": 3})",
         "_order: there is no such place"},
        {R"({"type": "HireLoadWorkerCommand", "_order": 9})", "_order: there is no such place"},
        {R"({"type": "HireDisplayWorkerCommand"})", "_order: there is no such place"},
        {R"({"type": "HireRepairerWorkerCommand", "_order": 4})", "_order: there is no such place"},
        {R"({"type": "BuildTrainingDummyCommand", "_order": 0})", "_order: there is no such place"},
        {R"({"type": "BuildTrainingDummyCommand", "_order": 1, "_healthRatio": 2})", "_healthRatio: at least 0"},
        {R"({"type": "UnlockTrainingCenterCommand", "TargetState": 4})", "TargetState: at least 1"},
        {R"({"type": "UpgradeTrainingCenterCommand"})", "_order"},
        {R"({"type": "UpgradeWorkerCommand", "_placeType": "TrashCan"})", "_placeType: there is no worker TrashCan"},
        {R"({"type": "UpgradeFacilityCommand", "_placeType": "Worker_Axe"})", "_placeType: a shelf or a dummy"},
        {R"({"type": "UnlockMineCommand"})", "_oreType: Bronze, Silver or Gold"},
        {R"({"type": "UnlockMineRoomCommand", "_oreType": "Bronze", "_room": 1})", "_room: there is no such place"},
        {R"({"type": "UnlockMineExitCommand", "_oreType": "Stone", "_room": 2})", "_oreType: Bronze, Silver or Gold"},
        {R"({"type": "BuildOreContainerCommand", "_oreType": "Silver"})", "_room: there is no such place"},
        {R"({"type": "UpgradeOreContainerCommand", "_oreType": "Silver"})", "_room: there is no such place"},
        {R"({"type": "BuildDynamiteBoxCommand", "_oreType": "Gold", "_room": 11})", "_room: there is no such place"},
        {R"({"type": "ActivateImmortalRockCommand"})", "_oreType: Bronze, Silver or Gold"},
        {R"({"type": "CheckOreContainerCreateCommand", "_mineType": "None"})", "_mineType: None is not enough"},
        {R"({"type": "EnqueueMineOreCommand", "_count": 5})", "_oreType: None is not enough"},
        {R"({"type": "EnqueueMineOreCommand", "_oreType": "Gold", "_count": 0})", "_count: at least 1"},
        {R"({"type": "ClearMineOreCommand"})", "_oreType: None is not enough"},
        {R"({"type": "UnlockMineToolCommand"})", "_mineToolType: there is no such place"},
        {R"({"type": "BuildMineToolMockupCommand"})", "_mineToolType: there is no such place"},
        {R"({"type": "CheckMineToolCommand"})", "_mineToolType: None is not enough"},
        {R"({"type": "ShowMineToolTemporarilyCommand", "_durationSeconds": 0})", "_durationSeconds: more than 0"},
        {R"({"type": "ActivatePlayerBuffCommand", "_type": "CraftSpeed", "_value": 0})", "_value: more than 0"},
        {R"({"type": "ForceSpawnCustomerCommand", "_productType": "None"})", "_productType: None is not enough"},
        {R"({"type": "ForceSpawnSpecialCustomerCommand", "productType": "None"})", "productType: None is not enough"},
        {R"({"type": "ChangeSpecialCustomerToSpeechBubbleCommand", "_messageKey": "UI_TEXT_HULLO"})",
         "_messageKey: there is no text UI_TEXT_HULLO"},
        {R"({"type": "ContentsUnlockCommand"})", "_type: None is not enough"},
        {R"({"type": "ActivateUnlockBeaconCommand", "_beacon": "Dummy1Upgrade"})",
         "_beacon: there is no pad Dummy1Upgrade"},
        {R"({"type": "SetGuideFocusCommand", "_placeType": "Exit_Bronze9"})",
         "_placeType: there is no place Exit_Bronze9"},
        {R"({"type": "SetUnlockBeaconGuideFocusCommand"})", "_beacon"},
        {R"({"type": "ShowNoteMessageCommand", "_messageKey": "UI_TEXT_HULLO"})", "there is no text UI_TEXT_HULLO"},
        {R"({"type": "DialogCommand", "_dialogID": "99"})", "_dialogID: there is no DialogData 99"},
        {R"({"type": "UICommand", "_type": "OpenContentsUnlockPopup"})", "_contentsUnlockPopupType"},
        {R"({"type": "DelayCommand", "_delaySeconds": -1})", "_delaySeconds: at least 0"},
        {R"({"type": "PlaySoundEffectCommand", "_soundEffectData": {"key": "Moo"}})", "there is no sound Moo"},
        {R"({"type": "CameraFocusCommand"})", "_unlockBeacon: a place or a pad"},
        {R"({"type": "CameraMultiFocusCommand", "_targets": [{"_placeType": "TrashCan"}]})", "_targets: two places"},
        {R"({"type": "CameraMultiFocusCommand", "_targets": [{"_placeType": "TrashCan", "_unlockBeacon": "Dummy1"}]})",
         "_targets[0]._unlockBeacon: either a place or a pad"},
        {R"({"type": "CameraZoomCommand", "_fieldOfView": 0})", "_fieldOfView: more than 0"},
        {R"({"type": "FollowCustomerCommand", "_useZoom": true})", "_fieldOfView"},
        {R"({"type": "FollowContainerCommand", "_mineType": "None"})", "_mineType: None is not enough"},
        {R"({"type": "SetCameraFocusOreContainerCommand", "_mineType": "None"})", "_mineType: None is not enough"},

        {R"({"type": "PlaceStateCondition", "_placeType": "Worker_Axe"})", "_state"},
        {R"({"type": "PlaceStateCondition", "_state": 1})", "_placeType: None is not enough"},
        {R"({"type": "MineRoomRemainRockCondition", "_mineType": "Bronze", "_roomNum": 0})", "_roomNum: at least 1"},
        {R"({"type": "OnboardingSubStepCondition", "_subStepKey": "FirstOar", "_step": 1})",
         "_subStepKey: there is no track FirstOar"},
        {R"({"type": "GuideQuestRecordCondition", "_recordType": "RockBreakCount", "_target": 0})",
         "_target: at least 1"},
        {R"({"type": "UnlockBeaconEvent", "_target": "BronzeMine"})", "_target: there is no pad BronzeMine"},
        {R"({"type": "DialogEndEvent", "_dialogID": 99})", "_dialogID: there is no DialogData 99"},
    };
    std::string said;
    // Adds to what is there, because one case may bring forth several lines and the expected one
    // need not be the first.
    const auto hear = [&](const std::string& line) { said += line + "\n"; };
    // Both listeners of the glossary are the same function, so a case does not depend on which of
    // them hears the fault.
    Glossary glossary(hear, hear);
    // What follows teaches the glossary which names exist, and it has to be complete before the
    // first case asks. The tables and the journey are locals of the test, so they last until the
    // loop is over.
    DesignCheck tables(resources.Sheets(), glossary);
    const Journey journey = Journey::Load();
    Journey::Explain(glossary, &journey, resources);
    // Lets every sound exist except Moo, so the case with the sound needs no real list of sounds.
    glossary.Explain(ASound, [](const auto& asked) { return asked.name != "Moo"; });
    for (const auto& [authored, fault] : cases) {
        said.clear();
        Holder holder;
        try {
            // "Pad" is just the name under which faults are reported. With the glossary given,
            // names such as a text key or a dialog ID can be looked up and not merely read.
            Fields::Fill(holder, "Pad", Json{{"held", Json::parse(authored)}}, scene.Root(), &glossary);
        } catch (const std::exception& error) {
            // Replaces whatever was heard before the throw, so for such a case the message has to
            // be in the exception or in what Answer adds.
            said = error.what();
        }
        // Stands behind the catch so that it also runs after an exception. Questions from a case
        // that broke off are then dealt with before the next case clears said.
        glossary.Answer();
        // Looks for the piece anywhere in the text. As an EXPECT it lets the remaining cases run,
        // and the output shows the JSON beside both messages.
        EXPECT_NE(said.find(fault), said.npos) << authored << "\nshould say: " << fault << "\nbut said: " << said;
    }
}
