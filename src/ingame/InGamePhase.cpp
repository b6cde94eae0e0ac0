/*
 * Builds the running game and takes it down again. The constructor wires the parts, which share
 * one set of services and one world. Begin then makes town, mines, player and beacons, fills them
 * from the save, listens for changes and starts the onboarding. Update ticks the parts in a fixed
 * order; Exit saves and clears everything up. Begin and Exit have to alternate, since both work on
 * the same members: what one adds to them, the other must take away.
 */
#include "ingame/InGamePhase.h"

#include "contract/GuidanceEvents.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "data/DesignData.h"
#include "data/names/MineOf.h"
#include "data/tuning/GameConfig.h"
#include "engine/Scene.h"
#include "guide/GuideFocusRuntimeController.h"
#include "mine/GroundEntity.h"
#include "mine/TeleportCave.h"
#include "player/CameraFollow.h"
#include "player/PlayerHolder.h"
#include "reports/AnalyticsService.h"
#include "save/UserCacheService.h"
#include "screens/JoystickUIPresenter.h"
#include "services/EffectService.h"
#include "services/HapticService.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"
#include "services/UIService.h"
#include "shop/OreStand.h"

static constexpr const char* onboardingSteps = "Data/OnboardingStepDataGroup.asset";
static constexpr float mineFocusChangeCooldown = 2;  // s of real time
// Begin compares with this: a save at step 50 gets the quests at once, one at step 49 has yet to
// earn them.
static constexpr int GuideQuestUnlockOnboardingMainStep = 49;

static GuideFocusRuntimeController& FindGuide(ResourceService& resources) {
    return *Ref(resources.Get<GuideFocusRuntimeController>("CommonAlone/GuideFocusObject.prefab"));
}

// Keeps the order of the keys. A track that can't be loaded, or that has no subStepKey, is left
// out, so the onboarding gets no null.
static OnboardingManager::Tracks OnboardingTracks(ResourceService& resources) {
    OnboardingManager::Tracks tracks;
    for (const std::string& key : NeedSettings<OnboardingStepDataGroupSO>(resources, onboardingSteps).subStepTracks)
        if (const auto* track = resources.Load<OnboardingSubStepDataSO>(key + ".asset");
            track && !track->subStepKey.empty())
            tracks.push_back(track);
    return tracks;
}

// Members are made in the order in which the class declares them, whatever the order here. So
// parts must be declared before those whose arguments read it, such as player and onboarding, and
// a new member that uses it must come after it, too.
InGamePhase::InGamePhase(PhaseStateMachine& machine, const MakeDeveloperGuest& makeGuest)
    : PhaseBase(machine),
      parts{.order = *this,
            .scene = machine.GetScene(),
            .resources = machine.Get<ResourceService>(),
            .ui = machine.Get<UIService>(),
            .user = machine.Get<UserCacheService>(),
            .design = machine.Get<ResourceService>(),
            .sound = machine.Get<SoundService>(),
            .effects = machine.Get<EffectService>(),
            .haptics = machine.Get<HapticService>(),
            .reports = machine.Get<AnalyticsService>(),
            .world = world,
            .camera = *Ref(machine.Get<ResourceService>().Get<CameraFollow>("MainCamera"))},
      player(parts.user, parts.design),
      onboarding(*this, parts.user, parts.reports,
                 NeedSettings<OnboardingStepDataGroupSO>(parts.resources, onboardingSteps),
                 OnboardingTracks(parts.resources), player),
      quests(parts.scene, *this, parts.user, parts.resources, parts.sound, player, FindGuide(parts.resources)),
      guideFocus(*this, FindGuide(parts.resources)),
      playgrounds(parts, screens, light),
      places(parts, playgrounds, onboarding, guideFocus, quests),
      commands(parts, {.playgrounds = playgrounds,
                       .customers = customers,
                       .specialCustomers = specialCustomers,
                       .screens = screens,
                       .upgrades = upgrades,
                       .sequences = sequences,
                       .places = places,
                       .guideFocus = guideFocus}),
      offers(parts.scene, *this, [this](PlaygroundType playground, std::optional<Vector3> anchor, auto others) {
          return offerPlaces.TryResolve(playground, anchor, others);
      }) {
    parts.scene.services.Register<InGameOrder>(*this);
    const GameConfig& config = *parts.design.GetGameConfig();
    parts.camera.SetViewPreset(CameraViewType::TownFollow, config.townCameraViewPreset);
    parts.camera.SetViewPreset(CameraViewType::MineFollow, config.mineCameraViewPreset);
    parts.camera.Initialize(CameraViewType::TownFollow);
    // This comes last, because Access hands out references to the other members and the guest may
    // use them at once. Without a maker, guest stays null and Update passes over it.
    if (makeGuest) guest = makeGuest(Access());
}

InGamePhase::~InGamePhase() = default;

// Entering the world again calls Begin and not Enter, so it doesn't count as another session in
// the analytics. Both functions hold this phase, so they must not be called once it is gone.
DeveloperAccess InGamePhase::Access() {
    return {.parts = parts,
            .trade = trade,
            .specialCustomers = specialCustomers,
            .offers = offers,
            .buffs = buffs,
            .onboarding = onboarding,
            .unlockBeacons = unlockBeacons,
            .screens = screens,
            .leaveWorld = [this] { Exit(); },
            .enterWorld = [this] { Begin(); }};
}

void InGamePhase::Enter() {
    parts.user.RecordAnalyticsSessionEntered();
    Begin();
}

void InGamePhase::Begin() {
    SetUp();
    Load();
    offers.Initialize();
    // After Load, so that restoring the save isn't answered like a change during play. Before the
    // unlock below, because that reaches ApplyContentsUnlock, and so starts the quests, only
    // through a subscription.
    SubscribeEvents();
    // Its last step brings quests to all others.
    if (const int step = parts.user.GetOnboardingMainStep();
        step > GuideQuestUnlockOnboardingMainStep || !onboarding.HasMainStep(step))
        parts.user.SetContentsUnlocked(ContentsUnlockType::GuideQuest, true);
    onboarding.Start();  // its first step opens a mine, so the world has to listen
}

// The town must come first: the mines are placed by it, and the player takes his starting point
// from it.
void InGamePhase::SetUp() {
    world.Town = parts.resources.Get<TownLayout>("Layout/Town/TownLayout.prefab");
    SetUpMines();
    screens.Open(places, bigBuyers, buffs, quests);
    SetUpPlayer();
    world.Town->ForEachFurniture([&](FurnitureBase& furniture, PlaceType place) {
        furniture.Initialize(*this, place);
        world.FurnitureBases.push_back(&furniture);
    });
    world.Town->ForEachWorker([&](WorkerBase& worker, PlaceType place) {
        worker.Initialize(*this, place);
        world.Workers.push_back(&worker);
    });
    for (const OreType ore : {OreType::Bronze, OreType::Silver, OreType::Gold}) {
        MineLayout& mine = *world.GetMineLayout(ore);
        mine.InitializeRailSystem(*Ref(world.GetTargetOreStand(ore)));
        world.FurnitureBases.push_back(&mine.GetOreContainer());
    }
    for (const SaleType place : {SaleType::CashCounter, SaleType::TrainingCenter})
        if (GoldBeacon* gold = world.GetGoldBeacon(place)) {
            gold->Initialize(*this);
            world.BeaconBases.push_back(gold);
        }
    SetUpBeacons();
}

// Far enough behind the town that nobody ever sees both.
void InGamePhase::SetUpMines() {
    const Vector3 town = world.Town->Object().WorldPosition();
    // The mines stand in a row, 160 apart. With the town at x 10 and z 0, they get x 170, 10 and
    // -150, all at z 420.
    for (const auto& [mine, x] :
         {std::pair(MineType::Bronze, 160.0f), {MineType::Silver, 0.0f}, {MineType::Gold, -160.0f}}) {
        auto& layout =
            *Ref(parts.resources.Get<MineLayout>("Layout/Mine/MineLayout.prefab", town + Vector3{x, 0, 420}));
        layout.Build(mine, *parts.design.GetMineLayoutDesignData(mine), [this](UnlockBeacon pad) {
            const UnlockBeaconData* data = unlockBeacons.DataOf(pad);
            // A pad without data is built as one that is paid in gold.
            return data ? data->payment.type : UnlockPaymentType::Gold;
        });
        layout.Initialize(*this);
        // The slot is the type's own number. SetUpBeacons goes through the slots, so they must be
        // filled before it runs.
        world.Mines[static_cast<int>(mine)] = layout;
    }
}

void InGamePhase::SetUpPlayer() {
    PlayerHolder& holder = *Ref(parts.resources.Get<PlayerHolder>("Player/Player.prefab"));
    // The player asks this for his direction. It gives zero, so he gets no push, while a popup or
    // the touch blocker is open and while there is no joystick.
    world.Player = std::make_unique<PlayerEntity>(holder, *this, [this] {
        const auto* joystick = parts.ui.Get<JoystickUIPresenter>(UIType::JoystickUI);
        const bool isShownSomething = parts.ui.IsAnyPopupOpen() || parts.ui.IsOpen(UIType::TouchBlockerUI);
        return joystick && !isShownSomething ? joystick->GetInputDirection() : Vector2{};
    });
    const Placement& spawn = world.Town->GetPoint("PlayerSpawnPoint")->World();
    world.Player->TeleportTo(spawn.at, spawn.Rotation());
    world.Player->WakeUp();
    parts.camera.SetTarget(&world.Player->Transform());
    parts.camera.SnapToTarget();
    parts.scene.services.Get<WalkMap>().guest = world.Player->Transform();
    FindGuide(parts.resources).SetActor(world.Player->Transform());
}

void InGamePhase::SetUpBeacons() {
    const auto add = [&](TeleportCave& cave, PlaceType place) {
        cave.Initialize(*this, place);
        world.BeaconBases.push_back(&cave.Beacon());
    };
    for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold})
        add(world.Town->GetTeleport(mine), MinePlaces::GetEntrancePlaceType(mine));
    // Rooms are counted from 1. A room without an exit, or whose exit has no place type, is passed
    // over and adds nothing to the beacons.
    for (const auto& mine : world.Mines)
        for (int room = 1; room <= mine->RoomCount(); ++room)
            if (TeleportCave* exit = mine->GetTeleportExit(room))
                if (const auto place = MinePlaces::TryGetTeleportPlaceType(mine->GetMineType(), room))
                    add(*exit, *place);
    for (const auto& [id, pad] : world.Town->UnlockBeacons()) pad->Initialize(*this);
}

void InGamePhase::Load() {
    world.LoadMines();
    world.LoadFurniture(parts.user);
    world.LoadWorkers(parts.user);
    terrain.Initialize(parts.scene, world.Town->Plan().terrain,
                       NeedSettings<TerrainTextureRuleData>(parts.resources, "TownTerrainRules"),
                       TerrainTextureRuleBakeData::Load(), parts.user);
    world.Town->Floor().isPaved = [this](Vector3 place) { return terrain.IsPaved(place); };
    snapshots.RestoreStable(parts.user.Data());
    specialCustomers.Restore(parts.user.Data(), snapshots);
    snapshots.RestoreMisplaced(parts.user.Data());
    snapshots.RestoreCustomers(parts.user.Data());
    world.ApplyTeleportBeaconStates(parts.user);
    unlockBeacons.Initialize(world.GetUnlockBeacons());
    // The subscriptions don't exist yet, so what the save has already unlocked must be started
    // from here. Locked types are passed on as well, since the view of orders has to be locked for
    // them.
    for (const auto& [type, name] : NamesOf(ContentsUnlockType{}))
        ApplyContentsUnlock(type, parts.user.IsContentsUnlocked(type));
    playgrounds.Load();
}

void InGamePhase::SubscribeEvents() {
    UserCacheService& user = parts.user;
    // The order matters: what the scenes still owe is given first, so that the collected snapshots
    // are taken after it.
    subscriptions.push_back(user.OnBeforeFlush.Subscribe([this](UserDataRuntime& data) {
        commands.GiveWhatScenesPromise();
        snapshots.Collect(data);
    }));
    // A rise from 3 to 5 sends one event with 5, not one for each level. A fall sends nothing.
    subscriptions.push_back(user.OnLevelChanged.Subscribe([this](int before, int now) {
        if (before < now) SendInGameEvent(PlayerEvent(PlayerEventType::LevelUp, now));
    }));
    subscriptions.push_back(
        user.OnRocksChanged.Subscribe([this](MineType mine, int roomIndex) { OnRocksChanged(mine, roomIndex); }));
    subscriptions.push_back(user.OnContentsUnlockChanged.Subscribe(
        [this](ContentsUnlockType type, bool isUnlocked) { ApplyContentsUnlock(type, isUnlocked); }));
    subscriptions.push_back(user.OnPlacesChanged.Subscribe(
        [this](PlaceType place, int, int state) { world.ApplyTeleportBeaconState(place, state); }));
}

// What is closed later does not stop again.
void InGamePhase::ApplyContentsUnlock(ContentsUnlockType type, bool isUnlocked) {
    if (type == ContentsUnlockType::CustomerManager && isUnlocked) customers.Start();
    if (type == ContentsUnlockType::SpecialCustomerManager && isUnlocked) specialCustomers.Start();
    if (type == ContentsUnlockType::GuideQuest && isUnlocked) quests.Start();
    // Unlike the others, this one follows in both directions: closing it locks the view again.
    if (type == ContentsUnlockType::CustomerOrder) customers.SetOrderViewLocked(!isUnlocked);
}

// The index counts from 0, as the save and the design data do, but the events count rooms from 1.
// With 5 of 20 rocks left at index 2, both events name room 3; the first carries 5, the second 5
// and 20.
void InGamePhase::OnRocksChanged(MineType mineType, int roomIndex) {
    const int remaining = parts.user.GetValidRocksCount(mineType, roomIndex);
    const int total = parts.design.GetMineLayoutDesignData(mineType)->GetRoomRockCount(roomIndex);
    SendInGameEvent(MineRoomRemainRockEvent(mineType, roomIndex + 1, remaining));
    SendInGameEvent(MineRoomRemainRockRatioEvent(mineType, roomIndex + 1, remaining, total));
}

void InGamePhase::Update(float deltaTime) {
    parts.user.AccumulateAnalyticsTime(deltaTime, MineOf(playgrounds.Current()));
    customers.Tick(deltaTime);
    specialCustomers.Tick(deltaTime);
    sequences.Tick();
    parts.ui.Tick(deltaTime);
    buffs.Tick(deltaTime);
    world.Tick(deltaTime);
    offers.Tick(deltaTime);
    UpdateMineFocusRoom();
    screens.ShowToDoButton(places.HasToDo());
    light.Tick();
    if (guest) guest->Tick();
}

// Only what is near the miner is filled. Whoever walks to and fro between two rooms must not fill them each time.
void InGamePhase::UpdateMineFocusRoom() {
    MineLayout* mine = world.Player ? world.GetMineLayout(playgrounds.Current()) : nullptr;
    int room = mine ? mine->GetRoomNoAtWorldPosition(GetPlayerPosition()) : -1;
    // Half of a shut gate's place lies on this side.
    if (room > 1 && !mine->IsRoomUnlocked(room) && mine->GetRoom(room)->GetRoomLocalDiff(GetPlayerPosition()).y < 0)
        --room;
    // The exchange stores the new room and gives back the old one, so this runs once for each
    // change and doesn't wait for the cooldown. Leaving the mine makes the room -1, which
    // refreshes the guide but tells the screens nothing.
    if (room != std::exchange(mineFocusRoomNo, room)) {
        guideFocus.Refresh();  // from here, the way to the same thing may be another one
        if (mine) screens.NotifyMineRoomChanged(room);
    }
    const double now = parts.scene.Time().realNow;
    // A room that already has the focus doesn't use up the cooldown. Example: a room is filled at
    // 10.0 and the miner enters the next at 11.0; that one is filled from 12.0 on, if he is still
    // there. If he has gone back by then, nothing is filled.
    if (!mine || room == mine->FocusRoomNo() || now - lastMineFocusChange < mineFocusChangeCooldown) return;
    lastMineFocusChange = now;
    mine->SetFocusRoom(room);
}

void InGamePhase::Exit() {
    parts.ui.CloseAllPopups();  // while the world can still answer to that
    commands.GiveWhatScenesPromise();
    commands.CleanUp();
    // Saved while the subscriptions and the world still exist, so that the handler of
    // OnBeforeFlush can still collect from them.
    parts.user.SaveDiectly();
    subscriptions.clear();
    parts.sound.StopMusic(false);
    parts.camera.StopPingPong();
    // The camera was given the address of the player's transform, so it has to let go before the
    // world is cleaned up.
    parts.camera.SetTarget(nullptr);
    guideFocus.Clear();
    light.CleanUp();
    terrain.CleanUp();
    sequences.CleanUp();
    playgrounds.CleanUp();
    offers.CleanUp();
    customers.CleanUp();
    bigBuyers.CleanUp();
    specialCustomers.CleanUp();
    quests.CleanUp();
    screens.Close();
    unlockBeacons.Clear();
    // Comes after the parts above, which were given this world and may still need its objects for
    // their own cleaning up.
    world.CleanUp(parts.resources);
    buffs.CleanUp();
    parts.effects.ClearAll();
}
