#pragma once
#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/physics/TouchListener.h"

// A place in which somebody stands to do his work. The station that it belongs to listens. It can have several parts:
// who goes from one to the other stays.
class StayZone final : public Component, public StayListener {
public:
    Event<Collider&> TriggerStay;  // in every physics step in which he stays
    Event<Collider&> TriggerExit;

    void OnTouchEnter(Collider& other) override { TriggerStay.Raise(other); }
    void OnTouchStay(Collider& other) override { TriggerStay.Raise(other); }
    void OnTouchExit(Collider& other) override;
};
