#pragma once
#include <vector>

#include "engine/Ease.h"
#include "engine/Ref.h"
#include "engine/Task.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TouchListener.h"

class Visual;

// A gate with two leaves that open away from whoever comes, and close behind the last one.
class Gate final : public Component {
public:
    void Authored(Fields& field) override;
    void OnStart() override;
    void OnFrame(float seconds) override;

    void OnCharacterEnter(Collider& character, bool isFront);
    void OnCharacterExit(Collider& character);

    float Angle() const { return angle; }

    // It knows people by their tag.
    static bool OpensFor(std::string_view tag) { return tag == "Player" || tag == "Customer" || tag == "Worker"; }

private:
    void OpenDoor(bool toTheBack);
    void CloseDoor();
    Task<> SwingTo(float target, float seconds, float delay, const Curve& curve);
    void Show();

    Ref<Visual> look;
    float openAngle = 90;     // degrees
    float openDuration = .6;  // s
    float closeDuration = 1;  // s
    float openDelay = 1;      // s
    float closeDelay = 1;     // s
    Curve openCurve;
    Curve closeCurve;

    std::vector<Ref<Collider>> inside;  // once for each entrance in which they are
    float angle = 0;                    // degrees by which both leaves are open, to the back; below 0 to the front
    Running swing;
};

// The ground on one side of a gate.
class GateEntrance final : public Component, public TouchListener {
public:
    void Authored(Fields& field) override;
    void OnTouchEnter(Collider& other) override;
    void OnTouchExit(Collider& other) override;

private:
    Ref<Gate> gate;
    bool isFront = false;
};
