#pragma once
#include "beacons/BeaconBase.h"
#include "data/names/PlaceType.h"
#include "data/names/PlaygroundType.h"
#include "engine/Tasks.h"
#include "engine/physics/TouchListener.h"
#include "mine/Gait.h"

class IBeaconInteractor;
class IPlayerActor;
class TeleportCave;

// The pad inside a cave, which takes the miner to a mine or back to the town. Each time he steps on it is one attempt.
// The way home lies at the side of a mine, so there he has to mean it: to walk in or to stop. Whoever only passes on
// his way to a rock isn't taken.
class TeleportBeacon final : public BeaconBase, public StayListener {
public:
    void Authored(Fields& field) override;
    void ApplyState(int state) override;

    // Into a mine he may carry nothing.
    void TryTeleport(IBeaconInteractor& interactor);

    // He has just come out here, and his thumb may go on pulling as it did on the other side. Until he has once been
    // away, a way home takes him only if he looks straight at it; else he glides past.
    void LetLeave(SceneObject& visitor);

    void OnTouchEnter(Collider& other) override;
    void OnTouchStay(Collider& other) override;
    void OnTouchExit(Collider& other) override;

    // The place whose state opens the cave.
    PlaceType GetPlaceType() const { return placeType; }
    TeleportCave& Cave() const { return *cave; }

private:
    friend TeleportCave;
    void Refuse(IPlayerActor& miner, bool isRefused);
    Task<> ShowWhereToUnload(Ref<IPlayerActor> miner);
    bool IsPassing(const SceneObject& visitor);
    Task<> WaitUntilAway(Ref<SceneObject> visitor);

    PlaygroundType targetPlaygroundType = PlaygroundType::OnGround;
    PlaceType placeType = PlaceType::None;
    TeleportCave* cave = nullptr;
    bool mayBePassed = false;
    bool isUndecided = false;     // he has come, and may be about to pass
    bool comesAlongWall = false;  // pressed to it, so he glides past unless he looks straight in or stops
    Gait gait;
    double cameAt = -INFINITY;  // s, when somebody came out here
    Running arrival, unloading;
    Ref<SceneObject> wall;       // keeps a miner who is refused in sight; there only as long as he stands before it
    Ref<SceneObject> threshold;  // along which he glides past
};
