#pragma once
#include "mine/TeleportBeacon.h"

class Door;

// A way between the town and a mine. In the town there is one for each mine; in a mine, each room has one that leads
// home. A door keeps it shut until its place is open.
class TeleportCave final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Initialize(InGameOrder& inGameOrder, PlaceType placeType);

    // One in the town looks like the mine to which it leads.
    void LeadTo(PlaygroundType mine);
    void ApplyState(int state);
    void SetOnboardingBlock(bool active);

    TeleportBeacon& Beacon() const { return *beacon; }

    // Where the miner appears, where he walks to from there, and where he goes in.
    SceneObject& Spawn() const { return *spawn; }
    SceneObject& Out() const { return *outPt; }
    SceneObject& In() const { return *inPt; }

private:
    Ref<TeleportBeacon> beacon;
    Ref<Door> obstacle;
    Ref<SceneObject> onboardingObstacle;  // in the way during the first steps of the game
    Ref<SceneObject> spawn;
    Ref<SceneObject> inPt;
    Ref<SceneObject> outPt;
};
