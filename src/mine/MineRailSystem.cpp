/*
 * Moves one ore cart along the rails of a mine's rooms, with each ride written as a coroutine. A
 * ride is a path put together from the rooms' rail points. It starts with BeginRide, which stops
 * the ride before it, and ends with EndRide, which lets the cart take ore again. Initialize has to
 * come first, because the rides read layout, order and config without a check. Between SetMoving
 * and the end of a ride isMoving is set, and in that time the cart breaks the rocks it touches.
 */
#include "mine/MineRailSystem.h"

#include <limits>

#include "contract/InGameOrder.h"
#include "contract/MineAttacker.h"
#include "contract/MineEvents.h"
#include "data/ResourceKey.h"
#include "data/names/PlaygroundType.h"
#include "data/names/RockDestructionCause.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "goods/Rock.h"
#include "mine/MineLayout.h"
#include "mine/MineRail.h"
#include "services/NeedSettings.h"
#include "services/SoundService.h"
#include "shop/OreStand.h"

static const Registered<MineRailSystem> registeredMineRailSystem;

void MineRailSystem::Authored(Fields& field) {
    field("oreContainer", oreContainer, Required);
    field("trailFx", trailFx, Required);
    field("breakEffect", breakEffect, Required);
    field("cartSpectrum", cartSpectrum, Required);
}

void MineRailSystem::Initialize(InGameOrder& inGameOrder, OreStand& stand, PlaceType place, MineLayout& mineLayout) {
    order = &inGameOrder;
    linkedStand = stand;
    layout = &mineLayout;
    config = &NeedSettings<MineRailConfig>(Service<ResourceService>(), ResourceKey::PLAYER_CONFIG_MINERAILCONFIG);
    KillMove();
    containerRoomNo = 1;
    oreContainer->ApplyRailConfig(*config);
    transferRequested = oreContainer->TransferRequested.Subscribe([this] {
        order->SendInGameEvent(MineEvent(MineEventType::TransferOreContainer, 1));
        PlayExitTransfer();
    });
    rockTouched = oreContainer->RockBreakerTouched.Subscribe([this](Rock& rock) { BreakRockIfMoving(rock); });
    oreContainer->Initialize(inGameOrder, place);
}

// The subscriptions and the ride end before the pointers are cleared, because the callbacks and
// the coroutine read order and layout.
void MineRailSystem::CleanUp() {
    transferRequested.End();
    rockTouched.End();
    KillMove();
    HideCartSpectrum();
    linkedStand = {};
    layout = nullptr;
    order = nullptr;
    containerRoomNo = 1;
}

// A cart that is riding and closed to ore stays closed, whatever the container makes of the state.
// That is read before the call, which may change it.
void MineRailSystem::ApplyState(int state) {
    const bool isAway = ride.IsRunning() && !oreContainer->CanTakeOre();
    oreContainer->ApplyState(state);
    if (isAway) oreContainer->SetCanTakeOre(false);
}

// With three rooms, 7 becomes 3 and 0 becomes 1. The inner max matters for a mine without rooms:
// std::clamp is undefined if its upper bound lies below the lower one.
void MineRailSystem::SnapToRoomCreate(int roomNo) {
    containerRoomNo = std::clamp(roomNo, 1, std::max(layout->RoomCount(), 1));
    if (const MineRoom* room = layout->GetRoom(containerRoomNo))
        oreContainer->Object().SetWorldPosition(room->ContainerCreatePoint());
}

void MineRailSystem::ShowCartSpectrum(Vector3 position) {
    cartSpectrum->SetWorldPosition(position + Vector3{0, 0.2f, 0});
    cartSpectrum->SetActive(true);
}

Task<> MineRailSystem::RevealRail(int roomNo) {
    MineRoom* room = layout->GetRoom(roomNo);
    if (room && room->NormalRail()) co_await room->NormalRail()->PlayFallReveal(*config);
}

void MineRailSystem::PlayCreate(int roomNo) {
    const MineRoom* target = layout->GetRoom(roomNo);
    if (!target) return;
    layout->ApplyRailRenderState();
    BeginRide();
    const Vector3 end = target->ContainerCreatePoint();
    RailPath path;
    if (roomNo == 1) {
        // PathOut leads from the cart's place to the exit, so its reverse starts at the exit and
        // ends at the place.
        path = PathOut(1, end).Reversed();  // the first one comes from outside
    } else {
        // If the cart already belongs to this room, it rides from the room's start point.
        // Otherwise it comes from its place in the room it belonged to until now.
        const Vector3 start = containerRoomNo == roomNo ? target->ContainerStartPoint()
                                                        : layout->GetRoom(containerRoomNo)->ContainerCreatePoint();
        path = PathInwards(containerRoomNo, roomNo, start, end);
    }
    oreContainer->Object().SetWorldPosition(path.At(0));
    ride = Run(RideToRoom(roomNo, std::move(path)));
}

Task<> MineRailSystem::RideToRoom(int roomNo, RailPath path) {
    {
        if (roomNo == 1) oreContainer->Object().SetActive(false);  // nobody waits outside for the rails
        // Shows the cart again however the block is left, also when the coroutine is destroyed
        // while the rails still fall.
        const AtExit show([this] {
            if (oreContainer) oreContainer->Object().SetActive(true);
        });
        co_await RevealRail(roomNo);
    }
    SetMoving();
    const float duration = MoveDuration(path);
    co_await MoveAndBrake(path, config->returnCurve, duration);
    // The cart changes its room only on arrival, so a ride that is stopped on the way leaves the
    // old number.
    SnapToRoomCreate(roomNo);
    EndRide();
    order->SendInGameEvent(MineEvent(MineEventType::CompleteOreContainerCreate, 1));
}

void MineRailSystem::PlayExitTransfer() {
    const Vector3 start = oreContainer->Object().WorldPosition();
    BeginRide();
    ride = Run(RideToTownAndBack(start, PathOut(containerRoomNo, start)));
}

// Slowly out of sight, then very quickly to the town and most of the way back, and slowly in again.
Task<> MineRailSystem::RideToTownAndBack(Vector3 start, RailPath out) {
    // The way is cut by speed times duration: at 2 m/s for 3 s, the first 6 m are slow. On the way
    // back the slow part is the last one, and the max keeps the cut from going below 0 on a short
    // route.
    const RailPath back = out.Reversed();
    const auto [leaving, outFast] = out.SplitAt(config->phase1Speed * config->phase1Duration);
    const auto [backFast, arriving] =
        back.SplitAt(std::max(back.Length() - config->phase3Speed * config->phase3Duration, 0.0f));
    // The wait at the stand is part of phase 2, and the rest is shared out by length. With 4 s, 1
    // s of waiting, 20 m out and 40 m back, 3 s remain: 1 s out and 2 s back.
    const float fastSeconds = std::max(config->phase2Duration - config->transferStandWaitDuration, 0.0f);
    const float fastLength = outFast.Length() + backFast.Length();
    const float outSeconds = fastLength > 0.001f ? fastSeconds * outFast.Length() / fastLength : 0;

    trailFx->SetActive(true);
    co_await oreContainer->StartShake();
    SetMoving();
    Service<SoundService>().PlaySoundEffect({.Key = "sfx_metal_clank", .Volume = 1});
    co_await Move(leaving, config->goCurve, std::max(leaving.Length() / config->phase1Speed, 0.01f));
    co_await Move(outFast, config->goCurve, outSeconds);
    TransferAllToStand();
    order->SendInGameEvent(MineEvent(MineEventType::CompleteOreContainerTransfer, 1));
    co_await Seconds(config->transferStandWaitDuration);
    co_await Move(backFast, config->returnCurve, fastSeconds - outSeconds);
    co_await MoveAndBrake(arriving, config->returnCurve, std::max(arriving.Length() / config->phase3Speed, 0.01f));
    // Move leaves the cart alone when a stretch has no length or no time, so the exact place is
    // set here.
    oreContainer->Object().SetWorldPosition(start);
    EndRide();
}

Task<> MineRailSystem::Move(RailPath path, Ease curve, float duration) {
    const float length = path.Length();
    if (duration <= 0 || length <= 0.001f) co_return;
    // The lambda may hold references, because path and length live in this coroutine until the
    // animation is over.
    co_await Animate(duration, curve, Clock::Game,
                     [&](float share) { oreContainer->Object().SetWorldPosition(path.At(length * share)); });
}

Task<> MineRailSystem::MoveAndBrake(RailPath path, Ease curve, float duration) {
    // Brake first waits for the rest of the time, so both end together: in a ride of 5 s with 1.5
    // s of braking, it waits 3.5 s.
    const float braking = BrakeDuration(path.Length(), duration, curve);
    if (duration > 0 && braking > 0.001f) {
        co_await All(Move(path, curve, duration), Brake(duration - braking, braking));
    } else {
        co_await Move(path, curve, duration);
    }
}

Task<> MineRailSystem::Brake(float delay, float duration) {
    co_await Seconds(delay);
    breakEffect->SetActive(true);
    if (order->CurrentPlaygroundType() != PlaygroundType::OnGround)
        Service<SoundService>().PlaySoundEffect({.Key = "sfx_metal_brake", .Volume = 1, .OffsetTime = 1});
    co_await oreContainer->BrakeShake(duration);
    // A ride that is stopped before this leaves the effect on, which is why KillMove switches it
    // off too.
    breakEffect->SetActive(false);
}

float MineRailSystem::MoveDuration(const RailPath& path) const {
    return path.Length() > 0.001f ? std::max(path.Length() / config->moveSpeed, 0.01f) : 0;
}

// How long the last metres take: the curve is searched for the moment at which they begin.
float MineRailSystem::BrakeDuration(float length, float duration, Ease curve) const {
    // A path no longer than the braking distance is braked from start to end.
    if (length <= config->brakeDist) return duration;
    // Twelve halvings find the share of time at which the curve reaches the wanted share of the
    // way, which needs a curve that rises. For 20 m with 5 m of braking, wanted is 0.75; on a
    // straight curve a ride of 4 s then brakes for about 1 s.
    const float wanted = 1 - config->brakeDist / length;
    float before = 0, after = 1;
    for (int i = 0; i < 12; ++i) {
        const float middle = (before + after) / 2;
        (curve(middle) < wanted ? before : after) = middle;
    }
    return (1 - after) * duration;
}

RailPath MineRailSystem::PathOut(int fromRoom, Vector3 start) const {
    RailPath path{start};
    for (int roomNo = fromRoom; roomNo >= 1; --roomNo) {
        const MineRoom* room = layout->GetRoom(roomNo);
        if (!room || !room->NormalRail()) continue;
        const RailPath route = room->NormalRail()->Route();
        // The small step keeps the point where the cart stands from being added again: at index 2,
        // only points 1 and 0 follow. Rooms further out give all their points, last one first.
        const float startIndex =
            roomNo == fromRoom ? route.IndexNear(start) - 1e-4f : std::numeric_limits<float>::max();
        for (int i = static_cast<int>(route.Points().size()) - 1; i >= 0; --i)
            if (static_cast<float>(i) < startIndex) path.Add(route.Points()[i]);
    }
    path.Add(layout->ContainerExitPoint());
    return path;
}

RailPath MineRailSystem::PathInwards(int fromRoom, int toRoom, Vector3 start, Vector3 target) const {
    RailPath path{start};
    // If both rooms are the same the loop does nothing, and the path is a straight line from start
    // to target.
    for (int roomNo = fromRoom; roomNo <= toRoom && fromRoom < toRoom; ++roomNo) {
        const MineRoom* room = layout->GetRoom(roomNo);
        if (!room || !room->NormalRail()) continue;
        const RailPath route = room->NormalRail()->Route();
        // Start and target are added by themselves, so only points strictly between them count.
        // From index 1 to index 3 in neighbouring rooms, the first room gives its points from 2
        // on, and the last one its points 0 to 2.
        const float first = roomNo == fromRoom ? route.IndexNear(start) + 1e-4f : -1;
        const float last = roomNo == toRoom ? route.IndexNear(target) - 1e-4f : std::numeric_limits<float>::max();
        for (std::size_t i = 0; i < route.Points().size(); ++i)
            if (static_cast<float>(i) > first && static_cast<float>(i) < last) path.Add(route.Points()[i]);
    }
    path.Add(target);
    return path;
}

// isMoving stays false until SetMoving, so a cart that still shakes or waits for its rails breaks
// no rock, but takes no ore either.
void MineRailSystem::BeginRide() {
    KillMove();
    oreContainer->SetCanTakeOre(false);
}

void MineRailSystem::SetMoving() {
    isMoving = true;
    trailFx->SetActive(true);
}

void MineRailSystem::EndRide() {
    isMoving = false;
    trailFx->SetActive(false);
    oreContainer->SetCanTakeOre(true);
}

// The cart stays where it is.
void MineRailSystem::KillMove() {
    // A stopped coroutine never reaches its EndRide, so the flag and the effects are reset here.
    ride.Stop();
    isMoving = false;
    trailFx->SetActive(false);
    breakEffect->SetActive(false);
}

void MineRailSystem::TransferAllToStand() {
    const std::vector<Ore*> ores = oreContainer->PopAllOres();
    if (ores.empty()) return;
    order->NotifyWorldStateChanged();
    for (Ore* ore : ores) {
        // Without a stand the ores are released, since PopAllOres has already taken them out of
        // the cart.
        if (linkedStand) {
            linkedStand->Store(*ore, false);
        } else {
            ore->Release();
        }
    }
}

void MineRailSystem::BreakRockIfMoving(Rock& rock) {
    if (!isMoving || !rock.CanBeMined()) return;
    rock.TakeDamage(std::numeric_limits<int>::max(), MineAttacker(MineAttackerType::MineCart, oreContainer->Object(),
                                                                  MineToolType::None, RockDestructionCause::Unknown));
}
