#pragma once
#include "beacons/BeaconBase.h"
#include "data/names/PlaceType.h"
#include "data/names/PlaygroundType.h"
#include "engine/physics/TouchListener.h"

class IBeaconInteractor;
class TeleportCave;

// The pad inside a cave, which takes the miner to a mine or back to the town. Each time he steps on it is one attempt.
class TeleportBeacon final : public BeaconBase, public TouchListener {
public:
    void Authored(Fields& field) override { field("targetPlaygroundType", targetPlaygroundType); }
    void ApplyState(int state) override;

    // Into a mine he may carry nothing.
    void TryTeleport(IBeaconInteractor& interactor);

    void OnTouchEnter(Collider& other) override;
    void OnTouchExit(Collider& other) override;

    // The place whose state opens the cave.
    PlaceType GetPlaceType() const { return placeType; }
    TeleportCave& Cave() const { return *cave; }

private:
    friend TeleportCave;
    PlaygroundType targetPlaygroundType = PlaygroundType::OnGround;
    PlaceType placeType = PlaceType::None;
    TeleportCave* cave = nullptr;
};
