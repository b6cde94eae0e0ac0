#pragma once
#include "engine/SceneObject.h"

// Keeps something upright that hangs on a body: it keeps its own tilt, and turns softly after the body's heading.
class WorldUpStabilizer final : public Component {
public:
    void OnCreate() override;
    void OnLateFrame(float seconds) override;

private:
    Placement tilt;  // its own rotation without its heading
    std::optional<float> smoothedYaw;
};
