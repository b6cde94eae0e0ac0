#pragma once
#include "PlayTest.h"
#include "player/CameraFollow.h"

// Knows what the camera shows, and whether the player can go on afterwards.
class Spectator : public PlayTest {
protected:
    // What is seen in the middle of the picture, on the ground.
    Vector3 Seen() const {
        const Placement& lens = game->visuals.camera.placement;
        return lens.at - lens.forward * (lens.at.y / lens.forward.y);
    }
    bool Shows(Vector3 place) {
        const bool isSeen = PlayUntil(6, [&] { return (Seen() - place).Length() < 1.5f; });
        return PlayUntil(10, [&] { return !Phase().GetCameraFollow()->IsPingPongPlaying(); }) && isSeen;
    }
    bool CanWalk(Vector3 way = {1, 0, -1}) {
        const Vector3 before = Miner();
        WalkTo(before + way, 2);
        return (Miner() - before).Length() > 0.5f;
    }
};
