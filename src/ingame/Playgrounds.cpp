/*
 * Moves the miner between town and mines, and keeps track of where he is. Change checks the
 * request and starts ChangeAsync, which puts him to sleep, takes him through the caves or turns
 * him back, wakes him and records the trip. Apply sets the current place, and Present, which reads
 * it, must come after. Sleep and BlockTouchesUntilWake share one count with Wake, so walks and
 * camera shots can overlap.
 */
#include "ingame/Playgrounds.h"

#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "contract/TradeEvents.h"
#include "data/DesignData.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/MineOf.h"
#include "engine/AtExit.h"
#include "engine/Scene.h"
#include "ingame/BrannicManager.h"
#include "ingame/CommandExecutor.h"
#include "ingame/InGameScreens.h"
#include "ingame/PlaceLight.h"
#include "ingame/PlaygroundMusic.h"
#include "player/CameraFollow.h"
#include "save/UserCacheService.h"
#include "screens/JoystickUIPresenter.h"
#include "screens/TouchBlockerUIPresenter.h"
#include "services/IPoolWarmupPredictor.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"
#include "services/UIService.h"
#include "shop/OreStand.h"

static bool IsMine(PlaygroundType playground) { return MineOf(playground) != MineType::None; }

bool Playgrounds::IsInOtherMine(PlaceType entrance) const {
    return IsMine(current) && entrance != PlaceType::None &&
           entrance != MinePlaces::GetEntrancePlaceType(MineOf(current));
}

void Playgrounds::CleanUp() {
    // Stopped before the fields are reset, because the ending block of a change still reads
    // current and isChanging.
    change.Stop();
    warmup.Stop();
    current = PlaygroundType::OnGround;
    isChanging = false;
    sleeps = 0;
    source = destination = {};
}

void Playgrounds::BlockTouches() const {
    if (parts.ui.IsOpen(UIType::TouchBlockerUI)) return;  // perhaps it is dark
    parts.ui.Open(std::make_shared<TouchBlockerUIModel>());
}

void Playgrounds::BlockTouchesUntilWake() {
    ++sleeps;
    BlockTouches();
}

void Playgrounds::Sleep() {
    BlockTouchesUntilWake();
    if (parts.world.Player) parts.world.Player->Sleep();
}

void Playgrounds::Wake() {
    // With two sleepers the count is 2: the first Wake makes it 1 and returns, the second makes it
    // 0 and goes on. A Wake too many at 0 does nothing, so the count can't become negative.
    if (sleeps == 0 || --sleeps > 0) return;
    if (parts.world.Player) parts.world.Player->WakeUp();
    parts.ui.Close(UIType::TouchBlockerUI);
}

void Playgrounds::WarmUpNewMine() {
    constexpr int frameBudget = 4;  // objects
    warmup.Stop();
    auto& predictor = parts.scene.services.Get<IPoolWarmupPredictor>();
    warmup = parts.scene.Run(
        parts.resources.EnsurePoolCapacityBatchAsync(predictor.CollectFocusWarmupRequirements(), frameBudget));
}

void Playgrounds::Change(PlaygroundType target, TeleportBeacon& beacon, CommandExecutor& commands) {
    TeleportCave* cave = parts.world.ResolveDestinationCave(current, target);
    // Refused before anything is touched: without a cave to come out of, during another change, or
    // without a miner.
    if (!cave || isChanging || !parts.world.Player) return;
    warmup.Stop();
    isChanging = true;
    // Both caves are kept in fields because the walking tasks need them across their waits; the
    // ending block of ChangeAsync clears them.
    source = beacon.Cave();
    destination = cave;
    change = parts.scene.Run(ChangeAsync(target, &commands));
}

Task<> Playgrounds::ChangeAsync(PlaygroundType target, CommandExecutor* commands) {
    // However this ends, no ore is lost and the miner can go on.
    const AtExit end([&] {
        carriedOres.reset();
        source = destination = {};
        if (parts.world.Player && IsMine(current)) parts.world.Player->SetCarryAnchor(true, true);
        // A change that runs to its end has already cleared the flag and stops here. Only one that
        // was cut short goes on, to drop the reserved camera command and give back its Sleep;
        // otherwise Wake would be called twice for one Sleep.
        if (!std::exchange(isChanging, false)) return;
        commands->DropReservedCameraCommand();
        Wake();
    });
    // Kept now, since Apply overwrites current on the way.
    const PlaygroundType from = current;
    Sleep();
    if (IsMine(from)) parts.world.Player->SetCarryAnchor(false, false);
    if (IsMine(from) && !parts.user.IsContentsUnlocked(ContentsUnlockType::ExitMine)) {
        co_await ReturnFromBlockedExit();
    } else {
        co_await GoTo(target);
    }
    isChanging = false;
    commands->PlayReservedCameraCommand();
    Wake();
    if (auto* joystick = parts.ui.Get<JoystickUIPresenter>(UIType::JoystickUI)) joystick->RebaseTouchOrigin();
    // After a blocked exit both are the same mine, so nothing is recorded.
    RecordChange(from, current);
}

Task<> Playgrounds::GoTo(PlaygroundType target) {
    // The picture is fully dark when he reaches the inside of the cave. The rooms are prepared and
    // he is moved behind that darkness.
    co_await WalkTo(source->In(), 1);
    if (MineLayout* mine = parts.world.GetMineLayout(target))
        co_await mine->PrepareFocusRoomsAsync(mine->GetRoomNo(destination.Get()));
    // Still the place he leaves. Its visuals and the ore on his back must be dealt with before
    // Apply, as TakeOreOffHisBack finds the stand through current.
    if (MineLayout* mine = parts.world.GetMineLayout(current)) {
        mine->ReleaseAllRoomVisuals();
        TakeOreOffHisBack();
    }
    Apply(target);
    PlaceMinerAt(*destination);
    Present();
    const SceneObject& exit = destination->Out();
    // The ore's flight is given the time of his walk out, and the change goes on only when both
    // are over.
    co_await All(WalkTo(exit, 0), BringOre(parts.world.Player->GetAutoMoveDuration(exit.WorldPosition())));
}

// He has not yet done what he came for.
Task<> Playgrounds::ReturnFromBlockedExit() {
    // Darkness 0 keeps the picture clear, for he only steps in, is set back at the same cave's
    // spawn and walks out again.
    co_await WalkTo(source->In(), 0);
    PlaceMinerAt(*source);
    parts.world.Player->SetCarryAnchor(true, true);
    parts.world.Player->ShowShouldCompleteBubble();
    co_await WalkTo(source->Out(), 0);
}

Task<> Playgrounds::WalkTo(const SceneObject& place, float darkness) {
    PlayerEntity& miner = *parts.world.Player;
    const Vector3 there = place.WorldPosition();
    // The fade belongs to the touch blocker, so Sleep has to open it before any WalkTo.
    auto& blocker = *parts.ui.Get<TouchBlockerUIPresenter>(UIType::TouchBlockerUI);
    co_await All(miner.AutoMoveToAsync(there), blocker.FadeDimAsync(darkness, miner.GetAutoMoveDuration(there)));
}

void Playgrounds::TakeOreOffHisBack() {
    carriedOres.emplace(parts.world.GetMineLayout(current)->RailSystem().LinkedStand(),
                        parts.world.Player->ReturnCarriedOreList());
}

Task<> Playgrounds::BringOre(float duration) {
    // Empty when he comes from the town; then there is nothing to wait for.
    if (carriedOres) co_await carriedOres->Play(duration);
}

void Playgrounds::RecordChange(PlaygroundType from, PlaygroundType to) {
    // Only trips with the town at one end are recorded; from one mine to another neither branch
    // applies.
    if (from == PlaygroundType::OnGround) {
        parts.user.RecordMineEntered(MineOf(to));
        parts.order.SendInGameEvent(MineEvent(MineEventType::EnterMine, MineOf(to), 1));
    } else if (to == PlaygroundType::OnGround) {
        parts.user.RecordMineExited(MineOf(from));
        parts.order.SendInGameEvent(MineEvent(MineEventType::ExitFromMine, MineOf(from), 1));
        // Only the fullest stand counts: with 12 Bronze, 30 Silver and no Gold stand, the offer is
        // sent 30, not 42.
        int mostOre = 0;
        for (const OreType ore : {OreType::Bronze, OreType::Silver, OreType::Gold})
            if (const OreStand* stand = parts.world.GetTargetOreStand(ore)) mostOre = std::max(mostOre, stand->Count());
        parts.order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::ReturnToTown));
        parts.order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::StoredOreStand, mostOre));
    }
}

void Playgrounds::PlaceMinerAt(const TeleportCave& cave) {
    const Placement& spawn = cave.Spawn().World();
    parts.world.Player->TeleportTo(spawn.at, spawn.Rotation());
    parts.order.SetFollowPlayer();  // whatever the camera has looked at is far away now
    parts.camera.SnapToTarget();
}

// Changes the state, the camera's view and the miner's playground, but not light, screens or
// music; those wait for Present.
void Playgrounds::Apply(PlaygroundType target) {
    current = target;
    parts.camera.SetView(IsMine(target) ? CameraViewType::MineFollow : CameraViewType::TownFollow);
    if (parts.world.Player) parts.world.Player->SetPlayground(target);
}

void Playgrounds::ShowLight(PlaygroundType place) const { light.Show(place); }

// What one sees and hears of the place.
void Playgrounds::Present() const {
    screens.Refresh(current);
    ShowLight(current);
    parts.sound.SetPlayground(current);
    const auto& music = NeedSettings<PlaygroundMusic>(parts.resources, "Data/PlaygroundMusic.asset");
    parts.sound.PlayMusic((IsMine(current) ? music.mine : music.town).ToParam());
}

void Playgrounds::Load() {
    // True between two unlocks: he may mine, but not yet leave. Before and after that a loaded
    // game begins in the town.
    const bool learnsMining = parts.user.IsContentsUnlocked(ContentsUnlockType::Mining) &&
                              !parts.user.IsContentsUnlocked(ContentsUnlockType::ExitMine);
    // StartInMine applies the mine itself; if it can't, the town is applied, so Present finds a
    // valid place either way.
    if (!learnsMining || !StartInMine(HighestOpenMine())) Apply(PlaygroundType::OnGround);
    Present();
}

MineType Playgrounds::HighestOpenMine() const {
    // Asked from the highest down, so Gold wins if both are open. Bronze is the answer without
    // being checked.
    for (const MineType mine : {MineType::Gold, MineType::Silver})
        if (parts.user.GetPlace(MinePlaces::GetEntrancePlaceType(mine)) > 0) return mine;
    return MineType::Bronze;
}

bool Playgrounds::StartInMine(MineType mine) {
    const TeleportCave* cave = parts.world.ResolveDestinationCave(PlaygroundType::OnGround, PlaygroundOf(mine));
    // Left before Apply, so a false leaves the state as it was for Load to choose the town.
    if (!cave || !parts.world.Player) return false;
    Apply(PlaygroundOf(mine));
    MineLayout& layout = *parts.world.GetMineLayout(mine);
    layout.SetFocusRoom(layout.GetRoomNo(cave));
    PlaceMinerAt(*cave);
    // Not awaited, so Load can go on to Present; kept in change so that CleanUp can stop it.
    change = parts.scene.Run(WalkOutAtStart(cave->Out().WorldPosition()));
    return true;
}

Task<> Playgrounds::WalkOutAtStart(Vector3 exit) {
    Sleep();
    co_await parts.world.Player->AutoMoveToAsync(exit);
    Wake();
}
