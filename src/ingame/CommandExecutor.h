#pragma once
#include <typeindex>
#include <unordered_map>

#include "engine/Ref.h"
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"
#include "ingame/contract/CameraCommands.h"
#include "ingame/contract/CustomerCommands.h"
#include "ingame/contract/GuidanceCommands.h"
#include "ingame/contract/MineCommands.h"
#include "ingame/contract/ScreenCommands.h"
#include "ingame/contract/TownCommands.h"

class CameraFollow;
class CustomerManager;
class GuideFocusManager;
class InGameScreens;
class InGameSequenceManager;
class PlaceShots;
class Playgrounds;
class SpecialCustomerManager;
class Upgrades;

// Does what commands ask for, at once. Only what shows a place with the camera waits while the miner is on his way
// between the town and a mine; the last of those is shown when he has arrived.
class CommandExecutor {
public:
    CommandExecutor(const InGameParts& parts, Playgrounds& playgrounds, CustomerManager& customers,
                    SpecialCustomerManager& specialCustomers, InGameScreens& screens, Upgrades& upgrades,
                    InGameSequenceManager& sequences, PlaceShots& places, GuideFocusManager& guideFocus,
                    Ref<CameraFollow> camera);
    ~CommandExecutor() { CleanUp(); }

    void Request(NextCommand command);
    void PlayReservedCameraCommand() { Request(std::exchange(reservedCameraCommand, nullptr)); }
    void DropReservedCameraCommand() { reservedCameraCommand.reset(); }
    void CleanUp();

private:
    using Handler = std::function<void(const InGameCommand&)>;
    template <class Command> void On(void (CommandExecutor::*handle)(const Command&));
    void ListHandlers();

    // One for each kind of command that does more than to call somebody.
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
    void ActivateBuff(const ActivatePlayerBuffCommand& command);
    void DeactivateBuff(const DeactivatePlayerBuffCommand& command);
    void EnqueueMineOre(const EnqueueMineOreCommand& command);
    void ClearMineOre(const ClearMineOreCommand& command);

    void BuildCraftStand(const BuildCraftStandCommand& command);
    void BuildDisplayStand(const BuildDisplayStandCommand& command);
    void BuildMineToolMockup(const BuildMineToolMockupCommand& command);
    void BuildTrainingDummy(const BuildTrainingDummyCommand& command);
    void UnlockTrainingCenter(const UnlockTrainingCenterCommand& command);
    void UpgradeTrainingCenter(const UpgradeTrainingCenterCommand& command);
    void HireLoadWorker(const HireLoadWorkerCommand& command);
    void HireDisplayWorker(const HireDisplayWorkerCommand& command);
    void HireCraftWorker(const HireCraftWorkerCommand& command);
    void HireRepairerWorker(const HireRepairerWorkerCommand& command);
    void BuildCashCounter(const BuildCashCounterCommand& command);
    void BuildTrashCan(const BuildTrashCanCommand& command);
    void BuildWorkbench(const BuildWorkbenchCommand& command);
    void HireCashierWorker(const HireCashierWorerCommand& command);
    void UpgradeWorker(const UpgradeWorkerCommand& command);
    void UpgradeFacility(const UpgradeFacilityCommand& command);

    void StartCustomers(const ActivateCustomerSystemCommand&);
    void StopCustomers(const DeactivateCustomerSystemCommand&);
    void RestoreCustomerCapacity(const RestoreCustomerCapacityCommand&);
    void LimitCustomerCapacity(const LimitCustomerCapacityCommand&);
    void SetCustomerFastSpawnPoint(const SetCustomerFastSpawnPointCommand& command);
    void ForceSpawnCustomer(const ForceSpawnCustomerCommand& command);
    void ForceSpawnSpecialCustomer(const ForceSpawnSpecialCustomerCommand& command);
    void LetSpecialCustomerSpeak(const ChangeSpecialCustomerToSpeechBubbleCommand& command);
    void LetSpecialCustomerWait(const ChangeSpecialCustomerToOrderWaitCommand&);
    void CheckFullTrainingCenter(const CheckFullTrainingCenterCommand&);

    void UnlockContents(const ContentsUnlockCommand& command);
    void ActivateUnlockBeacon(const ActivateUnlockBeaconCommand& command);
    void SetPlaceFocus(const SetGuideFocusCommand& command);
    void ReleasePlaceFocus(const ReleaseGuideFocusCommand& command);
    void SetPadFocus(const SetUnlockBeaconGuideFocusCommand& command);
    void ReleasePadFocus(const ReleaseUnlockBeaconGuideFocusCommand& command);
    template <class Command> void PlaySequence(const Command& command);
    void PlaySound(const PlaySoundEffectCommand& command);
    void ControlUI(const UICommand& command);
    void ShowNoteMessage(const ShowNoteMessageCommand& command);
    void HideNoteMessage(const HideNoteMessageCommand& command);
    void FocusCamera(const CameraFocusCommand& command);
    void FocusSpecialCustomer(const CameraFocusSpecialCustomerCommand& command);
    void FocusSeveral(const CameraMultiFocusCommand& command);
    void FocusOreContainer(const SetCameraFocusOreContainerCommand& command);
    void ZoomCamera(const CameraZoomCommand& command);
    void ReleaseCamera(const ReleaseCameraFocusCommand& command);

    bool Build(PlaceType place, int state = 1);  // false: it was so already
    void PlayCreateObjectSound(float delay = 0);
    void PlayMineOpenSound();
    SceneObject* FocusTarget(PlaceType place, UnlockBeacon beacon);

    InGameParts parts;
    Playgrounds& playgrounds;
    CustomerManager& customers;
    SpecialCustomerManager& specialCustomers;
    InGameScreens& screens;
    Upgrades& upgrades;
    InGameSequenceManager& sequences;
    PlaceShots& places;
    GuideFocusManager& guideFocus;
    Ref<CameraFollow> camera;
    std::unordered_map<std::type_index, Handler> handlers;
    NextCommand reservedCameraCommand;
    std::vector<Running> oreTransfers;
};
