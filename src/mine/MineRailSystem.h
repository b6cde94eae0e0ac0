#pragma once
#include "mine/OreContainer.h"
#include "mine/RailPath.h"

class MineLayout;
class OreStand;

// The ore cart of a mine and how it rides: to a room further in when it gets a place there, and out to the town when it
// is full, where its ore goes onto the mine's stand, and back. A riding cart breaks every rock in its way.
class MineRailSystem final : public Component {
public:
    void Authored(Fields& field) override;

    // `place` is that of room 1's cart: the cart has only this one, wherever it stands.
    void Initialize(InGameOrder& inGameOrder, OreStand& stand, PlaceType place, MineLayout& mineLayout);
    void CleanUp();

    void ApplyState(int state);
    void SnapToRoomCreate(int roomNo);  // it belongs to this room, and stands there at once

    void PlayCreate(int roomNo);  // it rides to its place in this room, further in
    void PlayRailReveal(int roomNo) { Run(RevealRail(roomNo)); }
    void PlayExitTransfer();
    bool IsMoving() const { return isMoving; }

    void ShowCartSpectrum(Vector3 position);  // a ghost: where the next cart could stand
    void HideCartSpectrum() { cartSpectrum->SetActive(false); }

    OreContainer& Container() const { return *oreContainer; }
    OreStand* LinkedStand() const { return linkedStand.Get(); }

private:
    Task<> RideToRoom(int roomNo, RailPath path);
    Task<> RideToTownAndBack(Vector3 start, RailPath out);
    Task<> Move(RailPath path, Ease curve, float duration);
    Task<> MoveAndBrake(RailPath path, Ease curve, float duration);
    Task<> Brake(float delay, float duration);
    Task<> RevealRail(int roomNo);
    float MoveDuration(const RailPath& path) const;
    float BrakeDuration(float length, float duration, Ease curve) const;

    RailPath PathOut(int fromRoom, Vector3 start) const;
    RailPath PathInwards(int fromRoom, int toRoom, Vector3 start, Vector3 target) const;

    void BeginRide();
    void EndRide();
    void KillMove();
    void SetMoving();
    void TransferAllToStand();
    void BreakRockIfMoving(Rock& rock);

    Ref<OreContainer> oreContainer;
    Ref<SceneObject> trailFx;
    Ref<SceneObject> breakEffect;
    Ref<SceneObject> cartSpectrum;

    const MineRailConfig* config = nullptr;
    InGameOrder* order = nullptr;
    Ref<OreStand> linkedStand;
    MineLayout* layout = nullptr;
    int containerRoomNo = 1;
    bool isMoving = false;
    Running ride;
    Subscription transferRequested;
    Subscription rockTouched;
};
