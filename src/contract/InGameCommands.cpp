#include <tuple>

#include "contract/CameraCommands.h"
#include "contract/CustomerCommands.h"
#include "contract/GuidanceCommands.h"
#include "contract/MineCommands.h"
#include "contract/ScreenCommands.h"
#include "contract/TownCommands.h"

template <class... Commands> using AllRegistered = std::tuple<Registered<Commands>...>;

static const AllRegistered<ContentsUnlockCommand, ActivateUnlockBeaconCommand, SetGuideFocusCommand,
                           ReleaseGuideFocusCommand, SetUnlockBeaconGuideFocusCommand,
                           ReleaseUnlockBeaconGuideFocusCommand>
    guidanceCommands;

static const AllRegistered<
    BuildCraftStandCommand, BuildDisplayStandCommand, BuildCashCounterCommand, BuildTrashCanCommand,
    BuildWorkbenchCommand, UnlockTrainingCenterCommand, UpgradeTrainingCenterCommand, BuildTrainingDummyCommand,
    CheckFullTrainingCenterCommand, HireLoadWorkerCommand, HireDisplayWorkerCommand, HireCraftWorkerCommand,
    HireCashierWorerCommand, HireRepairerWorkerCommand, UpgradeWorkerCommand, UpgradeFacilityCommand>
    townCommands;

static const AllRegistered<UnlockMineCommand, UnlockMineRoomCommand, UnlockMineExitCommand, ActivateImmortalRockCommand,
                           BuildOreContainerCommand, CheckOreContainerCreateCommand, UpgradeOreContainerCommand,
                           BuildDynamiteBoxCommand, RefillDynamiteStockCommand, EnqueueMineOreCommand,
                           ClearMineOreCommand, UnlockMineToolCommand, CheckMineToolCommand, BuildMineToolMockupCommand,
                           ShowMineToolTemporarilyCommand, MovePlayerToSwordMakingZoneCommand,
                           ActivatePlayerBuffCommand, DeactivatePlayerBuffCommand>
    mineCommands;

static const AllRegistered<ActivateCustomerSystemCommand, DeactivateCustomerSystemCommand,
                           RestoreCustomerCapacityCommand, LimitCustomerCapacityCommand,
                           SetCustomerFastSpawnPointCommand, ForceSpawnCustomerCommand,
                           ForceSpawnSpecialCustomerCommand, ChangeSpecialCustomerToSpeechBubbleCommand,
                           ChangeSpecialCustomerToOrderWaitCommand>
    customerCommands;

static const AllRegistered<CameraFocusCommand, CameraFocusSpecialCustomerCommand, CameraMultiFocusCommand,
                           CameraZoomCommand, FollowCustomerCommand, FollowContainerCommand,
                           SetCameraFocusOreContainerCommand, ReleaseCameraFocusCommand>
    cameraCommands;

static const AllRegistered<UICommand, ShowNoteMessageCommand, HideNoteMessageCommand, DialogCommand, DelayCommand,
                           PlaySoundEffectCommand>
    screenCommands;
