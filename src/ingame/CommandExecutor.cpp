/*
 * Carries out the commands that content asks for. Request keeps account of what a scene will still
 * ask for, and Do finds the handler by the exact type of the command in a table that the
 * constructor fills. Do may also hold a command back, while the playground changes or a menu is
 * open. Handlers that build or unlock mostly write to the save first, and then bring the world,
 * the sounds, the reports and the events into line with it. Work that takes time is started
 * through Begin and stopped in CleanUp.
 */
#include "ingame/CommandExecutor.h"

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "contract/TownEvents.h"
#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/names/MineOf.h"
#include "data/tables/MineToolData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "engine/Scene.h"
#include "engine/Waits.h"
#include "goods/ObjectProperties.h"
#include "guide/GuideFocusManager.h"
#include "guide/InGameSequenceManager.h"
#include "ingame/BrannicManager.h"
#include "ingame/InGameScreens.h"
#include "ingame/OreTransfer.h"
#include "ingame/PlaceShots.h"
#include "ingame/Playgrounds.h"
#include "ingame/Upgrades.h"
#include "kit/TextReading.h"
#include "mine/TeleportCave.h"
#include "player/CameraFollow.h"
#include "reports/AnalyticsService.h"
#include "save/AnalyticsUserState.h"
#include "save/SnapshotEntries.h"
#include "save/UserCacheService.h"
#include "services/EffectService.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"
#include "services/UIService.h"
#include "shop/CraftMakingStand.h"
#include "shop/CraftOutputStand.h"
#include "shop/CustomerManager.h"
#include "shop/Door.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/SpecialCustomerManager.h"
#include "shop/TrainingCenter.h"

CommandExecutor::CommandExecutor(const InGameParts& parts, const Crew& crew) : parts(parts), crew(crew) {
    ListTownCommands();
    ListMineCommands();
    ListCustomerCommands();
    ListGuidanceCommands();
}

// Content can only ask for what is done here.
template <class Command> static const Registered<Command> registeredCommand;

template <class Command, class Handler> void CommandExecutor::On(Handler handle) {
    static_cast<void>(&registeredCommand<Command>);  // whatever is mentioned exists before main()
    // The key is the exact type, which is why the static_cast holds. A type derived from Command
    // needs an entry of its own, and a second entry for the same type replaces the first.
    handlers[typeid(Command)] = [handle](const InGameCommand& command) {
        handle(static_cast<const Command&>(command));
    };
}

// The command type is deduced from the parameter of the method, so the lists below need not name
// it.
template <class Command> void CommandExecutor::On(void (CommandExecutor::*handle)(const Command&)) {
    On<Command>([this, handle](const Command& command) { (this->*handle)(command); });
}

// One handler for the common base, entered once for each type, because the lookup does not see
// base classes.
template <class... Commands> void CommandExecutor::OnBuild() {
    (On<Commands>([this](const PlaceCommand& command) { Build(command); }), ...);
}

void CommandExecutor::ListTownCommands() {
    OnBuild<BuildMineToolMockupCommand, BuildCashCounterCommand, BuildTrashCanCommand, BuildWorkbenchCommand,
            UnlockTrainingCenterCommand, UpgradeTrainingCenterCommand, HireLoadWorkerCommand, HireDisplayWorkerCommand,
            HireCraftWorkerCommand, HireCashierWorerCommand, HireRepairerWorkerCommand>();
    On(&CommandExecutor::BuildCraftStand);
    On(&CommandExecutor::BuildDisplayStand);
    On(&CommandExecutor::BuildTrainingDummy);
    On<CheckFullTrainingCenterCommand>([this](auto&) {
        const TrainingCenter* center = parts.order.GetTrainingCenter();
        // Sends the event only if it is full right now; otherwise nothing happens and nothing is
        // remembered.
        if (center && center->IsFull()) parts.order.SendInGameEvent(TownEvent(TownEventType::FullTrainingCenter));
    });
    On<UpgradeWorkerCommand>([this](auto& command) { crew.upgrades.TryApplyWorkerUpgrade(command.placeType); });
    On<UpgradeFacilityCommand>(
        [this](auto& command) { crew.upgrades.TryApplyFacilityUpgrade(command.placeType, command.UpgradeType()); });
}

void CommandExecutor::ListMineCommands() {
    On(&CommandExecutor::UnlockMine);
    On(&CommandExecutor::UnlockMineRoom);
    On(&CommandExecutor::UnlockMineExit);
    On(&CommandExecutor::BuildDynamiteBox);
    On(&CommandExecutor::RefillDynamiteStock);
    On(&CommandExecutor::ActivateImmortalRock);
    On(&CommandExecutor::BuildOreContainer);
    On(&CommandExecutor::UpgradeOreContainer);
    On(&CommandExecutor::CheckOreContainerCreate);
    On(&CommandExecutor::UnlockMineTool);
    On(&CommandExecutor::CheckMineTool);
    On(&CommandExecutor::GoToSwordMakingZone);
    On(&CommandExecutor::EnqueueMineOre);
    On(&CommandExecutor::ClearMineOre);
    On<ActivatePlayerBuffCommand>([this](auto& command) {
        if (parts.world.Player) parts.world.Player->ActivateBuff(command.type, command.value);
    });
    On<DeactivatePlayerBuffCommand>([this](auto& command) {
        if (parts.world.Player) parts.world.Player->DeactivateBuff(command.type);
    });
}

void CommandExecutor::ListCustomerCommands() {
    On(&CommandExecutor::ForceSpawnCustomer);
    On(&CommandExecutor::ForceSpawnSpecialCustomer);
    On(&CommandExecutor::LetSpecialCustomerSpeak);
    On(&CommandExecutor::LetSpecialCustomerWait);
    On<ActivateCustomerSystemCommand>([this](auto&) { crew.customers.Start(); });
    On<DeactivateCustomerSystemCommand>([this](auto&) { crew.customers.Stop(); });
    On<RestoreCustomerCapacityCommand>([this](auto&) { crew.customers.SetUseDefaultCapacity(true); });
    On<LimitCustomerCapacityCommand>([this](auto&) { crew.customers.SetUseDefaultCapacity(false); });
    On<SetCustomerFastSpawnPointCommand>(
        [this](auto& command) { crew.customers.SetCustomerFastSpawnPoint(command.useFastPoint); });
}

void CommandExecutor::ListGuidanceCommands() {
    On<ContentsUnlockCommand>([this](auto& command) { Save(command); });
    On<ActivateUnlockBeaconCommand>([this](auto& command) { parts.order.ActivateBeacon(command.beacon); });
    On<SetGuideFocusCommand>(
        [this](auto& command) { crew.guideFocus.Show(command.placeType, command.activePlayground, command.offsetY); });
    On<ReleaseGuideFocusCommand>([this](auto& command) { crew.guideFocus.Release(command.placeType); });
    On<SetUnlockBeaconGuideFocusCommand>(
        [this](auto& command) { crew.guideFocus.Show(command.beacon, command.activePlayground, command.offsetY); });
    On<ReleaseUnlockBeaconGuideFocusCommand>([this](auto& command) { crew.guideFocus.Release(command.beacon); });
    On<ShowNoteMessageCommand>([this](auto& command) { crew.screens.notes.Show(command); });
    On<HideNoteMessageCommand>([this](auto& command) { crew.screens.notes.Hide(command.messageKey); });
    On<DialogCommand>([this](auto& command) {
        // An id that is not a number opens nothing.
        if (const auto id = ToNumber<int>(command.dialogID)) crew.screens.tutorial.OpenDialog(*id);
    });
    On(&CommandExecutor::ControlUI);

    On(&CommandExecutor::FocusCamera);
    On(&CommandExecutor::FocusSpecialCustomer);
    On(&CommandExecutor::FocusSeveral);
    On(&CommandExecutor::FocusOreContainer);
    On<ReleaseCameraFocusCommand>([this](auto&) { parts.order.SetFollowPlayer(); });
    On<CameraZoomCommand>([this](auto& command) {
        parts.camera.SetZoom(command.fieldOfView, command.delay);
        parts.camera.SetZoomSmoothSpeed(command.zoomSpeed);
    });
    // One generic lambda for several commands; the overload of Play is chosen by the type of each.
    const auto playSequence = [this](auto& command) { crew.sequences.Play(command); };
    On<FollowCustomerCommand>(playSequence);
    On<FollowContainerCommand>(playSequence);
    On<ShowMineToolTemporarilyCommand>(playSequence);
    On<DelayCommand>(playSequence);
    On<PlaySoundEffectCommand>([this](auto& command) {
        if (!command.soundEffectData.key.empty()) parts.sound.PlaySoundEffect(command.soundEffectData.ToParam());
    });
}

// Unlike the handler table, this also accepts types derived from those named.
template <class... Commands> static bool IsAny(const InGameCommand& command) {
    return (dynamic_cast<const Commands*>(&command) || ...);
}

// A command that nobody promised begins a scene, so all that follows it is promised now. One that
// was promised is struck from the list, and is done only if it was not given ahead. Example: A is
// followed by B and C. Requesting A promises both; if C is then given ahead, the later request for
// C only removes its entry.
void CommandExecutor::Request(NextCommand command) {
    if (!command) return;
    const auto expected = std::ranges::find(promised, command, &Promised::command);
    if (expected == promised.end()) {
        Promise(*command);
    } else {
        // Copied first, because the erase ends the entry that it is read from.
        const bool isDone = expected->isDone;
        promised.erase(expected);
        if (isDone) return;
    }
    Do(std::move(command));
}

// Goes down through all successors at once, so a later request for one of them has nothing to add.
// A command must not lead back to itself through Next, or this would not end.
void CommandExecutor::Promise(const InGameCommand& scene) {
    for (const NextCommand& next : scene.Next()) {
        if (!next) continue;
        promised.push_back({next});
        Promise(*next);
    }
}

// It was refused, so nobody will request these.
void CommandExecutor::Forget(const InGameCommand& scene) {
    for (const NextCommand& next : scene.Next()) {
        const auto forgotten = std::ranges::find(promised, next, &Promised::command);
        // Either empty or already requested. What follows such a one is left alone as well.
        if (forgotten == promised.end()) continue;
        promised.erase(forgotten);
        Forget(*next);
    }
}

void CommandExecutor::GiveWhatScenesPromise() {
    for (std::size_t i = 0; i < promised.size(); ++i) {  // one can promise others
        // Copied, and the list walked by index, because Do can make the list grow or shrink.
        const NextCommand gift = promised[i].command;
        // Only what the player gets is given ahead; cameras, dialogs and the like wait for their
        // request.
        if (promised[i].isDone || !IsAny<ContentsUnlockCommand, GiveUpgradeCommand, PlaceCommand>(*gift)) continue;
        // Marked before it is done, so that it cannot be given again from within. The entry stays,
        // so that the later request finds it and does nothing.
        promised[i].isDone = true;
        Do(gift);
    }
}

void CommandExecutor::Do(NextCommand command) {
    if (!command) return;
    const InGameCommand& asked = *command;
    const bool showsPlace = IsAny<CameraFocusCommand, CameraMultiFocusCommand>(asked);
    if (crew.playgrounds.IsChanging() && showsPlace) {
        // There is a single slot: a second camera command during the same change takes the place
        // of the first.
        reservedCameraCommand = std::move(command);
        return;
    }
    // This comes after the check for a changing playground, so a camera command that meets both
    // goes into the slot and does not wait for the menus.
    if (parts.ui.IsAnyPopupOpen() && (showsPlace || IsAny<FollowCustomerCommand, FollowContainerCommand>(asked)))
        return Begin(AfterMenus(std::move(command)));
    const auto found = handlers.find(typeid(asked));
    // A new kind of command has to be entered in one of the lists above, or it ends here.
    if (found == handlers.end()) throw std::logic_error("Nobody does " + NameOf(typeid(asked)) + ".");
    found->second(asked);
}

// While the camera is away, nobody can close a menu.
Task<> CommandExecutor::AfterMenus(NextCommand command) {
    co_await Until([this] { return !parts.ui.IsAnyPopupOpen(); });
    // Through Do again and not straight to the handler, since the playground may be changing by
    // now or another popup may have opened.
    Do(std::move(command));
}

void CommandExecutor::Begin(Task<> work) {
    // Finished work is swept out whenever new work begins, so the list does not grow with each
    // command.
    std::erase_if(begun, [](const Running& other) { return !other.IsRunning(); });
    begun.push_back(parts.scene.Run(std::move(work)));
}

void CommandExecutor::CleanUp() {
    DropReservedCameraCommand();
    promised.clear();
    // Stopped, not waited for: such work holds pointers to things outside, as EndUnlock does to
    // the order.
    for (Running& work : begun) work.Stop();
    begun.clear();
}

// The result tells whether the save took the command. Many handlers stop on false, so that a
// repeated command brings no second sound, report or shot.
bool CommandExecutor::Save(const InGameCommand& done) { return done.ApplyTo(parts.user, parts.design); }

bool CommandExecutor::Build(const PlaceCommand& command) {
    const PlaceType place = command.Place();
    // Commands that may rightly have no place must be sorted out before they come here, as the two
    // stands below do.
    if (place == PlaceType::None) throw std::out_of_range(NameOf(typeid(command)) + " is for no place that there is.");
    if (!Save(command)) return false;
    // The world gets the state that the save now holds, not one from the command, so the two
    // agree. The result is not looked at: a place without an object is still saved and heard.
    parts.world.ApplyPlaceState(place, parts.user.GetPlace(place));
    PlayCreateObjectSound();
    return true;
}

void CommandExecutor::PlayCreateObjectSound(float delay) {
    parts.sound.PlaySoundEffect({.Key = "Create_Object", .Volume = 1, .Delay = delay});
}

void CommandExecutor::PlayMineOpenSound() { parts.sound.PlaySoundEffect({.Key = "sfx_action_mine_open", .Volume = 1}); }

void CommandExecutor::BuildCraftStand(const BuildCraftStandCommand& command) {
    if (command.Place() != PlaceType::None && Build(command)) parts.world.RefreshCashCounterPlacement(parts.user);
}

// Nobody minds a third stand for hammers.
void CommandExecutor::BuildDisplayStand(const BuildDisplayStandCommand& command) {
    // Only a hammer stand without a place is passed over. For any other weapon, a missing place
    // reaches Build and throws.
    if (command.productType != ProductType::Hammer || command.Place() != PlaceType::None) Build(command);
}

void CommandExecutor::BuildTrainingDummy(const BuildTrainingDummyCommand& command) {
    const PlaceType place = command.Place();
    if (Build(command) && place == PlaceType::TrainingDummy_01) parts.order.SendInGameEvent(PlaceActivateEvent(place));
    // Also done when the save refused, so the command can set the health of a dummy that already
    // stands.
    if (auto* dummy = parts.world.FindFurniture<TrainingDummy>(place)) dummy->SetHpByRatio(command.healthRatio);
}

// What opens in the last mine is not told.
void CommandExecutor::ReportUnlock(const MineLayout& mine, const char* what) {
    if (mine.GetMineType() != MineType::Gold)
        parts.reports.TrackMineUnlocked(mine.GetMineType(), what, parts.order.GetAnalyticsUserState());
}

void CommandExecutor::UnlockMine(const UnlockMineCommand& command) {
    // Comes before Save and so is heard even if that refuses. The delay lets the sound of the
    // opening mine begin first.
    PlayCreateObjectSound(0.5f);
    if (!Save(command)) return;
    PlayMineOpenSound();
    const MineType mine = MineOf(command.oreType);
    if (mine == MineType::Bronze) return;  // no news, and ready from the start
    parts.reports.TrackMineUnlocked(mine, "mine", parts.order.GetAnalyticsUserState());
    crew.playgrounds.WarmUpNewMine();
    crew.screens.tutorial.OpenContentsUnlockPopup(mine == MineType::Silver ? ContentsUnlockPopupType::SilverMine
                                                                           : ContentsUnlockPopupType::GoldMine);
}

// Another shot may take the camera away before it has seen the room.
static Task<> EndUnlock(Running shot, Ref<MineRoom> room, InGameOrder* order) {
    co_await EndOf(shot);
    // The shot itself also reveals the room when it zooms out, so OnUnlockReveal can come twice
    // for one room and has to bear that.
    if (room && room->Object().IsActive()) room->OnUnlockReveal();
    // The counterpart of Sleep in UnlockMineRoom, which is why it does not depend on the room.
    order->WakeActivePlayable();
}

void CommandExecutor::UnlockMineRoom(const UnlockMineRoomCommand& command) {
    MineLayout* mine = parts.world.GetMineLayout(command.oreType);
    if (!mine) throw std::out_of_range("oreType: there is no mine of " + ToText(command.oreType));
    // UnlockRoom stands in for Save here: if it refuses, there is no report, no shot and no sleep.
    if (!mine->UnlockRoom(command.room)) return;
    ReportUnlock(*mine, "mine_room");
    MineRoom* room = mine->GetRoom(command.room);
    // Sleeps before the shot starts; EndUnlock wakes it after the end.
    crew.playgrounds.Sleep();
    const Running shot =
        parts.camera.PlayMineRoomUnlock({.focusPoint = room->EntranceDoor() ? &room->EntranceDoor()->Object() : nullptr,
                                         .camPoint = room->CamPoint(),
                                         .config = NeedSettings<MineRoomUnlockCameraConfig>(
                                             parts.resources, ResourceKey::DATA_MINEROOMUNLOCKCAMERACONFIG),
                                         .onZoomOutReady = [room] { room->OnUnlockReveal(); }});
    Begin(EndUnlock(shot, room, &parts.order));
    PlayMineOpenSound();
    PlayCreateObjectSound(0.5f);
}

void CommandExecutor::UnlockMineExit(const UnlockMineExitCommand& command) {
    MineLayout* mine = parts.world.GetMineLayout(command.oreType);
    if (!mine || command.Place() == PlaceType::None) return;
    TeleportCave* cave = mine->GetTeleportExit(command.room);
    if (Save(command)) {
        ReportUnlock(*mine, "mine_exit");
        PlayMineOpenSound();
        // An exit has no camera settings of its own, so a default command supplies them.
        if (cave) crew.sequences.Play(CameraFocusCommand(), cave->Out());
    }
    // Also reached when the save refused: the cave and the dynamite box are then set up again,
    // without the report and the shot.
    if (cave) cave->ApplyState(1);
    mine->BuildDynamiteBox(command.room);
    PlayCreateObjectSound();
}

void CommandExecutor::BuildDynamiteBox(const BuildDynamiteBoxCommand& command) {
    MineLayout* mine = parts.world.GetMineLayout(command.oreType);
    if (mine && mine->BuildDynamiteBox(command.room)) PlayCreateObjectSound();
}

void CommandExecutor::RefillDynamiteStock(const RefillDynamiteStockCommand&) {
    MineLayout* mine = parts.world.GetMineLayout(crew.playgrounds.Current());
    // All the work is in the condition: it produces until the stock refuses another one.
    while (mine && mine->DynamiteStock().TryProduce()) {
    }
}

void CommandExecutor::ActivateImmortalRock(const ActivateImmortalRockCommand& command) {
    MineLayout* mine = parts.world.GetMineLayout(command.oreType);
    if (mine && mine->ActivateImmortalRocks()) PlayCreateObjectSound();
}

void CommandExecutor::BuildOreContainer(const BuildOreContainerCommand& command) {
    MineLayout* mine = parts.world.GetMineLayout(command.oreType);
    if (!mine || !Save(command)) return;
    ReportUnlock(*mine, "mine_cart");
    mine->ApplyCartSpectrumState();
    MineRailSystem& rails = mine->RailSystem();
    PlayCreateObjectSound();
    // Example: the cart already reaches room 3 and the command is for room 2. Then only the rails
    // of room 2 are revealed, and the event is sent at once, as no cart has to arrive.
    if (command.room < mine->GetHighestUnlockedOreContainerRoom()) {  // the cart stays further in, where it is
        mine->ApplyRailRenderState();
        rails.PlayRailReveal(command.room);
        return parts.order.SendInGameEvent(MineEvent(MineEventType::CompleteOreContainerCreate, 1));
    }
    rails.ApplyState(mine->GetOreContainerState());
    if (command.room < 2) {
        // The first room has no earlier stop to come from, so the cart is put there directly
        // before the state of the rails is applied.
        rails.SnapToRoomCreate(1);
        mine->ApplyRailSystemState();
        rails.PlayRailReveal(command.room);
    } else {
        rails.PlayCreate(command.room);
    }
}

void CommandExecutor::UpgradeOreContainer(const UpgradeOreContainerCommand& command) {
    if (const MineLayout* mine = parts.world.GetMineLayout(command.oreType)) {
        // The result is not looked at, so the rails get state 2 even if the save had it already.
        Save(command);
        mine->RailSystem().ApplyState(2);
        PlayCreateObjectSound();
    }
}

void CommandExecutor::CheckOreContainerCreate(const CheckOreContainerCreateCommand& command) {
    const OreContainer* cart = parts.order.GetOreContainer(command.mineType);
    // The same event as in BuildOreContainer, for a cart that is ready by now. If it cannot take
    // ore yet, nothing is sent.
    if (cart && cart->CanTakeOre())
        parts.order.SendInGameEvent(MineEvent(MineEventType::CompleteOreContainerCreate, 1));
}

void CommandExecutor::UnlockMineTool(const UnlockMineToolCommand& command) {
    // No event either when the save refuses; for a tool that he already has, CheckMineTool sends
    // it.
    if (!Save(command)) return;
    if (PlayerEntity* miner = parts.world.Player.get()) {
        // Asks the save, which Save has just changed, and not the command for what he now holds.
        miner->EquipMineTool(parts.user.GetEquippedMineToolID());  // his first one
        parts.effects.PlayEffect({.Key = "Power_Burst_V6",
                                  .Position = miner->Transform().WorldPosition(),
                                  .Offset = {0, 0.5f, 0},
                                  .Rotation = {-90, 0, 0},
                                  .Scale = Vector3{1, 1, 1} * 0.15f,
                                  .Duration = 1});
    }
    parts.sound.PlaySoundEffect({.Key = "power_up_arcade", .Volume = 0.7f});
    parts.world.ApplyPlaceState(command.Place(), parts.user.GetPlace(command.Place()));
    parts.order.SendInGameEvent(MineToolEvent(command.mineToolType));
}

void CommandExecutor::CheckMineTool(const CheckMineToolCommand& command) {
    const MineToolData* tool = parts.design.GetMineToolData(command.mineToolType);
    if (tool && parts.user.IsMineToolUnlocked(tool->ID))
        parts.order.SendInGameEvent(MineToolEvent(command.mineToolType));
}

void CommandExecutor::GoToSwordMakingZone(const MovePlayerToSwordMakingZoneCommand&) {
    const auto* forge = parts.world.FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
    // While a weapon is being made he is not moved.
    if (!forge || forge->IsMaking() || !parts.world.Player) return;
    const Placement& zone = forge->ZoneTransform().World();
    parts.world.Player->TeleportTo(zone.at, zone.Rotation());
}

// Takes the transfer by value, so that it lives in the coroutine for as long as the ores fly.
static Task<> Bring(OreTransfer ores, float duration) { co_await ores.Play(duration); }

void CommandExecutor::EnqueueMineOre(const EnqueueMineOreCommand& command) {
    OreStand* stand = parts.world.GetTargetOreStand(command.oreType);
    std::vector<Ore*> ores;
    for (int i = 0; stand && i < command.count; ++i) {
        Ore* ore = OreTransfer::CreateOre(parts, command.oreType);
        // If no more can be made, those made so far are still brought.
        if (!ore) break;
        ore->SetCarryStackVisible(false);
        ores.push_back(ore);
    }
    Begin(Bring(OreTransfer(stand, ores), command.transferDuration));
}

// Takes them out piece by piece, with nobody to receive them, and releases each at once. The loop
// relies on Count falling with every Give.
void CommandExecutor::ClearMineOre(const ClearMineOreCommand& command) {
    OreStand* stand = parts.world.GetTargetOreStand(command.oreType);
    while (stand && stand->Count() > 0) stand->Give(ObjectAll(), nullptr)->Release();
}

void CommandExecutor::ForceSpawnCustomer(const ForceSpawnCustomerCommand& command) {
    // Without a row for this weapon he asks for level 1.
    const auto* row = parts.user.GetWeaponUpgradeData(command.productType);
    OreType metal = ToBaseType(command.oreType);
    if (metal == OreType::None) {  // the one that was forged last; else he wants what any other does
        const CraftOutputStand* table = parts.order.GetOutputStand(command.productType);
        const auto forged = table ? table->CaptureDisplaySnapshot() : std::vector<DisplaySlotSnapshotEntry>();
        // The last entry of the snapshot counts: with bronze and then silver on the table he wants
        // silver. Rare ore is reduced to its metal.
        metal = ToBaseType(forged.empty() ? parts.order.PickCustomerIntent().oreType : forged.back().oreType);
    }
    // He wants at least one piece, so a quantity of 0 becomes 1.
    crew.customers.ForceSpawnCustomer({.productType = command.productType,
                                       .oreType = metal,
                                       .level = row ? row->Level : 1,
                                       .quantity = std::max(1, command.quantity),
                                       .isValid = true});
}

void CommandExecutor::ForceSpawnSpecialCustomer(const ForceSpawnSpecialCustomerCommand& command) {
    // While these customers are not running, the command is dropped and not kept for later.
    if (crew.specialCustomers.IsRunning())
        crew.specialCustomers.TryForceSpawnFromIdleForProduct(command.productType, command.requiredQuantity);
}

void CommandExecutor::LetSpecialCustomerSpeak(const ChangeSpecialCustomerToSpeechBubbleCommand& command) {
    SpecialCustomerEntity* customer = parts.order.GetSpecialCustomer();
    if (customer && !command.messageKey.empty()) customer->Say(command.messageKey, command.useTyping);
}

void CommandExecutor::LetSpecialCustomerWait(const ChangeSpecialCustomerToOrderWaitCommand&) {
    if (SpecialCustomerEntity* customer = parts.order.GetSpecialCustomer())
        customer->ChangeState(SpecialCustomerEntity::State::OrderWait);
}

SceneObject* CommandExecutor::FocusTarget(PlaceType place, UnlockBeacon beacon) {
    // A beacon, if one is named, goes before the place.
    return beacon == UnlockBeacon::None ? parts.order.GetGuideFocusTarget(place)
                                        : parts.order.GetGuideFocusTarget(beacon);
}

void CommandExecutor::FocusCamera(const CameraFocusCommand& command) {
    if (crew.places.TryShowDirectly(command)) return;
    SceneObject* target = FocusTarget(command.placeType, command.unlockBeacon);
    // No shot will play, so nothing will request what follows it. Left in the list, those commands
    // could still be given ahead by GiveWhatScenesPromise.
    if (!target) return Forget(command);
    crew.sequences.Play(command, *target);
}

void CommandExecutor::FocusSpecialCustomer(const CameraFocusSpecialCustomerCommand& command) {
    SceneObject* customer = parts.order.TryGetSpecialCustomerTransform();
    // He can only be shown while the player is in the town.
    if (!customer || crew.playgrounds.Current() != PlaygroundType::OnGround) return Forget(command);
    crew.sequences.Play(command, *customer);
}

void CommandExecutor::FocusSeveral(const CameraMultiFocusCommand& command) {
    std::vector<Ref<SceneObject>> places;
    for (const CameraFocusTargetValue& target : command.targets) {
        SceneObject* place = target.IsValid() ? FocusTarget(target.placeType, target.unlockBeacon) : nullptr;
        // All or none: a single target that is invalid or cannot be found drops the whole shot,
        // with all that follows it.
        if (!place) return Forget(command);
        places.push_back(place);
    }
    // Counted as signed, to match the type of the limit.
    if (std::ssize(places) < CameraMultiFocusCommand::MinTargetCount) return Forget(command);
    crew.sequences.Play(command, std::move(places));
}

void CommandExecutor::FocusOreContainer(const SetCameraFocusOreContainerCommand& command) {
    const MineLayout* mine = parts.world.GetMineLayout(crew.playgrounds.Current());
    // The camera goes to the cart only while the player is in that very mine; from elsewhere the
    // command does nothing.
    if (!mine || mine->GetMineType() != command.mineType) return;
    SceneObject& cart = mine->GetOreContainer().Object();
    if (command.useFocusTime) {
        parts.camera.SetTargetFor(&cart, command.focusTime);
    } else {
        // Without a time the cart stays the target until something else sets another one, such as
        // ReleaseCameraFocusCommand.
        parts.camera.SetTarget(&cart);
    }
}
