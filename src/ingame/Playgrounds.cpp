#include "ingame/Playgrounds.h"

#include "data/ContentsUnlockType.h"
#include "data/DesignData.h"
#include "engine/AtExit.h"
#include "engine/Scene.h"
#include "engine/graphics/Visuals.h"
#include "guide/InGameSequenceManager.h"
#include "ingame/BrannicManager.h"
#include "ingame/CommandExecutor.h"
#include "ingame/InGameScreens.h"
#include "ingame/PlaceLight.h"
#include "ingame/TerrainTextureRuleRuntimeApplicator.h"
#include "ingame/contract/InGameOrder.h"
#include "ingame/contract/MineEvents.h"
#include "ingame/contract/TradeEvents.h"
#include "save/UserCacheService.h"
#include "screens/JoystickUIPresenter.h"
#include "screens/TouchBlockerUIPresenter.h"
#include "shell/IPoolWarmupPredictor.h"
#include "shell/ResourceService.h"
#include "shell/SoundService.h"
#include "shell/UIService.h"
#include "shop/OreStand.h"

static bool IsMine(PlaygroundType playground) { return playground > PlaygroundType::OnGround; }

static MineType MineOf(PlaygroundType playground) { return static_cast<MineType>(static_cast<int>(playground) - 1); }

void Playgrounds::CleanUp() {
    change.Stop();
    warmup.Stop();
    current = PlaygroundType::OnGround;
    isChanging = false;
    source = destination = {};
}

void Playgrounds::BlockTouches() const {
    if (parts.ui.IsOpen(UIType::TouchBlockerUI)) return;  // perhaps it is dark
    parts.ui.Open<TouchBlockerUIPresenter>(UIType::TouchBlockerUI, std::make_shared<TouchBlockerUIModel>());
}

void Playgrounds::Sleep() const {
    BlockTouches();
    if (parts.world.Player) parts.world.Player->Sleep();
}

void Playgrounds::Wake() const {
    if (isChanging || sequences.HoldsMiner() || camera->IsPingPongPlaying()) return;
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
    if (target == current || isChanging || !parts.world.Player) return;
    warmup.Stop();
    isChanging = true;
    source = beacon.Cave();
    change = parts.scene.Run(ChangeAsync(target, &commands));
}

Task<> Playgrounds::ChangeAsync(PlaygroundType target, CommandExecutor* commands) {
    // However this ends, no ore is lost and the miner can go on.
    const AtExit end([&] {
        carriedOres.reset();
        source = destination = {};
        if (parts.world.Player && IsMine(current)) parts.world.Player->SetCarryAnchor(true, true);
        if (!std::exchange(isChanging, false)) return;
        commands->DropReservedCameraCommand();
        Wake();
    });
    const PlaygroundType from = current;
    const bool leavesMine = IsMine(from) && target == PlaygroundType::OnGround;
    const bool isBlocked = leavesMine && !parts.user.IsContentsUnlocked(ContentsUnlockType::ExitMine);
    destination = parts.world.ResolveDestinationCave(from, target);
    Sleep();
    if (isBlocked) {
        co_await ReturnFromBlockedExit();
    } else {
        co_await WalkIn(*source, leavesMine, true);
        if (MineLayout* mine = parts.world.GetMineLayout(target); mine && destination)
            co_await mine->PrepareFocusRoomsAsync(mine->GetRoomNo(destination.Get()));
        if (leavesMine) {
            parts.world.GetMineLayout(from)->ReleaseAllRoomVisuals();
            BufferCarriedOres();
        }
        Apply(target);
        if (destination) {
            PlaceMinerAt(*destination);
            Present();
            co_await WalkOut(*destination, true, leavesMine);
        }
    }
    isChanging = false;
    commands->PlayReservedCameraCommand();
    Wake();
    if (auto* joystick = parts.ui.Get<JoystickUIPresenter>(UIType::JoystickUI)) joystick->RebaseTouchOrigin();
    if (!isBlocked) RecordChange(from, target);
}

void Playgrounds::RecordChange(PlaygroundType from, PlaygroundType to) {
    if (from == PlaygroundType::OnGround) {
        parts.user.RecordMineEntered(MineOf(to));
        parts.order.SendInGameEvent(MineEvent(MineEventType::EnterMine, MineOf(to), 1));
    } else if (to == PlaygroundType::OnGround) {
        parts.user.RecordMineExited(MineOf(from));
        parts.order.SendInGameEvent(MineEvent(MineEventType::ExitFromMine, MineOf(from), 1));
        int mostOre = 0;
        for (const OreType ore : {OreType::Bronze, OreType::Silver, OreType::Gold})
            if (const OreStand* stand = parts.world.GetTargetOreStand(ore)) mostOre = std::max(mostOre, stand->Count());
        parts.order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::ReturnToTown));
        parts.order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::StoredOreStand, mostOre));
    }
}

Task<> Playgrounds::WalkIn(const TeleportCave& cave, bool hidesLoad, bool fades) {
    PlayerEntity& miner = *parts.world.Player;
    const Vector3 place = cave.In().WorldPosition();
    if (hidesLoad) miner.SetCarryAnchor(false, false);
    const float duration = fades ? miner.GetAutoMoveDuration(place) : 0;
    if (fades) {
        co_await All(miner.AutoMoveToAsync(place), Fade(1, duration));
    } else {
        co_await miner.AutoMoveToAsync(place);
    }
}

Task<> Playgrounds::WalkOut(const TeleportCave& cave, bool fades, bool transfersOre) {
    PlayerEntity& miner = *parts.world.Player;
    const Vector3 place = cave.Out().WorldPosition();
    const float duration = miner.GetAutoMoveDuration(place);
    if (transfersOre) {
        co_await All(miner.AutoMoveToAsync(place), Fade(0, duration), carriedOres->Play(duration));
    } else if (fades) {
        co_await All(miner.AutoMoveToAsync(place), Fade(0, duration));
    } else {
        co_await miner.AutoMoveToAsync(place);
    }
}

// He has not yet done what he came for.
Task<> Playgrounds::ReturnFromBlockedExit() {
    co_await WalkIn(*source, true, false);
    PlaceMinerAt(*source);
    parts.world.Player->SetCarryAnchor(true, true);
    parts.world.Player->ShowShouldCompleteBubble();
    co_await WalkOut(*source, false, false);
}

Task<> Playgrounds::Fade(float alpha, float duration) {
    if (auto* blocker = parts.ui.Get<TouchBlockerUIPresenter>(UIType::TouchBlockerUI))
        co_await blocker->FadeDimAsync(alpha, duration);
}

void Playgrounds::PlaceMinerAt(const TeleportCave& cave) {
    const Placement& spawn = cave.Spawn().World();
    parts.world.Player->TeleportTo(spawn.at, spawn.Rotation());
    camera->SnapToTarget();
}

void Playgrounds::Apply(PlaygroundType target) {
    current = target;
    camera->SetView(IsMine(target) ? CameraViewType::MineFollow : CameraViewType::TownFollow);
    if (parts.world.Player) parts.world.Player->SetPlayground(target);
}

void Playgrounds::ShowLight(PlaygroundType place) const {
    auto& visuals = parts.scene.services.Get<Visuals>();
    if (IsMine(place)) {
        visuals.light = MineLight(parts.order.GetPlayerPosition());
        visuals.ground = MineGround(parts.scene.services.Get<Palette>());
    } else {
        visuals.light = TownLight();
        terrain.Show();
    }
}

// What one sees and hears of the place.
void Playgrounds::Present() const {
    screens.Refresh(current);
    ShowLight(current);
    parts.sound.PlayMusic({.Key = IsMine(current) ? "BGM_Mine" : "BGM_Town",
                           .Volume = 0.2f,
                           .FadeInTime = 0.5f,
                           .FadeOutTime = 0.5f,
                           .IsLoop = true});
}

void Playgrounds::Load() {
    const bool learnsMining = parts.user.IsContentsUnlocked(ContentsUnlockType::Mining) &&
                              !parts.user.IsContentsUnlocked(ContentsUnlockType::ExitMine);
    PlaygroundType mine = PlaygroundType::UnGround_Bronze;
    if (parts.user.GetPlace(PlaceType::Entrance_Silver) > 0) mine = PlaygroundType::UnGround_Silver;
    if (parts.user.GetPlace(PlaceType::Entrance_Gold) > 0) mine = PlaygroundType::UnGround_Gold;
    if (!learnsMining || !StartInMine(mine)) Apply(PlaygroundType::OnGround);
    Present();
}

bool Playgrounds::StartInMine(PlaygroundType mine) {
    const TeleportCave* cave = parts.world.ResolveDestinationCave(PlaygroundType::OnGround, mine);
    if (!cave || !parts.world.Player) return false;
    Apply(mine);
    MineLayout& layout = *parts.world.GetMineLayout(mine);
    layout.SetFocusRoom(layout.GetRoomNo(cave));
    PlaceMinerAt(*cave);
    change = parts.scene.Run(WalkOutAtStart(cave->Out().WorldPosition()));
    return true;
}

Task<> Playgrounds::WalkOutAtStart(Vector3 exit) {
    Sleep();
    co_await parts.world.Player->AutoMoveToAsync(exit);
    Wake();
}

void Playgrounds::BufferCarriedOres() {
    carriedOres.emplace(parts.world.GetMineLayout(current)->RailSystem().LinkedStand(),
                        parts.world.Player->ReturnCarriedOreList());
}
