#pragma once
#include "engine/Fields.h"
#include "engine/physics/TouchListener.h"

class Visual;

// Where something would hide the miner from the camera. While he is there, one sees something lighter in its place.
class GateOcclusionTrigger final : public Component, public TouchListener {
public:
    void Authored(Fields& field) override;
    void OnEnable() override { SetPlayerInside(false); }

    void OnTouchEnter(Collider&) override { SetPlayerInside(true); }  // nobody else comes here
    void OnTouchExit(Collider&) override { SetPlayerInside(false); }

private:
    void SetPlayerInside(bool isInside);

    Ref<Visual> sourceRenderer;
    bool hideSourceRendererWhileOverlayVisible = true;  // else both are seen
    std::vector<Ref<Visual>> overlayRenderers;
};
