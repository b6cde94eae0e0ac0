#pragma once
#include "PlayTest.h"
#include "guide/GuideFocusTargetMarker.h"
#include "player/CameraFollow.h"

// Knows what the player is shown, and whether he can go on afterwards.
class Spectator : public PlayTest {
protected:
    // What is seen in the middle of the picture, on the ground.
    Vector3 LooksAt() const {
        const Placement& lens = game->visuals.camera.placement;
        return lens.at - lens.forward * (lens.at.y / lens.forward.y);
    }
    bool Shows(Vector3 place) {
        const bool isSeen = PlayUntil(6, [&] { return (LooksAt() - place).Length() < 1.5f; });
        return PlayUntil(10, [&] { return !Phase().GetCameraFollow()->IsPingPongPlaying(); }) && isSeen;
    }
    // What the guide's finger hangs at, by its marker; empty: there is none.
    std::string Fingered() const {
        const SceneObject* finger = nullptr;
        game->ui.Root().VisitTree([&](SceneObject& object) {
            if (object.name == "GuideFocusArrowUI" && object.IsActive()) finger = &object;
        });
        const auto middle = [&](const SceneObject& object) {
            return game->ui.ScreenPlaceOf(*object.Find<Widget>()).Center();
        };
        for (const auto* marker : game->ui.Root().FindInChildren<GuideFocusUiTargetMarker>())
            if (finger && marker->Object().IsActive() &&
                (middle(*finger) - middle(marker->Object()) - marker->uiPointerOffset).Length() < 1)
                return marker->targetKey;
        return "";
    }

    bool CanWalk(Vector3 way = {1, 0, -1}) {
        const Vector3 before = Miner();
        WalkTo(before + way, 2);
        return (Miner() - before).Length() > 0.5f;
    }
};
