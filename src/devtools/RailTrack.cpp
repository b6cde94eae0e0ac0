/*
 * Lays a small test railway and lets a cart ride on it. Show places the track and starts the task
 * that removes it; OnCreate lays the rails, joins two of them and puts the cart at the start of
 * the first; OnFrame moves it.
 */
#include "devtools/RailTrack.h"

#include "data/ResourceKey.h"
#include "engine/Scene.h"
#include "engine/graphics/Visual.h"
#include "ingame/BrannicManager.h"
#include "services/ResourceService.h"

RailTrack& RailTrack::Show(const DeveloperAccess& game) {
    const Vector3 miner = game.parts.world.Player->Transform().WorldPosition();
    auto& track = game.parts.scene.Root().AddChild("RailTrack", miner + Vector3{-4, 0.02f, -6}).Add<RailTrack>();
    track.Run(track.LeaveAfter(60));
    return track;
}

void RailTrack::OnCreate() {
    using Direction = MineRailJunctionSwitch::Direction;
    MineRail& first =
        Lay(ResourceKey::LAYOUT_MINE_PART_NORMALRAIL, {{0, 0, 0}, {0, 0, 3}, {1.5f, 0, 4.5f}, {4, 0, 4.5f}});
    MineRail& against =
        Lay(ResourceKey::LAYOUT_MINE_PART_NORMALRAIL, {{8, 0, 0}, {8, 0, 3}, {6.5f, 0, 4.5f}, {4, 0, 4.5f}});
    Lay(ResourceKey::LAYOUT_MINE_PART_BROKENRAIL, {{8, 0, 0}, {8, 0, -3}}).ShowLocked();
    // Point 3 is the last of both rails, and both lie at (4, 0, 4.5). Whoever changes the points
    // has to keep the two ends together and the index right.
    MineRailJunctionSwitch::Connect({first, 3}, {against, 3},
                                    {.aDirection = Direction::Forward, .bDirection = Direction::Forward}, "Junction",
                                    Object());
    SceneObject& object = Object().AddChild("Cart");
    object.Add<Visual>().Show("OreContainer", {.hidden = {"upgradedContainer"}});
    cart = object.Add<RailFollower>();
    cart->Follow(first, 0, Direction::Forward);
}

void RailTrack::OnFrame(float seconds) {
    constexpr float speed = 3;  // m/s
    // Turned before it moves, so that a cart at the end spends this frame's way on riding back.
    if (cart->IsAtEnd()) cart->TurnBack();
    cart->Move(speed * seconds);
}

MineRail& RailTrack::Lay(const std::string& key, const std::vector<Vector3>& points) {
    auto& rail = *Ref(Service<ResourceService>().Get<MineRail>(key, Object(), Vector3()));
    rail.ApplyPoints(points);
    return rail;
}

Task<> RailTrack::LeaveAfter(float seconds) {
    co_await Seconds(seconds);
    // Takes the rails, the cart and this task along, so nothing may follow it.
    Object().Destroy();
}
