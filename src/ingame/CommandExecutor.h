#pragma once
#include <typeindex>
#include <unordered_map>

#include "contract/CameraCommands.h"
#include "contract/CustomerCommands.h"
#include "contract/GuidanceCommands.h"
#include "contract/MineCommands.h"
#include "contract/ScreenCommands.h"
#include "contract/TownCommands.h"
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"

class CustomerManager;
class GuideFocusManager;
class InGameScreens;
class InGameSequenceManager;
class MineLayout;
class PlaceShots;
class Playgrounds;
class SpecialCustomerManager;
class Upgrades;

// Does what commands ask for, at once. Only what shows a place with the camera waits while the miner is on his way
// between the town and a mine; the last of those is shown when he has arrived.
class CommandExecutor {
public:
    // Whom commands are for, beside the world.
    struct Crew {
        Playgrounds& playgrounds;
        CustomerManager& customers;
        SpecialCustomerManager& specialCustomers;
        InGameScreens& screens;
        Upgrades& upgrades;
        InGameSequenceManager& sequences;
        PlaceShots& places;
        GuideFocusManager& guideFocus;
    };
    CommandExecutor(const InGameParts& parts, const Crew& crew);
    ~CommandExecutor() { CleanUp(); }

    void Request(NextCommand command);
    void PlayReservedCameraCommand() { Do(std::exchange(reservedCameraCommand, nullptr)); }
    void DropReservedCameraCommand() { reservedCameraCommand.reset(); }

    // Before each save: what a scene gives is the player's, even if the game ends before the camera is there.
    void GiveWhatScenesPromise();
    void CleanUp();

private:
    template <class Command, class Handler> void On(Handler handle);
    template <class Command> void On(void (CommandExecutor::*handle)(const Command&));
    template <class... Commands> void OnBuild();  // those that do nothing else
    void ListTownCommands();
    void ListMineCommands();
    void ListCustomerCommands();
    void ListGuidanceCommands();

    // One for each kind of command that is more than a call.
    void BuildCraftStand(const BuildCraftStandCommand& command);
    void BuildDisplayStand(const BuildDisplayStandCommand& command);
    void BuildTrainingDummy(const BuildTrainingDummyCommand& command);

    void UnlockMine(const UnlockMineCommand& command);
    void UnlockMineRoom(const UnlockMineRoomCommand& command);
    void UnlockMineExit(const UnlockMineExitCommand& command);
    void BuildDynamiteBox(const BuildDynamiteBoxCommand& command);
    void RefillDynamiteStock(const RefillDynamiteStockCommand&);
    void ActivateImmortalRock(const ActivateImmortalRockCommand& command);
    void BuildOreContainer(const BuildOreContainerCommand& command);
    void UpgradeOreContainer(const UpgradeOreContainerCommand& command);
    void CheckOreContainerCreate(const CheckOreContainerCreateCommand& command);
    void UnlockMineTool(const UnlockMineToolCommand& command);
    void CheckMineTool(const CheckMineToolCommand& command);
    void GoToSwordMakingZone(const MovePlayerToSwordMakingZoneCommand&);
    void EnqueueMineOre(const EnqueueMineOreCommand& command);
    void ClearMineOre(const ClearMineOreCommand& command);

    void ForceSpawnCustomer(const ForceSpawnCustomerCommand& command);
    void ForceSpawnSpecialCustomer(const ForceSpawnSpecialCustomerCommand& command);
    void LetSpecialCustomerSpeak(const ChangeSpecialCustomerToSpeechBubbleCommand& command);
    void LetSpecialCustomerWait(const ChangeSpecialCustomerToOrderWaitCommand&);

    void ControlUI(const UICommand& command);
    void FocusCamera(const CameraFocusCommand& command);
    void FocusSpecialCustomer(const CameraFocusSpecialCustomerCommand& command);
    void FocusSeveral(const CameraMultiFocusCommand& command);
    void FocusOreContainer(const SetCameraFocusOreContainerCommand& command);

    void Do(NextCommand command);
    void Promise(const InGameCommand& scene);
    void Forget(const InGameCommand& scene);
    void Begin(Task<> work);  // what takes longer than the call
    Task<> AfterMenus(NextCommand command);
    bool Save(const InGameCommand& done);  // these two: false if it was so already
    bool Build(const PlaceCommand& command);
    void PlayCreateObjectSound(float delay = 0);
    void PlayMineOpenSound();
    void ReportUnlock(const MineLayout& mine, const char* what);
    SceneObject* FocusTarget(PlaceType place, UnlockBeacon beacon);

    InGameParts parts;
    Crew crew;
    std::unordered_map<std::type_index, std::function<void(const InGameCommand&)>> handlers;
    NextCommand reservedCameraCommand;

    // Scenes that have begun will request these.
    struct Promised {
        NextCommand command;
        bool isDone = false;  // before its time
    };
    std::vector<Promised> promised;
    std::vector<Running> begun;
};
